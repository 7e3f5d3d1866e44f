import { gameParts } from "../../boot/gameParts.ts";
import { itemCheck } from "../../framework/dialogs/itemCheck.ts";
import "./CommonReward.ts";
import "./CurrencyItem.ts";
import "./FrameCompTitleItem.ts";
import { PlayerHelper } from "./PlayerHelper.ts";
import { ProxyRewards } from "./Rewards.ts";

// Plugs the widgets for items into the rooms below that ask for them.

gameParts.ProxyRewards = ProxyRewards;
itemCheck.hasItems = PlayerHelper.checkEnough;
