/*
 * Keeps copied text in memory for reading back and, unless a journey drives the preview, also
 * pipes it to the system's copy program.
 */
import { spawn } from "node:child_process";
import { isDriven, realSystem } from "./launch-settings";
import { Surface } from "./surface";

/** The program that puts its input on the system's clipboard. */
const copiers: Record<string, string[]> = { Darwin: ["pbcopy"], Windows_NT: ["clip"] };
const defaultCopier = ["xclip", "-selection", "clipboard"];

class Clipboard extends Surface {
  #text = "";

  readText() {
    return this.#text;
  }

  writeText(text: string) {
    this.#text = text;
    if (isDriven) return;
    const [program = "", ...args] = copiers[realSystem] ?? defaultCopier;
    const copier = spawn(program, args, { stdio: ["pipe", "ignore", "ignore"] });
    // Without this listener, a program that can't be started would end the preview with an
    // uncaught error.
    copier.once("error", () => console.warn(`The desktop preview copies with ${program}, which is missing.`));
    copier.stdin.end(text);
  }
}

export const clipboard = new Clipboard();
