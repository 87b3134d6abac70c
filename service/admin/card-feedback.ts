import { randomUUID } from "node:crypto";
import { Hono } from "hono";
import { z } from "zod";
import type { SignedInEnv } from "~/service/auth/signed-in";
import type { Clock } from "~/service/core/clock";
import { readQuery } from "~/service/core/request";
import type { Proposal } from "~/service/proposals/store";
import type { World } from "~/service/world";
import { adminPath } from "./staff";

const statuses = ["pending", "everyone", "person", "denied"] as const;
type Status = (typeof statuses)[number];

/** What somebody wrote when they dismissed a card, and what staff made of it. */
type CardNote = {
  id: string;
  status: Status;
  note: string;
  created_at: string;
  accountId: string;
  member_name: string | null;
  card: Pick<Proposal, "kind" | "title" | "source" | "reason" | "evidence" | "created_at">;
};

type NewNote = Pick<CardNote, "note" | "accountId" | "member_name" | "card">;

export function createCardNotes(clock: Clock) {
  const notes: CardNote[] = [];
  return {
    /** The newest first. */
    all: (): readonly CardNote[] => notes,
    add({ card, ...note }: NewNote) {
      const { kind, title, source, reason, evidence, created_at } = card;
      notes.unshift({
        ...note,
        id: randomUUID(),
        status: "pending",
        created_at: new Date(clock.now()).toISOString(),
        card: { kind, title, source, reason, evidence, created_at },
      });
    },
  };
}

const listQuery = z.strictObject({ status: z.enum(statuses), kind: z.string().optional() });

export function cardFeedbackRoutes({ accounts, cardNotes }: World) {
  const routes = new Hono<SignedInEnv>().basePath(`${adminPath}/card-feedback`);

  routes.get("/", (c) => {
    const { status, kind } = readQuery(c, listQuery);
    const all = cardNotes.all();
    const ofKind = all.filter(({ card }) => kind === undefined || card.kind === kind);
    return c.json({
      items: ofKind
        .filter((note) => note.status === status)
        .map(({ accountId, ...note }) => ({
          ...note,
          account: { id: accountId, email: accounts.get(accountId)?.email ?? null },
        })),
      counts: Object.fromEntries(
        statuses.map((one) => [one, ofKind.filter((note) => note.status === one).length]),
      ),
      kinds: [...new Set(all.map(({ card }) => card.kind))],
    });
  });

  return routes;
}
