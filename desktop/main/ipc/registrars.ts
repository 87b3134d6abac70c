import { registerWindowHandlers } from "~/desktop/main/window/controls";
import { registerPingHandler } from "./ping";
import { registerUnservedChannels } from "./unserved";

/** Each serves the channels of one area; together they serve every channel once. */
const REGISTRARS: readonly (() => void)[] = [
  registerPingHandler,
  registerWindowHandlers,
  registerUnservedChannels,
];

/** Runs once, before the first window exists. */
export function registerAllIpcHandlers() {
  for (const register of REGISTRARS) register();
}
