import { createSandbox } from "./server/sandbox.ts";

const port = Number(process.env.PORT || 8080);
try {
  console.log(await createSandbox("dist/client").listen(port));
} catch (error) {
  const taken = (error as NodeJS.ErrnoException).code === "EADDRINUSE";
  console.error(taken ? `Port ${port} is in use. Set PORT to another one.` : error);
  process.exit(1);
}
