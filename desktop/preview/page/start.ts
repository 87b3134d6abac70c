import { contextBridge } from "./context-bridge";
import { createIpcRenderer } from "./ipc-renderer";
import type { BridgeSettings, Transport } from "./messages";
import { installPermissionGate } from "./permissions";

type BridgeScript = (
  require: (name: string) => object,
  process: object,
  location: URL,
  module: { exports: object },
  exports: object,
) => void;

/** Runs the bridge script in a document as the runtime would, before the document's own scripts. */
export function start(settings: BridgeSettings, runBridge: BridgeScript) {
  const transport: Transport = Reflect.get(window, settings.transportName);
  Reflect.deleteProperty(window, settings.transportName);

  const { ipcRenderer, receive } = createIpcRenderer(transport);
  Object.defineProperty(window, settings.deliveryName, { value: receive });
  installPermissionGate(transport);
  openNoWindows();

  const electron = refuseUnknown("electron", {
    contextBridge,
    ipcRenderer: refuseUnknown("ipcRenderer", ipcRenderer),
  });
  const module = { exports: {} };
  runBridge(
    (name) => {
      if (name === "electron") return electron;
      throw new Error(`The desktop preview gives the bridge script no module ${name}.`);
    },
    { platform: settings.platform, argv: settings.arguments, type: "renderer", sandboxed: true, env: {} },
    runtimeLocation(settings),
    module,
    module.exports,
  );
}

function refuseUnknown<Target extends object>(name: string, target: Target): Target {
  return new Proxy(target, {
    get(_target, property) {
      if (typeof property === "string" && !(property in target) && property !== "__esModule") {
        throw new Error(`The desktop preview has no ${name}.${property}.`);
      }
      return Reflect.get(target, property);
    },
  });
}

/** The document's address in its private scheme, which the browser can't load. */
function runtimeLocation({ schemeOfHost }: BridgeSettings): URL {
  const scheme = schemeOfHost[location.host];
  return new URL(scheme ? location.href.replace("https", scheme) : location.href);
}

/** The main process hears of each attempt from the browser; the page gets no window in its hands. */
function openNoWindows() {
  const open = window.open.bind(window);
  window.open = (...args) => {
    open(...args);
    return null;
  };
}
