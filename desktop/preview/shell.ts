import { spawn } from "node:child_process";
import { dirname } from "node:path";
import { isDriven, realSystem } from "./launch-settings";
import { Surface } from "./surface";

/** The program that opens an address or a file as the user would; it gets the address as one argument. */
const openers: Record<string, string[]> = {
  Darwin: ["open"],
  Windows_NT: ["rundll32", "url.dll,FileProtocolHandler"],
};
const defaultOpener = ["xdg-open"];

class Shell extends Surface {
  /** What a journey would otherwise see open outside. */
  readonly opened: string[] = [];

  /** The files that the system's file manager was asked to show. */
  readonly revealed: string[] = [];

  showItemInFolder(path: string) {
    this.revealed.push(path);
    if (!isDriven) this.openExternal(dirname(path)).catch((error: unknown) => console.warn(String(error)));
  }

  async openExternal(address: string): Promise<void> {
    this.opened.push(address);
    if (isDriven) return;
    const [program = "", ...args] = openers[realSystem] ?? defaultOpener;
    await new Promise<void>((resolve, reject) => {
      const opener = spawn(program, [...args, address], { detached: true, stdio: "ignore" });
      opener.once("error", reject);
      opener.once("spawn", resolve);
      opener.unref();
    });
  }
}

export const shell = new Shell();
