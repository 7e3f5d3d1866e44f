// What the client's code says in many places; a feature's own sayings stand among its rows.
import { sayings } from "../../rows.ts";

sayings({
  刷新: ["重新整理", "Refresh"],
  "通关%s解锁": ["通關%s解鎖", "Clear %s to unlock"],
});
