import { createRootRoute, createRouter, Link, RouterProvider } from "@tanstack/react-router";
import { z } from "zod";
import { defineMutation, defineQuery } from "~/client/api/endpoint";
import { definePages } from "~/client/api/pages";
import { apiPath } from "~/client/api/path";
import { useConnectionAlerts, useProactiveLevels } from "~/client/api/preference-settings";
import { restoreBrowserSession } from "~/client/api/session/restore";
import { circleOfSearch, circleSearchSchema, watchCircleSearch } from "~/client/app/circle-search";
import { queryClient } from "~/client/base/query-cache";
import { showPage } from "../show-page";
import "./core";

/* Notes stand for whatever a feature lists, shows by itself and changes. */

const noteSchema = z.object({ id: z.string(), title: z.string(), isPinned: z.boolean() });

const { useList: useNotes } = definePages({
  path: () => "/v1/notes",
  answer: z.object({ items: z.array(noteSchema) }),
});
const { useQuery: useNote } = defineQuery({
  path: (id: string) => apiPath`/v1/notes/${id}`,
  answer: noteSchema,
});

const { useMutation: useAmendNote } = defineMutation({
  name: "amendNote",
  method: "PATCH",
  path: ({ id }: { id: string; title?: string; isPinned?: boolean }) => apiPath`/v1/notes/${id}`,
  body: ({ id: _, ...change }) => change,
  answer: noteSchema,
  shows: ({ id, ...change }) => ({ path: "/v1/notes", id, change }),
  keeps: (note) => ({ path: "/v1/notes", id: note.id, change: note }),
});

const { useMutation: useDeleteNote } = defineMutation({
  name: "deleteNote",
  method: "DELETE",
  path: ({ id }: { id: string }) => apiPath`/v1/notes/${id}`,
  answer: z.unknown(),
  shows: ({ id }) => ({ path: "/v1/notes", id, change: null }),
});

function Notes() {
  const { items } = useNotes();
  const { data: opened } = useNote("n1");
  const { mutate: amend } = useAmendNote();
  const { mutate: remove } = useDeleteNote();
  return (
    <>
      <ul>
        {items.map(({ id, title, isPinned }) => (
          <li key={id}>{isPinned ? `${title} (pinned)` : title}</li>
        ))}
      </ul>
      <h1>{opened?.title}</h1>
      <button type="button" onClick={() => amend({ id: "n1", title: "Renamed" })}>
        Rename
      </button>
      <button type="button" onClick={() => amend({ id: "n1", isPinned: true })}>
        Pin
      </button>
      <button type="button" onClick={() => remove({ id: "n2" })}>
        Delete
      </button>
    </>
  );
}

function Preferences() {
  const alerts = useConnectionAlerts();
  const { levelOf, setLevel } = useProactiveLevels();
  return (
    <>
      <button type="button" onClick={() => alerts.setOn(!alerts.isOn)}>
        Alerts {alerts.isOn ? "on" : "off"}
      </button>
      <button type="button" onClick={() => setLevel("replies", "off")}>
        Replies {levelOf("replies")}
      </button>
    </>
  );
}

/** Notes and preferences, in the user's own space or in the circle that the address names. */
const root = createRootRoute({
  validateSearch: circleSearchSchema,
  component: function Space() {
    const circle = circleOfSearch(root.useSearch());
    return (
      <main key={circle}>
        <Link to="/" search={{ circle: "cm_ab12" }}>
          Enter
        </Link>
        <Link to="/" search={{}}>
          Leave
        </Link>
        <Notes />
        <Preferences />
      </main>
    );
  },
});

const router = createRouter({ routeTree: root, basepath: location.pathname });
watchCircleSearch(router, queryClient);
await restoreBrowserSession();
await showPage(<RouterProvider router={router} />);
