/*
 * Enters the class and rune windows as pages of the role frame, and loads both models through
 * their bare imports.
 */
import { FunctionOpenEnum } from "../../game/kit.ts";
import { rolePages } from "../character/characterSlots.ts";
import "./FactionModel.ts";
import { ProxyFaction } from "./FactionWindow.ts";
import { ProxyFactionAwaken } from "./runes/FactionAwakenWindow.ts";
import "./titles/TitleModel.ts";

rolePages[FunctionOpenEnum.FACTION] = ProxyFaction;
rolePages[FunctionOpenEnum.FACTION_RUNE] = ProxyFactionAwaken;
