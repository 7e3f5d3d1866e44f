import { texts } from "../../rows.ts";

// The appearance window and the wings.
texts({
  111000: ["不穿时装", "不穿時裝", "No costume"],
  900001321: ["尚未解锁", "尚未解鎖", "Locked"],
  900001322: ["默认外观", "預設外觀", "Default"],
  900001323: ["不佩戴", "不佩戴", "None"],
  900025304: ["%s级解锁", "%s級解鎖", "Opens at Lv.%s"],
});
