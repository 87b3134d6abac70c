import { type RefObject, useEffect, useRef } from "react";

/** A reference whose element takes the focus when it first shows. */
export function useAutoFocusRef<Element extends HTMLElement>(): RefObject<Element | null> {
  const ref = useRef<Element>(null);
  useEffect(() => ref.current?.focus(), []);
  return ref;
}
