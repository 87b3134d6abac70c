import { getRequestListener } from "@hono/node-server";
import type { Plugin, ViteDevServer } from "vite";
import { isServicePath } from "../service/core/protocol.ts";
import type { Service } from "../service/service.ts";

/** Answers the API with the local service while the client is worked on. */
export function localService(): Plugin {
  return {
    name: "orvik:local-service",
    configureServer(server) {
      const currentService = keepService(server);
      return () => {
        server.middlewares.use(async (request, response, next) => {
          const url = request.originalUrl ?? "/";
          if (!isServicePath(new URL(url, "http://localhost").pathname)) return next();
          try {
            const { app } = await currentService();
            request.url = url;
            await getRequestListener(app.fetch, { overrideGlobalObjects: false })(request, response);
          } catch (error) {
            next(error);
          }
        });
      };
    },
  };
}

/**
 * One service keeps what a developer did while the client reloads. A change to its own code starts it anew: only
 * then does the server load another `createService`. Whoever was signed in stays so.
 */
function keepService(server: ViteDevServer) {
  let running: { createdBy: unknown; service: Service } | undefined;

  return async (): Promise<Service> => {
    const { createService } = await server.ssrLoadModule("/service/service.ts");
    if (running && running.createdBy === createService) return running.service;
    running?.service.controls.dropStreams();
    const service: Service = createService({ sessionState: running?.service.sessionState });
    running = { createdBy: createService, service };
    return service;
  };
}
