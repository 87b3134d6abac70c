import { type CSSProperties, memo, type ReactNode, useState } from "react";
import { Dust } from "./dust";
import type { Mesh, StoryGeometry } from "./geometry";
import { type DustSpec, wrappedDust } from "./seeded";
import { type StoryClock, StoryClockContext } from "./story-clock";

interface WrappedSlideProps {
  ground: { mesh: Mesh; dust: DustSpec | null };
  stage: Pick<StoryGeometry, "width" | "height">;
  /** The slide in one sentence. */
  name: string;
  phase: "in" | "out";
  clock: StoryClock;
  /** Its numbers count. */
  isCounting: boolean;
  children: ReactNode;
}

/** A slide on its own ground. */
export function WrappedSlide({ ground, stage, name, phase, clock, isCounting, children }: WrappedSlideProps) {
  // A slide that changes its layout half-way stands as far as it was.
  const [late] = useState(() => clock.elapsed());
  return (
    <section
      aria-label={name}
      aria-hidden={phase === "out" || undefined}
      inert={phase === "out"}
      data-wrapped-slide={phase}
      style={{ "--late": `${late / 1000}s`, "--width": `${stage.width}px`, "--height": `${stage.height}px` }}
    >
      <SlideGround mesh={ground.mesh} dust={ground.dust} />
      <StoryClockContext value={isCounting ? clock : null}>{children}</StoryClockContext>
    </section>
  );
}

const SlideGround = memo(function SlideGround({ mesh, dust }: WrappedSlideProps["ground"]) {
  return (
    <>
      <div data-wrapped-ground>
        <div data-wrapped-flip>
          <div data-wrapped-mesh style={meshVariables(mesh)} />
        </div>
        <div data-wrapped-vignette />
      </div>
      {dust && (
        <div data-wa="dust" data-wrapped-flip>
          <div data-wrapped-dust>
            <Dust grains={wrappedDust(dust)} />
          </div>
        </div>
      )}
    </>
  );
});

/** Each blob's radius and centre for the style sheet: "--m0r", "--m0x", "--m0y" and so on. */
const meshVariables = (mesh: Mesh): CSSProperties =>
  Object.fromEntries(
    mesh.flatMap(([radius, x, y], index) => [
      [`--m${index}r`, `${radius}px`],
      [`--m${index}x`, `${x}px`],
      [`--m${index}y`, `${y}px`],
    ]),
  );
