/** A file that is dropped where nothing takes it would open in the page's place, and all that was written there be lost. */
export function refuseStrayFiles(): void {
  addEventListener("dragover", (event) => {
    const { dataTransfer, defaultPrevented } = event;
    if (defaultPrevented || !dataTransfer?.types.includes("Files")) return;
    event.preventDefault();
    dataTransfer.dropEffect = "none";
  });
}
