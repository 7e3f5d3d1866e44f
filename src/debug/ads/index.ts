import { NoSdk } from "../../boot/sdk/NoSdk.ts";
import { sdkHosts } from "../../boot/sdk/sdkHosts.ts";
import { ProxySampleAd } from "./SampleAd.ts";

/** Test builds have nobody who shows ads, and still play the way to a reward as players know it. */
export class SampleAds extends NoSdk {
  adReward(descTextId: number, done: (watched: boolean) => void): void {
    ProxySampleAd.Open((ad) => ad.play(descTextId, done));
  }
}

sdkHosts.other = SampleAds;
