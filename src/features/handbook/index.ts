import { missionPages } from "../missions/missionPages.ts";
import { HandbookController } from "./HandbookWindow.ts";

missionPages.HandbookController = HandbookController;
