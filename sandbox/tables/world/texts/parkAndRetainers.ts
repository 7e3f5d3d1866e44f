import { texts } from "../../rows.ts";

// The rules of the car park and of the retainers.
texts({
  900005710: [
    "随从会替你挣橡果币和胡萝卜，偶尔还会捡到别的。\n你在线和离线时分开计算，攒满就不再增加，记得来领。",
    "隨從會替你掙橡果幣和胡蘿蔔，偶爾還會撿到別的。\n你線上和離線時分開計算，攢滿就不再增加，記得來領。",
    "Retainers earn acorn coins and carrots for you, and now and then find something else.\nOnline and offline time count apart. When full, it stops: remember to claim.",
  ],
  900005711: [
    "打赢别的玩家，就能收他做随从；打输了，一切照旧。\n随从越多，雇主越分心，战斗时会变弱。\n随从可以反抗，也可以请族人来救；时间到了会自动恢复自由。",
    "打贏別的玩家，就能收他做隨從；打輸了，一切照舊。\n隨從越多，雇主越分心，戰鬥時會變弱。\n隨從可以反抗，也可以請族人來救；時間到了會自動恢復自由。",
    "Beat another player to make a retainer of them. Lose, and all stays as it was.\nMore retainers mean more worries: the employer grows weaker.\nRetainers may rebel or call their family, and go free by themselves in time.",
  ],
  900005720: [
    "把坐骑停在自己或别人的车位上，就能赚取鸟币和改装点。\n停在外面的坐骑可能被人抢走，亲友可以帮忙守住。\n抢得太多会累，战斗力会暂时下降。",
    "把坐騎停在自己或別人的車位上，就能賺取鳥幣和改裝點。\n停在外面的坐騎可能被人搶走，親友可以幫忙守住。\n搶得太多會累，戰鬥力會暫時下降。",
    "Park your mounts, at home or elsewhere, to earn bird coins and refit points.\nOthers may rob a parked mount. Friends may help to defend it.\nToo much robbing is tiring: you grow weaker for a while.",
  ],
  900005721: [
    "你可以向停在自家车位的玩家收取管理费。\n交过管理费的坐骑，你就不能再抢了。\n费率在5到20之间，太贵了蜗牛会绕路。",
    "你可以向停在自家車位的玩家收取管理費。\n交過管理費的坐騎，你就不能再搶了。\n費率在5到20之間，太貴了蝸牛會繞路。",
    "You may charge those who park at your place.\nOnce a mount has paid, you may not rob it.\nThe fee is between 5 and 20 percent. If it's too high, snails go elsewhere.",
  ],
  900005900: [
    "救命！我被抓去当随从了，谁来帮我讲讲道理？",
    "救命！我被抓去當隨從了，誰來幫我講講道理？",
    "Help! I've been made a retainer. Who comes to talk some sense into my employer?",
  ],
  900005901: ["随从求助", "隨從求助", "Retainer in need"],
  900005902: [
    "有人被抓去当随从了，点击前往营救！",
    "有人被抓去當隨從了，點擊前往營救！",
    "Someone was caught. Tap to set them free!",
  ],
  900005903: [
    "有贼！我的菜在自己走路，快来帮忙！",
    "有賊！我的菜在自己走路，快來幫忙！",
    "Thief! My vegetables are walking off. Help!",
  ],
  900005904: ["农场求助", "農場求助", "Farm in need"],
  900005905: [
    "农场里进了小偷，点击前往驱赶！",
    "農場裡進了小偷，點擊前往驅趕！",
    "A thief is in the field. Tap to chase him off!",
  ],
  900005906: [
    "我的坐骑要被人骑走了，快来帮我守住！",
    "我的坐騎要被人騎走了，快來幫我守住！",
    "Someone is about to ride off on my mount. Help me hold on to it!",
  ],
  900005907: ["停车场求助", "停車場求助", "Car park in need"],
  900005908: [
    "有坐骑正被人盯上，点击前往支援！",
    "有坐騎正被人盯上，點擊前往支援！",
    "A mount is in danger. Tap to help!",
  ],
  900005909: ["这份求助已经过期了", "這份求助已經過期了", "This call for help is over"],
});
