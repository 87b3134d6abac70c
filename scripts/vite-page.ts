import { writeFile } from "node:fs/promises";
import { basename, dirname, join, resolve } from "node:path";
import { pathToFileURL } from "node:url";
import react from "@vitejs/plugin-react";
import { build, type Plugin, type Rolldown, type ViteDevServer } from "vite";
import type { EntryAssets } from "../client/app/entry-document.tsx";

const mainScript = "client/app/main.tsx";
const renderer = "client/app/entry-document.tsx";
const rendererFile = "dist/entry/entry-document.js";
const styleSheet = "client/ui/styles/app.css";

/** The client's two entries: the main script and the style sheet that the entry document links. */
export const pageInput = { main: mainScript, app: styleSheet };

/**
 * The entry document is rendered from the root route, so that the page can hydrate it: into `index.html` by the
 * build, per request by the development server.
 */
export function orvikPage(): Plugin {
  let outDir = "";
  return {
    name: "orvik:page",
    configResolved: (config) => {
      outDir = config.build.outDir;
    },
    configureServer(server) {
      return () => {
        server.middlewares.use(async (request, response, next) => {
          try {
            if (!request.headers.accept?.includes("text/html")) return next();
            const page = await renderPage(server, {
              script: `/${mainScript}`,
              preloads: [],
              css: [`/${styleSheet}`],
            });
            response.setHeader("content-type", "text/html; charset=utf-8");
            response.end(await withDevelopmentTags(server, request.originalUrl ?? "/", page));
          } catch (error) {
            next(error);
          }
        });
      };
    },
    async writeBundle(_options, bundle) {
      if (this.environment.config.consumer !== "client") return;
      await buildRenderer();
      const { renderEntryDocument } = await import(pathToFileURL(resolve(rendererFile)).href);
      await writeFile(join(outDir, "index.html"), await renderEntryDocument(builtAssets(bundle)));
    },
  };
}

/** Adds the development server's own tags after the page's, which the page expects in their order. */
async function withDevelopmentTags(server: ViteDevServer, url: string, page: string): Promise<string> {
  const tags = await server.transformIndexHtml(url, "");
  return page.replace("</head>", () => `${tags.replace(/>\s+</g, "><").trim()}</head>`);
}

async function renderPage(server: ViteDevServer, assets: EntryAssets): Promise<string> {
  const { renderEntryDocument } = await server.ssrLoadModule(`/${renderer}`);
  return renderEntryDocument(assets);
}

/** Bundles what renders the entry document into one file that Node.js runs. */
async function buildRenderer(): Promise<void> {
  await build({
    configFile: false,
    logLevel: "error",
    publicDir: false,
    plugins: [react()],
    resolve: { tsconfigPaths: true },
    ssr: { noExternal: true },
    build: {
      ssr: renderer,
      outDir: dirname(rendererFile),
      emptyOutDir: false,
      rolldownOptions: { output: { entryFileNames: basename(rendererFile), codeSplitting: false } },
    },
  });
}

function builtAssets(bundle: Rolldown.OutputBundle): EntryAssets {
  const outputs = Object.values(bundle);
  const main = outputs.find(
    (output) => output.type === "chunk" && output.facadeModuleId?.endsWith(mainScript),
  );
  const css = outputs.filter(
    (output) => output.type === "asset" && /^assets\/app-.*\.css$/.test(output.fileName),
  );
  if (main?.type !== "chunk") throw new Error(`the build has no chunk of ${mainScript}`);
  return {
    script: `/${main.fileName}`,
    preloads: main.imports.map((file) => `/${file}`),
    css: css.map((output) => `/${output.fileName}`),
  };
}
