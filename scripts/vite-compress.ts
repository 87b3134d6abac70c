import { writeFile } from "node:fs/promises";
import { join } from "node:path";
import { promisify } from "node:util";
import { brotliCompress } from "node:zlib";
import type { Plugin } from "vite";

const compress = promisify(brotliCompress);

/** Lays a compressed copy beside each script and style sheet, so that a server needs no time to send the smallest. */
export function compressedCopies(): Plugin {
  return {
    name: "orvik:compressed-copies",
    async writeBundle({ dir = "" }, bundle) {
      const copies = Object.values(bundle).map(async (output) => {
        if (!/\.(js|css)$/.test(output.fileName)) return;
        const content = output.type === "chunk" ? output.code : output.source;
        await writeFile(join(dir, `${output.fileName}.br`), await compress(content));
      });
      await Promise.all(copies);
    },
  };
}
