import { randomUUID } from "node:crypto";
import { unusedCode } from "~/service/auth/two-factor";
import { type CalendarEvent, type OutsideCalendar, plainEvent } from "~/service/calendar/event";
import type { CalendarStatus } from "~/service/calendar/store";
import { longChat } from "~/service/chat/sample/long-chat";
import type { Access } from "~/service/circles/rights";
import type { Provider } from "~/service/connections/providers";
import type { DriveItem } from "~/service/drives/drive";
import { receiveMail } from "~/service/mail/receive";
import { setMemories } from "~/service/memory/sample/many";
import type { Message } from "~/service/messenger/chat";
import { addMessage, changeMessage } from "~/service/messenger/send";
import type { Person } from "~/service/sample/cast";
import { createDayNames } from "~/service/sample/day-names";
import { manyTasks } from "~/service/tasks/sample/many";
import type { Task } from "~/service/tasks/store";
import type { World } from "~/service/world";
import type { PlannedFailures } from "./failures";

/** The circle is the membership that the request named, if it named one. */
export type AnsweredRequest = { method: string; path: string; status: number; circle: string | null };

type ReceivedMail = {
  from: Person;
  subject: string;
  text: string;
  html?: string;
  /** The names of what comes along. */
  files?: readonly string[];
};

export type Controls = ReturnType<typeof createControls>;

