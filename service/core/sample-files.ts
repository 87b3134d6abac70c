import { existsSync, readFileSync } from "node:fs";
import { join } from "node:path";

/** Built, the program stands one folder below the root and not beside its files. */
const folder = [join(import.meta.dirname, ".."), join(import.meta.dirname, "../service")].find((candidate) =>
  existsSync(join(candidate, "core/sample-files.ts")),
);

/** A photo, film or drawing that the sample people have, by its place in the service's folder. */
export const readSampleFile = (path: string) => new Uint8Array(readFileSync(join(folder ?? "", path)));
