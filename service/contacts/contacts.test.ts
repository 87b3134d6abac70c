/*
 * Tests the contacts through the service's own HTTP calls, and the vCard reader directly. Each
 * call of `start` creates a new service, so what one test changes isn't seen by another. `signIn`
 * returns a function that sends requests as that person, with paths taken from `/v1/contacts` on.
 */
import { expect, test } from "vitest";
import { cast } from "~/service/sample/cast";
import { createService } from "~/service/service";
import { enter } from "~/service/testing";
import { readVcards } from "./vcard";

const { maya, lina, omar, khalid } = cast;

/** Maya, and Lina in Maya's circle. */
async function start() {
  const service = createService();
  async function signIn(person: { email: string }) {
    // Everybody but Maya enters as a member, so the rights of a member apply to their calls.
    const call = await enter(service, person, { asMember: person !== maya });
    return (method: string, path: string, body?: unknown) => call(method, `/v1/contacts${path}`, body);
  }
  return { ...service.controls, signIn };
}

test("a card keeps what a change of it leaves out", async () => {
  const asMaya = await (await start()).signIn(maya);
  // Read before the change, so that the comparison covers the whole card: any field other than the
  // name that is lost or altered fails the test.
  const { body: before } = await asMaya("GET", `/${khalid.id}`);
  await asMaya("PATCH", `/${khalid.id}`, { name: "Khalid Y." });
  expect((await asMaya("GET", `/${khalid.id}`)).body).toEqual({ ...before, name: "Khalid Y." });
});

test("what a member changes bears their name, and only who may change people can", async () => {
  const { signIn, storeAccess } = await start();
  const asLina = await signIn(lina);
  const fact = { content: "Prefers Thursdays" };
  // Lina has no right to change people yet. The same request is sent again once her access is
  // stored, so the right alone makes the difference.
  expect(await asLina("POST", `/${omar.id}/facts`, fact)).toMatchObject({ status: 403 });
  const off = { calendar: "off", tasks: "off", mail: "off", messengers: "off", memory: "off" } as const;
  // Everything is off except contacts, which shows that this one right is enough to add a fact.
  storeAccess(lina.email, {
    preset: "custom",
    grants: { ...off, needs_you: "off", chat: "off", contacts: "prepare" },
  });
  await asLina("POST", `/${omar.id}/facts`, fact);
  const by = { name: lina.name };
  // Read as Maya, so the test also shows that Lina's change landed on Maya's card and not on one
  // of her own. Both the card and the fact must bear Lina's name.
  const { body: changed } = await (await signIn(maya))("GET", `/${omar.id}`);
  expect(changed).toMatchObject({
    by,
    facts: expect.arrayContaining([expect.objectContaining({ ...fact, by })]),
  });
});

test.each([
  ["whoever can be reached", { kind: "email", value: "ines@azul-velho.example" }, 200],
  ["somebody whom no message reaches", { kind: "github", value: "ines" }, 409],
])("a VIP is %s", async (_, identity, status) => {
  const asMaya = await (await start()).signIn(maya);
  const { body } = await asMaya("POST", "", { name: "Inês", note: "", identities: [identity] });
  // Both contacts are created in the same way and differ only in their identity. An email makes a
  // VIP possible; a GitHub name alone gives 409.
  expect((await asMaya("PUT", `/${body.id}/vip`, { vip: true })).status).toBe(status);
});

test("an import adds to those who are known, and brings nobody in twice", async () => {
  const asMaya = await (await start()).signIn(maya);
  const people = [
    { name: "Omar F.", identities: [{ kind: "phone", value: omar.phone.replaceAll("0000", " 0000 ") }] },
    {
      name: "Khalid",
      identities: [
        { kind: "email", value: khalid.email },
        { kind: "phone", value: "+971500000187" },
      ],
    },
    { name: khalid.name, identities: [{ kind: "phone", value: "+971500000186" }] },
    { name: "Marc Lambert", identities: [{ kind: "email", value: "marc@example.org" }] },
    { name: "Marc L.", identities: [{ kind: "email", value: "Marc@example.org" }] },
    { name: "", identities: [] },
  ];
  const ask = async (dry_run: boolean) => {
    const { body } = await asMaya("POST", "/import", { source: "people", people, dry_run });
    // Keeps only the action of each outcome. If the import is refused and there are no outcomes,
    // the list is empty and the comparison below fails.
    return Object.values(body.outcomes ?? {}).map((outcome) => Object(outcome).action);
  };
  // Omar's number is known despite its spaces. Khalid's email is known but his second phone is
  // new, so he is merged. The third has Khalid's name but an unknown number, and a name alone is
  // no match. Marc is new; the next address differs from his only in a capital letter, so it is
  // skipped within the same import. The last has neither name nor identity.
  const planned = ["skip", "merge", "create", "create", "skip", "skip"];
  // The order matters. The real import gives the same result as the dry run before it, which shows
  // that the dry run stored nothing; the third call finds everybody known and skips all six.
  expect([await ask(true), await ask(false), await ask(false)]).toEqual([
    planned,
    planned,
    planned.map(() => "skip"),
  ]);
});

test("people are read from cards of every age", () => {
  // The first card folds its email over two lines and prefixes it with a group, "item1". The
  // second has no FN, so the name comes from N, and a soft line break splits the bytes C3 AA,
  // which are "ê" only when joined. The third writes its property names in lower case, escapes a
  // comma and gives the phone as a "tel:" address.
  const cards = [
    "BEGIN:VCARD\r\nVERSION:3.0\r\nN:Idris;Noura;;;\r\nFN:Noura Idris\r\nORG:Permit Office;Stairs\r\nitem1.EMAIL;type=INTERNET;type=WORK:noura.idris@permit-\r\n office.example\r\nTEL;TYPE=CELL:+971 50 000 0188\r\nEND:VCARD",
    "BEGIN:VCARD\nVERSION:2.1\nN;CHARSET=UTF-8;ENCODING=QUOTED-PRINTABLE:Duarte;In=C3=\n=AAs\nTEL;HOME:0188\nEND:VCARD",
    "begin:vcard\nversion:4.0\nfn:Hala\\, Pilates\ntel;value=uri:tel:+971500000184\nend:vcard",
  ];
  // Joining with CRLF while two cards use bare line feeds inside puts both line endings into one
  // text. Of the types, only "work" and "home" become labels here; "INTERNET" and "CELL" leave
  // none.
  expect(readVcards(cards.join("\r\n"))).toEqual([
    {
      name: "Noura Idris",
      note: "Permit Office, Stairs",
      identities: [
        { kind: "email", value: "noura.idris@permit-office.example", label: "work" },
        { kind: "phone", value: "+971 50 000 0188" },
      ],
    },
    { name: "Inês Duarte", note: "", identities: [{ kind: "phone", value: "0188", label: "home" }] },
    { name: "Hala, Pilates", note: "", identities: [{ kind: "phone", value: "+971500000184" }] },
  ]);
});
