const doublePressMs = 500;
const nearbyPx = 8;

type Press = Pick<PointerEvent, "timeStamp" | "clientX" | "clientY">;

let lastPress: Press | undefined;
let isSecond = false;

/** Whether the last press followed another one at once. Who presses twice means what the first press did. */
export const wasSecondPress = (): boolean => isSecond;

globalThis.addEventListener?.(
  "pointerdown",
  ({ timeStamp, clientX, clientY }) => {
    // The event itself would keep what was pressed in memory, with all that was typed there.
    const press = { timeStamp, clientX, clientY };
    isSecond = lastPress !== undefined && isSoonAfter(lastPress, press);
    lastPress = press;
  },
  true,
);

const isSoonAfter = (first: Press, second: Press): boolean =>
  second.timeStamp - first.timeStamp < doublePressMs &&
  Math.hypot(second.clientX - first.clientX, second.clientY - first.clientY) < nearbyPx;
