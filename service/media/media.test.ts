/*
 * Sends requests to a service that runs inside the test process. The first test follows a single
 * upload through its record, download, size limits and deletion. The second puts an owner and a
 * member of her circle side by side and checks which files the member reaches, and what becomes of
 * a member's file once its draft is dismissed. Each test creates its own service, so no file is
 * shared between them.
 */
import { expect, test } from "vitest";
import { samplePerson } from "~/service/account/sample";
import { circleHeader } from "~/service/core/protocol";
import { cast } from "~/service/sample/cast";
import { createService } from "~/service/service";
import { clientOf, enter, signInAs } from "~/service/testing";

/** Twenty megabytes take their time on a busy machine. */
const timeout = 120_000;

test("an uploaded file comes back as it was; one too large or empty is refused", { timeout }, async () => {
  const { app } = createService();
  const signIn = await clientOf({ app })("POST", "/v1/auth/login", { body: { ...samplePerson } });
  const headers = { Authorization: `Bearer ${signIn.body.access_token}` };
  // No Content-Type is set by hand, since the request derives it from the form together with the
  // boundary. The default name is Arabic, so that the test also covers letters beyond ASCII.
  async function upload(bytes: number, name = "مخطط.bin") {
    const body = new FormData();
    body.append("file", new File([new Uint8Array(bytes).fill(7)], name));
    const answer = await app.request("/v1/media", { method: "POST", headers, body });
    return { status: answer.status, body: await answer.json() };
  }

  // 20,971,520 bytes, the same as fileBytes in the routes: this size must pass, and a single byte
  // more must get 413.
  const largest = 20 * 1024 * 1024;
  const { body } = await upload(largest);
  expect(body).toMatchObject({ filename: "مخطط.bin", size_bytes: largest });
  const download = () => app.request(`/v1/media/${body.id}/download`, { headers });
  expect((await (await download()).arrayBuffer()).byteLength).toBe(largest);

  expect(await upload(largest + 1)).toMatchObject({ status: 413, body: { code: "file_too_large" } });
  expect(await upload(0)).toMatchObject({ status: 422 });
  await app.request(`/v1/media/${body.id}`, { method: "DELETE", headers });
  expect((await download()).status).toBe(404);
});

test("a member has the files that they brought, which go with their draft, and none of the owner's", async () => {
  const service = createService();
  const [asMaya, asLina] = [
    await enter(service, cast.maya),
    await enter(service, cast.lina, { asMember: true }),
  ];
  const token = await signInAs(service, cast.lina.email);
  const [{ id: circle }] = Object((await clientOf(service)("GET", "/v1/circles", { token })).body);
  const body = new FormData();
  body.append("file", new File(["36 spots"], "Lamps.txt"));
  const headers = { Authorization: `Bearer ${token}`, [circleHeader]: circle };
  const { id } = await (await service.app.request("/v1/media", { method: "POST", headers, body })).json();

  // The list is newest first, so Lina's upload stands at 0 and the file at 1 is one that Maya had
  // before.
  const [{ id: ownersFile }] = Object((await asMaya("GET", "/v1/media?limit=2")).body).slice(1);
  const mail = { kind: "mail", source: "gmail", to: cast.samir.email, subject: "Lamps", body: "Here." };
  const prepare = (file: string) =>
    asLina("POST", "/v1/proposals/prepare", {
      ...mail,
      cc: "",
      bcc: "",
      reply_to: null,
      attachments: [file],
    });
  expect([
    (await asLina("GET", `/v1/media/${ownersFile}`)).status,
    (await prepare(ownersFile)).status,
  ]).toEqual([404, 404]);

  // No other draft of Lina's names the file, so dismissing this one removes it. Maya is asked at
  // the end because, as the owner, she would still see a file that was merely hidden from Lina.
  const { body: draft } = await prepare(id);
  expect((await asLina("GET", `/v1/media/${id}`)).status).toBe(200);
  await asLina("POST", `/v1/proposals/${draft.id}/dismiss`, {});
  expect((await asMaya("GET", `/v1/media/${id}`)).status).toBe(404);
});
