export type OpenStreams = ReturnType<typeof createOpenStreams>;

/** The event streams that are held open, so that they end with their session or when a test says so. */
export function createOpenStreams() {
  const open = new Set<{ sessionId: string; close: () => void }>();

  function closeWhere(matches: (sessionId: string) => boolean) {
    for (const stream of open) if (matches(stream.sessionId)) stream.close();
  }

  return {
    /** Resolves when the stream has to end; `onAbort` tells when the client has left. */
    untilClosed(sessionId: string, onAbort: (listener: () => void) => void) {
      return new Promise<void>((resolve) => {
        const stream = {
          sessionId,
          close() {
            open.delete(stream);
            resolve();
          },
        };
        open.add(stream);
        onAbort(stream.close);
      });
    },
    closeOf: (sessionId: string) => closeWhere((owner) => owner === sessionId),
    closeAll: () => closeWhere(() => true),
  };
}
