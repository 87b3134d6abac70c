import { Dust } from "../story/dust";
import { wrappedDust } from "../story/seeded";

const grains = wrappedDust({ seed: 81, count: 60, x: 400, y: 20, width: 760, height: 270 });

/** The story's light behind the total. Its dust shines in the dark only. */
export function RecapLight() {
  return (
    <div
      aria-hidden
      data-slot="ambient-background"
      className="recap-light pointer-events-none absolute inset-x-0 top-0 h-120 overflow-hidden rtl:-scale-x-100"
    >
      <Dust grains={grains} className="light:hidden" />
    </div>
  );
}
