/*
 * Gives the page a global function that uploads a blank canvas as the user's picture and then
 * shows it in two places that close separately. Both get the address through the same hooks and
 * query client, so closing one shows whether the other keeps its picture.
 */
import { QueryClientProvider } from "@tanstack/react-query";
import { useState } from "react";
import { createRoot } from "react-dom/client";
import { useAvatarUrl } from "~/client/api/avatar";
import { uploadAvatar, useMe } from "~/client/api/me";
import { queryClient } from "~/client/stores/query-cache";
import "./core-page";

/** A place that shows the user's picture until it is closed. */
function Place({ name }: { name: string }) {
  const [isOpen, setOpen] = useState(true);
  // Returning null unmounts the picture and so ends its use of the address, which merely hiding it
  // would not do.
  return isOpen ? (
    <section>
      <Picture of={name} />
      <button type="button" onClick={() => setOpen(false)}>
        Close {name}
      </button>
    </section>
  ) : null;
}

function Picture({ of }: { of: string }) {
  const { data: profile } = useMe();
  const url = useAvatarUrl(profile?.avatar_url);
  return url && <img src={url} alt={of} />;
}

/** Gives the user who has signed in a picture, and shows it in two places. */
globalThis.showPicture = async () => {
  const canvas = document.createElement("canvas");
  const picture = await new Promise<Blob | null>((resolve) => canvas.toBlob(resolve));
  // toBlob may give null, and then an empty file is uploaded.
  await uploadAvatar({ file: new File([picture ?? ""], "maya.png", { type: "image/png" }) });
  createRoot(document.body.appendChild(document.createElement("main"))).render(
    <QueryClientProvider client={queryClient}>
      <Place name="menu" />
      <Place name="settings" />
    </QueryClientProvider>,
  );
};

declare global {
  // Only var adds a property to the type of globalThis; let and const don't.
  var showPicture: () => Promise<void>;
}
