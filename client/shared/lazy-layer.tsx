import { type ComponentType, type ReactNode, Suspense, useEffect, useEffectEvent, useState } from "react";
import { showNotice } from "~/client/api/notices";
import { joinNewerRelease } from "~/client/base/newer-release";
import { whenOnline } from "~/client/base/when-online";
import type { Namespace } from "~/client/i18n/catalogue";
import { loadTexts } from "~/client/i18n/i18n";
import { reportError } from "~/client/platform/report-error";

interface LayerProps {
  /** A layer that is drawn while it is closed has its code come when it first opens. */
  open?: boolean;
  /** Where its code can't be had, the user is told, and it is closed, so that they can open it again. */
  onClose?: () => void;
  /** The screen does without it where its code can't be had. */
  isOptional?: boolean;
  /** Stands in its place until it has come. */
  fallback?: ReactNode;
}

interface LayerCode<Props> {
  arrived?: ComponentType<Props>;
  load: () => Promise<ComponentType<Props>>;
}

/**
 * A dialog or another heavy part of a screen, which arrives together with its texts when it is first wanted. It is used
 * like the component that it loads. One that can neither be closed nor left out fails with its whole screen.
 */
export function lazyLayer<Props extends object>(
  namespaces: readonly Namespace[],
  load: () => Promise<ComponentType<Props>>,
) {
  const code: LayerCode<Props> = {
    async load() {
      const [layer] = await Promise.all([load(), loadTexts(namespaces)]);
      code.arrived = layer;
      return layer;
    },
  };
  /** Has it come before it is wanted, and tells whether it is there. */
  const preload = () =>
    code.load().then(
      () => true,
      () => false,
    );
  return Object.assign((props: Props & LayerProps) => <LazyLayer code={code} props={props} />, {
    preload,
    /** Has it come once the screen rests, for whoever loses the connection before they want it. */
    useAtHand: () =>
      useEffect(() => {
        const timer = setTimeout(preload, restMs);
        return () => clearTimeout(timer);
      }, []),
  });
}

/** Long enough for what the screen shows by itself. */
const restMs = 3000;

interface LazyLayerProps<Props> {
  code: LayerCode<Props>;
  props: Props & LayerProps;
}

function LazyLayer<Props extends object>({ code, props }: LazyLayerProps<Props>) {
  const { open = true, onClose, isOptional = false, fallback } = props;
  const [Layer, setLayer] = useState(() => code.arrived);
  const [failure, setFailure] = useState<{ error: unknown }>();

  const load = useEffectEvent(() => (onClose ? code.load() : whenOnline(code.load)));
  const giveUp = useEffectEvent(async (error: unknown) => {
    if (isOptional) return reportError(error);
    if (await joinNewerRelease()) return;
    if (!onClose) return setFailure({ error });
    void showNotice("error", "errors:api.networkError");
    onClose();
  });
  useEffect(() => {
    if (!open || Layer) return;
    let isOver = false;
    load().then(
      (layer) => {
        if (!isOver) setLayer(() => layer);
      },
      (error) => {
        if (!isOver) void giveUp(error);
      },
    );
    return () => {
      isOver = true;
    };
  }, [open, Layer]);

  if (failure) throw failure.error;
  return <Suspense fallback={fallback}>{Layer ? <Layer {...props} /> : fallback}</Suspense>;
}
