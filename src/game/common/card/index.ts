/*
 * Loading it lets FigureBtn open ProxyBaseInfoPanel, called without any arguments.
 */
import { menuOpeners } from "../../main/FeatureMenu.ts";
import "./BaseInfoPanelModel.ts";
import { ProxyBaseInfoPanel } from "./BaseInfoPanelWindow.ts";

menuOpeners.FigureBtn = () => ProxyBaseInfoPanel.Open();
