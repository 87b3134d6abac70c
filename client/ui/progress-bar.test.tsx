/*
 * Renders the bar to static markup and reads the percentage given to assistive technology.
 */
import { renderToStaticMarkup } from "react-dom/server";
import { expect, it } from "vitest";
import { ProgressBar } from "./progress-bar";

// Values beyond 0 and 1 stop at the ends; an unknown one leaves the attribute out.
it.each([
  [1.7, "100"],
  [-0.2, "0"],
  [0.333, "33"],
  [undefined, undefined],
])("reports %s as %s percent", (value, percent) => {
  const markup = renderToStaticMarkup(<ProgressBar value={value} label="Upload" />);
  expect(/aria-valuenow="(\d+)"/.exec(markup)?.[1]).toBe(percent);
});
