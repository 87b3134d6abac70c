import { readFile } from "node:fs/promises";
import type { Plugin } from "vite";

/** Serves the developers' page of the UI kit at /kit.html. The build knows nothing of it. */
export function kitPage(): Plugin {
  return {
    name: "orvik:kit-page",
    apply: "serve",
    configureServer(server) {
      server.middlewares.use("/kit.html", async (request, response, next) => {
        try {
          const page = await readFile("client/ui/kit-page/kit.html", "utf8");
          response.setHeader("content-type", "text/html; charset=utf-8");
          response.end(await server.transformIndexHtml(request.originalUrl ?? "/kit.html", page));
        } catch (error) {
          next(error);
        }
      });
    },
  };
}
