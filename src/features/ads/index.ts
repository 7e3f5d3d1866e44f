import "./AdFlyBombModel.ts";
import "../../game/common/ads/AdModel.ts";
