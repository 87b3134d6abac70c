/*
 * Shows the buttons of the kit in three rows: every listed variant, then sizes and states, then
 * icon buttons. Nearly all are there to be looked at; the copy button also acts and reports how
 * the copying went.
 */
import { ArrowRight, Paperclip, Pin, Plus, Send } from "lucide-react";
import { Button, type ButtonVariant } from "~/client/ui/button";
import { rtlMirrorClass } from "~/client/ui/classes";
import { useCopyToClipboard } from "~/client/ui/copy-to-clipboard";
import { IconButton } from "~/client/ui/icon-button";
import type { SampleTexts } from "./sample-texts";
import { Row, Section } from "./section";

/**
 * The type rejects a name that is no variant, but it does not demand that all be listed, so a new
 * variant must be added by hand.
 */
const variants: ButtonVariant[] = [
  "default",
  "secondary",
  "outline",
  "inset",
  "ghost",
  "link",
  "destructive",
  "destructive-tinted",
];

export function ButtonsSection({ texts }: { texts: SampleTexts }) {
  // The status is printed within the copy button's label, where a test can read it after a press.
  const { status, copy } = useCopyToClipboard();
  // The two variants whose names start with "destructive" read "delete", the other six "save". The
  // link button wraps a real anchor, which points at this section's own id, so renaming the
  // section means changing both.
  return (
    <Section id="buttons" title={texts.buttons}>
      <Row>
        {variants.map((variant) => (
          <Button key={variant} variant={variant}>
            {variant.startsWith("destructive") ? texts.delete : texts.save}
          </Button>
        ))}
      </Row>
      <Row>
        <Button size="sm">{texts.save}</Button>
        <Button>
          <Plus data-icon="inline-start" aria-hidden />
          {texts.save}
        </Button>
        <Button size="lg">
          {texts.save}
          <ArrowRight data-icon="inline-end" aria-hidden className={rtlMirrorClass} />
        </Button>
        <Button busy>
          <Plus aria-hidden />
          {texts.saving}
        </Button>
        <Button variant="outline" disabled>
          {texts.disabled}
        </Button>
        <Button variant="link" asChild>
          <a href="#buttons">{texts.more}</a>
        </Button>
      </Row>
      <Row>
        <IconButton icon={Paperclip} label={texts.open} variant="ghost" size="icon-sm" />
        <IconButton icon={Pin} label={texts.open} variant="inset" size="icon-md" pressed />
        <IconButton icon={Plus} label={texts.open} variant="secondary" />
        <IconButton icon={Send} label={texts.open} size="icon-lg" iconClassName={rtlMirrorClass} />
        <Button variant="outline" data-testid="copy" onClick={() => copy(texts.code)}>
          copy: {status}
        </Button>
      </Row>
    </Section>
  );
}
