/*
 * Lists pictures of the renewals settings: filled, being edited, empty and failing to load. Each
 * address opens the same section, and the steps or the person make the difference.
 */
import { cast } from "~/service/sample/cast";
import type { Picture } from "../photograph";

const address = "/chat?settings=renewals";

export default [
  {
    name: "list",
    address,
    steps: (page, text) => page.getByText(text("settings:renewals.kinds.tenancy")).waitFor(),
  },
  {
    name: "editor",
    address,
    steps: async (page, text) => {
      await page.getByRole("button", { name: text("settings:renewals.kinds.tenancy") }).click();
    },
  },
  {
    name: "no-date",
    address,
    steps: async (page, text) => {
      await page.getByRole("button", { name: text("settings:renewals.add") }).click();
      // Saves without filling anything in, so that the editor has a missing date to show.
      await page.getByRole("button", { name: text("settings:renewals.editor.save") }).click();
    },
  },
  {
    name: "none",
    address,
    person: cast.lina,
    steps: (page, text) => page.getByText(text("settings:renewals.empty")).waitFor(),
  },
  {
    name: "failed",
    address,
    steps: async (page, text, { controls }) => {
      // Set before the reload, and for nine requests, so that repeated attempts are refused too.
      controls.fail({ path: "/v1/renewals", times: 9, how: { kind: "refuse", status: 500 } });
      await page.reload();
      await page.getByText(text("settings:renewals.loadFailed")).waitFor();
    },
  },
] satisfies Picture[];
