import type { ReactNode, RefObject } from "react";
import { AuthBrandMark } from "~/client/ui/brand";
import { mergeClasses } from "~/client/ui/classes";
import { useAutoFocusRef } from "~/client/ui/use-auto-focus-ref";

interface AuthCardProps {
  title: string;
  subtitle?: ReactNode;
  /** Lets the title take the focus. */
  titleFocusRef?: RefObject<HTMLHeadingElement | null>;
  /** Stands in the wordmark's place. */
  mark?: ReactNode;
  backLink?: ReactNode;
  /** Of a form with many fields, which stand closer. */
  isLong?: boolean;
  /** What one reads before one acts. In a wide window it stands beside the rest. */
  aside?: ReactNode;
  children?: ReactNode;
}

/** The lower the window, the closer the parts, so that a whole form can be seen at once. */
const spacing = {
  usual: "[--height-input-h:clamp(2.75rem,5.4dvh,3rem)] [--spacing-auth-gap:clamp(0.75rem,2.2dvh,1.25rem)]",
  long: [
    "[--height-input-h:clamp(2.5rem,5.4dvh,3rem)] [--spacing-auth-gap:clamp(0.625rem,5.2dvh-1.85rem,1.25rem)]",
    "short:md:[--spacing-auth-gap:0.8125rem]",
  ],
};

const layouts = {
  usual: {
    // In a low and wide window, the form stands beside its heading.
    card: "short:md:has-[form]:grid short:md:has-[form]:max-w-3xl short:md:has-[form]:grid-cols-[2fr_3fr] short:md:has-[form]:items-center short:md:has-[form]:gap-x-9",
    header: "",
    body: "short:md:has-[form]:mt-0",
  },
  withAside: {
    card: "md:grid md:max-w-4xl md:grid-cols-2 md:gap-x-12",
    header: "md:self-end",
    body: "",
  },
};

export function AuthCard({
  title,
  subtitle,
  titleFocusRef,
  mark,
  backLink,
  isLong,
  aside,
  children,
}: AuthCardProps) {
  const layout = layouts[aside ? "withAside" : "usual"];
  return (
    <section
      className={mergeClasses(
        spacing[isLong ? "long" : "usual"],
        "window-no-drag relative w-full max-w-auth-card rounded-3xl bg-card px-5 py-[calc(var(--spacing-auth-gap)*1.6)] text-card-foreground shadow-overlay ring-1 ring-border-default sm:px-9 sm:py-[calc(var(--spacing-auth-gap)*2)]",
        layout.card,
      )}
    >
      {backLink && <div className="absolute start-4 top-4 sm:start-5 sm:top-5">{backLink}</div>}
      <header className={mergeClasses("text-center", layout.header)}>
        {mark ?? <AuthBrandMark />}
        <h1
          ref={titleFocusRef}
          tabIndex={titleFocusRef && -1}
          className="font-brand font-medium text-auth-title outline-none"
        >
          {title}
        </h1>
        {subtitle && (
          <p className="mx-auto mt-2 max-w-84 text-balance text-auth-subtitle text-muted">{subtitle}</p>
        )}
      </header>
      {aside && (
        <div className="max-md:mt-[calc(var(--spacing-auth-gap)*1.4)] md:col-start-2 md:row-span-2 md:row-start-1 md:self-center">
          {aside}
        </div>
      )}
      {children && (
        <div
          className={mergeClasses(
            "mt-[calc(var(--spacing-auth-gap)*1.4)] flex flex-col gap-auth-gap",
            layout.body,
          )}
        >
          {children}
        </div>
      )}
    </section>
  );
}

interface AuthOutcomeCardProps {
  title: string;
  description: string;
  /** Where to go from there. */
  children: ReactNode;
}

/** How a sign-in, a reset or another such errand ended. */
export function AuthOutcomeCard({ title, description, children }: AuthOutcomeCardProps) {
  const titleFocusRef = useAutoFocusRef<HTMLHeadingElement>();
  return (
    <>
      <p role="status" aria-atomic className="sr-only">
        {description}
      </p>
      <AuthCard title={title} subtitle={description} titleFocusRef={titleFocusRef}>
        <p className="text-center text-sm">{children}</p>
      </AuthCard>
    </>
  );
}
