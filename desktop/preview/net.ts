/*
 * Gives the main process its network access. `request` joins separate options into one address for
 * `sendRequest`, while `fetch` looks at how the address starts and either reads a local file or
 * goes to the network.
 */
import { createReadStream } from "node:fs";
import { stat } from "node:fs/promises";
import { Readable } from "node:stream";
import { fileURLToPath } from "node:url";
import { getMimeType } from "hono/utils/mime";
import { sendRequest } from "./http-request";
import { Surface } from "./surface";

interface RequestOptions {
  method?: string;
  protocol?: string;
  hostname?: string;
  port?: number | string;
  path?: string;
  headers?: Record<string, string>;
}

class Net extends Surface {
  request({ method, protocol = "https:", hostname = "", port = "", path = "/", headers }: RequestOptions) {
    // An empty port leaves out its colon as well, while port 8080 puts ":8080" between host and
    // path.
    return sendRequest(`${protocol}//${hostname}${port && `:${port}`}${path}`, headers, method);
  }

  /** Unlike the one of Node.js, it also reads files. */
  fetch(input: string | Request, init?: RequestInit): Promise<Response> {
    const address = typeof input === "string" ? input : input.url;
    // The bare `fetch` is the global function and not this method, so the call doesn't recurse.
    return address.startsWith("file:") ? readFileAddress(address) : fetch(input, init);
  }
}

export const net = new Net();

async function readFileAddress(address: string): Promise<Response> {
  const path = fileURLToPath(address);
  // For a file that doesn't exist `stat` rejects, so the caller gets a rejected promise and no
  // response with an error status.
  const { size } = await stat(path);
  const headers = {
    "Content-Type": getMimeType(path) ?? "application/octet-stream",
    "Content-Length": String(size),
  };
  return new Response(size > 0 ? webStream(path) : null, { headers });
}

function webStream(path: string): ReadableStream {
  return Readable.toWeb(createReadStream(path));
}
