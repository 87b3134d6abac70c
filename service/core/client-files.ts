import { existsSync, readFileSync } from "node:fs";
import { extname, join } from "node:path";
import { serveStatic } from "@hono/node-server/serve-static";
import { Hono } from "hono";
import { compress } from "hono/compress";

/**
 * The built client. Addresses of its pages all get the entry document; a missing file stays missing, so that
 * a browser never takes the document for a script.
 */
export function clientFiles(folder: string): Hono {
  const entry = join(folder, "index.html");
  if (!existsSync(entry))
    throw new Error(`The client isn't built: ${entry} is missing. Run "npm run build" first.`);

  const files = new Hono();
  files.use(compress());
  files.use(
    serveStatic({
      root: folder,
      precompressed: true,
      onFound(path, c) {
        const isVersioned = path.startsWith(join(folder, "assets"));
        c.header("Cache-Control", isVersioned ? "public, max-age=31536000, immutable" : "no-cache");
      },
    }),
  );
  files.get("*", (c) => {
    if (extname(c.req.path) !== "") return c.text("Not found", 404);
    c.header("Cache-Control", "no-cache");
    return c.html(readFileSync(entry, "utf8"));
  });
  return files;
}
