import { cast } from "~/service/sample/cast";
import { addReminder, addTask } from "~/service/tasks/write";
import { ask, type Beat, say, use } from "../beats";
import type { Scene } from "../scenes";
import { mailTo } from "./calls";

const firstNames = Object.values(cast).map(({ name }) => name.split(" ")[0]);
const letter = new RegExp(`^(write|mail) (to )?(?<to>${firstNames.join("|")})\\b.*? that (?<what>.+)`, "is");
const reminder = /^remind me (to )?(?<what>.+)/is;

/**
 * What the assistant does with a text that was captured outside any chat: it files a task or sets a reminder. A letter
 * needs somebody who looks at it first.
 */
export function fileCapture(message: string): Beat[] {
  // The application says first what is to be done with the text.
  return file(message.slice(message.indexOf("\n\n") + 1).trim());
}

function file(text: string): Beat[] {
  const { to, what = "" } = (letter.exec(text) ?? reminder.exec(text))?.groups ?? {};
  const note = `${what.charAt(0).toUpperCase()}${what.slice(1).replace(/\.$/, "")}`;
  const addressee = Object.values(cast).find(
    ({ name }) => to && name.toLowerCase().startsWith(to.toLowerCase()),
  );
  if (addressee) {
    return [
      ask([mailTo({ to: addressee, subject: "A short note", text: `${note}.` })], (allowed) => [
        say(allowed.length > 0 ? `${addressee.name} has it.` : "Not sent."),
      ]),
    ];
  }
  return note
    ? [
        use("schedule_reminder", { message: note }, "Set", (world, who) => addReminder(world, who, note)),
        say(`Reminder set: ${note}`),
      ]
    : [
        use("create_task", { title: text }, "Added", (world, who) => addTask(world, who, text)),
        say(`Task added: ${text}`),
      ];
}

/** The same in a chat, where a captured text ends up that needed a look. */
export const passingScenes: Scene[] = [
  {
    example: "Write to Samir that noon is fine",
    hears: letter,
    title: "A short note",
    script: ({ text }) => file(text),
  },
  {
    example: "Remind me to call Anna",
    hears: reminder,
    title: "A reminder",
    script: ({ text }) => file(text),
  },
];
