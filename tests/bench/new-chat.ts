/*
 * Weighs the scripts that a new chat loads, and beside it those of the list of sources, both
 * opened by a user who is signed in.
 */
import { enterAsMaya } from "../journey";
import { type Measure, type Measurement, weighScripts } from "../measure";

const weigh =
  (address: string): Measure =>
  async (page, service) => {
    await enterAsMaya(page, service);
    // Begins after the sign-in, so that its scripts don't count.
    const weight = weighScripts(page);
    await page.goto(address);
    await page.getByRole("main").waitFor();
    return { "script, compressed (kB)": await weight() };
  };

export default {
  title: "A new chat beside the list of sources in the same frame",
  ours: weigh("/chat"),
  bare: weigh("/integrations"),
  limits: { "script, compressed (kB)": { overBare: 40 } },
} satisfies Measurement;
