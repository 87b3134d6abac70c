/*
 * Checks the messenger routes through a client that is either Maya in her own space or Lina as a
 * member with a given level. Each client gets a service of its own, so messages deleted or
 * connections lapsed in one case don't show in the next. The cases cover what each level may do,
 * reading by pages, refused input, and chats that are off-limits or whose messenger is no longer
 * connected.
 */
import { expect, test } from "vitest";
import { cast } from "~/service/sample/cast";
import { createService } from "~/service/service";
import { enter } from "~/service/testing";

const dialogs = "/v1/messenger/telegram/dialogs";
/**
 * The same routes serve both messengers; only the chat's id tells them apart.
 */
const chats = { telegram: cast.khalid.chatId, whatsapp: cast.huda.chatId };

/** One that she wrote. */
const mayasMessage = { telegram: 3, whatsapp: 2 };

/** Talks about Maya's chats: as herself, or as Lina with a level in her circle. */
async function createClient(level: "own" | "view" | "prepare" | "send" = "own") {
  const service = createService();
  // "own" isn't a level that can be granted: it means no grants at all and Maya herself.
  const asMember = level !== "own";
  if (asMember) {
    // Everything but the messengers is off, so what a member can do here comes from that one
    // level.
    const off = { calendar: "off", tasks: "off", mail: "off", contacts: "off", memory: "off" } as const;
    const grants = { ...off, needs_you: "off", chat: "off", messengers: level } as const;
    service.controls.storeAccess(cast.lina.email, { preset: "custom", grants });
  }
  return {
    controls: service.controls,
    ask: await enter(service, asMember ? cast.lina : cast.maya, { asMember }),
  };
}

/**
 * The order counts: all deeds run one after another on the same chat, so deleting Maya's message
 * has to follow editing it and reacting to it. ":own" is replaced by the id of that message.
 */
const deeds = {
  read: ["GET", "/messages?limit=10"],
  write: ["POST", "/messages", { text: "Noted." }],
  edit: ["PATCH", "/messages/:own", { text: "Noted!" }],
  react: ["POST", "/messages/:own/reaction", { emoji: "👍" }],
  forward: ["POST", "/messages/forward", { message_ids: [1], to_chat_id: chats.whatsapp }],
  delete: ["DELETE", "/messages/:own"],
  markRead: ["POST", "/read"],
  pin: ["POST", "/pin", { pinned: true }],
} as const;
/**
 * Must name the changes in the same order as the table above, since the accepted deeds are
 * compared as a list.
 */
const changes = ["write", "edit", "react", "forward", "delete", "markRead", "pin"] as const;

test.each([
  ["own", "telegram", ["read", ...changes]],
  ["own", "whatsapp", ["read", ...changes]],
  ["view", "telegram", ["read"]],
  ["prepare", "telegram", ["read"]],
  ["send", "telegram", ["read", ...changes]],
] as const)("in the space “%s”, a %s chat takes %j", async (level, source, taken) => {
  // One client for all deeds of a case, so each deed meets the chat as the earlier ones left it.
  const { ask } = await createClient(level);
  const accepted: string[] = [];
  for (const [deed, [method, place, body]] of Object.entries(deeds)) {
    const path = place.replace(":own", String(mayasMessage[source]));
    const { status } = await ask(method, `${dialogs}/${chats[source]}${path}`, body);
    // Any refusal counts alike here, whatever its status.
    if (status < 300) accepted.push(deed);
  }
  expect(accepted).toEqual(taken);
});

test("a chat is read page by page, each message once", async () => {
  const { ask } = await createClient();
  const ids: unknown[] = [];
  let before: unknown;
  // Ten messages at four a page take three requests, of four, four and two, the newest first. The
  // loop ends when no next id is given, and a message repeated at the border of two pages would
  // show in the list.
  do {
    const query = before ? `limit=4&before_id=${before}` : "limit=4";
    const { body } = await ask("GET", `${dialogs}/${chats.telegram}/messages?${query}`);
    ids.push(...Object(body.items).map(({ id }: { id: number }) => id));
    before = body.next_before_id;
  } while (before);
  expect(ids).toEqual([10, 9, 8, 7, 6, 5, 4, 3, 2, 1]);
});

// The third value is the path after "/messages", empty for a new message. The long text has 4097
// characters.
test.each([
  ["a text of spaces", "", { text: "  " }, 422],
  ["a text that is too long", "", { text: "a".repeat(4097) }, 422],
  ["an answer to nothing", "", { text: "Yes", reply_to_id: 999 }, 404],
  ["a reaction in words", "/3/reaction", { emoji: "yes" }, 422],
])("%s is refused", async (_, path, body, status) => {
  const { ask } = await createClient();
  expect(await ask("POST", `${dialogs}/${chats.telegram}/messages${path}`, body)).toMatchObject({ status });
});

test("what is off-limits is its owner's alone, and what isn't linked is nobody's", async () => {
  const newest = (chatId: string) => `${dialogs}/${chatId}/messages?limit=1`;
  const asMember = await createClient("view");
  const refusal = { status: 403, body: { code: "off_limits" } };
  expect(await asMember.ask("GET", newest(cast.salma.chatId))).toMatchObject(refusal);

  // A second client with its own service, this time as the owner: she can open the chat by its id
  // although her list leaves it out until the preference is changed.
  const { ask, controls } = await createClient();
  const isListed = async () =>
    JSON.stringify(await ask("GET", `${dialogs}?limit=100`)).includes(cast.salma.chatId);
  expect(await ask("GET", newest(cast.salma.chatId))).toMatchObject({ status: 200 });
  expect(await isListed()).toBe(false);
  await ask("PATCH", "/v1/me/preferences", { off_limits_hidden: false });
  expect(await isListed()).toBe(true);

  // Only one messenger lapses, so a chat of the other must still be readable.
  controls.setConnection(cast.maya.email, "telegram", "lapsed");
  expect(await ask("GET", newest(chats.telegram))).toMatchObject({ status: 409 });
  expect(await ask("GET", newest(chats.whatsapp))).toMatchObject({ status: 200 });
});
