import type { BrowserContext, Page, Route } from "@playwright/test";
import { ask, type Beat, fail, say, think, use } from "~/service/chat/beats";
import type {} from "./pages/chat";
import type { TestService } from "./service";

interface Plan {
  seed: number;
  turns: number;
  chats: number;
}

type Random = () => number;

const answerTo = (text: string) =>
  `${text} has an answer of which no word may be lost or come twice, whatever happens on its way: ${text}.`;

/** How long the last turns may take once the weather is fine again. */
const patienceMs = 120_000;

/**
 * Sends many messages from two tabs while streams drop, tokens expire, requests are refused, answers come late or never
 * and pages are loaded anew. Returns how often each thing happened, and whatever is not as it should be.
 */
export async function endure(context: BrowserContext, service: TestService, plan: Plan) {
  const random = createRandom(plan.seed);
  const figures = new Map<string, number>();
  const count = (what: string) => figures.set(what, (figures.get(what) ?? 0) + 1);
  const runs = answerBy(service, random);

  const tabs = [await openTab(context), await openTab(context)];
  const unsent = Array.from({ length: plan.turns }, (_, index) => `Message ${index + 1}`);
  const chats: Chat[] = [];
  for (const text of unsent.splice(0, plan.chats)) {
    const id = await tabs[0]?.use((page) => page.evaluate((first) => chatPage.begin(first), text));
    chats.push({ id: id ?? "", texts: [text] });
  }

  const weather = await startWeather(context, service, { tabs, random, count });
  const retried = new Set<string>();
  /** The tab from which each message was sent, but for the first ones. */
  const writers = new Map<string, Tab>();

  /** Looks after one chat after another: decides what waits, tries again what has failed, or writes. */
  async function live(tab: Tab, isOver: () => boolean): Promise<void> {
    while (!isOver()) {
      await pause(random() * 100);
      await tab.use(lookAfterOne);
    }

    // The tab may have been loading for a while: what is done there is chosen only now.
    async function lookAfterOne(page: Page): Promise<void> {
      const chat = pick(chats, random);
      const text = unsent.shift();
      const did = await page.evaluate(([id, next]) => chatPage.lookAfter(id, next), [chat.id, text] as const);
      if (did.what !== "nothing") count(did.what);
      if (did.what === "retried") retried.add(did.text);
      if (did.what === "sent") {
        chat.texts.push(did.text);
        writers.set(did.text, tab);
      } else if (text) unsent.unshift(text);
    }
  }

  let isOver = false;
  const users = tabs.map((tab) => live(tab, () => isOver));
  while (unsent.length > 0) await pause(200);
  await weather.clear();
  const isQuiet = async () => {
    const quiet = await Promise.all(
      tabs.map((tab) => tab.use((page) => page.evaluate(() => chatPage.isQuiet()))),
    );
    return quiet.every(Boolean);
  };
  for (const end = Date.now() + patienceMs; Date.now() < end && !(await isQuiet()); ) await pause(200);
  isOver = true;
  await Promise.all(users);

  const faults: string[] = [];
  for (const text of new Set(runs.map((run) => run.text))) {
    const reached = runs.filter((run) => run.text === text);
    const needed = 1 + reached.filter(({ fails }) => fails).length;
    if (reached.length > needed) faults.push(`${text} reached the service ${reached.length} times`);
  }
  for (const tab of tabs) {
    for (const { id, texts } of chats) {
      const shown = await tab.use((page) => page.evaluate((chat) => chatPage.read(chat), id));
      faults.push(...findFaults(shown, texts));
      for (const writer of [undefined, ...tabs]) {
        const untroubled = texts.filter((text) => writers.get(text) === writer && !retried.has(text));
        faults.push(...findDisorder(shown, untroubled));
      }
    }
  }
  return { figures: Object.fromEntries(figures), faults };
}

interface Chat {
  id: string;
  /** In the order in which they were sent. */
  texts: string[];
}

type Shown = readonly { text: string; status: string }[];

/** Each message stands once in the chat, with its answer. */
const findFaults = (shown: Shown, texts: readonly string[]): string[] =>
  texts.flatMap((text) => {
    const places = shown.flatMap((message, index) => (message.text === text ? index : []));
    const [place = -1] = places;
    if (places.length !== 1) return `${text} stands ${places.length} times in its chat`;
    if (shown[place]?.status !== "sent") return `${text} is ${shown[place]?.status}`;
    const answer = shown[place + 1]?.text;
    return answer === answerTo(text) ? [] : `${text} has the answer "${answer}"`;
  });

