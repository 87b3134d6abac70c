/*
 * Serves the client for development on PORT, or on 3000, and exits when it can't listen there. The
 * welcome comes last because the server's address is known only after listening; Vite loads it, as
 * it is TypeScript.
 */
import "./node-version.mjs";
import { createServer } from "vite";

const port = Number(process.env.PORT ?? 3000);
const server = await createServer({ server: { port, strictPort: true } });
try {
  await server.listen();
} catch (error) {
  console.error(`The client can't be served: ${error.message}. PORT chooses another port.`);
  process.exit(1);
}
const { welcome } = await server.ssrLoadModule("/service/welcome.ts");
console.log(welcome(new URL(server.resolvedUrls.local[0]).origin));
server.bindCLIShortcuts({ print: true });
