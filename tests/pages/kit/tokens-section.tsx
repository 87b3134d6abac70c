import { mergeClasses } from "~/client/ui/classes";
import type { SampleTexts } from "./sample-texts";
import { Section } from "./section";

const surfaces = {
  app: "bg-surface-app",
  sidebar: "bg-surface-sidebar",
  raised: "bg-surface-raised",
  inset: "bg-surface-inset",
  sunken: "bg-surface-sunken",
  elevated: "bg-surface-elevated",
};

const memoryKinds = {
  personal: "border-memory-personal text-memory-personal",
  contact: "border-memory-contact text-memory-contact",
  preference: "border-memory-preference text-memory-preference",
  project: "border-memory-project text-memory-project",
  general: "border-memory-general text-memory-general",
};

export function ColourSection({ texts }: { texts: SampleTexts }) {
  return (
    <Section id="colours" title={texts.colours}>
      <div className="grid grid-cols-2 overflow-hidden rounded-xl border border-border-default sm:grid-cols-3">
        {Object.entries(surfaces).map(([name, surface]) => (
          <div key={name} className={mergeClasses("flex flex-col p-3 text-subtitle", surface)}>
            <span>{name}</span>
            <span className="text-muted">muted</span>
            <span className="text-faint">faint</span>
            <span className="text-primary">primary</span>
            <span className="text-danger-text">danger</span>
          </div>
        ))}
      </div>
      <div className="flex flex-wrap gap-2">
        {Object.entries(memoryKinds).map(([name, look]) => (
          <span key={name} className={mergeClasses("rounded-full border px-2.5 py-0.5 text-xs", look)}>
            {name}
          </span>
        ))}
      </div>
    </Section>
  );
}

const sizes = {
  "text-greeting": "font-brand text-greeting",
  "text-screen-title": "font-brand font-medium text-screen-title",
  "text-section-title": "font-brand font-medium text-section-title",
  "text-card-title": "font-medium text-card-title",
  "text-body": "text-body",
  "text-subtitle": "text-muted text-subtitle",
  "text-group-label": "text-faint text-group-label",
};

export function TypeSection({ texts }: { texts: SampleTexts }) {
  return (
    <Section id="type" title={texts.type} className="gap-3">
      {Object.entries(sizes).map(([name, look]) => (
        <p key={name} className={look}>
          {look.includes("font-") ? texts.greeting : texts.sentence}
        </p>
      ))}
      <p className="font-mono text-sm">a7f3-09bc-4e21</p>
    </Section>
  );
}
