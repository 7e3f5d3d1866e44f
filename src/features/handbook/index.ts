import { missionPages } from "../missions/missionPages.ts";
import { HandbookController } from "./HandbookWindow.ts";
import "./HandbookModel.ts";

missionPages.HandbookController = HandbookController;
