import { expect, type Page } from "@playwright/test";
import { holdAnswer } from "./held-answer";
import { button, enterAsMaya, test } from "./journey";

interface Editor {
  address: string;
  path: string;
  /** Opens it for something new. */
  begin: (page: Page) => Promise<void>;
  /** Fills in all that it needs, and gives the field that holds the text. */
  write: (page: Page, text: string) => Promise<void>;
  text: (page: Page) => ReturnType<Page["getByLabel"]>;
  save: string;
}

/** Where somebody types and saves. */
const editors: Record<string, Editor> = {
  renewal: {
    address: "/chat?settings=renewals",
    path: "/v1/renewals",
    begin: (page) => button(page, "Add a document").click(),
    text: (page) => page.getByLabel("Name (optional)"),
    async write(page, text) {
      await page.getByLabel("Expiry date").fill("2027-03-03");
      await this.text(page).fill(text);
    },
    save: "Save",
  },
};

for (const [name, editor] of Object.entries(editors)) {
  test(`a late answer ends no ${name} that is being written since, and none begins with what was left`, async ({
    page,
    service,
  }) => {
    await enterAsMaya(page, service);
    await page.goto(editor.address);
    await editor.begin(page);
    await editor.write(page, "The first");
    const answer = await holdAnswer(page, editor.path);
    await button(page, editor.save).click();
    await answer.given;
    await page.keyboard.press("Escape");

    await editor.begin(page);
    await expect(editor.text(page)).toHaveValue("");
    await editor.write(page, "The second");
    answer.release();
    await expect(page.getByText("The first")).toBeVisible();
    await expect(editor.text(page)).toHaveValue("The second");
    await button(page, editor.save).click();
    await expect(page.getByText("The second")).toBeVisible();
  });
}
