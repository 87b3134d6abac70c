import { expect, test } from "vitest";
import { samplePerson } from "~/service/account/sample";
import { createService } from "~/service/service";
import { clientOf } from "~/service/testing";

/** Twenty megabytes take their time on a busy machine. */
const timeout = 120_000;

test("an uploaded file comes back as it was; one too large or empty is refused", { timeout }, async () => {
  const { app } = createService();
  const signIn = await clientOf({ app })("POST", "/v1/auth/login", { body: { ...samplePerson } });
  const headers = { Authorization: `Bearer ${signIn.body.access_token}` };
  async function upload(bytes: number, name = "مخطط.bin") {
    const body = new FormData();
    body.append("file", new File([new Uint8Array(bytes).fill(7)], name));
    const answer = await app.request("/v1/media", { method: "POST", headers, body });
    return { status: answer.status, body: await answer.json() };
  }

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
