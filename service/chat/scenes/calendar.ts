/*
 * Answers a message about the terrazzo with a slot six days ahead and puts a 45-minute event
 * there. The script itself just returns beats, and the event is written in the callback of the
 * create beat. That split has to stay, because scripts are also built merely to find out whether a
 * question may be offered.
 */
import { plainEvent } from "~/service/calendar/event";
import { writeEvent } from "~/service/calendar/write";
import { idOf } from "~/service/core/ids";
import { cast, places } from "~/service/sample/cast";
import { say, think, use } from "../beats";
import { list } from "../markdown";
import type { Scene } from "../scenes";

const { huda, lina } = cast;

const title = "A look at the terrazzo";
/**
 * Serves both the attendees of the event and the names in the answer, so the two agree.
 */
const guests = [huda, lina];

export const calendarScenes: Scene[] = [
  {
    example: "Plan a look at the terrazzo with Mrs Nasser",
    hears: /terrazzo/i,
    title,
    script: ({ world: { clock }, weekday }) => {
      const [start, end] = [clock.at(6, "15:00"), clock.at(6, "15:45")];
      return [
        think("Mrs Nasser can never before three, and Lina should see the boards too."),
        use("calendar_find_free_slots", { day: weekday(6) }, `${weekday(6)}, 15:00 to 17:00`),
        use("calendar_create_event", { summary: title, start, end }, "Created", (world, who) => {
          // Start and end are the same values as in the call's arguments; the id depends on the
          // title and not on the day.
          writeEvent(world, who, {
            ...plainEvent,
            provider: "orvik",
            orvik_item: "event",
            id: idOf("event", title),
            title,
            start,
            end,
            location: places.kitchen,
            attendees: guests.map(({ name, email }) => `${name} <${email}>`),
          });
        }),
        say(
          `It stands in your calendar: **${weekday(6)}, 15:00**, at the kitchen. Nobody is invited yet:`,
          list(...guests.map(({ name }) => name)),
        ),
      ];
    },
  },
];
