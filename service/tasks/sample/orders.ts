import { ask, say } from "~/service/chat/beats";
import { playedRun } from "~/service/chat/play";
import { idOf } from "~/service/core/ids";
import type { SampleTask } from "../sample";

type Order = {
  title: string;
  /** What it would do, and at what price. */
  what: string;
  /** What there is to say once it was allowed. */
  reply: string;
};

/** A task of the assistant's own that goes on when its owner allows it. */
export const waiting = (ownerId: string, { title, what, reply }: Order) =>
  ({
    title,
    inner: {
      run: playedRun({
        id: idOf("run", title),
        ownerId,
        isMembers: false,
        script: [
          ask(
            [
              {
                tool: "web_order",
                effect: "write",
                summary: title,
                args: { order: what },
                result: "Ordered",
              },
            ],
            (allowed) => [say(allowed.length > 0 ? reply : "Left as it is.")],
          ),
        ],
      }),
    },
  }) satisfies Partial<SampleTask>;
