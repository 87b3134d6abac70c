import { createAdaptorServer } from "@hono/node-server";
import { serveStatic } from "@hono/node-server/serve-static";
import { Hono } from "hono";
import type { SignedInEnv } from "./auth/signed-in";
import { clientFiles } from "./core/client-files";
import { isServicePath } from "./core/protocol";
import { createService, type Service } from "./service";

type StartOptions = {
  /** 0 takes any free port. */
  port: number;
  /** The folder of the built client; without one only the API and the service's own pages are served. */
  clientFolder?: string;
  /** A folder with further pages, which are served below /pages. */
  pagesFolder?: string;
  /** The moment at which the service's time begins; without one it is today. */
  now?: Date;
};

export type RunningService = Service & { url: string; close(): Promise<void> };

/** Only this machine can reach the service: its sample account is open to anyone who knows the README. */
const host = "127.0.0.1";

/** What a browser calls this machine. A website could have its own name lead here, and would read everything. */
const ownNames = /^(?:(?:[\w-]+\.)*localhost|127\.0\.0\.1)(?::\d+)?$/i;

/** Fails with one sentence that tells the user what to do. */
export async function startService(options: StartOptions): Promise<RunningService> {
  const { port, clientFolder, pagesFolder, now } = options;
  const service = createService({ now });
  const site = new Hono<SignedInEnv>();
  site.use(async (c, next) =>
    ownNames.test(c.req.header("Host") ?? "") ? next() : c.text("Only this machine is served.", 421),
  );
  site.use(async (c, next) => (isServicePath(c.req.path) ? service.app.fetch(c.req.raw, c.env) : next()));
  if (pagesFolder) site.use("/pages/*", serveStatic({ root: pagesFolder }));
  if (clientFolder) site.route("/", clientFiles(clientFolder));

  const server = createAdaptorServer({ fetch: site.fetch, overrideGlobalObjects: false });
  await new Promise<void>((resolve, reject) => {
    server.once("error", (error: NodeJS.ErrnoException) => reject(new Error(explain(error, port))));
    server.listen(port, host, resolve);
  });
  const address = server.address();
  const taken = typeof address === "object" && address ? address.port : port;

  return {
    ...service,
    url: `http://localhost:${taken}`,
    close: () =>
      new Promise((resolve) => {
        server.close(() => resolve());
        if ("closeAllConnections" in server) server.closeAllConnections();
      }),
  };
}

function explain(error: NodeJS.ErrnoException, port: number): string {
  if (error.code === "EADDRINUSE") {
    return `Port ${port} is in use. Stop what runs there, or choose another port: PORT=${port + 1} npm start`;
  }
  if (error.code === "EACCES") return `Port ${port} may not be used here. Choose one above 1023 with PORT.`;
  return `The local service couldn't start on port ${port}: ${error.message}`;
}
