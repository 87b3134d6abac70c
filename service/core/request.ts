/*
 * Reads a request's body or query and passes on only what fits a schema. Whatever doesn't fit ends
 * as a thrown `Refusal`: 415 for the content type, 400 for the body itself, 422 for the shape.
 */
import type { Context } from "hono";
import type { z } from "zod";
import { Refusal } from "./refusal";

/** The request's JSON body, in exactly the shape that the schema describes. */
export async function readBody<Shape>(c: Context, schema: z.ZodType<Shape>): Promise<Shape> {
  return checkShape(await readJson(c), schema, "body");
}

export async function readJson(c: Context): Promise<unknown> {
  // A charset may follow, as in "application/json; charset=utf-8", but
  // "application/json-patch+json" doesn't match. A missing header is refused too.
  if (!/^application\/json\s*(;|$)/i.test(c.req.header("Content-Type") ?? "")) {
    throw new Refusal(415, { detail: "This request takes a JSON body with its content type." });
  }
  try {
    return JSON.parse(await c.req.text());
  } catch {
    throw new Refusal(400, { detail: "The body is not JSON." });
  }
}

/** For requests that may come without a body. */
export async function readOptionalBody<Shape>(
  c: Context,
  schema: z.ZodType<Shape>,
): Promise<Shape | undefined> {
  // Hono keeps the text it has read, so `readBody` can read it again. An empty body needs no
  // content type.
  return (await c.req.text()) === "" ? undefined : readBody(c, schema);
}

export async function expectNoBody(c: Context): Promise<void> {
  if ((await c.req.text()) !== "") throw new Refusal(400, { detail: "This request takes no body." });
}

export function readQuery<Shape>(c: Context, schema: z.ZodType<Shape>): Shape {
  return checkShape(c.req.query(), schema, "query");
}

export function checkShape<Shape>(value: unknown, schema: z.ZodType<Shape>, place: string): Shape {
  const checked = schema.safeParse(value);
  if (checked.success) return checked.data;
  // `loc` starts with the place, such as ["query", "limit"].
  const errors = checked.error.issues.map((issue) => ({ loc: [place, ...issue.path], msg: issue.message }));
  throw new Refusal(422, { fields: { errors } });
}
