/*
 * Checks the word matching by itself, then the search routes of mail and messenger on a service
 * with sample data and a fixed time.
 */
import { expect, test } from "vitest";
import { samplePerson } from "~/service/account/sample";
import { cast } from "~/service/sample/cast";
import { createService } from "~/service/service";
import { enter } from "~/service/testing";
import { createSearch } from "./search";

// Word order and case don't matter, but one missing word is enough to fail. The last three pairs
// differ only in marks, which are split off and removed on both sides.
test.each([
  ["OAK samir", "Samir holds the oak", true],
  ["oak walnut", "Samir holds the oak", false],
  ["cafe", "Le Café", true],
  ["ещё", "Еще один вопрос", true],
  ["فكره", "فِكره", true],
])("%s in “%s”: %s", (query, text, isFound) => {
  expect(createSearch(query).finds(text)).toBe(isFound);
});

test("mails and messages are found with what was searched in sight, but nothing that is off-limits", async () => {
  const service = createService({ now: new Date("2026-10-14T10:20:00+04:00") });
  const call = await enter(service, cast.maya);
  const search = async (area: string, q: string) => {
    // With a limit of 1, each answer shows only the first hit.
    const path = `/v1/${area}/search?${new URLSearchParams({ q, limit: "1" })}`;
    return (await call("GET", path)).body;
  };

  expect(await search("mail", "samir boards")).toMatchObject([
    { sender_email: cast.samir.email, snippet: expect.stringMatching(/^I need two things .* boards/) },
  ]);
  expect(await search("messenger/telegram", "новоселье")).toMatchObject([{ chat_title: cast.elena.name }]);
  // This word is expected to stay unfound when the search is for Telegram.
  const inWhatsApp = "швея";
  expect(await search("messenger/telegram", inWhatsApp)).toEqual([]);
  expect(await search("mail", "second floor")).toEqual([]);
  expect(await search("messenger/telegram", "second floor")).toEqual([]);

  service.controls.receiveMail(samplePerson.email, { from: cast.samir, subject: "Boards", text: "Here." });
  // The new mail has now taken the only place. Its text holds neither word.
  expect(await search("mail", "samir boards")).toMatchObject([{ subject: "Boards" }]);
});
