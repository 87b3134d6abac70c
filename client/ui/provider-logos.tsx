/*
 * Offers logos of outside services as components that differ in how they are drawn. Some are
 * inline SVG paths filled with the current text colour, some hand an SVG file to MaskIcon, and the
 * rest show their file as a picture through ProviderImage. What a caller may pass depends on the
 * way of drawing.
 */
import type { ComponentProps } from "react";
import amazon from "./logos/amazon.svg";
import careem from "./logos/careem.svg";
import github from "./logos/github.svg";
import notion from "./logos/notion.svg";
import outlook from "./logos/outlook.svg";
import slack from "./logos/slack.svg";
import uaePass from "./logos/uae-pass.svg";
import { MaskIcon } from "./mask-icon";
import { ProviderImage } from "./provider-image";

/**
 * Inline logos take whatever an svg element takes, size and fill included.
 */
type GlyphProps = ComponentProps<"svg">;
/**
 * Logos made from files can be changed from outside by a class alone.
 */
interface LogoProps {
  className?: string;
}

/** The service's name stands beside its logo, so the logo itself says nothing. */
function Glyph({ path, ...props }: GlyphProps & { path: string }) {
  // The caller's props follow the defaults and so override them, for example a width other than
  // 24. With evenodd, an area enclosed by an even number of outlines stays empty, whichever way
  // the outlines run; this is what cuts the inner shapes out of a single path.
  return (
    <svg viewBox="0 0 24 24" width={24} height={24} fill="currentColor" aria-hidden="true" {...props}>
      <path fillRule="evenodd" d={path} />
    </svg>
  );
}

export function TelegramLogo(props: GlyphProps) {
  return (
    <Glyph
      path="M21.2 3.3 2.3 10.7a.8.8 0 0 0 0 1.5l4.7 1.6 1.9 5.8a.8.8 0 0 0 1.3.3l2.6-2.5 4.7 3.5a.9.9 0 0 0 1.4-.5L22.4 4.3a.9.9 0 0 0-1.2-1ZM8.6 13.3l9-6-7.2 7.3-.6 3Z"
      {...props}
    />
  );
}

export function WhatsAppLogo(props: GlyphProps) {
  return (
    <Glyph
      path="M12.1 2a9.9 9.9 0 0 0-8.5 15L2.2 21.9l5-1.3A9.9 9.9 0 1 0 12.1 2Zm0 1.9a8 8 0 1 1-4.1 14.9l-.4-.2-2.6.7.7-2.5-.3-.5A8 8 0 0 1 12.1 3.9ZM8.2 7.5c.5-.5 1.2-.4 1.5.1l.9 1.6c.2.4.2.8-.1 1.1l-.6.8c.7 1.3 1.7 2.3 3 3l.8-.6c.3-.3.7-.3 1.1-.1l1.6.9c.5.3.6 1 .1 1.5l-.7.7c-.5.5-1.2.7-1.9.5-3.3-.9-5.9-3.5-6.8-6.8-.2-.7 0-1.4.5-1.9Z"
      {...props}
    />
  );
}

export function OutlookLogo(props: LogoProps) {
  return <MaskIcon src={outlook} {...props} />;
}

export function NotionLogo(props: LogoProps) {
  return <MaskIcon src={notion} {...props} />;
}

export function GitHubLogo(props: LogoProps) {
  return <MaskIcon src={github} {...props} />;
}

/**
 * As a picture, it keeps the colours of its file and doesn't follow the text colour around it.
 */
export function SlackLogo(props: LogoProps) {
  return <ProviderImage src={slack} {...props} />;
}

/**
 * The rounded corners are chosen here for each logo, since LogoProps has no field for them.
 */
export function AmazonLogo(props: LogoProps) {
  return <ProviderImage src={amazon} rounded {...props} />;
}

export function CareemLogo(props: LogoProps) {
  return <ProviderImage src={careem} rounded {...props} />;
}

export function UaePassLogo(props: LogoProps) {
  return <ProviderImage src={uaePass} {...props} />;
}
