/*
 * Uploads a picture for the user and then shows it in two places that can be closed one by one, so
 * it can be seen whether the other keeps its picture. The session is restored first, as the upload
 * is made in the user's name.
 */
import { useState } from "react";
import { useAvatarUrl } from "~/client/api/avatar";
import { uploadAvatar, useMe } from "~/client/api/me";
import { restoreBrowserSession } from "~/client/api/session/restore";
import { showPage } from "../show-page";

/** A place that shows the user's picture until it is closed. */
function Place({ name }: { name: string }) {
  const [isOpen, setOpen] = useState(true);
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

await restoreBrowserSession();
/**
 * An untouched canvas still gives a valid PNG.
 */
const canvas = document.createElement("canvas");
const picture = await new Promise<Blob | null>((resolve) => canvas.toBlob(resolve));
await uploadAvatar({ file: new File([picture ?? ""], "maya.png", { type: "image/png" }) });
await showPage(
  <>
    <Place name="menu" />
    <Place name="settings" />
  </>,
);
