/*
 * Measures how much work typing a sentence makes when ten full chats are stored, beside the same
 * with none. Both runs differ only in the number handed to chatPage.fill().
 */
import { enterAsMaya } from "../journey";
import { type Measure, type Measurement, workTime } from "../measure";

/**
 * 64 characters with the space at the end, as the figure's name says.
 */
const text = "Could you ask Samir whether he holds the smoked oak until noon? ";

const measureTyping =
  (fullChats: number): Measure =>
  async (page, service) => {
    await enterAsMaya(page, service);
    await page.goto("/pages/chat.html");
    await page.waitForFunction(() => globalThis.chatPage?.isSignedIn());
    await page.evaluate((chats) => chatPage.fill(chats), fullChats);
    const work = await workTime(page);
    const field = page.getByLabel("Message");
    // Typed once unmeasured, so that what only the first keys cause stays out of the figure.
    await field.pressSequentially(text);
    return { "64 keys (ms of work)": await work(() => field.pressSequentially(text)) };
  };

export default {
  title: "Typing with ten full chats on the device, beside none",
  ours: measureTyping(10),
  bare: measureTyping(0),
  limits: { "64 keys (ms of work)": { timesBare: 1.25 } },
} satisfies Measurement;
