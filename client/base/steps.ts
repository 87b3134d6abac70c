import { createStore } from "zustand";

/**
 * How far each of several things has come, by its id. What a step began counts only until the next one of its thing
 * begins: a wait ends there, and a late answer changes nothing.
 */
export function createSteps<State>() {
  const store = createStore<Readonly<Record<string, State>>>(() => ({}));
  const steps = new Map<string, AbortController>();
  return {
    store,
    /** Begins a step. Its way to change the state works until the next step. */
    begin(id: string, state: State) {
      steps.get(id)?.abort();
      const step = new AbortController();
      steps.set(id, step);
      store.setState({ [id]: state });
      return {
        signal: step.signal,
        go: (next: State) => step.signal.aborted || store.setState({ [id]: next }),
      };
    },
    /** Their owner is gone. */
    leave(): void {
      for (const step of steps.values()) step.abort();
    },
  };
}
