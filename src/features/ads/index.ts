import "./AdFlyBombModel.ts";
import "./AdModel.ts";
