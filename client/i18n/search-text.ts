/** A text as searches on the page compare it: without its letter case and the dots of ё. */
export const normalizeSearchText = (text: string): string =>
  text.trim().toLocaleLowerCase("ru").replaceAll("ё", "е");
