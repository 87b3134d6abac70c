import { createRootRoute, createRouter, RouterProvider } from "@tanstack/react-router";
import { z } from "zod";
import { defineQuery } from "~/client/api/endpoint";
import { restoreBrowserSession } from "~/client/api/session/restore";
import { useChangeStream } from "~/client/app/frame/use-change-stream";
import { showPage } from "../show-page";

/* Tasks stand for everything that the service tells of when it changes. */

const { useQuery: useTasks } = defineQuery({
  path: "/v1/tasks",
  answer: z.object({ items: z.array(z.object({ id: z.string(), title: z.string() })) }),
});

function Tasks() {
  useChangeStream();
  const { data } = useTasks();
  return (
    <ul>
      {data?.items.map(({ id, title }) => (
        <li key={id}>{title}</li>
      ))}
    </ul>
  );
}

const router = createRouter({
  routeTree: createRootRoute({ component: Tasks }),
  basepath: location.pathname,
});
await restoreBrowserSession();
await showPage(<RouterProvider router={router} />);
