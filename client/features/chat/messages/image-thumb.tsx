/*
 * Shows one picture of a chat as a small button that opens it larger in a dialog, where it can
 * also be downloaded. The bytes are loaded by file id through the shared query cache, and the
 * media hook turns them into an object URL. The state of that hook decides what is drawn: an icon
 * on failure, a skeleton until the URL is ready, then the picture. Thumbnail and dialog use the
 * same URL, so opening the dialog needs no second load.
 */
import { ImageOff } from "lucide-react";
import { fetchMediaBlob } from "~/client/api/media";
import { useMediaDownload } from "~/client/api/media-download";
import { useMediaObjectUrl } from "~/client/api/media-object-url";
import { useTranslation } from "~/client/i18n/use-translation";
import { queryClient } from "~/client/stores/query-cache";
import { Button } from "~/client/ui/button";
import { focusRingClass, mergeClasses } from "~/client/ui/classes";
import {
  Dialog,
  DialogContent,
  DialogFooter,
  DialogHeader,
  DialogTitle,
  DialogTrigger,
} from "~/client/ui/dialog";
import { ForeignText } from "~/client/ui/foreign-text";
import { Skeleton } from "~/client/ui/skeleton";
import type { ChatAttachment } from "../chat-records";

/**
 * Ignores case and leading white space, so " Image/PNG" passes, while "application/pdf" doesn't.
 */
export const isImage = ({ mime }: Pick<ChatAttachment, "mime">): boolean => /^\s*image\//i.test(mime);

/** A picture that was scrolled away comes back without being loaded again. */
const fetchRecentBlob = (id: string): Promise<Blob> =>
  queryClient.fetchQuery({
    queryKey: ["picture", id],
    // Runs only when the cache holds no usable blob under this id. With an endless staleTime a
    // kept blob doesn't grow old by itself, and a failed load is reported at once instead of being
    // tried again.
    queryFn: () => fetchMediaBlob({ id }),
    staleTime: Number.POSITIVE_INFINITY,
    retry: false,
  });

/** A picture of the chat, which opens in full. */
export function ImageThumb({ file }: { file: ChatAttachment }) {
  const { t } = useTranslation("chat");
  const { download } = useMediaDownload();
  // Passing fetchRecentBlob here is what sends the load through the query cache.
  const { state } = useMediaObjectUrl(file.id, { eager: true, fetchBlob: fetchRecentBlob });
  const name = file.filename;
  if (state.status === "error") {
    return (
      <span
        role="img"
        aria-label={t("media.imageFailed")}
        title={name}
        className="flex size-28 items-center justify-center rounded-xl bg-surface-elevated text-muted"
      >
        <ImageOff aria-hidden className="size-5" />
      </span>
    );
  }
  // Errors have returned above, so whatever isn't ready here is still on its way.
  if (state.status !== "ready") return <Skeleton className="h-28 w-36 rounded-xl" />;
  return (
    <Dialog>
      <DialogTrigger
        aria-label={t("media.openImage", { name })}
        title={name}
        className={mergeClasses(focusRingClass, "block overflow-hidden rounded-xl")}
      >
        <img src={state.url} alt={name} className="h-28 min-w-16 max-w-48 object-cover" />
      </DialogTrigger>
      <DialogContent aria-describedby={undefined} className="w-fit max-w-[min(60rem,calc(100%-2rem))]">
        <DialogHeader>
          <DialogTitle>
            <ForeignText>{name}</ForeignText>
          </DialogTitle>
        </DialogHeader>
        <img src={state.url} alt={name} className="mx-auto max-h-[65dvh] rounded-lg object-contain" />
        <DialogFooter>
          <Button variant="outline" onClick={() => void download(file)}>
            {t("media.download", { name })}
          </Button>
        </DialogFooter>
      </DialogContent>
    </Dialog>
  );
}
