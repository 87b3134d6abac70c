import { z } from "zod";
import { type PageAddress, pageAddress } from "~/client/api/session/start-address";
import { screenPaths, withoutTrailingSlash } from "~/client/base/paths";
import { onUserLeft } from "~/client/base/session";
import { readSessionValue, removeSessionValue, writeSessionValue } from "~/client/base/session-values";
import type { SettingsSection } from "~/client/shared/settings/sections";

/* The mailed link that confirms an export opens the settings. What it confirms waits here until its user is signed in. */

/** Where the export stands. */
export const EXPORT_CONFIRM_SECTION: SettingsSection = "security";

const EXPORT_CONFIRM_STORAGE_KEY = "orvik.export-confirm";
const EXPORT_CONFIRM_PARAM = "confirm";

const exportConfirmIdSchema = z.string().regex(/^[\w-]{1,128}$/);

export const takeExportConfirmId = (): string | null =>
  exportConfirmIdSchema.safeParse(readSessionValue(EXPORT_CONFIRM_STORAGE_KEY)).data ?? null;

export const clearExportConfirmId = () => removeSessionValue(EXPORT_CONFIRM_STORAGE_KEY);

onUserLeft(clearExportConfirmId);

/** Takes the identifier out of the address, where the history would keep it. Runs before the router exists. */
export function parseExportConfirmLink({ href, replace }: PageAddress = pageAddress()): void {
  const address = new URL(href);
  const fragment = address.hash.slice(1);
  // Pages of the desktop's own protocol have their route in the fragment, and its parameters behind a second "#".
  const isWebPage = /^https?:$/.test(address.protocol);
  const [route = "", values = ""] = isWebPage ? [address.pathname, fragment] : fragment.split(/#(.*)/);
  if (withoutTrailingSlash(route.replace(/\?.*/, "")) !== screenPaths.settings) return;

  const parameters = new URLSearchParams(values);
  const ids = parameters.getAll(EXPORT_CONFIRM_PARAM);
  if (ids.length === 0) return;
  parameters.delete(EXPORT_CONFIRM_PARAM);
  const others = parameters.toString();
  address.hash = isWebPage ? others : [route, others].filter(Boolean).join("#");
  replace(address.href);

  // Two of them may be an attempt to slip one past the other, so neither counts.
  const id = exportConfirmIdSchema.safeParse(ids.length === 1 ? ids[0] : null).data;
  if (id) writeSessionValue(EXPORT_CONFIRM_STORAGE_KEY, id);
  else clearExportConfirmId();
}
