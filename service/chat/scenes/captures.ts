import { cast } from "~/service/sample/cast";
import { ask, type Beat, say, use } from "../beats";
import { mailTo } from "./calls";

/**
 * What the assistant does with a text that was captured outside any chat: it files a task or sets a reminder. A letter
 * needs somebody who looks at it first.
 */
export function fileCapture(message: string): Beat[] {
  // The application says first what is to be done with the text.
  const text = message.slice(message.indexOf("\n\n") + 1).trim();
  const addressee = Object.values(cast).find(({ name }) =>
    new RegExp(`^(write|send|mail) .*\\b${name.split(" ")[0]}\\b`, "i").test(text),
  );
  if (addressee) {
    return [ask([mailTo({ to: addressee, subject: "A short note", text })], () => [say("Done.")])];
  }
  const reminder = /^remind me (to )?(?<what>.+)/is.exec(text)?.groups?.what;
  return reminder
    ? [use("schedule_reminder", { message: reminder }, "Set"), say(`Reminder set: ${reminder}`)]
    : [use("create_task", { title: text }, "Added"), say(`Task added: ${text}`)];
}
