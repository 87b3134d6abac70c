import { useState } from "react";

/** What is picked in a list, by its keys. */
export function usePicks() {
  const [picks, setPicks] = useState<readonly string[]>([]);
  return {
    isPicked: (key: string) => picks.includes(key),
    toggle: (key: string) =>
      setPicks((current) =>
        current.includes(key) ? current.filter((pick) => pick !== key) : [...current, key],
      ),
  };
}
