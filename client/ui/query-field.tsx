import { type ComponentProps, useRef, useState } from "react";
import { SearchField } from "./search-field";

interface QueryFieldProps extends Omit<ComponentProps<typeof SearchField>, "value" | "onChange"> {
  /** As the address has it. */
  query: string;
  onQueryChange: (query: string) => void;
}

/**
 * Searches by the page's address. It keeps its own text: the address follows a few letters behind, and gives it another
 * one only when something else has changed it.
 */
export function QueryField({ query, onQueryChange, ...props }: QueryFieldProps) {
  const [field, setField] = useState({ text: query, query, onTheWay: [] as readonly string[] });
  if (query !== field.query) {
    const arrived = field.onTheWay.indexOf(query);
    const onTheWay = field.onTheWay.slice(arrived + 1);
    setField(arrived < 0 ? { text: query, query, onTheWay: [] } : { ...field, query, onTheWay });
  }
  const waiting = useRef<() => void>(undefined);
  const follow = () => {
    waiting.current?.();
    waiting.current = undefined;
  };
  return (
    <SearchField
      // The placeholder runs as the page does.
      dir={field.text ? "auto" : undefined}
      value={field.text}
      onChange={({ target: { value } }) => {
        setField({ ...field, text: value, onTheWay: [...field.onTheWay, value] });
        waiting.current = () => onQueryChange(value);
        // The letter is seen before the page follows it.
        requestAnimationFrame(() => setTimeout(follow));
      }}
      onKeyDown={follow}
      onBlur={follow}
      {...props}
    />
  );
}
