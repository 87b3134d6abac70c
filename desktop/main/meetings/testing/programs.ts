import { mkdirSync, mkdtempSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { dirname, join } from "node:path";
import { fileURLToPath } from "node:url";

const programs = {
  "mac-audio-capture/orvik-audio-capture-mac": "capture-program.mjs",
  "whisper/orvik-whisper": "whisper-program.mjs",
};

/** Puts scripts where the application looks for the programs that ship beside it. */
export function installPrograms(folder: string) {
  for (const [program, script] of Object.entries(programs)) {
    const path = join(folder, program);
    mkdirSync(dirname(path), { recursive: true });
    const source = fileURLToPath(new URL(script, import.meta.url));
    writeFileSync(path, `#!/bin/sh\nexec "${process.execPath}" "${source}" "$@"\n`, { mode: 0o755 });
  }
}

/** Makes the scripts the programs of the application that a unit test runs in. */
export function provideTestPrograms() {
  const folder = mkdtempSync(join(tmpdir(), "orvik-programs-"));
  installPrograms(folder);
  Object.assign(process, { resourcesPath: folder });
}
