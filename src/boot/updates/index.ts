/*
 * Importing this module registers ProxyHotUpdate in gameParts as a side effect.
 */
import { gameParts } from "../gameParts.ts";
import { ProxyHotUpdate } from "./HotUpdateWindow.ts";

gameParts.ProxyHotUpdate = ProxyHotUpdate;
