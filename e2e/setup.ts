import { build } from "vite";
import type { TestProject } from "vitest/node";
import { createSandbox } from "../sandbox/server/sandbox.ts";

declare module "vitest" {
  interface ProvidedContext {
    address: string;
  }
}

/** Builds the client as players get it, and once more with access for the flows, which a server of their own plays. */
export default async function setup(project: TestProject): Promise<() => Promise<void>> {
  process.env.TEST_ACCESS = "";
  await build();
  process.env.TEST_ACCESS = "1";
  process.env.LOGIN_TYPE = "TEST2";
  await build({ logLevel: "warn", build: { outDir: "dist/test-client" } });
  const server = createSandbox("dist/test-client");
  project.provide("address", await server.listen(0));
  return () => server.close();
}
