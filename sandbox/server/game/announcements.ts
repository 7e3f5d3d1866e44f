/*
 * Builds the fixed notices and agreement texts as records of the login service's types. Both lists
 * are made once, when the module loads, and their texts pass through paragraphs(), which makes one
 * string of many. In nearly all of them the Chinese part comes first, then an empty paragraph,
 * then the English one; plateNumber has Chinese alone.
 */
import type { Login_GameNoticeInfo, Login_GamePacketProtocolInfo } from "../../../src/net/login/loginRecords.ts";

// What the operator tells everybody who logs in. The login service knows no language, so both stand below each other.

const paragraphs = (...texts: string[]): string => texts.join("\\n");

/**
 * Takes each paragraph as an argument of its own. They are joined by a backslash and the letter n,
 * two characters and not a line break, so an empty argument puts two such pairs in a row and parts
 * the languages. The channel and the status are the same for all notices here.
 */
const notice = (id: number, noticeTitle: string, ...texts: string[]): Login_GameNoticeInfo => ({
  id,
  noticeTitle,
  noticeContent: paragraphs(...texts),
  channelId: "",
  status: 1,
});

/**
 * The ids are given by hand and must stay distinct. A title holds both languages in one line,
 * while the content has them one below the other. The color tags are part of the text and leave
 * here unchanged.
 */
export const notices: readonly Login_GameNoticeInfo[] = [
  notice(
    1,
    "欢迎来到森林 · Welcome",
    "亲爱的旅人：",
    "宝箱已经喂饱，行囊也收拾好了。祝你一路顺风，<color=#C84625>别踩到蜗牛</color>。",
    "",
    "Dear traveller, the treasure box is fed and the bags are packed. Have a good trip, and <color=#C84625>mind the snails</color>.",
  ),
  notice(
    2,
    "新服开启 · New server",
    "萤火林现已开放。夜里请勿开灯，萤火虫会害羞。",
    "",
    "The Firefly Wood is open. Please no lights at night: the fireflies are shy.",
  ),
  notice(
    3,
    "关于喂食宝箱的通知 · Feeding the box",
    "本通知含有重要内容，请勿当作零食。宝箱只吃胡萝卜。",
    "",
    "This notice is important and not a snack. The treasure box eats carrots only.",
  ),
];

/**
 * These texts describe how the server behaves, so a change to the saving has to be followed here,
 * in both languages. That heroes start anew without a file, for example, holds because played() in
 * serveGame.ts then gives the GameServer nothing kept.
 */
export const agreements: readonly Login_GamePacketProtocolInfo[] = [
  {
    id: 1,
    channelId: "",
    createTime: 0,
    userAgreement: paragraphs(
      "一、这里是哪里",
      "这是一个试玩世界。它在你自己的机器上运行，不收钱，也不会把任何东西寄给别人。",
      "二、怎样同行",
      "请善待同伴、邻居和宝箱。取名字和聊天时，请说能在早餐桌上说的话。",
      "三、世界会变",
      "规则、数值和蜗牛的速度可能随时调整。关掉服务器以后，角色会去睡觉；没有记录文件时，它们醒来就不记得你了。",
      "",
      "1. Where you are",
      "This is a world to try things out. It runs on your own machine, takes no money and sends nothing to anybody.",
      "2. Travelling together",
      "Be kind to companions, neighbours and the treasure box. In names and in the chat, say what you would say at breakfast.",
      "3. The world changes",
      "Rules, numbers and the speed of snails may change at any time. When the server ends, heroes fall asleep; without a file to remember them, they start anew.",
    ),
    userPrivacy: paragraphs(
      "一、我们记得什么",
      "你输入的账号、角色的名字和进度，并且只记在运行服务器的这台机器上。",
      "二、我们不记什么",
      "位置、通讯录、照片，以及你给蜗牛唱过的歌。",
      "三、怎样忘记",
      "删除记录文件，我们就都忘了。",
      "",
      "1. What we remember",
      "The account that you type, and your heroes' names and progress, on the machine that runs the server and nowhere else.",
      "2. What we don't",
      "Places, contacts, pictures, and the songs that you sang to the snail.",
      "3. How to be forgotten",
      "Delete the file with the players, and nobody remembers a thing.",
    ),
    childrenPrivacy: paragraphs(
      "八岁以下的旅人请和大人一起出发。大人可以随时让我们忘记孩子的角色。",
      "",
      "Travellers under eight set out with a grown-up, who may have us forget the child's hero at any time.",
    ),
    ageStatement: paragraphs(
      "本游戏适合八岁及以上的旅人。",
      "画面里有会生气的蘑菇和偶尔打嗝的宝箱，没有血腥内容。建议每玩一小时，就抬头看看真正的云。",
      "游戏里可以聊天、交朋友、加入家族。请不要把真实的姓名和住址告诉任何人，哪怕对方是一只很有礼貌的蜗牛。",
      "商店里有标着价钱的东西。未成年的旅人请先问过大人。",
      "",
      "This game is for travellers of eight years and older.",
      "It shows angry mushrooms and a treasure box with hiccups, and no blood. After an hour, look up at the real clouds.",
      "Players can chat, make friends and join a family. Tell nobody your real name or where you live, not even a very polite snail.",
      "Some things in the shop have a price. Young travellers ask a grown-up first.",
    ),
    plateNumber: paragraphs(
      "抵制不良游戏，拒绝盗版游戏。注意自我保护，谨防受骗上当。",
      "适度游戏益脑，沉迷游戏伤身。合理安排时间，享受健康生活。",
    ),
  },
];
