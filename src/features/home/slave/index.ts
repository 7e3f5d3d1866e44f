/*
 * Registers the yard's opener; the bare imports run their modules' own setup.
 */
import { homeEntries } from "../homeEntries.ts";
import "./HomeSlaveBattleWindow.ts";
import { ProxyHomeSlave } from "./HomeSlaveWindow.ts";
import "./HomeSlaveModel.ts";

homeEntries.Slave = () => ProxyHomeSlave.Open();
