import "./node-version.mjs";
import { createServer } from "vite";

const port = 3000;
const server = await createServer({ server: { port, strictPort: true } });
try {
  await server.listen();
} catch (error) {
  console.error(`The client can't be served: ${error.message}. Stop what runs there first.`);
  process.exit(1);
}
server.printUrls();
server.bindCLIShortcuts({ print: true });
