/*
 * Checks how form fields show errors and tie label, control, help and error together for assistive
 * technology. Everything is rendered to static markup, so no DOM is needed and effects don't run.
 * Error lines are read back from the markup, while the ids of the hook are handed out by a small
 * probe component.
 */
import type { ReactNode } from "react";
import { renderToStaticMarkup } from "react-dom/server";
import { expect, it } from "vitest";
import { FieldError, useFieldIds } from "./field";
import { LabelledTextField } from "./labelled-text-field";

/** The text that an error line shows, with its list items; null where there is no alert at all. */
function shownErrors(line: ReactNode) {
  // A component that renders null gives an empty string here.
  const markup = renderToStaticMarkup(line);
  if (markup === "") return null;
  expect(markup).toContain('role="alert"');
  const items = [...markup.matchAll(/<li>(.*?)<\/li>/g)].map(([, text]) => text);
  // Several messages come back as an array, a single one as bare text once the tags are stripped:
  // an alert around "a" gives "a".
  return items.length > 0 ? items : markup.replace(/<[^>]+>/g, "");
}

/**
 * Wraps each text as an error object; undefined stands for an error without a message.
 */
const errors = (...messages: (string | undefined)[]) => messages.map((message) => ({ message }));

// Empties and repeats drop out before the choice between text and list, so three errors with one
// real message still give plain text.
it.each([
  ["one message", errors("a"), "a"],
  ["a repeated message", errors("a", "a"), "a"],
  ["several, each once and in order", errors("b", "a", "b"), ["b", "a"]],
  ["empty ones", errors("", undefined, "a"), "a"],
  ["nothing but empty ones", errors("", undefined), null],
  ["no errors", [], null],
])("shows %s", (_, given, shown) => {
  expect(shownErrors(<FieldError errors={given} />)).toEqual(shown);
});

it("shows its children before any messages", () => {
  // The exact match also proves that "a" is not shown beside the children.
  expect(shownErrors(<FieldError errors={errors("a")}>own text</FieldError>)).toBe("own text");
});

type FieldIds = ReturnType<typeof useFieldIds>;

interface ProbeProps {
  error: string | null | undefined;
  help: string | undefined;
  report: (ids: FieldIds) => void;
}

/**
 * A hook runs only while a component renders, so this one calls it and passes the result out.
 */
function Probe({ error, help, report }: ProbeProps) {
  report(useFieldIds(error, help));
  return null;
}

// The third column names the parts that should describe the control, in order. An empty error
// counts as none.
it.each<[ProbeProps["error"], ProbeProps["help"], string[]]>([
  ["x", undefined, ["error"]],
  ["x", "how", ["error", "help"]],
  ["", "how", ["help"]],
  [null, undefined, []],
  [undefined, undefined, []],
])("ties the field together for the error %j and the help %j", (error, help, described) => {
  // Filled during the render below, which is synchronous. Had nothing been reported, the check of
  // isInvalid would fail, as undefined is neither true nor false.
  let ids: FieldIds | undefined;
  renderToStaticMarkup(
    <Probe
      error={error}
      help={help}
      report={(found) => {
        ids = found;
      }}
    />,
  );
  const id = ids?.controlProps.id;
  const invalid = described.includes("error");
  expect(ids?.isInvalid).toBe(invalid);
  expect(ids?.labelProps.htmlFor).toBe(id);
  // The error's id is there even when there is no error to show.
  expect(ids?.errorProps.id).toBe(`${id}-error`);
  expect(ids?.controlProps["aria-invalid"]).toBe(invalid || undefined);
  // With the id "f", error and help give "f-error f-help". An empty list joins to an empty string,
  // which becomes undefined, so that the attribute is left out.
  expect(ids?.controlProps["aria-describedby"]).toBe(
    described.map((part) => `${id}-${part}`).join(" ") || undefined,
  );
});

it("lets the form's registration have the last word on name and handlers", () => {
  // Its name differs from the one passed directly, so the markup tells which of the two won.
  const registration = { name: "email", onChange: async () => {}, onBlur: async () => {}, ref: () => {} };
  const markup = renderToStaticMarkup(
    <LabelledTextField label="E-mail" name="other" required registration={registration} />,
  );
  expect(markup).toContain('name="email"');
  // What the registration doesn't mention still reaches the input.
  expect(markup).toContain("required");
  expect(markup).not.toContain("alert");
});
