import "./ShopModel.ts";
