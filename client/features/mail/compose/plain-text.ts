const lineEnds = /<br\s*\/?>|<\/(?:p|div|li|blockquote)>/gi;

/** What somebody wrote, without its looks. */
export function plainTextOf(html: string): string {
  const { body } = new DOMParser().parseFromString(html.replace(lineEnds, "\n"), "text/html");
  return (body.textContent ?? "").replace(/\n{3,}/g, "\n\n").trim();
}

/** Whether there is any text in it. It is asked with every key, and a forwarded mail can be long. */
export const hasWords = (html: string): boolean => /(?:^|>)(?:\s|&nbsp;)*(?!&nbsp;)[^<\s]/.test(html);
