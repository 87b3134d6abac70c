import { mergeClasses } from "./classes";

interface MaskIconProps {
  src: string;
  className?: string;
}

/** A picture's shape in the colour of the text around it. */
export function MaskIcon({ src, className }: MaskIconProps) {
  const mask = `url("${src}") center / contain no-repeat`;
  return (
    <span
      aria-hidden="true"
      className={mergeClasses("inline-block size-6 shrink-0 bg-current forced-color-adjust-none", className)}
      style={{ mask, WebkitMask: mask }}
    />
  );
}
