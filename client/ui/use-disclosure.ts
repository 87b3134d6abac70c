import { useId, useState } from "react";

/** What opens and closes a part of a page: the properties of its button and of the part. */
export function useDisclosure({ isOpenAtFirst = false } = {}) {
  const id = useId();
  const [isOpen, setOpen] = useState(isOpenAtFirst);
  return {
    isOpen,
    button: {
      type: "button",
      "aria-expanded": isOpen,
      "aria-controls": id,
      onClick: () => setOpen(!isOpen),
    },
    part: { id, hidden: !isOpen },
  } as const;
}
