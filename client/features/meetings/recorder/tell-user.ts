import { showNotice } from "~/client/api/notices";
import type { KeyIn } from "~/client/i18n/catalogue";
import { translate } from "~/client/i18n/i18n";
import { showDesktopNotification } from "~/client/platform/desktop";
import { reportError } from "~/client/platform/report-error";

/** Says at once that something is wrong with a recording: its user looks at the call, not at this window. */
export async function tellUser(key: KeyIn<"meetings">): Promise<void> {
  await showNotice("warning", `meetings:${key}`);
  if (document.hasFocus()) return;
  const notification = { title: translate("meetings:title"), body: translate(`meetings:${key}`) };
  await showDesktopNotification(notification).catch(reportError);
}
