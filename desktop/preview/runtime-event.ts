/** What listeners of the runtime's events get first; a listener may prevent what the event announces. */
export class RuntimeEvent {
  defaultPrevented = false;

  preventDefault = () => {
    this.defaultPrevented = true;
  };
}

export function eventWith<Details extends object>(details: Details): RuntimeEvent & Details {
  return Object.assign(new RuntimeEvent(), details);
}
