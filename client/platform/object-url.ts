/** What a browser only shows or plays. */
const shownTypes =
  /^(audio|video)\/|^application\/pdf$|^image\/(apng|avif|bmp|gif|heic|heif|jpeg|png|tiff|vnd\.microsoft\.icon|webp|x-icon)$/;

/**
 * An address at which the page shows a file. Opened in a tab of its own it belongs to this app, so a file that could
 * run there, as drawings and pages can, loses its type.
 */
export function createFileUrl(file: Blob): string {
  const [type = ""] = file.type.split(";");
  const isShown = shownTypes.test(type.trim());
  return URL.createObjectURL(isShown ? file : file.slice(0, file.size, "application/octet-stream"));
}
