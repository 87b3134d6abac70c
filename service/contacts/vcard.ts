import type { Identity } from "./store";

/** Somebody who is to become a contact, or to add to one. */
export type Newcomer = { name: string; note: string; identities: Identity[] };

const kinds: Readonly<Record<string, Identity["kind"]>> = {
  TEL: "phone",
  EMAIL: "email",
  URL: "website",
};

const longestName = 80;
const longestValue = 120;

/** Reads the people of a vCard file, of whatever version. What is too long for a contact is cut, or left out. */
export function readVcards(text: string): Newcomer[] {
  const lines = text
    // A long line goes on in the next, which begins with a space; in old files after a "=" at its end.
    .replaceAll(/\r?\n[ \t]/g, "")
    .replaceAll(/quoted-printable[^:\r\n]*:(?:[^\r\n]*=\r?\n)+/gi, (value) => value.replaceAll(/=\r?\n/g, ""))
    .split(/\r?\n/);
  const people: Newcomer[] = [];
  let current: Newcomer | undefined;
  for (const line of lines) {
    const { name, parameters, value } = propertyOf(line);
    const kind = Object.hasOwn(kinds, name) ? kinds[name] : undefined;
    if (name === "BEGIN" && /vcard/i.test(value)) {
      current = { name: "", note: "", identities: [] };
      people.push(current);
    } else if (!current || value === "") continue;
    else if (name === "FN") current.name = value.slice(0, longestName);
    else if (name === "N") current.name ||= nameOf(value).slice(0, longestName);
    else if (name === "TITLE" || name === "ORG") current.note ||= value.replaceAll(";", ", ");
    else if (kind && value.length <= longestValue)
      current.identities.push({ kind, value: value.replace(/^tel:/i, ""), ...labelOf(parameters) });
  }
  return people;
}

function propertyOf(line: string) {
  const [, name = "", parameters = "", value = ""] =
    /^(?:[\w-]+\.)?([\w-]+)((?:;[^:]*)?):(.*)$/.exec(line) ?? [];
  const written = /quoted-printable/i.test(parameters) ? fromQuotedPrintable(value) : value;
  return {
    name: name.toUpperCase(),
    parameters,
    value: written.replaceAll(/\\n/gi, " ").replaceAll(/\\(.)/g, "$1").trim(),
  };
}

const fromQuotedPrintable = (value: string) =>
  Buffer.from(
    value.replaceAll(/=([\dA-F]{2})/gi, (_, code) => String.fromCharCode(Number.parseInt(code, 16))),
    "latin1",
  ).toString("utf8");

/** "Farouk;Omar;;Mr;" is Omar Farouk. */
function nameOf(value: string): string {
  const [family, given, middle] = value.split(";");
  return [given, middle, family].filter(Boolean).join(" ");
}

/** "home" and "work" tell two numbers apart. */
function labelOf(parameters: string): { label?: string } {
  const [label] = /\b(home|work)\b/i.exec(parameters) ?? [];
  return label ? { label: label.toLowerCase() } : {};
}
