import type { ReactNode } from "react";
import { mergeClasses } from "~/client/ui/classes";
import { DialogDescription, DialogFooter, DialogHeader, DialogTitle } from "~/client/ui/dialog";
import { Spinner } from "~/client/ui/spinner";
import { ProviderMark } from "../provider-mark";
import type { IntegrationProviderId } from "../providers";

interface StepHeadProps {
  providerId: IntegrationProviderId;
  title: string;
  children?: ReactNode;
}

/** Whose step this is, what it is called, and a line about it. */
export function StepHead({ providerId, title, children }: StepHeadProps) {
  return (
    <DialogHeader className="flex-row items-start gap-3 pe-6">
      <ProviderMark providerId={providerId} />
      <div className="flex min-h-10 min-w-0 flex-col justify-center gap-0.5">
        <DialogTitle className="text-pretty">{title}</DialogTitle>
        <DialogDescription className="text-pretty text-subtitle">{children}</DialogDescription>
      </div>
    </DialogHeader>
  );
}

/** The buttons of a step, after what it waits for. */
export function StepFoot({ waitsFor, children }: { waitsFor?: string; children: ReactNode }) {
  return (
    // What scrolls fades out above the line, not over it.
    <DialogFooter
      className={mergeClasses(
        "flex-nowrap items-center border-border-subtle border-t py-4 before:mb-px",
        waitsFor && "max-sm:[&>:is(a,button)]:flex-none",
      )}
    >
      {waitsFor && (
        <p
          role="status"
          className="flex flex-1 items-center gap-3 text-pretty text-muted text-subtitle leading-snug"
        >
          <Spinner />
          {waitsFor}
        </p>
      )}
      {children}
    </DialogFooter>
  );
}
