import { useEffect } from "react";

/** Tells a panel's host whether the panel may be closed. One that is gone holds nothing any more. */
export function useLockReporter(isLocked: boolean, onLockChange?: (isLocked: boolean) => void): void {
  useEffect(() => onLockChange?.(isLocked), [isLocked, onLockChange]);
  useEffect(() => () => onLockChange?.(false), [onLockChange]);
}
