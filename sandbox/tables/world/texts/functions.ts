import { texts } from "../../rows.ts";

// What opens a part of the game, and its preview. The toasts join several conditions with a comma.
texts({
  710047: ["点这里！", "點這裡！", "Tap here!"],
  900000100: ["%s级开启", "%s級開啟", "Opens at Lv.%s"],
  900000101: ["完成主线“%s”后开启", "完成主線「%s」後開啟", "Opens after the mission “%s”"],
  900000102: ["开服第%s天开启", "開服第%s天開啟", "Opens on day %s of the server"],
  900000103: ["通关%s后开启", "通關%s後開啟", "Opens after %s"],
  900020300: ["这份奖励已经在你包里了", "這份獎勵已經在你包裡了", "This one is in your bag already"],
  900020301: ["还没到开启的时候", "還沒到開啟的時候", "It isn't time for this one yet"],
});
