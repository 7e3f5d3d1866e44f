import "./ancientGift/index.ts";
import "./crazyPrimitive/index.ts";
import "./gachapon/index.ts";
import "./grownRoad/index.ts";
import "./treasury/index.ts";
import "./turntable/index.ts";
