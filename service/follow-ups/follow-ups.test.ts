/*
 * Tests snoozes and reminders from outside, through the service's own routes. Each test gets a
 * fresh service at a fixed moment, and time moves when `pass` advances its clock, so hours go by
 * without waiting. `service` and `token` are shared by the helpers, which therefore work only once
 * `beforeEach` has run.
 */
import { beforeEach, expect, test } from "vitest";
import { samplePerson } from "~/service/account/sample";
import { cast } from "~/service/sample/cast";
import { createService, type Service } from "~/service/service";
import { clientOf } from "~/service/testing";

type Row = { id: string; sender_name: string; subject: string; snooze: { returned: boolean } | null };

/**
 * In seconds, the unit in which `pass` moves the clock.
 */
const minute = 60;

let service: Service;
let token: unknown;

beforeEach(async () => {
  // The times written out in the tests are chosen against this moment, 10:20, and have to move
  // along with it.
  service = createService({ now: new Date("2026-10-14T10:20:00+04:00") });
  // No time passes, but this signs the sample person in and so sets the first token.
  await pass(0);
});

/** Lets time pass, after which the sample person signs in anew. */
async function pass(seconds: number) {
  service.controls.advanceClock(seconds);
  token = (await clientOf(service)("POST", "/v1/auth/login", { body: samplePerson })).body.access_token;
}

/**
 * Reads `token` at the time of the call, so requests after `pass` carry the newest one.
 */
const ask = (method: string, path: string, body?: unknown) =>
  clientOf(service)(method, path, { token, body });

/**
 * The subject serves as the idempotency key and, unescaped, as the search term that finds the sent
 * mail again. It should therefore be a single plain word that no other mail would match first.
 */
async function write(to: string, subject: string) {
  const form = new FormData();
  for (const [name, value] of Object.entries({ source: "gmail", to, subject, body: "?" }))
    form.set(name, value);
  const headers = { Authorization: `Bearer ${token}`, "Idempotency-Key": subject };
  await service.app.request("/v1/mail/send", { method: "POST", body: form, headers });
  const { body } = await ask("GET", `/v1/mail/search?q=${subject}&limit=1`);
  return Object(body)[0];
}

async function inbox(filter = ""): Promise<Row[]> {
  const { body } = await ask("GET", `/v1/mail/messages?limit=100${filter}`);
  return Object(body).items;
}

async function mailAbout(subject: string): Promise<Row> {
  const mail = (await inbox()).find((one) => one.subject === subject);
  // Fails here with the subject's name, rather than later on an undefined identifier.
  if (!mail) throw new Error(`There is no mail ${subject}.`);
  return mail;
}

const timersOf = async (id: string) =>
  Object((await ask("GET", `/v1/mail/messages/${id}/follow-ups`)).body).timers;

test("a conversation that is put off is away until its time, and then on top for good", async () => {
  const { id } = await mailAbout("Our offer and the oak samples");
  await ask("POST", `/v1/mail/messages/${id}/snooze`, { preset: "3h" });
  expect((await inbox()).some((mail) => mail.id === id)).toBe(false);
  expect((await inbox("&snoozed=true"))[0]).toMatchObject({ id, snooze: { returned: false } });

  // Exactly three hours, 10,800 seconds. A timer rings at its due moment itself, not just after
  // it.
  await pass(3 * 60 * minute);
  expect((await inbox())[0]).toMatchObject({ id, snooze: { returned: true } });
  const [timer] = await timersOf(id);
  await ask("POST", `/v1/mail/follow-ups/${timer.id}/seen`);
  // Once seen, the mark and the timer are gone, but the mail keeps its place at the top.
  expect((await inbox())[0]).toMatchObject({ id, snooze: null });
  expect(await timersOf(id)).toEqual([]);
});

// The two rows differ in the person written to: a mail to the first stays unanswered, while one to
// the second has a reply by the time the reminder is due.
test.each([
  ["nobody has replied", cast.teak, ["fired"], 1],
  ["somebody has replied", cast.omar, [], 0],
])("a reminder at whose time %s", async (_, person, states, nudges) => {
  const { id } = await write(person.email, "Balcony");
  await ask("POST", `/v1/mail/messages/${id}/remind`, { until: "2026-10-14T10:30:00+04:00" });
  expect(await timersOf(id)).toMatchObject([{ kind: "remind", state: "pending", who: person.name }]);
  // The clock goes to 10:35, five minutes past the reminder.
  await pass(15 * minute);
  expect((await timersOf(id)).map(({ state }: { state: string }) => state)).toEqual(states);
  const cards = Object.values((await ask("GET", "/v1/proposals?state=recent")).body);
  // The title is made from the timer's `who`, so it tells this card from the other recent ones.
  const isNudge = (card: unknown) => Object(card).title === `No reply from ${person.name}`;
  expect(cards.filter(isNudge)).toHaveLength(nudges);
});

test("only a message of one's own can wait for a reply in a chat", async () => {
  const dialogs: unknown[] = Object.values(
    (await ask("GET", "/v1/messenger/telegram/dialogs?limit=100")).body,
  );
  // Takes a chat whose last message went out, or came in, and tries to set a reminder on that
  // message. It gives back the refusal's code, undefined on success, and how many timers the chat
  // then has.
  const remind = async (out: boolean) => {
    const chat = Object(dialogs.find((one) => Object(one).last_message.out === out));
    const path = `/v1/messenger/telegram/dialogs/${chat.id}`;
    const { body } = await ask("POST", `${path}/messages/${chat.last_message.id}/remind`, { preset: "3h" });
    return [body.code, Object.values((await ask("GET", `${path}/follow-ups`)).body).length];
  };
  expect(await remind(true)).toEqual([undefined, 1]);
  expect(await remind(false)).toEqual(["not_your_message", 0]);
});

// The first is twenty minutes before the service's present, the second more than a year after it.
test.each(["2026-10-14T10:00:00+04:00", "2028-01-01T10:00:00+04:00"])(
  "%s is no time to come back",
  async (until) => {
    const { id } = await mailAbout("Our offer and the oak samples");
    const { body } = await ask("POST", `/v1/mail/messages/${id}/snooze`, { until });
    expect(body.code).toBe("invalid_moment");
  },
);
