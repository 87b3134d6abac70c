import { createHash } from "node:crypto";
import { statSync } from "node:fs";
import { open } from "node:fs/promises";
import { join } from "node:path";
import { app, net } from "electron";
import { replaceFile } from "~/desktop/main/files/replace-file";
import { log } from "~/desktop/main/observability/log";
import { MODEL_FILES, type ModelFile } from "./model-files";

/** A transfer that brings nothing for so long is given up. */
const modelStallMs = 60_000;

const modelFolder = () => join(app.getPath("userData"), "whisper");

export const modelPath = ({ file }: ModelFile) => join(modelFolder(), file);

/** Whether every model file is there in its full size. */
export const modelInstalled = () => MODEL_FILES.every(isComplete);

let download: Promise<void> | null = null;

export const modelDownloading = () => download !== null;

/**
 * Downloads what is missing and reports whole percents. One download runs at a time: a second request joins it, and
 * only the first one hears of its progress.
 */
export function downloadModels(onPercent: (percent: number) => void): Promise<void> {
  download ??= downloadMissing(onPercent).finally(() => {
    download = null;
  });
  return download;
}

async function downloadMissing(onPercent: (percent: number) => void) {
  const count = percentCounter(onPercent);
  for (const model of MODEL_FILES) {
    if (isComplete(model)) count(model.sizeBytes);
    else await replaceFile(modelPath(model), (draft) => downloadModel(model, draft, count));
  }
  log.info("whisper models ready", { dir: modelFolder() });
}

/** Counts bytes of all models together; reports a percent when it changes. */
function percentCounter(onPercent: (percent: number) => void) {
  const total = MODEL_FILES.reduce((sum, { sizeBytes }) => sum + sizeBytes, 0);
  let counted = 0;
  let reported = -1;
  return (bytes: number) => {
    counted += bytes;
    const percent = Math.min(Math.floor((counted / total) * 100), 100);
    if (percent === reported) return;
    reported = percent;
    onPercent(percent);
  };
}

/** Streams a model to a file; fails unless its digest is right. */
async function downloadModel(model: ModelFile, path: string, count: (bytes: number) => void) {
  const transfer = new AbortController();
  const stall = setTimeout(() => transfer.abort(new Error("model download stalled")), modelStallMs);
  try {
    const { ok, status, body } = await net.fetch(model.url, { signal: transfer.signal });
    if (!ok || !body) throw new Error(`model download failed (HTTP ${status})`);

    const digest = createHash("sha256");
    const file = await open(path, "w");
    try {
      const sink = new WritableStream<Uint8Array>({
        async write(piece) {
          stall.refresh();
          digest.update(piece);
          await file.writeFile(piece);
          count(piece.length);
        },
      });
      await body.pipeTo(sink, { signal: transfer.signal });
      await file.sync();
    } finally {
      await file.close();
    }
    if (digest.digest("hex") !== model.sha256) throw new Error(`model checksum mismatch for ${model.file}`);
  } catch (error) {
    throw transfer.signal.aborted ? transfer.signal.reason : error;
  } finally {
    clearTimeout(stall);
  }
}

function isComplete(model: ModelFile): boolean {
  return statSync(modelPath(model), { throwIfNoEntry: false })?.size === model.sizeBytes;
}
