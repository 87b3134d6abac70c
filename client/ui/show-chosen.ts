/** A bar that is wider than its place opens where its chosen pill is. */
export function showChosen(bar: HTMLElement | null): void {
  const chosen = bar?.querySelector("[data-active=true]");
  chosen?.scrollIntoView({ block: "nearest", inline: "nearest" });
}
