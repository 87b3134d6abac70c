import type { ReactNode } from "react";
import { ContentShell } from "~/client/ui/content-shell";
import { PageHeader } from "~/client/ui/page-header";

interface AdminPageProps {
  title: string;
  /** What one finds here, as the first line of the content. */
  subtitle?: string;
  /** What the screen is for, behind a question mark. */
  help?: string;
  /** What switches or narrows the screen as a whole, at the end of the title's line or below it. */
  filters?: ReactNode;
  /** What can be done about all of it. */
  actions?: ReactNode;
  children?: ReactNode;
}

/** The frame of every screen of the console. */
export function AdminPage({ title, subtitle, help, filters, actions, children }: AdminPageProps) {
  return (
    <>
      <PageHeader title={title} help={help} filters={filters} actions={actions} />
      <ContentShell wide>
        {subtitle && <p className="-mt-1 mb-6 text-muted text-subtitle">{subtitle}</p>}
        {children}
      </ContentShell>
    </>
  );
}
