import type { ReactNode } from "react";

/** Sets the other ways in apart from the form above. Where there are none, nothing is left of it. */
export function OtherWays({ children }: { children: ReactNode }) {
  return (
    <div className="flex flex-col gap-3 border-border-subtle border-t pt-auth-gap empty:hidden">
      {children}
    </div>
  );
}
