// What the client's code says outside the features, or in several of them; a feature's own sayings stand among its rows.
import { sayings } from "../../rows.ts";

// Gives the traditional Chinese and English wording for strings that are keyed by their simplified
// Chinese text, where the sibling tables use numeric ids. Each entry maps that text to a pair,
// traditional first and English second, and every call hands its batch to `sayings` as soon as the
// module is imported. Most batches are written out by hand; two loops build the rest, one for
// combinations of time units and one for a family of battle errors that share a single
// translation. Because the Chinese text is the key, its punctuation, spaces and width of colons
// are part of it: "战力: %s" and "战力：%s" are separate entries. Both translations keep as many %s as
// their key has.
sayings({
  刷新: ["重新整理", "Refresh"],
  提示: ["提示", "Notice"],
  确定: ["確定", "OK"],
  取消: ["取消", "Cancel"],
  系统: ["系統", "System"],
  不限: ["不限", "No limit"],
  "剩余:%s": ["剩餘:%s", "%s left"],
  道具不足: ["道具不足", "You don't have enough of these"],
  "，": ["，", ", "],
  "%s：": ["%s：", "%s: "],
});

// What opens, and when.
sayings({
  "敬请期待！": ["敬請期待！", "Coming soon!"],
  功能未开放: ["功能未開放", "This isn't open yet"],
  功能已禁止: ["功能已禁止", "This is closed for now"],
  "通关%s解锁": ["通關%s解鎖", "Clear %s to unlock"],
  "角色%s级": ["角色%s級", "Lv.%s"],
});

// What several features say.
sayings({
  "%s级": ["%s級", "Lv.%s"],
  "LV.%s": ["LV.%s", "Lv.%s"],
  "%s元": ["%s元", "¥%s"],
  "￥%s": ["￥%s", "¥%s"],
  "%s+%s": ["%s+%s", "%s +%s"],
  "%s限购：%s/%s": ["%s限購：%s/%s", "%s limit: %s/%s"],
  "UID：%s": ["UID：%s", "UID: %s"],
  领取: ["領取", "Claim"],
  未完成: ["未完成", "Not yet"],
  已满级: ["已滿級", "Max level"],
  在线: ["線上", "Online"],
  数量不足: ["數量不足", "You don't have enough"],
  钻石不足: ["鑽石不足", "Not enough diamonds"],
  "购买%s个%s": ["購買%s個%s", "for %s × %s?"],
  该商品已达购买上限: ["該商品已達購買上限", "You can't buy more of this"],
});

// The main screen and the battle.
sayings({
  满级: ["滿級", "Max"],
  超时: ["超時", "Time's up"],
  "第 %s 波": ["第 %s 波", "Wave %s"],
  "第%s波": ["第%s波", "Wave %s"],
  "正在前往%s": ["正在前往%s", "On the way to %s"],
  "是否跳过剧情?": ["是否跳過劇情?", "Skip the story?"],
  战斗已停止: ["戰鬥已停止", "Leave the fight"],
  通关异常: ["通關異常", "Something went wrong"],
  通关失败: ["通關失敗", "Not cleared"],
  性能模式已开启: ["效能模式已開啟", "Power saving is on"],
  "内存等级:%s": ["記憶體等級:%s", "Memory: %s"],
  "优化强度:%s%": ["優化強度:%s%", "Savings: %s%"],
  "执行gm指令:%s": ["執行gm指令:%s", "GM command: %s"],
});

// Properties in one word. Some also fly over the fight.
sayings({
  攻: ["攻", "ATK"],
  防: ["防", "DEF"],
  命: ["命", "HP"],
  速: ["速", "Speed"],
  暴: ["暴", "Crit"],
  "暴%s": ["暴%s", "Crit %s"],
  连: ["連", "Double"],
  反: ["反", "Counter"],
  晕: ["暈", "Stun"],
  闪: ["閃", "Dodge"],
  恢: ["恢", "Regen"],
  技: ["技", "Skill crit"],
});

