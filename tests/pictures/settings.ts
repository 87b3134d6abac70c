/*
 * Takes one picture of each settings section over the chat, once its dialog is there.
 */
import { SETTINGS_SECTIONS } from "~/client/shared/settings/sections";
import type { Picture } from "../photograph";

export default SETTINGS_SECTIONS.map((section) => ({
  name: section,
  address: `/chat?settings=${section}`,
  steps: (page) => page.getByRole("dialog").waitFor(),
})) satisfies Picture[];
