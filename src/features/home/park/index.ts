/*
 * Registers the home entry that opens the car park screen.
 */
import { homeEntries } from "../homeEntries.ts";
import "./HomeParkBattleWindow.ts";
import { ProxyHomePark } from "./HomeParkWindow.ts";
import "./HomeParkModel.ts";

homeEntries.Park = () => ProxyHomePark.Open();