// The player's card, rankings and lists of friends.
sayings({
  "加速时间：": ["加速時間：", "Speed-up: "],
  清理缓存: ["清理快取", "Clear the cache"],
  清理缓存后将重启: ["清理快取後將重啟", "The game restarts afterwards."],
  版本更新: ["版本更新", "New version"],
  等待下载: ["等待下載", "When ready"],
  立即更新: ["立即更新", "Update now"],
  当前环境无法打开游戏客服: ["目前環境無法打開遊戲客服", "There is no help desk here"],
  请输入兑换码: ["請輸入兌換碼", "Please type a gift code"],
  礼包码无效: ["禮包碼無效", "That gift code is empty"],
  请输入1到8位有效字符: ["請輸入1到8位有效字元", "Please write 1 to 8 characters"],
  名字不能全为空格: ["名字不能全為空格", "Blanks alone don't make a name"],
  修改成功: ["修改成功", "Changed"],
  "评分: %s": ["評分: %s", "Score: %s"],
  "战力: %s": ["戰力: %s", "Power: %s"],
  "战力：%s": ["戰力：%s", "Power: %s"],
  "积分: %s": ["積分: %s", "Points: %s"],
  "层数: %s": ["層數: %s", "Floor: %s"],
  "关卡: %s": ["關卡: %s", "Stage: %s"],
});

// The way into the game, and the connection.
sayings({
  请输入账号: ["請輸入帳號", "Please type an account"],
  请输入自己Uid: ["請輸入自己Uid", "Please type your own uid"],
  请输入目标Uid: ["請輸入目標Uid", "Please type the other uid"],
  请先选择服务器: ["請先選擇伺服器", "Please pick a server first"],
  请先阅读并同意用户协议与隐私协议: [
    "請先閱讀並同意使用者協議與隱私協議",
    "Please read and accept the agreements first",
  ],
  登录失败: ["登入失敗", "The login failed"],
  登录角色失败: ["登入角色失敗", "The login failed"],
  "正常登录失败:%s": ["正常登入失敗:%s", "The login failed: %s"],
  "正常登录失败错误码:%s": ["正常登入失敗錯誤碼:%s", "The login failed (error %s)"],
  "错误码:%s": ["錯誤碼:%s", "Error %s"],
  创建角色失败: ["建立角色失敗", "No hero could be made"],
  "创建角色失败,服务器不存在": ["建立角色失敗,伺服器不存在", "No hero could be made: there is no such server"],
  没有可用服务器: ["沒有可用伺服器", "No server is open"],
  "服务器已满，请稍后再来": ["伺服器已滿，請稍後再來", "All servers are full. Please come back later."],
  "服务器维护中，请稍后": ["伺服器維護中，請稍後", "We are tidying up. Please come back later."],
  "服务器维护中，请稍后重试": ["伺服器維護中，請稍後重試", "We are tidying up. Please try again later."],
  需要新版本: ["需要新版本", "Update needed"],
  "游戏有了新版本，重新启动后才能进入": [
    "遊戲有了新版本，重新啟動後才能進入",
    "There is a new version of the game. Restart to get it, then come in.",
  ],
  暂时无法刷新: ["暫時無法重新整理", "There is nothing new yet"],
  "正在连接中..": ["正在連線中..", "Connecting..."],
  "重新连接中..": ["重新連線中..", "Reconnecting..."],
  "正在请求中..": ["正在請求中..", "One moment..."],
  断开连接: ["連線中斷", "The connection is lost"],
  已断开连接: ["連線已中斷", "The connection is lost"],
  与服务器断开: ["與伺服器的連線已中斷", "The connection is lost"],
  重新连接: ["重新連線", "Reconnect"],
  重新登陆: ["重新登入", "Log in again"],
  重启游戏: ["重新啟動遊戲", "Restart"],
});

