import type { ReactNode } from "react";
import { mergeClasses } from "~/client/ui/classes";

interface SectionProps {
  id: string;
  title: string;
  className?: string;
  children: ReactNode;
}

export function Section({ id, title, className, children }: SectionProps) {
  return (
    <section aria-labelledby={id} className="min-w-0">
      <h2 id={id} className="mb-4 font-brand font-medium text-section-title">
        {title}
      </h2>
      <div className={mergeClasses("flex flex-col gap-5", className)}>{children}</div>
    </section>
  );
}

export function Row({ className, children }: { className?: string; children: ReactNode }) {
  return <div className={mergeClasses("flex flex-wrap items-center gap-3", className)}>{children}</div>;
}
