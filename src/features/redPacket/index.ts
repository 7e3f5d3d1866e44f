import { mainOpeners } from "../../game/main/mainSlots.ts";
import "./RedPacketModel.ts";
import { ProxyRedPacket } from "./RedPacketWindow.ts";

mainOpeners.redPacketBtn = () => ProxyRedPacket.Open();
