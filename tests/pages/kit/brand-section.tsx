/*
 * Shows the brand's mark, its wordmark and the providers' logos in one section of the kit. The
 * mark appears at four widths, the two larger ones with a motion and a glow. All of it takes its
 * colour from text classes, on the row or on the wordmark itself.
 */
import { BrandEyesMark, BrandWordmark } from "~/client/ui/brand";
import { GoogleLogo } from "~/client/ui/google-logo";
import {
  AmazonLogo,
  CareemLogo,
  GitHubLogo,
  NotionLogo,
  OutlookLogo,
  SlackLogo,
  TelegramLogo,
  UaePassLogo,
  WhatsAppLogo,
} from "~/client/ui/provider-logos";
import type { SampleTexts } from "./sample-texts";
import { Row, Section } from "./section";

/**
 * The order here is the order on the page. The names serve only as React keys, so they are never
 * shown.
 */
const logos = {
  TelegramLogo,
  WhatsAppLogo,
  GoogleLogo,
  OutlookLogo,
  NotionLogo,
  GitHubLogo,
  SlackLogo,
  AmazonLogo,
  CareemLogo,
  UaePassLogo,
};

export function BrandSection({ texts }: { texts: SampleTexts }) {
  return (
    <Section id="brand" title={texts.brand}>
      <Row className="items-end gap-6 text-brand-mark">
        <BrandEyesMark className="w-4" />
        <BrandEyesMark className="w-8" />
        <BrandEyesMark motion="search" className="glow-mark-sm w-16" />
        <BrandEyesMark motion="alive" className="glow-mark w-mark-hero" />
      </Row>
      <BrandWordmark label="ORVIK" motion="reveal" className="glow-mark-sm w-wordmark-auth text-brand-mark" />
      <Row className="gap-4 text-muted">
        {Object.entries(logos).map(([name, Logo]) => (
          <Logo key={name} className="size-6" />
        ))}
      </Row>
    </Section>
  );
}
