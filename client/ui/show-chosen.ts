/** A bar that is wider than its place opens where its chosen pill is, the last one of several. */
export function showChosen(bar: HTMLElement | null): void {
  const chosen = [...(bar?.querySelectorAll("[data-active=true], [aria-pressed=true]") ?? [])].at(-1);
  chosen?.scrollIntoView({ block: "nearest", inline: "nearest" });
}
