interface TaskBriefProps {
  briefId: string;
  /** Stands there where the brief can't be read. */
  fallbackText: string;
  compact?: boolean;
}

export function TaskBrief({ fallbackText }: TaskBriefProps) {
  return (
    <p className="wrap-anywhere max-w-prose whitespace-pre-wrap leading-relaxed">
      <bdi>{fallbackText}</bdi>
    </p>
  );
}
