/*
 * Shows the text of a mail in one of two ways. HTML goes into a frame, which also gets a loader
 * for pictures among the attachments and is told whether remote images may show. Without HTML, the
 * plain text is drawn with its line breaks kept.
 */
import { useState } from "react";
import { useTranslation } from "~/client/i18n/use-translation";
import { hasRemoteImages } from "~/client/shared/mail-frame/mail-document";
import { MailFrame } from "~/client/shared/mail-frame/mail-frame";
import { Button } from "~/client/ui/button";
import { loadAttachedPicture } from "../files/attached-picture";
import type { WholeMail } from "../mail-api";

/** What somebody wrote: plain words on the screen's own ground, HTML on a sheet. */
export function MailBody({ mail }: { mail: WholeMail }) {
  const { t } = useTranslation("mail");
  // Belongs to this mount alone: a mail that is opened anew starts with its remote images shown
  // again.
  const [showsImages, setShowsImages] = useState(true);
  const { body_html: html, body_text, attachments } = mail;
  // Null and empty HTML both end here. The hooks have to stay above this return, so that each
  // render calls the same ones.
  if (!html) {
    return (
      <p dir="auto" className="wrap-anywhere max-w-[62ch] whitespace-pre-wrap text-base leading-relaxed">
        {body_text}
      </p>
    );
  }

  return (
    <div className="flex flex-col gap-2">
      {hasRemoteImages(html) && (
        <p className="flex items-center gap-1 text-muted text-subtitle">
          {t(showsImages ? "reader.imagesShown" : "reader.imagesHidden")}
          <Button variant="ghost" size="sm" className="px-2" onClick={() => setShowsImages(!showsImages)}>
            {t(showsImages ? "reader.hideImages" : "reader.showImages")}
          </Button>
        </p>
      )}
      <MailFrame
        title={t("reader.frameTitle")}
        html={html}
        remoteImages={showsImages}
        loadInlineImage={(contentId, signal) => loadAttachedPicture(attachments, contentId, signal)}
      />
    </div>
  );
}
