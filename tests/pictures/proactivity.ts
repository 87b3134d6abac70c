/*
 * Lists pictures of single groups within the settings, which are opened over the feed. Several
 * share a section and differ only in the group that is scrolled to.
 */
import type { TextKey } from "~/client/i18n/catalogue";
import type { Picture } from "../photograph";

/** The settings, scrolled to a group. */
const group = (name: string, section: string, caption: TextKey): Picture => ({
  name,
  address: `/feed?settings=${section}`,
  steps: async (page, text) => {
    const region = page.getByRole("region", { name: text(caption), exact: true });
    // Puts the top of the group at the top of the view even if it could already be seen, so that
    // pictures of one section differ.
    await region.evaluate((element) => element.scrollIntoView({ block: "start" }));
  },
});

export default [
  group("interruptions", "notifications", "settings:proactive.group"),
  group("prayer", "notifications", "settings:prayer.group"),
  group("levels", "notifications", "settings:proactive.levels.group"),
  group("weekly", "notifications", "settings:notifications.weeklyGroup"),
  group("morning", "general", "settings:groups.digest"),
  group("experiments", "experimental", "settings:groups.feedback"),
  group("more-experiments", "experimental", "settings:groups.messenger"),
] satisfies Picture[];
