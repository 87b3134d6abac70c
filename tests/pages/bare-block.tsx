import { useState } from "react";
import { createRoot } from "react-dom/client";

/* The least that can be dragged: one block on an empty page, which follows the pointer. */

function BareBlock() {
  const [top, setTop] = useState(200);
  return (
    <button
      type="button"
      style={{ position: "absolute", top, left: 600, width: 120, height: 48 }}
      onPointerDown={({ currentTarget, pointerId }) => currentTarget.setPointerCapture(pointerId)}
      onPointerMove={({ buttons, movementY }) => buttons > 0 && setTop((before) => before + movementY)}
    >
      Block
    </button>
  );
}

createRoot(document.body.appendChild(document.createElement("div"))).render(<BareBlock />);
