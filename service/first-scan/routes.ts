/*
 * Reports a first scan that is worked out rather than carried out: nothing runs in the background.
 * The store keeps when the scan began and whether all is shown, and `recordOf` derives the
 * progress from the clock on each call. Its counts come from the mails, chats and proposals as
 * they stand at that moment, so two calls can differ without any write to the scan. All three
 * routes answer with that record.
 */
import { Hono } from "hono";
import type { SignedInEnv } from "~/service/auth/signed-in";
import type { Provider } from "~/service/connections/providers";
import { dayMs } from "~/service/core/clock";
import { expectNoBody } from "~/service/core/request";
import { originOf } from "~/service/proposals/origin";
import type { World } from "~/service/world";

/** What is looked through, one after the other. */
const sources = [
  { source: "gmail", provider: "google" },
  { source: "outlook", provider: "outlook" },
  { source: "whatsapp", provider: "whatsapp" },
  { source: "telegram", provider: "telegram" },
] as const satisfies readonly { source: string; provider: Provider }[];
type Source = (typeof sources)[number]["source"];

/**
 * How long one source takes. Three connected sources are done after thirty seconds.
 */
const sourceMs = 10_000;
const historyMs = 90 * dayMs;
/**
 * Cards of other kinds are not counted. The answer lists the kinds in this order, those with
 * nothing found included.
 */
const kinds = ["renewal_found", "bill", "subscription", "needs_reply", "follow_up", "commitment"];
/** How much of it the feed shows at first. */
const shownAtFirst = 8;

/** Looks through a new user's last months for what needs them. */
export function firstScanRoutes(world: World) {
  const { firstScans, connections, proposals, mail, messengers, clock } = world;
  const routes = new Hono<SignedInEnv>();

  // Counts single mails, or the single messages within chats, dated less than 90 days before
  // `until`. A text exactly 90 days old is left out, and so is one whose date cannot be parsed.
  function countRead(accountId: string, source: Source, until: number): number {
    const texts =
      source === "gmail" || source === "outlook"
        ? mail.all(accountId).filter((one) => one.source === source)
        : messengers
            .all(accountId)
            .filter((chat) => chat.source === source)
            .flatMap(({ messages }) => messages);
    return texts.filter(({ date }) => Date.parse(date) > until - historyMs).length;
  }

  /** The cards that it makes, by the account in which they were found. Papers lie among the mails. */
  const findingsOf = (accountId: string) =>
    proposals
      .recent(accountId)
      .filter(({ kind, state }) => kinds.includes(kind) && state !== "done")
      .map((card) => ({ kind: card.kind, provider: originOf(card) ?? "google" }));

  function recordOf(accountId: string) {
    const scan = firstScans.find(accountId);
    if (!scan) return { state: "not_started", sources: [], kinds: [], total_found: 0, shown: 0 };
    // Counted in sources, not as a percentage: 25 seconds after the start this is 2.5.
    const progress = (clock.now() - scan.startedAt) / sourceMs;
    const scanned = sources
      .filter(({ provider }) => connections.isConnected(accountId, provider))
      .map(({ source, provider }, at) => {
        // `at` is the place among the connected sources, since the filter runs first. At a
        // progress of 2.5 the first two have a share of 1, the third 0.5 and the fourth 0.
        // Connecting or disconnecting a provider during a scan shifts the later ones.
        const share = Math.min(Math.max(progress - at, 0), 1);
        if (share === 0) return { source, state: "queued", findings: [] };
        // The number grows with the share: of 300 texts, half a share gives 150. Findings appear
        // when the source is done.
        const read = Math.round(countRead(accountId, source, scan.startedAt) * share);
        if (share < 1) return { source, state: "running", read, findings: [] };
        const findings = findingsOf(accountId).filter((finding) => finding.provider === provider);
        return { source, state: "done", read, findings };
      });
    const found = scanned.flatMap(({ findings }) => findings);
    // With no source connected the list is empty, `every` holds, and the scan is done at once with
    // nothing found. Of 11 findings 8 are shown until the user asks for all.
    return {
      state: scanned.every(({ state }) => state === "done") ? "done" : "running",
      sources: scanned.map(({ findings, ...source }) => ({ ...source, found: findings.length })),
      kinds: kinds.map((kind) => ({ kind, total_found: found.filter((one) => one.kind === kind).length })),
      total_found: found.length,
      shown: scan.showsAll ? found.length : Math.min(found.length, shownAtFirst),
    };
  }

  routes.get("/v1/first-scan", (c) => c.json(recordOf(c.var.account.id)));

  routes.post("/v1/first-scan", async (c) => {
    await expectNoBody(c);
    const { id } = c.var.account;
    // A running scan goes on undisturbed when asked for again. A finished one starts over, which
    // also sets `showsAll` back to false.
    if (recordOf(id).state !== "running") firstScans.start(id);
    return c.json(recordOf(id));
  });

  routes.post("/v1/first-scan/show-all", async (c) => {
    await expectNoBody(c);
    // Does nothing for an account without a scan, which gets "not_started" as its answer.
    firstScans.showAll(c.var.account.id);
    return c.json(recordOf(c.var.account.id));
  });

  return routes;
}
