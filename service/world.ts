/*
 * Builds the service's whole state in one go: a clock, the shared helpers, the stores with their
 * sample data, and what lies outside the accounts. Stores that depend on others are made later and
 * are handed the very objects or functions they need, so they see the same data. Whatever is kept
 * for an account belongs in stores, where each entry has to meet AccountStore; the rest of the
 * world is added beside it. Callers get one object in which each store can be reached by its name.
 */
import { createAccounts } from "./account/accounts";
import { createAudit } from "./admin/audit";
import { createBackups } from "./admin/backups";
import { createBans } from "./admin/bans";
import { createCardNotes } from "./admin/card-notes";
import { createStaffExports } from "./admin/exports";
import { createHolidays } from "./admin/holidays";
import { createSpending } from "./admin/spending";
import { createTemplates } from "./admin/templates";
import { sampleAsks } from "./asks/sample";
import { createInvites } from "./auth/invites";
import { createOneTimeCodes } from "./auth/one-time-codes";
import { sampleInvites } from "./auth/sample-invites";
import { createSessions, type SessionState } from "./auth/sessions";
import { sampleBriefs } from "./briefs/sample";
import { createCalendars } from "./calendar/store";
import { createChanges } from "./changes/store";
import { createConversations } from "./chat/conversations";
import { createDirector } from "./chat/director";
import { createRuns } from "./chat/runs";
import { sampleConversations } from "./chat/sample";
import { createCircles } from "./circles/store";
import { sampleConnections } from "./connections/sample";
import { createConnections } from "./connections/store";
import { sampleContacts } from "./contacts/sample";
import { createContacts } from "./contacts/store";
import { createClock } from "./core/clock";
import { createIdempotentAnswers } from "./core/idempotency";
import { createLimiter } from "./core/limits";
import { type AccountStore, createRecords } from "./core/records";
import { createOpenStreams } from "./core/streams";
import { sampleDrives } from "./drives/sample";
import { createExports } from "./exports/store";
import { createFirstScans } from "./first-scan/store";
import { createFollowUps } from "./follow-ups/store";
import { sampleMails } from "./mail/sample";
import { createMailbox } from "./mailbox/store";
import { sampleServerTies } from "./mcp/sample";
import { createServerTies } from "./mcp/store";
import { createHearing } from "./media/hearing";
import { sampleMedia } from "./media/sample";
import { createNoteFailures } from "./meetings/note-failures";
import { sampleMeetings } from "./meetings/sample";
import { sampleMemories } from "./memory/sample";
import { sampleChats } from "./messenger/sample";
import { sampleOffLimits } from "./off-limits/sample";
import { createOffLimits } from "./off-limits/store";
import { sampleProposals } from "./proposals/sample";
import { createProposals } from "./proposals/store";
import { createPushBrowsers } from "./push/store";
import { sampleRecaps } from "./recap/sample";
import { sampleRenewals } from "./renewals/sample";
import { createRenewals } from "./renewals/store";
import { sampleTasks } from "./tasks/sample";
import { createTasks } from "./tasks/store";
import { createTelegramLinks } from "./telegram-bot/store";

/** Everything the service knows. It lives in memory and is new at each start. */
export type World = ReturnType<typeof createWorld>;

/**
 * The sample data is laid out around the start, so the same start puts it on the same days. The
 * session state is the one thing that can be brought along from an earlier world; everything else
 * begins anew. The order below matters, because a const can't be used before its line has run.
 */
export function createWorld(start: Date, sessionState?: SessionState) {
  // One clock is shared by all that takes one, so that stores and samples agree on what time it
  // is.
  const clock = createClock(start);
  const streams = createOpenStreams();
  const limiter = createLimiter(clock);
  const changes = createChanges();
  // Handed to the stores as a bare function, so announce must work without its object as this.
  // Stores that get it can report a change without knowing who listens.
  const changed = changes.announce;

  const accounts = createAccounts(clock);
  // Circles work on the accounts made above, so both must come from the same world.
  const circles = createCircles(clock, accounts);
  const conversations = createConversations({ sample: sampleConversations(clock), changed });

  // Stands outside the object of stores because the calendars below are given its isConnected.
  const connections = createConnections({ clock, sample: sampleConnections(clock), changed });
  const briefs = createRecords({ sample: sampleBriefs(clock), changed });
  // The sample tasks are made from the chats and briefs that are already there, so both of those
  // stores have to be filled first. Another order would stop at the first use.
  const sampleOfTasks = sampleTasks({ clock, chatsOf: conversations.all, briefsOf: briefs.all });
  // Made ahead of the stores as well, since the runs are built on tasks.runs. Both must share this
  // one object, or a run and its task would drift apart.
  const tasks = createTasks({ clock, sample: sampleOfTasks, changed });

  /** All that is kept for accounts. An export hands out what each of these has, and a deletion removes it. */
  const stores = {
    accounts,
    sessions: createSessions(clock, streams.endOf, sessionState),
    circles,
    asks: createRecords({ sample: sampleAsks }),
    briefs,
    conversations,
    tasks,
    runs: createRuns(tasks.runs),
    mail: createRecords({ sample: sampleMails(clock), changed }),
    oneTimeCodes: createOneTimeCodes(clock, limiter),
    messengers: createRecords({ sample: sampleChats(clock), changed }),
    connections,
    exports: createExports(clock),
    staffExports: createStaffExports(clock),
    firstScans: createFirstScans(clock),
    followUps: createFollowUps(clock, changed),
    contacts: createContacts(sampleContacts(clock)),
    events: createCalendars(clock, connections.isConnected),
    memories: createRecords({ sample: sampleMemories(clock) }),
    meetings: createRecords({ sample: sampleMeetings(clock), changed }),
    media: createRecords({ sample: sampleMedia(clock) }),
    offLimits: createOffLimits({ sample: sampleOffLimits(clock), changed }),
    proposals: createProposals({ clock, sample: sampleProposals(clock), changed }),
    pushSubscriptions: createPushBrowsers(),
    recaps: createRecords({ sample: sampleRecaps(clock) }),
    renewals: createRenewals({ clock, sample: sampleRenewals(clock) }),
    serverTies: createServerTies(sampleServerTies),
    telegramBot: createTelegramLinks(),
  } satisfies Record<string, AccountStore>;

  // Kept out of stores, so going through the stores for an export or a deletion doesn't touch it.
  // The backups get this same audit.
  const audit = createAudit(clock);
  // Each store can be reached in two ways, as world.tasks and as world.stores.tasks, and both are
  // the same object. The spread comes first, so a later entry with a store's name would hide that
  // store here while stores still held it; keep the names apart. Something new that keeps data by
  // account should go into stores, not here, or neither a deletion nor an export that goes through
  // them will reach it.
  return {
    ...stores,
    stores,
    clock,
    streams,
    limiter,
    audit,
    backups: createBackups({ clock, audit, accounts }),
    bans: createBans(clock),
    cardNotes: createCardNotes(clock),
    holidays: createHolidays(clock),
    spending: createSpending(clock, accounts),
    templates: createTemplates(clock),
    invites: createInvites({ clock, circles, sample: sampleInvites(clock, accounts) }),
    mailbox: createMailbox(clock),
    changes,
    /** Outside, at their providers: they are no part of what the service holds for an account. */
    drives: createRecords({ sample: sampleDrives(clock) }),
    director: createDirector(),
    hearing: createHearing(),
    noteFailures: createNoteFailures(),
    /** Whether those to whom a message is sent answer it. */
    people: { answer: true },
    once: createIdempotentAnswers(),
  };
}
