import { cast } from "~/service/sample/cast";
import { ask, say, use } from "../beats";
import type { Scene } from "../scenes";
import { mailTo } from "./calls";

const { khalid } = cast;

/** What Maya can ask while she minds Omar's desk. What goes out in his name is his to allow. */
export const omarScenes: Scene[] = [
  {
    example: "Tell Khalid that the steel is here",
    hears: /khalid|steel/i,
    title: "Steel for the second stair",
    script: () => [
      use("mailbox_search", { query: khalid.name }, "1 mail"),
      say("Six words, as Omar would write them."),
      ask(
        [mailTo({ to: khalid, subject: "Second stair", text: "Steel is here. Come at eleven." })],
        (allowed) => [say(allowed.length > 0 ? "Khalid knows." : "Khalid hasn't heard of it.")],
      ),
    ],
  },
];
