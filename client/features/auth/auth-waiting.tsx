import { Spinner } from "~/client/ui/spinner";

/** Stands where a card will be. */
export function AuthWaiting({ label }: { label: string }) {
  return (
    <div role="status" className="text-primary">
      <Spinner className="size-8" />
      <span className="sr-only">{label}</span>
    </div>
  );
}
