import { expect, type Page } from "@playwright/test";
import { cast } from "~/service/sample/cast";
import { button, enterAs, enterAsMaya, test } from "./journey";

const { lina, khalid: telegram, huda: whatsapp } = cast;

/** What can be offered in a chat, with how the service is asked for it about Maya's own last message. */
const deeds = {
  Send: (chat) => ["POST", `${chat}/messages`, { text: "Noted." }],
  "Prepare for Maya Haddad": (chat) => [
    "POST",
    "/v1/proposals/prepare",
    { kind: "message", chat: chat.split("/").at(-1), text: "Noted.", reply_to: null },
  ],
  React: (chat, message) => ["POST", `${chat}/messages/${message}/reaction`, { emoji: "👍" }],
  Forward: (chat, message) => [
    "POST",
    `${chat}/messages/forward`,
    { message_ids: [message], to_chat_id: lina.chatId },
  ],
  Edit: (chat, message) => ["PATCH", `${chat}/messages/${message}`, { text: "Measured thrice." }],
  "Remind me if no reply": (chat, message) => [
    "POST",
    `${chat}/messages/${message}/remind`,
    { preset: "tomorrow" },
  ],
  "Snooze chat…": (chat) => ["POST", `${chat}/snooze`, { preset: "tomorrow" }],
  "Also mark read in Telegram": (chat) => ["POST", `${chat}/read`],
  Delete: (chat, message) => ["DELETE", `${chat}/messages/${message}`],
} satisfies Record<string, (chat: string, message: number) => [method: string, path: string, data?: object]>;

const followUps = ["Remind me if no reply", "Snooze chat…"];

/** The messages of WhatsApp have no buttons, whatever the service would take. */
const unoffered = ["React", "Forward", "Edit", "Delete"];

for (const [level, { name, chatId }, offers, more = []] of [
  ["view", telegram, []],
  ["view", whatsapp, []],
  ["prepare", telegram, ["Prepare for Maya Haddad", ...followUps]],
  ["prepare", whatsapp, followUps],
  ["send", telegram, Object.keys(deeds)],
  ["send", whatsapp, ["Send", ...followUps, "Also mark read in Telegram"], unoffered],
] as const) {
  test(`who may “${level}” is offered in the chat with ${name} what the service takes from them`, async ({
    page,
    elsewhere,
    service,
  }) => {
    const chat = `/v1/messenger/telegram/dialogs/${chatId}`;
    const mayas = { Authorization: `Bearer ${await enterAsMaya(elsewhere, service)}` };
    service.controls.silencePeople();
    const written = { headers: mayas, data: { text: "Measured twice." } };
    const { id: message } = await (await elsewhere.request.post(`${chat}/messages`, written)).json();

    const linas = { Authorization: `Bearer ${await enterAs(page, service, lina)}` };
    const [{ id: circle }] = await (await page.request.get("/v1/circles", { headers: linas })).json();
    service.controls.storeAccess(lina.email, { preset: "custom", grants: { ...none, messengers: level } });
    await page.goto(`/messenger?circle=${circle}&chat=${chatId}`);
    expect(await findOffers(page)).toEqual(sorted(offers));

    const taken: string[] = [];
    for (const [name, request] of Object.entries(deeds)) {
      const [method, path, data] = request(chat, message);
      const headers = { ...linas, "X-Orvik-Circle": circle };
      if ((await page.request.fetch(path, { method, headers, data })).ok()) taken.push(name);
    }
    expect(sorted(taken)).toEqual(sorted([...offers, ...more]));
  });
}

const none = {
  calendar: "off",
  tasks: "off",
  mail: "off",
  contacts: "off",
  memory: "off",
  needs_you: "off",
  chat: "off",
} as const;

const sorted = (names: readonly string[]) => [...names].sort();

/** What stands beside the last message, in the composer, above the list and in the chat's menu. */
async function findOffers(page: Page): Promise<string[]> {
  const own = page.getByRole("log").getByText("Measured twice.");
  await own.hover();
  const found = await namesOf(page);
  const menu = button(page, "Chat menu");
  if (!(await menu.isVisible())) return sorted(found);
  await menu.click();
  return sorted([...found, ...(await namesOf(page))]);
}

async function namesOf(page: Page): Promise<string[]> {
  const names = Object.keys(deeds);
  const isShown = await Promise.all(
    names.map((name) =>
      (["button", "checkbox", "menuitem"] as const)
        .map((role) => page.getByRole(role, { name, exact: true }))
        .reduce((one, other) => one.or(other))
        .first()
        .isVisible(),
    ),
  );
  return names.filter((_, index) => isShown[index]);
}
