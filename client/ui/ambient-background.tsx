import { mergeClasses } from "./classes";

const gradients = { app: "bg-ambient-app", auth: "bg-ambient-auth", hero: "hero-light" };

interface AmbientBackgroundProps {
  variant: keyof typeof gradients;
  className?: string;
}

/** The light of the room. Fills its positioned parent; what stands over it is positioned too. */
export function AmbientBackground({ variant, className }: AmbientBackgroundProps) {
  return (
    <div
      aria-hidden="true"
      data-slot="ambient-background"
      className={mergeClasses(
        "pointer-events-none absolute inset-0 overflow-hidden",
        gradients[variant],
        className,
      )}
    />
  );
}
