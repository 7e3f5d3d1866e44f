import { homeEntries } from "../homeEntries.ts";
import "./HomeSlaveBattleWindow.ts";
import { ProxyHomeSlave } from "./HomeSlaveWindow.ts";

homeEntries.Slave = () => ProxyHomeSlave.Open();
