/*
 * Measures what it costs to show an answer that grows by a little in each frame, and how long the
 * longest frame is when it is shown whole at the end. The same function measures both sides, whose
 * addresses differ only in the query. The steps are taken in four stretches, so that late steps
 * can be compared with early ones.
 */
import { frameTimes, type Measure, type Measurement, workTime } from "../measure";

const part = (number: number) => `### Room ${number}

The **joinery** of room ${number} is fitted on 12 November, eight days before the kitchen has to be finished. Ask [Samir](https://alnoor-joinery.example/${number}) for the \`oak\`.

| Workshop | AED | Fitted | Guarantee |
|---|---|---|---|
| Al Noor Joinery | 48,700 | 12 Nov | 5 years |
| Teak & Co. | 46,200 | 24 Nov | 2 years |

- the height of the island, 90 or 92 cm
- the smoked oak, sample by Monday

\`\`\`ts
const left = 68_000 - 48_700 - 6_400 - ${number};
\`\`\`

`;
const length = 20_000;
/**
 * Fifty parts come to more than 20,000 characters, so the cut always has enough to give the exact
 * length.
 */
const answer = Array.from({ length: 50 }, (_, index) => part(index + 1))
  .join("")
  .slice(0, length);
const steps = 500;

const measureAnswer =
  (address: string): Measure =>
  async (page) => {
    await page.goto(address);
    // The page's own script provides showAnswer, and the first step would fail before that has
    // run.
    await page.waitForFunction(() => "showAnswer" in globalThis);
    const work = await workTime(page);
    /** Shows the answer step by step, one in each frame. Returns the milliseconds of work that this made. */
    const grow = (from: number, to: number) =>
      work(() =>
        page.evaluate(
          async ({ text, step, first, last }) => {
            // Both ends are included. A step is 20,000 / 500 = 40 characters, so step 1 shows 40
            // and step 500 the whole answer.
            for (let at = first; at <= last; at++) {
              globalThis.showAnswer(text.slice(0, at * step), false);
              await new Promise(requestAnimationFrame);
            }
          },
          { text: answer, step: length / steps, first: from, last: to },
        ),
      );
    // These steps count in the total but not in the comparison, which the page's first work would
    // distort.
    const begin = await grow(1, 50);
    const early = await grow(51, 100);
    const middle = await grow(101, 450);
    const late = await grow(451, 500);
    const frames = await frameTimes(page, () =>
      page.evaluate(async (text) => {
        globalThis.showAnswer(text, true);
        // Keeps the recording going for half a second, so that frames after the call count too.
        await new Promise((resolve) => setTimeout(resolve, 500));
      }, answer),
    );
    // With 80 ms for the early stretch and 120 ms for the late one, the percentage is 150, within
    // the limit of 200.
    return {
      "all 500 steps (ms of work)": begin + early + middle + late,
      "steps 451 to 500 (% of 51 to 100)": (late / early) * 100,
      "longest frame at the end (ms)": Math.max(...frames),
    };
  };

export default {
  title: "An answer of 20,000 characters that grows, beside its plain text",
  ours: measureAnswer("/pages/growing-answer.html"),
  bare: measureAnswer("/pages/growing-answer.html?plain"),
  limits: {
    "all 500 steps (ms of work)": { timesBare: 2 },
    "steps 451 to 500 (% of 51 to 100)": { most: 200 },
    "longest frame at the end (ms)": { overBare: 50 },
  },
} satisfies Measurement;
