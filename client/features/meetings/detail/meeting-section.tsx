import { type ReactNode, useId } from "react";

/** A part of a meeting's notes under its heading. */
export function MeetingSection({ title, children }: { title: string; children: ReactNode }) {
  const headingId = useId();
  return (
    <section aria-labelledby={headingId}>
      <h2 id={headingId} className="mb-1.5 font-medium text-sm">
        {title}
      </h2>
      {children}
    </section>
  );
}

export function MeetingBulletList({ items }: { items: readonly string[] }) {
  return (
    <ul className="list-disc ps-5 leading-relaxed marker:text-faint">
      {items.map((item, position) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a point may be made twice.
        <li key={position} className="wrap-anywhere">
          <bdi>{item}</bdi>
        </li>
      ))}
    </ul>
  );
}
