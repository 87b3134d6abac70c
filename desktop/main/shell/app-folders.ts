import { realPathInside, savedDownloadPath } from "~/desktop/main/files/local-files";
import { recordingsRoot } from "~/desktop/main/meetings/recording-store";

/** The real path of a file that pages may name: a meeting's, or one that this run has saved for them. */
export async function realPathInAppFolders(path: string): Promise<string> {
  const realPath = (await realPathInside([recordingsRoot()], path)) ?? (await savedDownloadPath(path));
  if (realPath === null) throw new Error(`path not within an app folder: ${path}`);
  return realPath;
}
