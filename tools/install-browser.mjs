// The flows run in Chromium. On a Debian machine as root it is installed here, with a font for Chinese;
// elsewhere it must be on PATH or named by CHROMIUM.
import { spawnSync } from "node:child_process";
import { existsSync } from "node:fs";
import { findBrowser } from "./find-browser.mjs";

if (findBrowser()) process.exit(0);

if (existsSync("/etc/debian_version") && process.getuid?.() === 0) {
  const apt = (...args) =>
    spawnSync("apt-get", args, { stdio: "inherit", env: { ...process.env, DEBIAN_FRONTEND: "noninteractive" } }).status;
  apt("update", "-qq");
  apt("install", "-y", "-qq", "--no-install-recommends", "chromium", "fonts-noto-cjk");
}
if (!findBrowser()) {
  console.error(
    "The tests in the browser need Chromium. Install it so that `chromium` or `google-chrome` is on PATH,\n" +
      "or set CHROMIUM to the path of its executable, then run `npm test` again.",
  );
  process.exit(1);
}
