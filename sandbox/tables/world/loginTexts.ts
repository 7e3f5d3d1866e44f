import { texts } from "../rows.ts";

// What the login and its windows say: the server list, the agreements, and how long ago something was.
texts({
  900020031: ["我的服务器", "我的伺服器", "My servers"],
  900020032: ["距离开放", "距離開放", "Opens in"],
  900020033: ["你就在这里呀", "你就在這裡呀", "You are here already"],
  900020034: [
    "服务器正在维护，请稍后再来。",
    "伺服器正在維護，請稍後再來。",
    "The server is being looked after. Please come back later.",
  ],
  900020035: ["大门还没开，请稍后再来", "大門還沒開，請稍後再來", "The gate isn't open yet. Please come back later."],
  900020036: ["等级", "等級", "Lv."],
  900020037: ["天前", "天前", "d ago"],
  900020038: ["小时前", "小時前", "h ago"],
  900020039: ["分钟前", "分鐘前", "m ago"],
  900020040: ["刚刚", "剛剛", "just now"],
  900020603: ["用户协议", "使用者協議", "User Agreement"],
  900020604: ["隐私政策", "隱私政策", "Privacy Policy"],
  900020605: ["儿童隐私政策", "兒童隱私政策", "Children's Privacy"],
  900020606: ["适龄提示", "適齡提示", "Age rating"],
  900020607: [
    "请先阅读并同意用户协议与隐私政策",
    "請先閱讀並同意使用者協議與隱私政策",
    "Please read and accept the agreements first",
  ],
  900020617: ["、", "、", ", "],
  900020618: ["和", "和", " and "],
  900020620: ["还没开放，先给蜗牛热热身吧", "還沒開放，先給蝸牛熱熱身吧", "Not open yet. Time to warm up the snail."],
});
