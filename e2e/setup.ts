import { build } from "vite";
import type { TestProject } from "vitest/node";
import { createSandbox } from "../sandbox/server/sandbox.ts";

declare module "vitest" {
  interface ProvidedContext {
    /** One server for each worker: what a flow does to its server disturbs no other. */
    addresses: string[];
  }
}

/** Builds the client as players get it, and once more with access for the flows. */
export default async function setup(project: TestProject): Promise<() => Promise<void>> {
  process.env.TEST_ACCESS = "";
  await build();
  process.env.TEST_ACCESS = "1";
  process.env.LOGIN_TYPE = "TEST2";
  await build({ logLevel: "warn", build: { outDir: "dist/test-client" } });
  const servers = Array.from({ length: project.config.maxWorkers }, () =>
    createSandbox("dist/test-client", { tests: "running" }),
  );
  project.provide("addresses", await Promise.all(servers.map((server) => server.listen(0))));
  return async () => {
    await Promise.all(servers.map((server) => server.close()));
  };
}
