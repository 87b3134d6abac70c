/*
 * Checks that unknown names throw on a `Surface` subclass and on a `missing` object, while own
 * fields and emitter methods keep working.
 */
import { expect, test } from "vitest";
import { missing, Surface } from "./surface";

class Screen extends Surface {
  readonly size = 1;
}

test("what the preview lacks throws by its name and never reads as undefined", async () => {
  const screen = new Screen();
  expect(() => Reflect.get(screen, "getCursorScreenPoint")).toThrow("no Screen.getCursorScreenPoint");
  expect(screen.size).toBe(1);
  expect(screen.on("change", () => {}).emit("change")).toBe(true);
  // `await` looks up `then` on the object, so this would fail if that name threw too.
  expect(await screen).toBe(screen);

  const TouchBar = missing("TouchBar");
  expect(() => Reflect.construct(TouchBar, [])).toThrow("no TouchBar");
  expect(() => Reflect.get(TouchBar, "items")).toThrow("no TouchBar.items");
});
