import { html } from "hono/html";
import { page } from "~/service/core/page";

/** The archive's first page: what is in it, and where. */
export const contentsPage = (areas: readonly { name: string; count: number }[]) =>
  page(
    "Your data",
    html`<h1>Your data</h1>
      <p class="quiet">All that ORVIK keeps for you. The same as data lies in the folder “json”, your files in “files”.</p>
      ${areas.map(
        ({ name, count }) =>
          html`<a class="card" href="${name}.html">${asWords(name)} <span class="quiet">${count}</span></a>`,
      )}`,
  );

/** What one area holds, to be read. */
export const areaPage = (name: string, held: unknown) =>
  page(
    asWords(name),
    html`<p><a href="index.html">Your data</a></p>
      <h1>${asWords(name)}</h1>
      ${[held].flat().map((record) => html`<article class="card">${show(record)}</article>`)}`,
  );

/** Such as "Off limits" for "offLimits" and "Sender name" for "sender_name". */
function asWords(name: string): string {
  const words = name.replaceAll("_", " ").replace(/(?<=[a-z])[A-Z]/g, (letter) => ` ${letter.toLowerCase()}`);
  return words.charAt(0).toUpperCase() + words.slice(1);
}

/** What a record is called by, the first that it has. */
const titles = ["title", "subject", "name", "filename"];

function show(value: unknown): ReturnType<typeof html> {
  if (Array.isArray(value)) return html`<ul>${value.map((item) => html`<li>${show(item)}</li>`)}</ul>`;
  if (typeof value === "object" && value !== null) return showFields(value);
  if (value === true) return html`yes`;
  const text = String(value);
  if (/^\d{4}-\d\d-\d\dT/.test(text)) return html`${new Date(text).toUTCString().slice(5, 22)} UTC`;
  if (!text.startsWith("files/")) return html`<span class="letter">${text}</span>`;
  return html`<a href="${text.split("/").map(encodeURIComponent).join("/")}">${text}</a>`;
}

/** Identifiers mean something to programs only, and stand in the data. */
function showFields(record: object): ReturnType<typeof html> {
  const fields = Object.entries(record).filter(
    ([name, part]) => !/(^|_)id$/.test(name) && saysSomething(part),
  );
  const title = titles.find((name) => fields.some(([field]) => field === name));
  return html`${fields
    .toSorted(([name], [other]) => Number(other === title) - Number(name === title))
    .map(([name, part]) =>
      name === title
        ? html`<h2>${part}</h2>`
        : html`<div><span class="quiet">${asWords(name)}</span> ${show(part)}</div>`,
    )}`;
}

const saysSomething = (value: unknown) =>
  value !== null && value !== "" && value !== false && !(Array.isArray(value) && value.length === 0);
