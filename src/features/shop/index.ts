/*
 * Registers the shop with the main screen, the jumps and the preloading. Button and jumps share
 * one opener, which hands the window a function id from which it picks a tab.
 */
import { preloaded } from "../../boot/gameParts.ts";
import { FunctionOpenEnum } from "../../config/enums.ts";
import { jumpOpeners } from "../../game/guide/jumpOpeners.ts";
import { closedByTabs, functionEntries } from "../../game/main/mainSlots.ts";
import { ProxyShop } from "./ShopWindow.ts";
import "./ShopModel.ts";

const openShop = (page: FunctionOpenEnum): void => ProxyShop.Open((shop) => shop.openFunctionByOpenId(page));

functionEntries.shopBtn = { open: () => openShop(FunctionOpenEnum.STAR_DIAMOND_SHOP) };
jumpOpeners.ShopView = openShop;
closedByTabs.Shop = () => ProxyShop.Close();
preloaded.push(ProxyShop.PATH);
