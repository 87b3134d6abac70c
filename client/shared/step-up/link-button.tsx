import { Button, type ButtonProps } from "~/client/ui/button";

/** A way to something else, below the field that it is about. */
export function LinkButton(props: ButtonProps) {
  return (
    <Button
      variant="link"
      className="h-auto justify-start self-start whitespace-normal p-0 text-start text-subtitle"
      {...props}
    />
  );
}
