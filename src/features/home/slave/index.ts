import { homeEntries } from "../homeEntries.ts";
import { ProxyHomeSlave } from "./HomeSlaveWindow.ts";

homeEntries.Slave = () => ProxyHomeSlave.Open();
