import { output } from "../../engine/base/console.ts";
import { Component } from "../../engine/core/Component.ts";
import { registerComponents } from "../../engine/core/classes.ts";

/** The texts that the login service gives for the agreements: each the text itself, or the address where it stands. */
export interface AgreementTexts {
  userAgreement: string;
  userPrivacy: string;
  childrenPrivacy: string;
}
export type AgreementType = "UserAgreement" | "userPrivacy" | "ChildrenPrivacy" | "AgeStatement";

export interface Agreements {
  /** Nothing before the login service has answered. */
  texts(): AgreementTexts | undefined;
  openWindow(type: AgreementType): void;
  /** Opens an address outside the game, in a page that can't reach back to ours. */
  openUrl(address: string): void;
}

const types: Readonly<Record<string, [keyof AgreementTexts, AgreementType]>> = {
  userAgreement: ["userAgreement", "UserAgreement"],
  userPrivacy: ["userPrivacy", "userPrivacy"],
  childrenPrivacy: ["childrenPrivacy", "ChildrenPrivacy"],
};

const HTTPS_ADDRESS = /^https:\/\/[a-z\d](?:[a-z\d.-]*[a-z\d])?(?::\d{1,5})?(?:[/?#][^\s<>"\\]*)?$/i;

/** Some texts of the login service are nothing but the address of a page; the others are shown as they are. */
export function webAddressOf(text: string): string | undefined {
  const address = text.trim();
  return HTTPS_ADDRESS.test(address) ? address : undefined;
}

/** Answers the links of a rich text that lead to the agreements. */
export class RichTextEventHandler extends Component {
  /** The login lives above the framework and puts itself here. */
  static agreements: Agreements | undefined;

  onClicked(_event: unknown, param: string): void {
    const { agreements } = RichTextEventHandler;
    const texts = agreements?.texts();
    if (!agreements || !texts) return;
    const [field, type] = Object.hasOwn(types, param) ? types[param]! : [undefined, "AgeStatement" as const];
    const address = webAddressOf(field ? texts[field] : param);
    output.log("onClicked", param, address !== undefined);
    if (address) agreements.openUrl(address);
    else agreements.openWindow(type);
  }
}

registerComponents(RichTextEventHandler);
