import { pause, stop } from "../../../sandbox/tour/stop.ts";

const toMine = ["redPacketBtn", "myToggle"];

stop("RedPacketView", { way: ["redPacketBtn"] });
stop("RedPacketView mine", { way: toMine });
stop("RedPacketView empty", { account: "newcomer", way: ["chatBtn", "redBag_btn"] });
stop("RedPacketOpenView", { way: ["redPacketBtn", "typeOpen"] });
stop("RedPacketSendView", { way: [...toMine, "typeSend"] });
stop("RedPacketSendView fixed count", { way: [...toMine, "typeSend[2]"] });
stop("ChatView own packet", { way: [...toMine, "typeSend", "sendBtn", "closeBtn", "chatBtn", pause(1)] });
