import "../chat/index.ts";
import "./MarqueeModel.ts";