/** What a tab sent, and never had to try again, stands in the order in which it was sent. */
function findDisorder(shown: Shown, texts: readonly string[]): string[] {
  const order = shown.map(({ text }) => text).filter((text) => texts.includes(text));
  const stray = texts.findIndex((text, index) => order[index] !== text);
  return stray < 0 ? [] : [`${order[stray]} stands where ${texts[stray]} belongs`];
}

/** Lets the assistant think, use tools, ask for decisions and fail. Returns what reached it. */
function answerBy({ controls }: TestService, random: Random) {
  const runs: { text: string; fails: boolean }[] = [];
  controls.assistant.setPace(0.1);
  controls.assistant.planBy((text): Beat[] => {
    const answer = say(answerTo(text));
    const fails = random() < 0.03;
    runs.push({ text, fails });
    if (fails) return [say("This will come to nothing."), fail];
    if (random() < 0.15) {
      const mail = { tool: "send_mail", args: { text }, result: "sent", summary: text } as const;
      return [think("It needs a decision."), ask([{ ...mail, effect: "write" }], () => [answer])];
    }
    return [random() < 0.2 ? use("search_mail", { text }, "3 mails") : think("Hm, let me see."), answer];
  });
  return runs;
}

type Tab = Awaited<ReturnType<typeof openTab>>;

async function openTab(context: BrowserContext) {
  const load = async (page: Page) => {
    await page.goto("/pages/chat.html");
    await page.waitForFunction(() => globalThis.chatPage?.isSignedIn());
    return page;
  };
  let page = await load(await context.newPage());
  let last: Promise<unknown> = Promise.resolve();
  /** One thing at a time happens in a tab. */
  function use<Result>(work: (page: Page) => Promise<Result>): Promise<Result> {
    const turn = last.then(() => work(page));
    last = turn.catch(() => undefined);
    return turn;
  }
  return {
    use,
    reload: () => use(load),
    replace: () =>
      use(async () => {
        await page.close();
        page = await load(await context.newPage());
      }),
  };
}

/** What becomes of a request, each with how often. */
const strikes: { name: string; share: number; hit: (route: Route) => Promise<void> }[] = [
  {
    name: "refused requests",
    share: 0.03,
    hit: (route) => route.fulfill({ status: 503, json: {} }),
  },
  { name: "limited requests", share: 0.02, hit: (route) => route.fulfill({ status: 429, json: {} }) },
  { name: "lost requests", share: 0.02, hit: (route) => route.abort() },
  {
    name: "lost answers",
    share: 0.02,
    async hit(route) {
      if (!isStream(route)) await route.fetch();
      await route.abort();
    },
  },
  {
    name: "late answers",
    share: 0.05,
    async hit(route) {
      if (isStream(route)) return route.continue();
      const response = await route.fetch();
      await pause(1000);
      await route.fulfill({ response });
    },
  },
];

const isStream = (route: Route): boolean => route.request().url().endsWith("/events");

interface Sky {
  tabs: readonly Tab[];
  random: Random;
  count: (what: string) => void;
}

async function startWeather(
  context: BrowserContext,
  { controls }: TestService,
  { tabs, random, count }: Sky,
) {
  let isClear = false;
  const requests = /\/v1\/(conversations|agent)\b/;
  await context.route(requests, async (route) => {
    const strike = isClear ? undefined : strikes.find(({ share }) => random() < share);
    if (strike) count(strike.name);
    // Whoever asked may be gone by now.
    await (strike ? strike.hit(route) : route.continue()).catch(() => undefined);
  });

  const storms: Record<string, () => unknown> = {
    "dropped streams": controls.dropStreams,
    "expired tokens": controls.expireAccessTokens,
    "lost connections": async () => {
      await context.setOffline(true);
      await pause(random() * 1500);
      await context.setOffline(false);
    },
    reloads: () => pick(tabs, random).reload(),
    "closed tabs": () => pick(tabs, random).replace(),
  };
  async function storm(): Promise<void> {
    while (!isClear) {
      await pause(random() * 1500);
      const [name, strike] = pick(Object.entries(storms), random);
      count(name);
      await strike();
    }
  }
  const storming = storm();
  return {
    async clear() {
      isClear = true;
      await storming;
    },
  };
}

const pause = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));

function pick<Item>(items: readonly Item[], random: Random): Item {
  const item = items[Math.floor(random() * items.length)];
  if (item === undefined) throw new Error("There is nothing to pick from.");
  return item;
}

/** One seed, one sequence of numbers from 0 up to 1. */
function createRandom(seed: number): Random {
  let state = seed;
  return () => {
    state = (state + 0x6d2b79f5) | 0;
    let mixed = Math.imul(state ^ (state >>> 15), 1 | state);
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed;
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32;
  };
}
