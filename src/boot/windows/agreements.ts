import { output } from "../../engine/base/console.ts";
import { ModelManager } from "../../framework/models/ModelManager.ts";
import { LocalizationManager } from "../../framework/text/LocalizationManager.ts";
import { SdkManager } from "../sdk/SdkManager.ts";

/** The texts that everybody must be able to read before playing. */
export enum ProtocolType {
  UserAgreement = "UserAgreement",
  AgeStatement = "AgeStatement",
  UserPrivacy = "userPrivacy",
  ChildrenPrivacy = "ChildrenPrivacy",
}

const agreements = {
  [ProtocolType.UserAgreement]: { field: "userAgreement", title: 900020603 },
  [ProtocolType.AgeStatement]: { field: "ageStatement", title: 900020606 },
  [ProtocolType.UserPrivacy]: { field: "userPrivacy", title: 900020604 },
  [ProtocolType.ChildrenPrivacy]: { field: "childrenPrivacy", title: 900020605 },
} as const;

export const titleOf = (type: ProtocolType): string => LocalizationManager.instance.get(agreements[type].title);

/** Empty before the login service has answered. */
export const agreementOf = (type: ProtocolType): string =>
  ModelManager.instance.MainPacketProtocolModel.protocol?.[agreements[type].field] ?? "";

const HTTPS_ADDRESS = /^https:\/\/[a-z\d](?:[a-z\d.-]*[a-z\d])?(?::\d{1,5})?(?:[/?#][^\s<>"\\]*)?$/i;

/** An agreement is a text to show, or nothing but the address of a page that shows it. */
export function openAgreement(agreement: string, showText: () => void): void {
  if (!ModelManager.instance.MainPacketProtocolModel.protocol) return;
  const text = agreement.trim();
  const isAddress = HTTPS_ADDRESS.test(text);
  if (isAddress) SdkManager.instance.openUrl(text);
  else showText();
  output.log("onClicked", isAddress);
}

/** A label's picture has a largest size. */
const LONGEST = 1000;

/** Cuts a long text into parts for one label each. A paragraph stays whole, so the last one may reach beyond the limit. */
export function splitText(text: string): string[] {
  const parts: string[] = [];
  let part = "";
  for (const paragraph of text.split("\\n")) {
    part += paragraph ? `${paragraph}\n\n` : "\n";
    if (!paragraph || part.length <= LONGEST) continue;
    parts.push(part);
    part = "";
  }
  if (part) parts.push(part);
  return parts;
}
