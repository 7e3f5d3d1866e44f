import { Component } from "../../engine/core/Component.ts";
import { registerComponents } from "../../engine/core/classes.ts";
import type { TouchEvent } from "../../engine/input/index.ts";
import type { LanguageLabel } from "../language/LanguageLabel.ts";
import { vemo } from "../vemo.ts";

/** The texts are keys of the language pack. */
export interface PromptConfig {
  title?: string;
  content?: string;
  okWord?: string;
  cancelWord?: string;
  needCancel?: boolean;
  okFunc?: () => void;
  cancelFunc?: () => void;
  closeFunc?: () => void;
}

/** A question that is asked through the layers alone: its texts and callbacks are the parameters of its opening. */
export class CommonPrompt extends Component {
  lab_title: LanguageLabel | null = null;
  lab_content: LanguageLabel | null = null;
  lab_ok: LanguageLabel | null = null;
  lab_cancel: LanguageLabel | null = null;
  config: PromptConfig = {};

  /** The layer calls this each time it shows the window. */
  onAdded(config?: PromptConfig | null): void {
    this.config = config ?? {};
    this.setTitle();
    this.setContent();
    this.setBtnOkLabel();
    this.setBtnCancelLabel();
    this.node.active = true;
  }
  override onDestroy(): void {
    this.config = {};
  }

  setTitle(): void {
    write(this.lab_title, this.config.title);
  }
  setContent(): void {
    write(this.lab_content, this.config.content);
  }
  setBtnOkLabel(): void {
    write(this.lab_ok, this.config.okWord);
  }
  setBtnCancelLabel(): void {
    write(this.lab_cancel, this.config.cancelWord);
    const button = this.lab_cancel?.node.parent;
    if (button) button.active = this.config.needCancel ?? false;
  }

  /** Both buttons of the prefab call this. */
  onTouchEnd(event: TouchEvent): void {
    if (event.target?.name === "btn_ok") this.onOk();
    else if (event.target?.name === "btn_cancel") this.onCancel();
  }
  onOk(): void {
    this.end(this.config.okFunc);
  }
  onCancel(): void {
    this.end(this.config.cancelFunc);
  }
  onClose(): void {
    this.end(this.config.closeFunc);
  }

  /** The window is kept for its next question. */
  close(): void {
    vemo.gui.removeByNode(this.node);
  }

  private end(callback: unknown): void {
    if (typeof callback === "function") callback();
    this.close();
  }
}

function write(label: LanguageLabel | null, key = ""): void {
  if (label) label.dataID = key;
}

registerComponents(CommonPrompt);
