/*
 * Keeps design files in memory and gives staff the routes to list, upload, activate, download and
 * delete them. The store holds two maps, one from id to template and one from kind to the id in
 * use, so switching a template is a single entry changed. Routes that change something go to the
 * store first and write to the audit afterwards, so a refused request leaves no note there. The
 * store starts with samples dated by the clock.
 */
import { randomUUID } from "node:crypto";
import { extname } from "node:path";
import { Hono } from "hono";
import { z } from "zod";
import type { SignedInEnv } from "~/service/auth/signed-in";
import type { Clock } from "~/service/core/clock";
import { idOf } from "~/service/core/ids";
import { Refusal } from "~/service/core/refusal";
import { checkShape, expectNoBody } from "~/service/core/request";
import { limitUpload, readUpload } from "~/service/core/upload";
import type { World } from "~/service/world";
import { adminPath } from "./staff";
import { createWordDocument } from "./word-document";

// biome-ignore format: reads best as a table
const kinds = [
  { id: "presentation", extensions: [".pptx", ".potx"], label: { en: "Presentations", ru: "Презентации", ar: "العروض التقديمية" } },
  { id: "document", extensions: [".docx", ".dotx"], label: { en: "Word documents", ru: "Документы Word", ar: "مستندات Word" } },
  { id: "pdf", extensions: [".html", ".css"], label: { en: "PDF", ru: "PDF", ar: "PDF" } },
];

/**
 * Whether a template is in use isn't kept here but in the active map, so activating one needs no
 * change to the one before it.
 */
type Template = {
  readonly id: string;
  /** The identifier of its kind. */
  kind: string;
  /**
   * Uploads of the same name stand side by side, because each gets a random id of its own.
   */
  filename: string;
  createdAt: string;
  bytes: Uint8Array<ArrayBuffer>;
};

/**
 * 26,214,400 bytes. It is given to limitUpload, which stands before the handler, and again to
 * readUpload inside it.
 */
const mostBytes = 25 * 1024 * 1024;

/** The design files on which documents are built: one of each kind, or none for the built-in look. */
export function createTemplates(clock: Clock) {
  // A Map keeps the order of insertion, and two things depend on that: all turns it round to get
  // the newest first, and active, built from it below, lets a later template of a kind overwrite
  // an earlier one. Of the two sample letters, the one of day -19 is therefore in use.
  const templates = new Map(sampleTemplates(clock).map((template) => [template.id, template]));
  /** The identifier of each kind's template that is used. */
  const active = new Map([...templates.values()].map(({ kind, id }) => [kind, id]));

  // Throws a 404 for an unknown id, so activate, remove and the download need no check of their
  // own.
  function get(id: string): Template {
    const template = templates.get(id);
    if (!template) throw new Refusal(404);
    return template;
  }

  // The lookup comes first, so an unknown id is refused before it can get into active. The entry
  // for the kind is overwritten, which puts the former template out of use.
  function activate(id: string): Template {
    const template = get(id);
    active.set(template.kind, id);
    return template;
  }

  return {
    get,
    activate,
    isActive: ({ kind, id }: Template) => active.get(kind) === id,
    /** The newest first. */
    all: () => [...templates.values()].reverse(),
    // Doesn't put the template to use; the upload route calls activate for that.
    add(template: Pick<Template, "kind" | "filename" | "bytes">): Template {
      const added = { ...template, id: randomUUID(), createdAt: new Date(clock.now()).toISOString() };
      templates.set(added.id, added);
      return added;
    },
    // The entry in active stays, but matches no template any more. Removing the one in use thus
    // leaves its kind with none until another is activated; an older one doesn't step in.
    remove(id: string): Template {
      const template = get(id);
      templates.delete(id);
      return template;
    },
  };
}

