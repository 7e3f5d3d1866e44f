/*
 * Lays out three scrolling pages of legal text and the window that asks for consent before the
 * game starts. The pages hold no text of their own, just one empty, hidden label that serves as
 * the pattern for paragraphs. They share their size and page style, so a change to either constant
 * reaches all three. The consent window has its own buttons for two of the pages.
 */
import { MainPacketAgeProtocolView } from "../../../src/boot/windows/AgreementTextWindow.ts";
import {
  MainPacketPrivacyProtocol,
  MainPacketProtocolView,
  MainPacketUserProtocol,
} from "../../../src/boot/windows/AgreeWindow.ts";
import { text } from "../../tables/rows.ts";
import { label, panel, prefab, row, scroll } from "../vocabulary/index.ts";

const size = { w: 640, h: 760 } as const;
/**
 * `grow` gives the page the height that the panel's title leaves, so no height is set here.
 */
const page = { grow: true, ground: "inset", padding: [24, 20, 24, 20] } as const;
/** The label that is copied for each part of a long text. */
const paragraph = { size: 20, w: 536, wrap: true, align: "left", hidden: true } as const;

// The title is a slot of the window and starts empty, while the two windows below have fixed
// titles.
prefab("uiprefab/MainPacketAgeProtocolView", MainPacketAgeProtocolView, (v) =>
  panel({ ...size, title: v.titleLabel.title("", { w: 216, h: 47 }) }, [
    scroll(page, [v.LabelContent.text("", paragraph)]),
  ]),
);

// The number is the id of a text, and `BtnProtocol` below uses the same one, so button and title
// read alike.
prefab("uiprefab/MainPacketUserProtocol", MainPacketUserProtocol, (v) =>
  panel({ ...size, title: 900020603 }, [
    v.ScrollView(page, [v.Content.column({ live: true, gap: 0 }, [v.LabelContent.text("", paragraph)])]),
  ]),
);

// Shares its title's id with `BtnPrivacy` in the same way.
prefab("uiprefab/MainPacketPrivacyProtocol", MainPacketPrivacyProtocol, (v) =>
  panel({ ...size, title: 900020604 }, [
    v.ScrollView(page, [v.Content.column({ live: true, gap: 0 }, [v.LabelContent.text("", paragraph)])]),
  ]),
);

// `live` stands in place of a fixed height, because the length of the wrapped greeting differs
// between languages.
prefab("uiprefab/MainPacketProtocolView", MainPacketProtocolView, (v) =>
  panel(
    { w: 600, live: true, gap: 26, padding: [32, 62, 32, 34], title: text("出发之前", "出發之前", "Before you go") },
    [
      label.text(
        text(
          "亲爱的旅人，请先读一读用户协议和隐私政策，里面写着我们怎样照看你的角色和资料。",
          "親愛的旅人，請先讀一讀使用者協議和隱私政策，裡面寫著我們怎樣照看你的角色和資料。",
          "Dear traveller, please read the agreement and the privacy policy. They say how we look after your hero and your data.",
        ),
        { size: 22, w: 520, wrap: true, align: "left" },
      ),
      row({ gap: 24, h: 56 }, [
        v.BtnProtocol.wood(900020603, { size: "small", w: 220 }),
        v.BtnPrivacy.wood(900020604, { size: "small", w: 220 }),
      ]),
      v.BtnAgree(text("我已阅读并同意", "我已閱讀並同意", "I have read and accept them"), { w: 250 }),
      row({ gap: 36, h: 70 }, [
        v.BtnCancel.wood(text("退出游戏", "退出遊戲", "Quit"), { w: 220 }),
        v.BtnSure.gold(text("同意", "同意", "Accept"), { w: 220 }),
      ]),
    ],
  ),
);
