/*
 * Turns a table of names into the servers that the routes list and connect. Whatever a row doesn't
 * say itself, such as the id, the host and whether the server can be connected, is worked out from
 * it once, when the module loads. Handlers then look a server up by the id in their path.
 */
import type { Context } from "hono";
import { Refusal } from "~/service/core/refusal";

/** How a server lets somebody in, or why it can't be connected. */
type Door = "sign-in" | "open" | "key" | "locked";

/** Every server that ORVIK knows of. */
// biome-ignore format: reads best as a table
const rows: readonly (readonly [name: string, category: string, door: Door, ...marks: ("community" | "stray")[]])[] = [
  ["Plan Table", "Design", "sign-in"],
  ["Tilebook", "Catalogues", "open"],
  ["Dirham Desk", "Invoices", "key"],
  ["Mood Wall", "Design", "sign-in"],
  ["Task Loom", "Tasks", "sign-in"],
  ["Swatch Drawer", "Design", "open", "community"],
  ["Lamp Finder", "Catalogues", "open"],
  ["Stone Register", "Catalogues", "key"],
  ["Second Shelf", "Documents", "sign-in"],
  ["Paper Harbour", "Documents", "locked"],
  ["Quiet Lists", "Tasks", "sign-in"],
  ["Site Diary", "Building", "sign-in"],
  ["Load Bearer", "Building", "open", "community"],
  ["Permit Lookup", "Building", "open"],
  ["Scaffold Hire", "Building", "locked"],
  ["Till and Tally", "Payments", "key"],
  ["Souk Pay", "Payments", "locked"],
  ["Seven Currencies", "Payments", "open"],
  ["Form Pigeon", "Forms", "sign-in"],
  ["Long Table", "Spreadsheets", "sign-in"],
  ["Desert Weather", "Weather", "open"],
  ["Tide Clock", "Weather", "open", "community"],
  ["Fair Copy", "Writing", "sign-in"],
  ["Three Dictionaries", "Writing", "open"],
  ["Dhow Freight", "Shipping", "sign-in"],
  ["Where Is My Crate", "Shipping", "open", "community"],
  ["Customs Codes", "Shipping", "key"],
  ["Night Desk", "Support", "sign-in"],
  ["Warm Leads", "Customers", "sign-in"],
  ["Card File", "Customers", "locked"],
  ["Photo Cellar", "Pictures", "sign-in"],
  ["Free Floor Plans", "Pictures", "sign-in", "community", "stray"],
  ["Colour of the Year", "Pictures", "open", "community"],
  ["Slow Letters", "Newsletters", "key"],
  ["Road and Rail", "Travel", "open"],
  ["Spare Room Lisbon", "Travel", "sign-in"],
  ["Prayer Times Table", "Calendars", "open"],
  ["School Terms", "Calendars", "open", "community"],
  ["Kiln Log", "Crafts", "sign-in", "community"],
  ["Thread Count", "Crafts", "open"],
];

/**
 * A row without marks leaves an empty list here, which makes the server official and not stray. Of
 * the four doors, sign-in and open can be connected. A locked server still has oauth as its auth,
 * so auth alone doesn't tell whether a sign-in can begin.
 */
export const servers = rows.map(([name, category, door, ...marks]) => {
  // "Where Is My Crate" becomes where-is-my-crate. Connections are kept under this id, and the
  // sample ones spell it out, so a renamed row loses them. No two rows may share a name, since the
  // lookup takes the first.
  const id = name.toLowerCase().replaceAll(" ", "-");
  return {
    id,
    name,
    category,
    official: !marks.includes("community"),
    host: `${id}.example`,
    homepage: `https://www.${id}.example/assistants`,
    auth: ({ "sign-in": "oauth", open: "none", key: "api_key", locked: "oauth" } as const)[door],
    connectable: door === "sign-in" || door === "open",
    /** Sends whoever signs in to a page that isn't its own. */
    isStray: marks.includes("stray"),
  };
});

/** The one that a route names. */
export function serverOf(c: Context) {
  const server = servers.find(({ id }) => id === c.req.param("id"));
  // Throws rather than returning nothing, so handlers can use the result without a check.
  if (!server) throw new Refusal(404);
  return server;
}
