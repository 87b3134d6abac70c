import { createRoot } from "react-dom/client";

/** The least that a page with a form can be. */
createRoot(document.body.appendChild(document.createElement("div"))).render(
  <form>
    <input />
  </form>,
);
