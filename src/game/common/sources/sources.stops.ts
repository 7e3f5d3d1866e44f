import { stop } from "../../../../sandbox/tour/stop.ts";

stop("MaterialObtainView", { way: ["goldItem"] });
// The daily missions open at a later level.
stop("MaterialObtainView with a closed source", { account: "newcomer", way: ["diamondItem"] });
