/*
 * Runs files through the real query cache, one observed throughout and the others left once
 * loaded, to see which the memory limit drops.
 */
import { QueryObserver } from "@tanstack/react-query";
import { expect, test } from "vitest";
import { queryClient } from "~/client/base/query-cache";
import { recentFile } from "./recent-files";

const mib = 1024 * 1024;

test("files that have left the screen take a fixed amount of memory, and the last seen stay", async () => {
  const load = async () => new Blob([new Uint8Array(15 * mib)]);
  async function show(name: string) {
    const leave = new QueryObserver(queryClient, recentFile(name, load)).subscribe(() => {});
    // Joins the load that the observer began, so the file has its size before it is left.
    await queryClient.fetchQuery(recentFile(name, load));
    return leave;
  }
  const leaveLast = await show("on screen");
  // Four files make 60 of the 64 MiB; seeing 1 again makes 2 the oldest, so 5, which brings 75,
  // pushes out 2.
  for (const name of ["1", "2", "3", "4", "1", "5"]) (await show(name))();

  const isThere = (name: string) => queryClient.getQueryData(recentFile(name, load).queryKey) !== undefined;
  expect(["on screen", "1", "2", "3", "4", "5"].filter(isThere)).toEqual(["on screen", "1", "3", "4", "5"]);
  leaveLast();
});
