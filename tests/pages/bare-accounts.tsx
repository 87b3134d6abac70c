import { useState } from "react";
import { createRoot } from "react-dom/client";
import { manyAccounts } from "../many-accounts";

/* The least that a list of everybody can be: rows of plain text, each drawn when it comes into view. */

const row = {
  display: "grid",
  gridTemplateColumns: "3fr 2fr 1fr",
  contentVisibility: "auto",
  containIntrinsicBlockSize: "36px",
} as const;

function BareAccounts() {
  const [isOpen, setOpen] = useState(false);
  if (!isOpen) {
    return (
      <button type="button" onClick={() => setOpen(true)}>
        Accounts
      </button>
    );
  }
  return manyAccounts.map(({ id, email, display_name, email_verified }) => (
    <div key={id} style={row}>
      <span>{email}</span>
      <span>{display_name}</span>
      <span>{email_verified ? "Verified" : "Not verified"}</span>
    </div>
  ));
}

createRoot(document.body.appendChild(document.createElement("div"))).render(<BareAccounts />);
