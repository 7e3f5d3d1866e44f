/*
 * Enters the home windows in the slots through which the main navigation, the guide and the hub
 * open them. All of it happens on import. The bare imports bring no names and are there for what
 * their modules do on loading, so they mustn't be dropped as unused.
 */
import { jumpOpeners } from "../../game/guide/jumpOpeners.ts";
import { navigationPages } from "../../game/main/mainSlots.ts";
import { ProxyHomeAltar } from "./altar/HomeAltarWindow.ts";
import { ProxyHomeFarm } from "./farm/HomeFarmWindow.ts";
import { ProxyHomeFarmShop } from "./farm/tabs/HomeFarmShopWindow.ts";
import { ProxyHome } from "./HomeWindow.ts";
import { homeEntries } from "./homeEntries.ts";
import { ProxyMining } from "./mining/MiningWindow.ts";
import "./park/index.ts";
import "./slave/index.ts";
import "./HomeModel.ts";
import "./altar/HomeAltarModel.ts";
import "./farm/HomeFarmModel.ts";
import "./mining/MiningModel.ts";

navigationPages.Home = { open: () => ProxyHome.Open(), close: () => ProxyHome.Close() };
// Leads straight to the shop, without opening the farm's window first.
jumpOpeners.HomeFarmShopView = () => ProxyHomeFarmShop.Open();

homeEntries.Mining = () => ProxyMining.Open();
homeEntries.Altar = () => ProxyHomeAltar.Open();
homeEntries.Farm = () => ProxyHomeFarm.Open();
