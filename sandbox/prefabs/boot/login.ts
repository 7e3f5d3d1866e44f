/*
 * Builds the login screen as one root with two full-size faces over a shared scene and logo. The
 * account face shows at first and the server face starts hidden; swapping them is left to the
 * window's class. Components that others have put into `loginComponents` are added to the root at
 * the end.
 */
import { LoginView } from "../../../src/boot/windows/LoginWindow.ts";
import { text } from "../../tables/rows.ts";
import { label, piece, prefab, row, screen, sprite } from "../vocabulary/index.ts";
import type { Part } from "../vocabulary/part.ts";

const whole = { fill: true } as const;
const small = { size: 18, color: "cream" } as const;

/**
 * Changes the part itself and hands it back, so it can wrap a label in the middle of a layout. It
 * relies on the label's text being the first component.
 */
const underlined = (part: Part): Part => {
  Object.assign(part.components[0]!, { underline: true });
  return part;
};

/** What others put on the window's root: the maker of the debug menu. */
export const loginComponents: Part["components"] = [];

/** Both faces stand on the same places, so that one becomes the other without a jump. */
prefab("uiprefab/LoginView", LoginView, (v) => {
  const capsule = { w: 456, h: 60, ground: "capsuleBrass" } as const;
  const edit = { w: 250, h: 50, mode: "number" } as const;
  const link = { size: 18, color: "gold" } as const;

  // Not hidden, so this is the face a fresh window shows. The row for GM use sits in `gmNode` and
  // can be switched as one.
  const accountFace = v.loginNode(whole, [
    row({ bottom: 255, w: 560, h: 64, gap: 16 }, [
      v.AccountInput({ w: 370, h: 62, maxLength: 40, placeholder: text("输入账号", "輸入帳號", "Account") }),
      v.RandomAccBtn.green(text("随机", "隨機", "Random"), { w: 130, h: 62 }),
    ]),
    v.LoginBtn.gold(text("登录", "登入", "Log in"), { size: "huge", bottom: 138 }),
    v.gmNode({ bottom: 24, w: 690, h: 76, ground: "capsule" }, [
      row({ ...whole, gap: 10 }, [
        v.uidInput({ ...edit, placeholder: text("自己的 UID", "自己的 UID", "My UID") }),
        v.targetUidInput({ ...edit, placeholder: text("目标的 UID", "目標的 UID", "Target UID") }),
        v.LoginOtherBtn.wood("GM", { size: "small", w: 110 }),
      ]),
    ]),
    v.EasyDebug(label.strong(text("调试菜单", "除錯選單", "Debug menu"), small), { right: 20, top: 352, w: 170 }),
  ]);

  const serverFace = v.selectServerNode({ ...whole, hidden: true }, [
    v.changeServerBtn({ ...capsule, bottom: 255 }, [
      v.stateRecomment("", { left: 20, w: 32, h: 32 }),
      v.serverNameLabel.label("", { left: 62, size: 24 }),
      label.label(text("换区", "換區", "Change"), { right: 46, size: 21, color: "gold" }),
      piece("arrowNext", { right: 22, scale: 0.8 }),
    ]),
    v.enterBtn.gold(text("进入游戏", "進入遊戲", "Play"), { size: "huge", bottom: 138 }),
    row({ live: true, bottom: 74, w: 560, h: 56, gap: 0 }, [
      v.privacyToggle("", { w: 44, h: 56 }),
      label.strong(text("我已阅读并同意 ", "我已閱讀並同意 ", "I accept the "), small),
      underlined(v.agreementLabel.strong("", link)),
      v.andLabel1.strong("", small),
      underlined(v.privacyLabel.strong("", link)),
      v.andLabel2.strong("", small),
      underlined(v.childPrivacyLabel.strong("", link)),
    ]),
    v.VersionInfo("", { bottom: 22, w: 640, size: 14, align: "center", color: "#A9B2DA", hidden: true }),
  ]);

  // Later parts lie over earlier ones, so the scene comes first.
  const root = screen({}, [
    sprite("scene/login", { w: 720, h: 1680 }),
    v.logo("initialize/uiimage/logo", { w: 640, h: 236, top: 104 }),
    accountFace,
    serverFace,
    v.AgeTipBtn({ left: 18, top: 28, w: 72, h: 72, ground: "boxMoss", hidden: true }, [
      label.number("8+", { size: 26, top: 8 }),
      label.small(900020606, { size: 15, bottom: 8, w: 64, h: 18 }),
    ]),
  ]);
  // Copies what the list holds at this moment. A component added to `loginComponents` after this
  // has run doesn't reach this root.
  root.components.push(...loginComponents);
  return root;
});
