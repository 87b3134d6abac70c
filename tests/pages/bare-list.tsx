/*
 * Opens a list of 5000 rows at its end, with a search field above and a text field below, and
 * draws only the rows near the view. Nothing of the list is there until the button is pressed.
 */
import { useVirtualizer } from "@tanstack/react-virtual";
import { useLayoutEffect, useRef, useState } from "react";
import { createRoot } from "react-dom/client";

/* The least that a long list can be: rows of plain text, opened at its end, and a field that searches them. */

const rows = Array.from(
  { length: 5000 },
  (_, index) => `${index}. ${"And a word more. ".repeat((index * index) % 60)}`,
);

function Page() {
  const [isOpen, setOpen] = useState(false);
  return isOpen ? (
    <>
      <BareList />
      <textarea aria-label="Message" />
    </>
  ) : (
    <button type="button" onClick={() => setOpen(true)}>
      Open
    </button>
  );
}

function BareList() {
  const [query, setQuery] = useState("");
  // An empty query is part of each row, so it finds them all.
  const found = rows.filter((row) => row.includes(query));
  const scroller = useRef<HTMLDivElement>(null);
  const virtualizer = useVirtualizer<HTMLDivElement, HTMLLIElement>({
    count: found.length,
    getScrollElement: () => scroller.current,
    // A first guess until measureElement reads the real height, which varies much: row 7 repeats
    // its words 49 times, row 30 not at all, as 900 % 60 is 0.
    estimateSize: () => 88,
    overscan: 8,
  });
  // Runs before the first paint and, as the virtualizer stays the same object, not again on a
  // search.
  useLayoutEffect(() => virtualizer.scrollToEnd(), [virtualizer]);
  return (
    <>
      <input type="search" value={query} onChange={({ target }) => setQuery(target.value)} />
      <div ref={scroller} style={{ height: 480, overflowY: "auto" }}>
        <ul role="log" style={{ height: virtualizer.getTotalSize(), position: "relative" }}>
          {virtualizer.getVirtualItems().map(({ key, index, start }) => (
            <li
              key={key}
              ref={virtualizer.measureElement}
              data-index={index}
              style={{ position: "absolute", top: start }}
            >
              {found[index]}
            </li>
          ))}
        </ul>
      </div>
    </>
  );
}

createRoot(document.body.appendChild(document.createElement("div"))).render(<Page />);
