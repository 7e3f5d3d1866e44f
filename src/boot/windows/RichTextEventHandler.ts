import { Component } from "../../engine/core/Component.ts";
import { registerComponents } from "../../engine/core/classes.ts";
import { ProxyMainPacketAgeProtocol } from "./AgreementTextWindow.ts";
import { ProtocolType } from "./agreements.ts";

const links = new Map([
  ["userAgreement", ProtocolType.UserAgreement],
  ["userPrivacy", ProtocolType.UserPrivacy],
  ["childrenPrivacy", ProtocolType.ChildrenPrivacy],
]);

/** Beside a rich text: its links lead to the agreements. Any other is an address, or leads to the age statement. */
export class RichTextEventHandler extends Component {
  onClicked(_event: unknown, param: string): void {
    const type = links.get(param);
    if (type) ProxyMainPacketAgeProtocol.openByType(type);
    else ProxyMainPacketAgeProtocol.openByType(ProtocolType.AgeStatement, param);
  }
}

registerComponents(RichTextEventHandler);
