import { say, suggest, use } from "~/service/chat/beats";
import { enterAsMaya } from "../journey";
import { plugInMicrophone } from "../microphone";
import type { Picture } from "../photograph";

type Steps = NonNullable<Picture["steps"]>;

const openChat =
  (title: string): Steps =>
  async (page, text) => {
    const open = page.getByRole("button", { name: text("common:shell.openSidebar") });
    if (await open.isVisible()) await open.click();
    await page.getByRole("link", { name: title }).click();
  };

const write =
  (question: string): Steps =>
  async (page, text, { controls }) => {
    controls.assistant.setPace(0);
    await page.getByPlaceholder(text("chat:composer.placeholder")).fill(question);
    await page.keyboard.press("Enter");
  };

/** Asks the assistant and waits for its answer. */
const ask =
  (question: string): Steps =>
  async (page, ...rest) => {
    await write(question)(page, ...rest);
    await page.locator("[data-message]").nth(1).waitFor();
  };

/** Speaks for a few seconds, into a voice message or into the composer. */
const speak =
  (mode: "message" | "dictation"): Steps =>
  async (page, text, service) => {
    await plugInMicrophone(page);
    const headers = { Authorization: `Bearer ${await enterAsMaya(page, service)}` };
    const data = { voice_input_mode: mode };
    await page.request.patch(`${service.url}/v1/me/preferences`, { headers, data });
    await page.reload();
    await page.getByRole("button", { name: text("voice:mic") }).click();
    await page.getByText("0:07").waitFor();
  };

/** Has the assistant ask back. The window is as high as what there is to read. */
const beAsked =
  (begin: Steps, height: number): Steps =>
  async (page, text, service) => {
    await page.setViewportSize({ width: page.viewportSize()?.width ?? 0, height });
    await begin(page, text, service);
    await page.getByRole("region", { name: text("chat:approval.title") }).waitFor();
  };

export default [
  { name: "new", address: "/chat" },
  { name: "conversation", address: "/chat", steps: openChat("Joinery quotes for the Nasser kitchen") },
  {
    name: "approval",
    address: "/chat",
    steps: beAsked(openChat("Joinery quotes for the Nasser kitchen"), 960),
  },
  { name: "findings", address: "/chat", steps: beAsked(write("Send Elena the handover list"), 960) },
  { name: "approvals", address: "/chat", steps: beAsked(write("Answer everybody who waits for me"), 1200) },
  {
    name: "owner",
    address: "/chat",
    steps: async (page, text, service) => {
      const headers = { Authorization: `Bearer ${await enterAsMaya(page, service)}` };
      const [{ id }] = await (await page.request.get(`${service.url}/v1/circles`, { headers })).json();
      await page.goto(`/chat?circle=${id}`);
      await write("Tell Khalid that the steel is here")(page, text, service);
      await page.getByText("khalid@clay-yard.example").waitFor();
    },
  },
  {
    name: "text",
    address: "/chat",
    steps: async (page, text, service) => {
      service.controls.assistant.plan(
        use("search_mail", { query: "grout" }, "- one\n- two"),
        say(
          "*Two* of [the three quotes][1] are in.[^1] The tag `<invoke name=x>` is code.",
          "- هدى تريد لوناً أغمق\n- Omar can get the tiles by Friday\n- The oak waits",
          "1. Ask Samir\n2. اسأل سمير",
          "> The grout can be darker, she writes.",
          "| Joiner | Price |\n|---|---|\n| [Al Noor][1] | 96,400 |",
          "The third comes on Thursday.",
          "[1]: https://quotes.example",
          "[^1]: Without the worktop.",
        ),
      );
      await ask("Where do the quotes stand?")(page, text, service);
    },
  },
  { name: "files", address: "/chat", steps: ask("Show me the darker grout") },
  {
    name: "picture",
    address: "/chat",
    steps: async (page, text, service) => {
      const [chooser] = await Promise.all([
        page.waitForEvent("filechooser"),
        page.getByRole("button", { name: text("chat:composer.attachFile") }).click(),
      ]);
      await chooser.setFiles("tests/kept/recap-en.png");
      await ask("Is this what we send?")(page, text, service);
      await page.locator("[data-message] img").first().click();
    },
  },
  {
    name: "voice",
    address: "/chat",
    steps: async (page, text, service) => {
      await openChat("Handover list for the Marina flat")(page, text, service);
      await page.getByRole("button", { name: text("voice:showTranscript") }).click();
    },
  },
  {
    name: "connection",
    address: "/chat",
    steps: async (page, text, service) => {
      service.controls.assistant.plan(
        use("outlook_calendar_list_events", {}, "Outlook isn't connected"),
        say("I can't see your Outlook calendar yet."),
        suggest({ kind: "connect", label: "Connect GitHub", provider: "github" }),
      );
      await ask("What is on tomorrow?")(page, text, service);
    },
  },
  { name: "recording", address: "/chat", steps: speak("message") },
  { name: "dictation", address: "/chat", steps: speak("dictation") },
] satisfies Picture[];
