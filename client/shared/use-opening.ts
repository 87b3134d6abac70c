import { useCallback, useState } from "react";
import { useActiveCircleId } from "./circle/active-circle";

interface Opening<Subject> {
  /** For the form's `key`: each opening begins with a form of its own. */
  key: number;
  /** What the form is about. */
  subject: Subject;
  circleId: string | null;
}

let openings = 0;

/**
 * What a screen has opened over itself: a form, a question. What is typed lives in the form and is gone with it. The
 * `close` that a form was given ends its own opening alone, so an answer that comes late touches nothing that was opened
 * since. An opening ends with the space in which it began.
 *
 *     const [editor, openEditor, closeEditor] = useOpening<Renewal | null>();
 *     <Button onClick={() => openEditor(null)} />
 *     {editor && <RenewalEditor key={editor.key} renewal={editor.subject} onClose={closeEditor} />}
 */
export function useOpening<Subject = void>() {
  const circleId = useActiveCircleId();
  const [latest, setLatest] = useState<Opening<Subject> | null>(null);
  const opening = latest?.circleId === circleId ? latest : null;
  if (latest !== opening) setLatest(opening);

  const open = useCallback(
    (subject: Subject) => {
      openings += 1;
      setLatest({ key: openings, subject, circleId });
    },
    [circleId],
  );
  const close = () => setLatest((now) => (now === opening ? null : now));
  return [opening, open, close] as const;
}
