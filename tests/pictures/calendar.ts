import { fillWeek } from "../full-week";
import type { Picture } from "../photograph";

const overfull: Picture["steps"] = async (page, _text, service) => {
  fillWeek(service);
  await page.reload();
};

const disconnected: Picture["steps"] = async (page, _text, service) => {
  const { setStatus } = service.controls.calendarOf(service.samplePerson.email);
  setStatus("google", "not_connected");
  setStatus("outlook", "not_connected");
  await page.reload();
};

const views = ["day", "week", "month", "agenda"];
/** A day on which nothing is planned, and none around it. */
const far = "date=2028-03-15";

export default [
  ...views.map((view) => ({ name: view, address: `/calendar?view=${view}` })),
  ...views.map((view) => ({
    name: `${view}-full`,
    address: `/calendar?view=${view}&date=2026-10-13`,
    steps: overfull,
  })),
  ...views.map((view) => ({ name: `${view}-empty`, address: `/calendar?view=${view}&${far}` })),
  { name: "none", address: `/calendar?${far}`, steps: disconnected },
  {
    name: "editor",
    address: "/calendar?view=week",
    steps: (page) => page.locator("[data-stop][title$='Oak samples']").press("Enter"),
  },
] satisfies Picture[];
