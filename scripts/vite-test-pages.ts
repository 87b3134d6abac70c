import { existsSync, readdirSync } from "node:fs";
import { resolve } from "node:path";
import type { Plugin } from "vite";

const folder = "tests/pages";

/** The addresses of all pages that only tests and pictures need, as the build takes them in. */
export const testPages = readdirSync(folder)
  .filter((file) => file.endsWith(".tsx"))
  .map((file) => `pages/${file.replace(".tsx", ".html")}`);

/**
 * Makes a page of each module in tests/pages: /pages/kit.html of kit.tsx. All have the same document, so that a new
 * page is one file.
 */
export function testPageDocuments(): Plugin {
  return {
    name: "orvik:test-pages",
    resolveId: (id) => (documentOf(`/${id}`) ? resolve(id) : undefined),
    load: (id) => documentOf(id),
    configureServer(server) {
      server.middlewares.use(async (request, response, next) => {
        const address = request.originalUrl ?? "/";
        const page = documentOf(address.replace(/\?.*/, ""));
        if (!page) return next();
        try {
          response.setHeader("content-type", "text/html; charset=utf-8");
          response.end(await server.transformIndexHtml(address, page));
        } catch (error) {
          next(error);
        }
      });
    },
  };
}

function documentOf(path: string): string | undefined {
  const [, name] = /\/pages\/([\w-]+)\.html$/.exec(path) ?? [];
  const script = `${folder}/${name}.tsx`;
  if (!existsSync(script)) return undefined;
  return `<!doctype html>
<html lang="en">
  <head>
    <meta charset="utf-8" />
    <meta name="viewport" content="width=device-width, initial-scale=1" />
    <title>${name}</title>
    <link rel="icon" href="data:," />
  </head>
  <body>
    <script type="module" src="/${script}"></script>
  </body>
</html>
`;
}
