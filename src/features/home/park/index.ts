import { homeEntries } from "../homeEntries.ts";
import "./HomeParkBattleWindow.ts";
import { ProxyHomePark } from "./HomeParkWindow.ts";

homeEntries.Park = () => ProxyHomePark.Open();
