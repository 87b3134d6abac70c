/** A file that is dropped where nothing takes it would open in the page's place, and all that was written there be lost. */
export function refuseStrayFiles(): void {
  addEventListener("dragover", (event) => {
    const { dataTransfer, defaultPrevented, target } = event;
    if (defaultPrevented || !dataTransfer?.types.includes("Files")) return;
    // A picture from another page also comes as text, which a field takes.
    const isText = dataTransfer.types.some((type) => type.startsWith("text/"));
    if (isText && target instanceof Element && target.closest("input, textarea, [contenteditable]")) return;
    event.preventDefault();
    dataTransfer.dropEffect = "none";
  });
}
