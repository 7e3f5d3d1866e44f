// The kinds of item that a group of the menu holds. None waits for a timer: they work while the game's time stands.
import { registerComponents } from "../../../../engine/core/classes.ts";
import { TouchType } from "../../../../engine/input/TouchEvent.ts";
import type { Label } from "../../../../engine/text/Label.ts";
import type { EditBox } from "../../../../engine/widgets/EditBox.ts";
import { WidgetEvent } from "../../../../engine/widgets/EventHandler.ts";
import type { Slider } from "../../../../engine/widgets/Slider.ts";
import type { Toggle } from "../../../../engine/widgets/Toggle.ts";
import { MenuRow } from "./MenuRow.ts";

export class eItem extends MenuRow {
  init(label: string, action: () => void): void {
    this.setLabel(label);
    this.node.on(TouchType.end, () => action());
  }
}

export class eToggle extends MenuRow {
  toggle!: Toggle;

  init(label: string, callback: (on: boolean) => void): void {
    this.setLabel(label);
    this.toggle.node.on(WidgetEvent.toggle, () => callback(this.toggle.isChecked));
  }
}

export class eEdit extends MenuRow {
  editbox!: EditBox;

  init(label: string, callback: (text: string) => void, initial = ""): void {
    this.setLabel(label);
    this.editbox.string = initial;
    this.editbox.node.on(WidgetEvent.editingEnded, () => callback(this.editbox.string));
  }
}

/** A value from 0 to its scale, by its knob or by a typed number. */
export class eSlider extends MenuRow {
  slider!: Slider;
  editbox!: EditBox;
  private callback: ((value: number) => void) | undefined;
  private scale = 1;

  init(label: string, callback?: (value: number) => void, scale = 1): void {
    this.setLabel(label);
    this.callback = callback;
    this.scale = scale;
    this.slider.node.on(WidgetEvent.slide, this.onSliderCallback, this);
    this.editbox.node.on(WidgetEvent.editingEnded, this.onEditDidEnded, this);
  }

  setProgress(value: number): void {
    this.show(this.placeKnob(value));
  }

  private onSliderCallback({ progress }: Slider): void {
    const value = progress * this.scale;
    this.show(value);
    this.callback?.(value);
  }

  /** The box keeps the text as it was typed. */
  private onEditDidEnded({ string }: EditBox): void {
    const value = this.placeKnob(Number(string));
    this.callback?.(value);
  }

  private placeKnob(wanted: number): number {
    const value = Math.max(0, Math.min(this.scale, wanted || 0));
    this.slider.progress = value / this.scale;
    return value;
  }

  private show(value: number): void {
    this.editbox.string = String(Number(value.toFixed(2)));
  }
}

/** Shows what its provider says when it is tapped. */
export class eList extends MenuRow {
  textLabel!: Label;
  private provider = (): string => "";

  init(label: string, provider: () => string): void {
    this.setLabel(label);
    this.provider = provider;
    this.node.on(TouchType.end, this.ask);
  }

  protected readonly ask = (): void => {
    this.textLabel.string = this.provider();
  };
}

/** The same, and while it shows it also asks by itself, so many times a minute. */
export class eGraph extends eList {
  override init(label: string, provider: () => string, perMinute = 0, fontSize = this.textLabel.fontSize): void {
    super.init(label, provider);
    this.textLabel.fontSize = fontSize;
    if (perMinute > 0) this.schedule(this.ask, 60 / perMinute, Number.POSITIVE_INFINITY, 0);
  }
}

registerComponents(eItem, eToggle, eEdit, eSlider, eList, eGraph);
