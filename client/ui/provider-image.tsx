import { mergeClasses } from "./classes";

interface ProviderImageProps {
  src: string;
  className?: string;
  rounded?: boolean;
}

/** The picture of an outside service. Its name stands beside it. */
export function ProviderImage({ src, className, rounded = false }: ProviderImageProps) {
  return (
    <img
      src={src}
      alt=""
      aria-hidden="true"
      draggable={false}
      className={mergeClasses(
        "inline-block size-6 shrink-0 select-none object-contain",
        rounded && "rounded-sm",
        className,
      )}
    />
  );
}
