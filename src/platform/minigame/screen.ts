import { lineIsBack } from "../../engine/assets/Pauses.ts";
import { ApplicationEvent, application } from "../../engine/core/application.ts";
import { view } from "../../engine/core/view.ts";
import { HostTouches } from "../../engine/input/HostTouches.ts";
import { fitCanvas, type ScreenTarget } from "../../engine/web/Sheets.ts";
import { WebSound } from "../../engine/web/WebSound.ts";
import type { EditBox, TextEditor } from "../../engine/widgets/EditBox.ts";
import type { MiniGameGlobal, ScreenTouch } from "./MiniGameGlobal.ts";

/** Keeps the canvas in the screen's size, and tells the game what happens to the application. */
export function openScreen(platform: MiniGameGlobal, target: ScreenTarget): void {
  const resize = (): void => {
    const { windowWidth, windowHeight, pixelRatio, safeArea } = platform.getWindowInfo();
    fitCanvas(target, { width: windowWidth, height: windowHeight }, pixelRatio);
    view.coveredTop = safeArea?.top ?? 0;
    view.resize(windowWidth, windowHeight);
  };
  resize();
  platform.onWindowResize(resize);
  platform.onShow(() => {
    // A hidden game may have lost what its canvas showed.
    target.invalidate();
    application.emit(ApplicationEvent.show);
  });
  platform.onHide(() => application.emit(ApplicationEvent.hide));
  platform.onNetworkStatusChange(({ networkType }) => {
    if (networkType !== "none") lineIsBack();
  });
}

/** The platform silences a game that it hides, and leaves it to the game to be heard again. */
export function openSound(platform: MiniGameGlobal): WebSound {
  const sound = new WebSound(() => platform.createWebAudioContext());
  platform.onShow(() => sound.wake());
  platform.onHide(() => sound.sleep());
  return sound;
}

export function openTouches(platform: MiniGameGlobal): void {
  const host = new HostTouches();
  const each =
    (tell: (id: number, x: number, y: number) => void) =>
    ({ changedTouches }: ScreenTouch): void => {
      for (const { identifier, clientX, clientY } of changedTouches) {
        const { x, y } = view.toDesign(clientX, clientY);
        tell(identifier, x, y);
      }
    };
  platform.onTouchStart(each((id, x, y) => host.start(id, x, y)));
  platform.onTouchMove(each((id, x, y) => host.move(id, x, y)));
  platform.onTouchEnd(each((id, x, y) => host.end(id, x, y)));
  platform.onTouchCancel(each((id) => host.cancel(id)));
}

/** The platform's keyboard has a field of its own; what is typed there goes to the box that is edited. */
export class KeyboardEditor implements TextEditor {
  private box: EditBox | undefined;

  constructor(private readonly platform: MiniGameGlobal) {
    platform.onKeyboardInput(({ value }) => this.box?.type(value));
    platform.onKeyboardConfirm(({ value }) => {
      this.box?.type(value);
      this.box?.submit();
    });
    platform.onKeyboardComplete(() => this.box?.blur());
  }

  open(box: EditBox): void {
    this.box = box;
    const multiple = box.inputMode === "multiline";
    const maxLength = box.maxLength || 1000;
    this.platform.showKeyboard({ defaultValue: box.string, maxLength, multiple, confirmHold: false });
  }

  setText(value: string): void {
    this.platform.updateKeyboard({ value });
  }

  close(): void {
    this.box = undefined;
    this.platform.hideKeyboard({});
  }
}
