/*
 * Keeps one instance per user data folder through a lock file, and lets a later launch hand its
 * details to the holder. The newcomer puts a message into a shared folder and waits until the
 * holder deletes it, which is the sign of receipt. A result of `true` means that this process goes
 * on, `false` that the holder has taken over.
 */
import { randomUUID } from "node:crypto";
import {
  existsSync,
  mkdirSync,
  readdirSync,
  readFileSync,
  renameSync,
  rmSync,
  watch,
  writeFileSync,
} from "node:fs";
import { join } from "node:path";
import { userDataFolder } from "./launch-settings";

export interface SecondLaunch {
  commandLine: string[];
  workingDirectory: string;
  additionalData: unknown;
}

const lockFile = join(userDataFolder, "preview.lock");
const launchesFolder = join(userDataFolder, "preview-launches");
const answerTimeoutMs = 5000;

/**
 * Takes the lock of this user data folder, or tells the instance that holds it of this launch. An instance that
 * doesn't take the message is gone, whatever its process number says, and loses the lock.
 */
export function takeLockOrAnnounce(launch: SecondLaunch, onSecondLaunch: (launch: SecondLaunch) => void) {
  try {
    mkdirSync(launchesFolder, { recursive: true });
    // Tried in a loop, since another launch may take the lock between its release and the next
    // attempt.
    while (!takeLock()) {
      if (isHeld() && announce(launch)) return false;
      releaseLock();
    }
    receiveLaunches(onSecondLaunch);
    process.once("exit", releaseLock);
  } catch (error) {
    // Trouble with the files doesn't stop the start: the result is still `true`.
    console.warn("The preview runs without its single-instance lock:", error);
  }
  return true;
}

function takeLock(): boolean {
  try {
    // With `wx`, checking for the file and creating it are one step, so two launches can't both
    // create it.
    writeFileSync(lockFile, String(process.pid), { flag: "wx" });
    return true;
  } catch (error) {
    if (error instanceof Error && "code" in error && error.code === "EEXIST") return false;
    throw error;
  }
}

export function releaseLock() {
  rmSync(lockFile, { force: true });
}

function isHeld(): boolean {
  try {
    // Signal 0 only tests whether the process exists. A missing process or lock file throws, which
    // counts as not held.
    process.kill(Number(readFileSync(lockFile, "utf8")), 0);
    return true;
  } catch {
    return false;
  }
}

function announce(launch: SecondLaunch): boolean {
  const message = join(launchesFolder, `${randomUUID()}.json`);
  // Written under another name and then renamed, so the holder, which skips names without ".json"
  // at the end, doesn't read half a message.
  writeFileSync(`${message}.part`, JSON.stringify(launch));
  renameSync(`${message}.part`, message);
  const deadline = Date.now() + answerTimeoutMs;
  const pause = new Int32Array(new SharedArrayBuffer(4));
  while (existsSync(message)) {
    if (Date.now() > deadline) {
      rmSync(message, { force: true });
      return false;
    }
    // Sleeps 20 ms without spinning, as this function is synchronous and can't await.
    Atomics.wait(pause, 0, 0, 20);
  }
  return true;
}

function receiveLaunches(onSecondLaunch: (launch: SecondLaunch) => void) {
  for (const name of readdirSync(launchesFolder)) rmSync(join(launchesFolder, name), { force: true });
  watch(launchesFolder, () => {
    for (const name of readdirSync(launchesFolder)) {
      if (!name.endsWith(".json")) continue;
      const message = join(launchesFolder, name);
      const launch: SecondLaunch = JSON.parse(readFileSync(message, "utf8"));
      // Deleted before the callback runs, or a slow callback could keep the sender waiting past
      // its deadline.
      rmSync(message);
      onSecondLaunch(launch);
    }
  }).unref();
}
