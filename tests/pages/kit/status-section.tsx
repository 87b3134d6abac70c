import { Link2, Sparkles } from "lucide-react";
import { Badge } from "~/client/ui/badge";
import { Kbd } from "~/client/ui/kbd";
import { ProgressBar } from "~/client/ui/progress-bar";
import { Spinner } from "~/client/ui/spinner";
import { ComingSoonBadge, CountBadge, StatusBadge, VipMark } from "~/client/ui/status-badge";
import type { SampleTexts } from "./sample-texts";
import { Row, Section } from "./section";

const badgeVariants = ["default", "secondary", "destructive", "outline", "ghost", "link"] as const;

const rings = [
  "bg-circular-progress",
  "bg-circular-progress-running",
  "bg-circular-progress-awaiting",
  "bg-circular-progress-done",
  "bg-circular-progress-failed",
];

export function StatusSection({ texts }: { texts: SampleTexts }) {
  return (
    <Section id="status" title={texts.status}>
      <Row>
        <StatusBadge tone="done" dot>
          {texts.done}
        </StatusBadge>
        <StatusBadge tone="run" dot>
          {texts.running}
        </StatusBadge>
        <StatusBadge tone="await" dot>
          {texts.waiting}
        </StatusBadge>
        <StatusBadge tone="fail" dot>
          {texts.failed}
        </StatusBadge>
        <StatusBadge tone="soft">{texts.quiet}</StatusBadge>
        <StatusBadge tone="accent" icon={Link2}>
          {texts.linked}
        </StatusBadge>
      </Row>
      <Row>
        {badgeVariants.map((variant) => (
          <Badge key={variant} variant={variant}>
            <Sparkles data-icon="inline-start" aria-hidden />
            {texts.open}
          </Badge>
        ))}
      </Row>
      <Row>
        <CountBadge count={3} tone="primary" />
        <CountBadge count={0} />
        <CountBadge count={128} />
        <ComingSoonBadge />
        <VipMark />
        <Kbd>Esc</Kbd>
        <Spinner className="text-primary" />
        <Spinner className="size-6 text-muted" />
      </Row>
      <ProgressBar value={0.62} label={texts.running} />
      <ProgressBar value={0.3} label={texts.running} tone="quiet" />
      <ProgressBar label={texts.running} />
      <Row>
        {rings.map((ring) => (
          <span
            key={ring}
            style={{ "--progress": "68%" }}
            className={`${ring} size-8 rounded-full [mask:radial-gradient(closest-side,transparent_78%,#000_80%)]`}
          />
        ))}
      </Row>
    </Section>
  );
}