/** What a test can see and do behind the client's back. */
export function createControls(world: World, failures: PlannedFailures, requests: AnsweredRequest[]) {
  function accountOf(email: string) {
    const account = world.accounts.findByEmail(email);
    if (!account) throw new Error(`There is no account ${email}.`);
    return account;
  }

  return {
    fail: failures.add,
    /** Every access token issued so far counts as expired from now on. */
    expireAccessTokens: world.sessions.expireAccessTokens,
    /** Ends all sessions of an account, as a sign-out elsewhere does. */
    endSessions: (email: string) => world.sessions.endAll(accountOf(email).id),
    now: world.clock.now,
    /** Moves the service's clock: links, codes, tokens and limits run out. */
    advanceClock: world.clock.advance,
    dropStreams: world.streams.endAll,
    /** Asks the account for its consent again: as a step of its own, or as a prompt over the app. */
    askConsent(email: string, prompt: "sign_up" | "updated") {
      accountOf(email).consentPrompt = prompt;
    },
    /** Lets the account into the administration, or takes that right away. */
    makeStaff(email: string, isStaff: boolean) {
      accountOf(email).isStaff = isStaff;
    },
    /** Pauses the account's part in every circle that it was let into. */
    pauseMemberships(email: string) {
      for (const { member } of world.circles.joinedBy(accountOf(email).id)) member.paused = true;
    },
    /** Stores what the account may do in every circle that it was let into, whether the levels fit the preset or not. */
    storeAccess(email: string, access: Access) {
      for (const { member } of world.circles.joinedBy(accountOf(email).id)) Object.assign(member, access);
    },
    /** Lets a mail arrive in the account's own mailbox. */
    receiveMail(email: string, { from, subject, text, html, files = [] }: ReceivedMail) {
      receiveMail(world, accountOf(email).id, {
        sender_name: from.name,
        sender_email: from.email,
        subject,
        body_text: text,
        ...(html && { body_html: html }),
        attachments: files.map((filename) => ({
          id: randomUUID(),
          filename,
          mime: "application/octet-stream",
          bytes: new Uint8Array(9000),
        })),
      });
    },
    /**
     * Lets somebody write to the account by messenger: in the chat of the two, if no other is named. Returns the
     * message's identifier.
     */
    receiveMessage(
      email: string,
      from: Person,
      text: string,
      chatId = from.chatId,
      more: Partial<Message> = {},
    ) {
      const written = { sender_name: from.name, out: false, text, ...more };
      return addMessage(world, accountOf(email).id, chatId, written).id;
    },
    /** Signs ORVIK out of one of the account's outside accounts, or takes it away; "connected" brings it back. */
    setConnection(email: string, provider: Provider, state: "connected" | "lapsed" | "absent") {
      const { id } = accountOf(email);
      if (state === "absent") return world.connections.remove(id, provider);
      world.connections.connect(id, provider, email, { lapsed: state === "lapsed" });
    },
    /** Who is connecting an account right now, with what their phone shows them. */
    logins: world.connections.logins,
    /** Puts a file into the account's Google Drive, where it is the newest. Its content may be anybody's. */
    addDriveFile(email: string, name: string, content: DriveItem["content"]) {
      const modifiedAt = new Date(world.clock.now()).toISOString();
      const place = { id: randomUUID(), provider: "google-drive", folder: null } as const;
      world.drives.put(accountOf(email).id, { ...place, name, modifiedAt, content });
    },
    /** Changes a message elsewhere, or takes it away. */
    changeMessage: (email: string, chatId: string, messageId: number, change: Partial<Message> | null) =>
      changeMessage(world, accountOf(email).id, chatId, messageId, change),
    /** Nobody answers what is sent by messenger any more. */
    silencePeople() {
      world.people.answer = false;
    },
    /** The account's events, and how its calendars answer. */
    calendarOf(email: string) {
      const { id } = accountOf(email);
      return {
        events: () => world.events.all(id),
        add: (event: Partial<CalendarEvent> & Pick<CalendarEvent, "title" | "start" | "end">) =>
          world.events.put(id, { ...plainEvent, id: randomUUID(), ...event }),
        setStatus: (calendar: OutsideCalendar, status: CalendarStatus) =>
          world.events.setStatus(id, calendar, status),
      };
    },
    /** Gives the account a chat with so many messages. Returns its identifier. */
    addLongChat(email: string, length: number) {
      const { id, displayName } = accountOf(email);
      return world.conversations.put(id, {
        id: randomUUID(),
        author: { id, name: displayName ?? email },
        title: `${length} messages`,
        updatedAt: world.clock.now(),
        messages: longChat(length, createDayNames(world.clock)),
      }).id;
    },
    /** Gives the account so many older tasks. */
    addTasks(email: string, count: number) {
      const { id } = accountOf(email);
      for (const task of manyTasks(count, world.clock)) world.tasks.add(id, task);
    },
    /** Leaves the account with its newest memories, or gives it older ones: so many in all. */
    setMemories: (email: string, count: number) => setMemories(world, accountOf(email).id, count),
    /** Lets one of the account's tasks get on. */
    changeTask(email: string, title: string, change: Partial<Task>) {
      const { id } = accountOf(email);
      const task = world.tasks.all(id).find((one) => one.title === title);
      if (!task) throw new Error(`There is no task ${title}.`);
      world.tasks.put(id, { ...task, ...change });
    },
    inviteCode: world.invites.current,
    /** Sets the assistant's pace, holds it and tells it what to answer. */
    assistant: world.director,
    /** Says what the service makes out in the next recording. */
    hear: world.hearing.plan,
    /** Says why the service can't write the notes of the next meeting. */
    failMeetingNotes: world.noteFailures.plan,
    /** Every notification that was sent to a browser, with its address at the push service. */
    notifications: world.pushSubscriptions.sent,
    /** The mails to an address, the newest first. */
    mails: world.mailbox.to,
    /** A code that the account's owner reads out to the support. */
    supportCode: (email: string) => world.oneTimeCodes.issue("support", accountOf(email).id).code,
    /** A code that the account's authenticator app would show and that hasn't been used. */
    authenticatorCode(email: string) {
      const { twoFactor } = accountOf(email);
      if (!twoFactor) throw new Error(`${email} has no authenticator.`);
      return unusedCode(twoFactor, world.clock.now());
    },
    /** Every request to the API since the start, in the order of the answers. */
    requests: (): readonly AnsweredRequest[] => requests,
  };
}