/** The last one of a kind is the one that is used. */
function sampleTemplates(clock: Clock): Template[] {
  const template = (day: number, kind: string, filename: string, bytes: Template["bytes"]) => ({
    id: idOf("template", filename),
    kind,
    filename,
    createdAt: clock.since(day, "13:20"),
    bytes,
  });
  const report = "<style>h1 { font: 600 28px serif }</style>\n<h1>{{title}}</h1>\n{{content}}\n";
  return [
    template(-212, "document", "Letter 2025.docx", createWordDocument("ORVIK, 2025")),
    template(-33, "pdf", "Report.html", new TextEncoder().encode(report)),
    template(-19, "document", "Letter and report, with cover.docx", createWordDocument("ORVIK")),
  ];
}

/**
 * Loose, because the parsed form also holds the uploaded file, which isn't named here and which a
 * strict object would refuse. Form fields arrive as text, hence "true" and "false" as words; left
 * out, activate counts as "true".
 */
const uploadFields = z.looseObject({
  kind: z.enum(kinds.map(({ id }) => id)),
  activate: z.enum(["true", "false"]).default("true"),
});

export function templateRoutes({ audit, templates }: World) {
  const routes = new Hono<SignedInEnv>().basePath(`${adminPath}/templates`);

  // Takes the bytes out and gives their number instead, so a list doesn't carry the contents of
  // the files.
  const shown = (template: Template) => {
    const { bytes, createdAt, ...facts } = template;
    return {
      ...facts,
      size_bytes: bytes.length,
      created_at: createdAt,
      active: templates.isActive(template),
    };
  };

  routes.get("/", (c) => c.json(templates.all().map(shown)));

  routes.get("/kinds", (c) =>
    c.json(kinds.map(({ label, ...kind }) => ({ ...kind, label: label[c.var.user.language ?? "en"] }))),
  );

  routes.post("/", limitUpload(mostBytes), async (c) => {
    const file = await readUpload(c, mostBytes);
    const { kind, activate } = checkShape(await c.req.parseBody(), uploadFields, "body");
    // Lower case lets "Report.HTML" pass as .html. A name without an extension fits no kind and is
    // refused below, before anything is stored.
    const extension = extname(file.name).toLowerCase();
    if (!kinds.find(({ id }) => id === kind)?.extensions.includes(extension)) {
      throw new Refusal(422, { detail: `${file.name} is no template for ${kind}.` });
    }
    const template = templates.add({
      kind,
      filename: file.name,
      bytes: new Uint8Array(await file.arrayBuffer()),
    });
    // Compared with the word, since the text "false" would count as true in a plain test.
    if (activate === "true") templates.activate(template.id);
    audit.note(c.var.user, {
      action: "template.upload",
      target: file.name,
      detail: { kind, size: file.size },
    });
    // Made after the activation, so that active in the answer is already right.
    return c.json(shown(template), 201);
  });

  // The parameter takes in the suffix as well: for "abc:activate" deed is the whole of it, and
  // "abc" is left once the suffix is cut off.
  routes.post("/:deed{.+:activate}", async (c) => {
    await expectNoBody(c);
    const template = templates.activate(c.req.param("deed").replace(":activate", ""));
    audit.note(c.var.user, {
      action: "template.activate",
      target: template.filename,
      detail: { kind: template.kind },
    });
    return c.json(shown(template));
  });

  // Sent as an attachment of plain bytes, so that a browser saves an .html template instead of
  // showing it. The percent-encoded filename* form carries names in Cyrillic or Arabic, which a
  // header can't hold as they are.
  routes.get("/:id/download", (c) => {
    const { bytes, filename } = templates.get(c.req.param("id"));
    return c.body(bytes, 200, {
      "Content-Type": "application/octet-stream",
      "Content-Disposition": `attachment; filename*=UTF-8''${encodeURIComponent(filename)}`,
    });
  });

  // remove hands back what it took out, since the audit needs the name and kind after the template
  // is gone.
  routes.delete("/:id", (c) => {
    const { filename, kind } = templates.remove(c.req.param("id"));
    audit.note(c.var.user, { action: "template.delete", target: filename, detail: { kind } });
    return c.body(null, 204);
  });

  return routes;
}
