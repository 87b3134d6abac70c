import type { Picture } from "../photograph";

export default [
  { name: "page", address: "/recap?view=page" },
  {
    name: "items",
    address: "/recap?view=page",
    steps: async (page) => page.locator("main li button").nth(2).click(),
  },
  { name: "first-month", address: "/recap?month=2025-11&view=page" },
  { name: "busy", address: "/recap?month=2026-05&view=page" },
  { name: "nothing", address: "/recap?month=2026-01&view=page" },
  { name: "unavailable", address: "/recap?month=2020-01" },
] satisfies Picture[];
