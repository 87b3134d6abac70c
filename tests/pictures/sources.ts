/*
 * Lists pictures of the integrations page in its various states of connection. The steps change
 * connections or failures through the service's controls and reload so that the page fetches them
 * anew, while other pictures need only a query in the address or one click.
 */
import { providerIds } from "~/service/connections/providers";
import { button } from "../journey";
import type { Picture } from "../photograph";

type Steps = NonNullable<Picture["steps"]>;

const address = "/integrations";

/** Nothing is connected yet. */
const newcomer: Steps = async (page, _text, { controls, samplePerson }) => {
  for (const provider of providerIds) controls.setConnection(samplePerson.email, provider, "absent");
  await page.reload();
};

export default [
  { name: "new", address, steps: newcomer },
  {
    name: "all",
    address,
    // Only GitHub is changed here; the other connections stay as the sample has them.
    steps: async (page, _text, { controls, samplePerson }) => {
      controls.setConnection(samplePerson.email, "github", "connected");
      await page.reload();
    },
  },
  {
    name: "renew",
    address,
    steps: async (page, _text, { controls, samplePerson }) => {
      controls.setConnection(samplePerson.email, "outlook", "lapsed");
      controls.setConnection(samplePerson.email, "whatsapp", "absent");
      await page.reload();
    },
  },
  { name: "services", address: `${address}?category=services` },
  { name: "none", address: `${address}?category=calendar` },
  { name: "server", address: `${address}?mcp=kiln-log` },
  { name: "details", address: `${address}?connect=google` },
  {
    name: "picker",
    address,
    steps: (page, text) => button(page, text("integrations:picker.trigger")).click(),
  },
  {
    name: "disconnect",
    address,
    steps: (page) => page.getByRole("switch").first().click(),
  },
  {
    name: "failed",
    address,
    steps: async (page, _text, { controls }) => {
      // Connections and MCP servers are asked for at separate paths, so both have to be refused
      // for the whole page to fail.
      controls.fail({ path: "/v1/connections", times: 9, how: { kind: "refuse", status: 500 } });
      controls.fail({ path: "/v1/mcp/servers", times: 9, how: { kind: "refuse", status: 500 } });
      await page.reload();
    },
  },
] satisfies Picture[];
