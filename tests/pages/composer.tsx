/*
 * Lets a test write on behalf of a circle's owner, by mail or by message, in a page with a small
 * router of its own. The root route checks the search against the circle schema and puts the
 * circle access into context, from where each composer learns its send mode. That mode decides
 * between preparing a draft for the owner and sending a trial request at once. The search watcher
 * is set up first, then the session is restored, and only then does the page render.
 */
import { useMutation } from "@tanstack/react-query";
import { createRootRoute, createRouter, Link, RouterProvider } from "@tanstack/react-router";
import { useState } from "react";
import { showFailure } from "~/client/api/notices";
import { apiMutator } from "~/client/api/request";
import { restoreBrowserSession } from "~/client/api/session/restore";
import { circleSearchSchema, watchCircleSearch } from "~/client/app/circle-search";
import { useFrameCircleAccess } from "~/client/app/frame/circle-watchers";
import { queryClient } from "~/client/base/query-cache";
import { useCircleSendRefusal, usePrepareForOwner } from "~/client/features/circles/prepare-for-owner";
import { SendsAsNote } from "~/client/features/circles/sends-as-note";
import { CircleWaitingSection } from "~/client/features/circles/waiting-section";
import type { PreparedDraft } from "~/client/features/proposals/drafts-api";
import {
  ActiveCircleContext,
  useActiveCircleId,
  useCircleSendMode,
} from "~/client/shared/circle/active-circle";
import type { WriteCapability } from "~/client/shared/circle/send-mode";
import { showPage } from "../show-page";

interface ComposerProps {
  name: string;
  capability: WriteCapability;
  /**
   * Called at the press of the button with the text and addressee as they stand then. The composer
   * never looks inside the result, so each kind of draft keeps its own shape; for a message the
   * second argument becomes the chat.
   */
  draftOf: (text: string, to: string) => PreparedDraft;
  /**
   * Without it no file input is shown, so the list of files stays empty and the draft goes out
   * with [].
   */
  takesFiles?: boolean;
}

/** The least that a composer needs to write for a circle's owner. */
function Composer({ name, capability, draftOf, takesFiles = false }: ComposerProps) {
  // "absent" disables the whole fieldset, "sendAs" adds a note with the owner's name above the
  // send button, and "prepare" replaces that button with one that prepares a draft.
  const mode = useCircleSendMode(capability);
  const [to, setTo] = useState("");
  const [text, setText] = useState("");
  const [files, setFiles] = useState<File[]>([]);
  const isRefused = useCircleSendRefusal(capability);
  const preparing = usePrepareForOwner();
  const sending = useMutation({
    // The request carries no body: the typed text, the addressee and the files take no part in it.
    mutationFn: () => apiMutator("/v1/trial/send", { method: "POST" }),
    // isRefused sees the error first, and the general notice appears only when it returns
    // something falsy.
    onError: (error) => void (isRefused(error) || showFailure(error)),
  });
  // Clears the text only on success, so a failed attempt keeps it for another try. The addressee
  // and the chosen files stay in both cases.
  const prepare = () =>
    preparing.mutate({ body: draftOf(text, to), files }, { onSuccess: () => setText("") });
  return (
    <fieldset disabled={mode.kind === "absent" || preparing.isPending}>
      <legend>{name}</legend>
      <input aria-label={`${name} to`} value={to} onChange={({ target }) => setTo(target.value)} />
      <textarea aria-label={`${name} text`} value={text} onChange={({ target }) => setText(target.value)} />
      {takesFiles && (
        <input
          type="file"
          multiple
          aria-label={`${name} files`}
          onChange={({ target }) => setFiles([...(target.files ?? [])])}
        />
      )}
      {mode.kind === "sendAs" && <SendsAsNote owner={mode.ownerName} />}
      {mode.kind === "prepare" ? (
        <button type="button" onClick={prepare}>
          {name}: prepare for {mode.ownerName}
        </button>
      ) : (
        <button type="button" onClick={() => sending.mutate()}>
          {name}: send
        </button>
      )}
    </fieldset>
  );
}

function Composers() {
  return (
    <main>
      <Link to="/" search={{}}>
        Leave
      </Link>
      <Composer
        name="Mail"
        capability="mail.write"
        takesFiles
        draftOf={(body, to) => ({
          kind: "mail",
          source: "gmail",
          to,
          cc: "",
          bcc: "",
          subject: "",
          body,
          reply_to: null,
        })}
      />
      <Composer
        name="Message"
        capability="messengers.write"
        draftOf={(text, chat) => ({ kind: "message", chat, text, reply_to: null })}
      />
      <CircleWaitingSection place={{ kind: "everywhere" }} />
    </main>
  );
}

const root = createRootRoute({
  validateSearch: circleSearchSchema,
  // The key is the active circle's id, so a change of circle mounts the composers anew and drops
  // whatever was typed or chosen for the circle before.
  component: function Space() {
    return (
      <ActiveCircleContext value={useFrameCircleAccess()}>
        <Composers key={useActiveCircleId()} />
      </ActiveCircleContext>
    );
  },
});

/**
 * With the page's own path as base, "/" means this very page. The "Leave" link therefore stays
 * here and only empties the search.
 */
const router = createRouter({ routeTree: root, basepath: location.pathname });
watchCircleSearch(router, queryClient);
// If this rejects, the module stops here and nothing is rendered.
await restoreBrowserSession();
await showPage(<RouterProvider router={router} />);
