import { say, suggest, use } from "~/service/chat/beats";
import type { Picture } from "../photograph";

type Steps = NonNullable<Picture["steps"]>;

const openChat =
  (title: string): Steps =>
  async (page) => {
    const open = page.getByRole("button", { name: /Open sidebar|فتح الشريط/ });
    if (await open.isVisible()) await open.click();
    await page.getByRole("link", { name: title }).click();
  };

/** Asks the assistant and waits for its answer. */
const ask =
  (question: string): Steps =>
  async (page, text, { controls }) => {
    controls.assistant.setPace(0);
    await page.getByPlaceholder(text("chat:composer.placeholder")).fill(question);
    await page.keyboard.press("Enter");
    await page.locator("[data-message]").nth(1).waitFor();
  };

export default [
  { name: "new", address: "/chat" },
  { name: "conversation", address: "/chat", steps: openChat("Joinery quotes for the Nasser kitchen") },
  { name: "files", address: "/chat", steps: ask("Show me the darker grout") },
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
] satisfies Picture[];