// What the hosts say: the platform's dialogs and its refusals.
sayings({
  "检测到新版本，是否更新？": ["偵測到新版本，是否更新？", "There is a new version. Update?"],
  "非WIFI环境，是否更新当前版本": [
    "非WIFI環境，是否更新目前版本",
    "You aren't on a wireless network. Update all the same?",
  ],
  更新提示: ["更新提示", "Update"],
  "新版本已经准备好，是否重启应用？": ["新版本已經準備好，是否重新啟動？", "The new version is ready. Restart?"],
  "已经有新版本了哟~": ["已經有新版本了喲~", "There is a new version"],
  "新版本已经上线啦~，请您删除当前小程序，重新搜索打开哟~": [
    "新版本已經上線啦~，請您刪除目前小程式，重新搜尋打開喲~",
    "Please delete this mini-game, then search for it and open it again.",
  ],
  "检测到新版本，请下载新版本！": ["偵測到新版本，請下載新版本！", "There is a new version. Please download it."],
  "温馨提示~": ["溫馨提示~", "By the way"],
  "本次版本更新涉及到新的功能添加，旧版本无法正常访问的哦~": [
    "本次版本更新涉及到新的功能添加，舊版本無法正常使用的哦~",
    "So much is new that the old version can't be played any more.",
  ],
  确定更新: ["確定更新", "Update"],
  授权成功: ["授權成功", "Allowed"],
  授权失败: ["授權失敗", "Not allowed"],
  "登录状态过期,重启游戏再支付?": ["登入狀態過期,重新啟動遊戲再支付?", "Your login has expired. Restart and pay then?"],
  不支持支付: ["不支援支付", "You can't pay here"],
  "3秒后可下单": ["3秒後可下單", "Please wait 3 seconds"],
  未知上报事件: ["未知回報事件", "This report is unknown"],
  "重复创角，请检查": ["重複建立角色，請檢查", "This hero has been reported already"],
  请先进行初始化: ["請先進行初始化", "The platform isn't ready"],
  请先初始化: ["請先初始化", "The platform isn't ready"],
  小游戏登录失败: ["小遊戲登入失敗", "The login failed"],
  当前平台不支持登录: ["目前平台不支援登入", "You can't log in here"],
  渠道SDK未加载: ["通路SDK未載入", "The platform isn't ready"],
  网络连接失败: ["網路連線失敗", "The connection failed"],
  网络连接超时: ["網路連線逾時", "Nobody answered"],
});

// Lengths of time: "2天5时", "2d 5h". Any of the units may be missing.
const units = [
  ["%s月", "%s月", "%smo"],
  ["%s天", "%s天", "%sd"],
  ["%s时", "%s時", "%sh"],
  ["%s分", "%s分", "%sm"],
  ["%s秒", "%s秒", "%ss"],
] as const;
// Counts through every non-empty subset of the units, reading `choice` as a bit mask. Five units
// give 2 ** 5 = 32 masks, so `choice` runs from 1 to 31 and yields 31 entries. Zero is left out
// because it selects no unit and would register an empty key. A sixth unit would double the masks
// without a change here.
for (let choice = 1; choice < 2 ** units.length; choice++) {
  // Bit 0 stands for the first unit, 月, and bit 4 for the last, 秒. With `choice` = 6, binary
  // 00110, bits 1 and 2 are set, which keeps 天 and 时. The filter preserves the order of `units`,
  // so larger units come before smaller ones; reordering that list would change the keys.
  const chosen = units.filter((_unit, index) => choice & (1 << index));
  // `column` picks the language within a unit's row: 0 is the key's simplified Chinese, 1
  // traditional, 2 English.
  const joined = (column: 0 | 1 | 2, space: string): string => chosen.map((unit) => unit[column]).join(space);
  // Only English gets a space between units. For `choice` = 6 this registers "%s天%s时" with
  // "%s天%s時" and "%sd %sh". Gaps are covered too: 10 selects 天 and 分 and gives "%sd %sm".
  sayings({ [joined(0, "")]: [joined(1, ""), joined(2, " ")] });
}
// These spell the units as 小时 and 分钟, while the loop above builds its keys from 时 and 分, so it
// produces none of them and they need entries of their own.
sayings({
  "%s小时": ["%s小時", "%sh"],
  "%s小时%s分钟": ["%s小時%s分鐘", "%sh %sm"],
  "%s分钟": ["%s分鐘", "%sm"],
  "%s/m": ["%s/m", "%s/min"],
});

// Dates.
sayings({
  "yyyy.MM.dd": ["yyyy.MM.dd", "yyyy/MM/dd"],
  "%s.%s.1-%s.%s.%s": ["%s.%s.1-%s.%s.%s", "%s/%s/1-%s/%s/%s"],
});

// Why a fight can't begin: its stage is missing, or is another kind's.
for (const cn of [
  "无该波次数据",
  "此Video非关卡战斗",
  "暂不支持剧情关卡以外的剧情战斗",
  ...["世界BOSS", "家族BOSS", "家族多人BOSS"].map((title) => `无${title}关卡数据`),
  ...["副本", "魂环爬塔", "转职BOSS爬塔"].map((title) => `此Video非${title}战斗`),
]) {
  // The titles are already part of the finished strings, with no %s to fill in, so each message
  // needs its own key: 副本 becomes "此Video非副本战斗", for example. The list comes to nine keys, three
  // written out and three from each template. All of them get the same general sentence, so the
  // exact cause can be read only in the simplified Chinese key.
  sayings({ [cn]: ["這場戰鬥無法開始", "This fight can't begin"] });
}
