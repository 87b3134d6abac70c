import { useLayoutEffect, useState } from "react";
import { createFileUrl } from "~/client/platform/object-url";

/** All who show the same file share one address; it goes with the last of them. */
const addresses = new Map<Blob, { url: string; users: number }>();

/** An address that lives as long as the file is shown. It is there before the page is painted, so that no gap shows. */
export function useFileUrl(file: Blob | null | undefined): string | undefined {
  const [shown, setShown] = useState<{ file: Blob; url: string }>();
  useLayoutEffect(() => {
    if (!file) return;
    const address = addresses.get(file) ?? { url: createFileUrl(file), users: 0 };
    addresses.set(file, address);
    address.users += 1;
    setShown({ file, url: address.url });
    return () => {
      address.users -= 1;
      // The next screen may take it over in the same step.
      queueMicrotask(() => {
        if (address.users > 0) return;
        addresses.delete(file);
        URL.revokeObjectURL(address.url);
      });
    };
  }, [file]);
  return shown?.file === file ? shown?.url : undefined;
}
