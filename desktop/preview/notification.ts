/*
 * Stands in for desktop notifications: `show` adds the text to a list shared by the whole class,
 * prints it unless the run is driven, and then raises its event.
 */
import { isDriven } from "./launch-settings";
import { RuntimeEvent } from "./runtime-event";
import { Surface } from "./surface";

interface NotificationText {
  title: string;
  body: string;
}

export class Notification extends Surface {
  static readonly shown: NotificationText[] = [];

  static isSupported() {
    return true;
  }

  constructor(readonly text: NotificationText) {
    super();
  }

  show() {
    const { title, body } = this.text;
    Notification.shown.push({ title, body });
    if (!isDriven) console.info(`Notification: ${title}: ${body}`);
    // Deferred, so a listener added right after `show()` still hears the event.
    setImmediate(() => this.emit("show", new RuntimeEvent()));
  }

  close() {}
}
