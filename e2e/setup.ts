/*
 * Prepares once what all test workers share: the built test page and one running Chromium. Only
 * strings are provided, so workers connect to the browser by its endpoint.
 */
import { chromium } from "playwright-core";
import type { TestProject } from "vitest/node";
import { launchOptions } from "../tools/find-browser.mjs";
import { runFolder } from "../tools/run-folder.mjs";
import { buildPage } from "../tools/test-builds.mjs";

/**
 * Gives `provide` and `inject` the types of these keys.
 */
declare module "vitest" {
  interface ProvidedContext {
    /** This run's own: the test page lies in `pageFolder`. */
    runFolder: string;
    pageFolder: string;
    /** Where all workers reach the one Chromium. */
    browser: string;
  }
}

export default async function setup(project: TestProject): Promise<() => Promise<void>> {
  const folder = runFolder();
  const pageFolder = `${folder}/page`;
  await buildPage(pageFolder, { minify: true });
  const browser = await chromium.launchServer({ ...launchOptions(), host: "127.0.0.1" });
  project.provide("runFolder", folder);
  project.provide("pageFolder", pageFolder);
  project.provide("browser", browser.wsEndpoint());
  // Vitest calls the returned function after the whole run, when no worker needs the browser any
  // more.
  return () => browser.close();
}
