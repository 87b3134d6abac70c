/*
 * Pins how the brief schema treats damaged input: a bad field or entry falls away alone, and the
 * kind decides the shape.
 */
import { expect, test } from "vitest";
import { briefContentSchema } from "./brief";

test("an odd entry takes nothing else of a brief along", () => {
  const brief = briefContentSchema.parse({
    kind: "something new",
    greeting: "Good morning",
    weather: { place: 7 },
    mail: [{ id: "1", sender: "Samir" }, { id: "2" }, null],
    bills: "none",
  });
  // Arrays must match in length here, so the mail without a sender and the null are proven gone.
  expect(brief).toMatchObject({ kind: "daily", greeting: "Good morning", bills: [], mail: [{ id: "1" }] });
  expect(brief).toHaveProperty("weather", undefined);
});

test("a wrap-up is one, whatever else it carries", () => {
  const wrapup = { kind: "wrapup", greeting: "Good evening", open_tasks: [{ id: "t", title: "Call" }] };
  expect(briefContentSchema.parse(wrapup)).toMatchObject({ kind: "wrapup", open_tasks: [{ id: "t" }] });
});
