/*
 * Puts the kit's pieces together into a mail screen that runs on sample data held in memory.
 * ComposedScreen owns the state: the mails, the id of the open one and the unread filter. MailRow,
 * Reader and MailMenu keep none of it; they get a mail and callbacks, and a call travels up to
 * change the state, from which both panes are drawn again. Archiving thus works the same from a
 * row, the reader's header and the card in its text.
 */
import {
  Archive,
  CheckCheck,
  Ellipsis,
  Forward,
  Paperclip,
  RefreshCw,
  Reply,
  SquarePen,
  Trash2,
} from "lucide-react";
import { useState } from "react";
import { useTranslation } from "~/client/i18n/use-translation";
import { toast } from "~/client/stores/toast";
import { Avatar, AvatarFallback } from "../avatar";
import { BrandEyesMark } from "../brand";
import { Button } from "../button";
import { Card, CardAction, CardContent, CardDescription, CardFooter, CardHeader, CardTitle } from "../card";
import {
  DropdownMenu,
  DropdownMenuContent,
  DropdownMenuItem,
  DropdownMenuSeparator,
  DropdownMenuTrigger,
} from "../dropdown-menu";
import { ForeignText } from "../foreign-text";
import { IconButton } from "../icon-button";
import { ListRow } from "../list-row";
import { NavPill, SegmentedGroup } from "../nav-pill";
import { PageHeader } from "../page-header";
import { SearchField } from "../search-field";
import { SourceMark } from "../source-mark";
import { BackToListButton, TwoPane } from "../two-pane";
import { VirtualList } from "../virtual-list";
import { type SampleMail, sampleMails } from "./sample-mails";
import type { SampleTexts } from "./sample-texts";

/**
 * The class names are written out whole because Tailwind generates only those it finds as complete
 * text in the source. The keys are the values of a mail's source.
 */
const sourceColours = { gmail: "bg-source-gmail", outlook: "bg-source-outlook" };

/** The pieces at work beside one another, as a mail screen would use them. */
export function ComposedScreen({ texts }: { texts: SampleTexts }) {
  const { t } = useTranslation("mail");
  // The imported sample is only the starting value. Changes build new arrays with filter and map
  // and leave the sample as it is.
  const [mails, setMails] = useState(sampleMails);
  // Null means that no mail is open; the screen starts with the mail whose id is "1".
  const [openId, setOpenId] = useState<string | null>("1");
  // Narrows the list only. A mail that is open stays in the reader, even when the filter hides its
  // row.
  const [unreadOnly, setUnreadOnly] = useState(false);
  // Looked up at each render rather than stored. Marking all as read replaces every mail object,
  // and a stored one would keep its old unread flag and no longer equal its row's. When the open
  // mail is archived, the lookup gives undefined, and the reader makes way for the hint to pick
  // one, although openId still holds the id.
  const open = mails.find(({ id }) => id === openId);

  const archive = (mail: SampleMail) => {
    // Compares by identity, so the mail must be an object from the current list, as it is for the
    // rows and the reader: both take theirs from mails.
    setMails((all) => all.filter((one) => one !== mail));
    toast(texts.archived, {
      duration: 30_000,
      action: { label: texts.undo, onClick: () => setMails(mails) },
    });
  };

  // The screen is exactly as high as the viewport, and the list and the reader scroll by
  // themselves. Their min-h-0 matters: without it a flex child doesn't shrink below its content,
  // and nothing would scroll inside it. Of the two search fields one shows at a time: the header's
  // from the md width up, the list's below it. A row is current when its mail is the very object
  // found as open, which holds under the filter too, since filter keeps the objects.
  return (
    <div className="flex h-dvh flex-col">
      <PageHeader
        title={t("title")}
        subtitle={t("description")}
        help={t("help")}
        filters={
          <>
            <SegmentedGroup bare label={t("toolbar.tabLabel")}>
              <NavPill active>{t("toolbar.inbox")}</NavPill>
              <NavPill active={false}>{t("toolbar.files")}</NavPill>
            </SegmentedGroup>
            <span className="mx-2 h-4 shrink-0 border-border-default border-s" />
            <SegmentedGroup bare label={t("toolbar.sourceLabel")}>
              <NavPill active>{t("sources.all")}</NavPill>
              {(["gmail", "outlook"] as const).map((source) => (
                <NavPill key={source} active={false}>
                  <SourceMark className={`h-2.5 ${sourceColours[source]}`} />
                  {t(`sources.${source}`)}
                </NavPill>
              ))}
            </SegmentedGroup>
          </>
        }
        actions={
          <>
            <SearchField
              label={t("toolbar.search")}
              className="h-8.5 w-56 min-w-40 shrink text-subtitle max-md:hidden"
            />
            <Button size="sm" variant="secondary">
              <SquarePen aria-hidden />
              {t("toolbar.compose")}
            </Button>
            <IconButton
              icon={RefreshCw}
              label={t("toolbar.sync")}
              variant="ghost"
              size="icon-sm"
              className="text-muted"
            />
          </>
        }
      />
      <TwoPane
        listLabel={t("list.label")}
        open={Boolean(open)}
        list={
          <>
            <SearchField label={t("toolbar.search")} className="mx-3 mt-3 shrink-0 md:hidden" />
            <div className="flex h-13 shrink-0 items-center gap-0.5 px-3 pt-2">
              <NavPill active={unreadOnly} onClick={() => setUnreadOnly(!unreadOnly)}>
                {t("toolbar.unreadOnly")}
              </NavPill>
              <IconButton
                icon={CheckCheck}
                label={t("toolbar.markAllRead")}
                variant="ghost"
                size="icon-sm"
                className="ms-auto text-muted"
                onClick={() => setMails((all) => all.map((mail) => ({ ...mail, unread: false })))}
              />
            </div>
            <div className="min-h-0 flex-1 overflow-y-auto px-1 pb-4 lg:px-3">
              <VirtualList
                items={unreadOnly ? mails.filter(({ unread }) => unread) : mails}
                itemKey={({ id }) => id}
                estimateHeight={() => 74}
                hasRowKeys
              >
                {(mail) => (
                  <MailRow
                    mail={mail}
                    current={mail === open}
                    onOpen={() => setOpenId(mail.id)}
                    onArchive={() => archive(mail)}
                    texts={texts}
                  />
                )}
              </VirtualList>
            </div>
          </>
        }
      >
        {open ? (
          <Reader mail={open} onClose={() => setOpenId(null)} onArchive={() => archive(open)} texts={texts} />
        ) : (
          <p className="m-auto text-muted">{t("reader.pick")}</p>
        )}
      </TwoPane>
    </div>
  );
}

interface MailRowProps {
  mail: SampleMail;
  /**
   * Whether this is the mail that the reader shows.
   */
  current: boolean;
  /**
   * This and onArchive are already bound to the row's mail, so the row passes no id back.
   */
  onOpen: () => void;
  onArchive: () => void;
  texts: SampleTexts;
}

/**
 * Fits a mail into the slots of ListRow. The number after the title appears only from 2 up; for a
 * single message the expression is false, which React doesn't draw. Sender, time and snippet may
 * run in another direction than the page, so the time stands in a bdi and the snippet in
 * ForeignText.
 */
function MailRow({ mail, current, onOpen, onArchive, texts }: MailRowProps) {
  const { t } = useTranslation("mail");
  return (
    <ListRow
      title={mail.sender}
      text={mail.subject}
      preview={
        <>
          {mail.hasFiles && <Paperclip aria-hidden className="size-3.25 shrink-0" />}
          <ForeignText>{mail.snippet}</ForeignText>
        </>
      }
      leading={
        <Avatar>
          <AvatarFallback>{mail.sender[0]}</AvatarFallback>
        </Avatar>
      }
      afterTitle={mail.count > 1 && <span className="text-xs tabular-nums">{mail.count}</span>}
      meta={
        <span className="flex items-center gap-1.5">
          <bdi>{mail.time}</bdi>
          <SourceMark label={t(`sources.${mail.source}`)} className={`h-2.5 ${sourceColours[mail.source]}`} />
        </span>
      }
      actions={<MailMenu texts={texts} onArchive={onArchive} />}
      current={current}
      unread={mail.unread}
      onClick={onOpen}
    />
  );
}

/**
 * Holds no mail: the menu knows only what to call, so it can serve in any place that has a mail to
 * archive.
 */
interface MailMenuProps {
  texts: SampleTexts;
  onArchive: () => void;
}

function MailMenu({ texts, onArchive }: MailMenuProps) {
  // With asChild the IconButton itself becomes the trigger, instead of a button inside a button.
  // That works because IconButton hands the props it doesn't know on to its Button; if it dropped
  // them, the menu wouldn't open.
  return (
    <DropdownMenu>
      <DropdownMenuTrigger asChild>
        <IconButton
          icon={Ellipsis}
          label={texts.more}
          variant="ghost"
          size="icon-sm"
          className="text-muted"
        />
      </DropdownMenuTrigger>
      <DropdownMenuContent align="end">
        <DropdownMenuItem onSelect={onArchive}>
          <Archive aria-hidden /> {texts.archive}
        </DropdownMenuItem>
        <DropdownMenuSeparator />
        <DropdownMenuItem variant="destructive">
          <Trash2 aria-hidden /> {texts.delete}
        </DropdownMenuItem>
      </DropdownMenuContent>
    </DropdownMenu>
  );
}

/**
 * Builds on the menu's props because the reader hands texts and onArchive straight on to its two
 * menus.
 */
interface ReaderProps extends MailMenuProps {
  mail: SampleMail;
  /**
   * Clears the open id, which brings back the hint in place of the reader.
   */
  onClose: () => void;
}

/**
 * Drawn only while a mail is found, so mail is never undefined here. Nothing gives it a key for
 * each mail, so state added to it could carry over from one mail to the next.
 */
function Reader({ mail, onClose, onArchive, texts }: ReaderProps) {
  const { t } = useTranslation("mail");
  // The header keeps its height, and only the part below it scrolls, so the subject and the
  // buttons stay in sight. The snippet serves as the mail's text; dir="auto" lets its first letter
  // with a direction decide how the paragraph runs, whatever the language of the page.
  return (
    <article className="flex min-h-0 flex-1 flex-col">
      <header className="flex shrink-0 flex-col border-border-subtle border-b px-4 pt-3 pb-4 lg:ps-8 lg:pe-6">
        <div className="flex h-8 items-center gap-1">
          <BackToListButton label={t("reader.back")} onClick={onClose} />
          <h2 className="flex min-w-0 flex-1 font-medium text-lg">
            <ForeignText>{mail.subject}</ForeignText>
          </h2>
          <MailMenu texts={texts} onArchive={onArchive} />
        </div>
        <p className="text-muted text-subtitle">
          <bdi className="font-medium text-foreground">{mail.sender}</bdi> · {mail.time}
        </p>
        <div className="mt-3 flex flex-wrap gap-1.5">
          <Button size="sm">
            <BrandEyesMark className="w-4.5" />
            {t("reader.ask")}
          </Button>
          <Button size="sm" variant="outline">
            <Reply aria-hidden />
            {t("reader.reply")}
          </Button>
          <Button size="sm" variant="outline">
            <Forward aria-hidden />
            {t("reader.forward")}
          </Button>
        </div>
      </header>
      <div className="min-h-0 flex-1 overflow-y-auto px-4 py-6 lg:ps-8 lg:pe-6">
        <p dir="auto" className="max-w-[62ch] text-base leading-relaxed">
          {mail.snippet}.
        </p>
        <Card className="mt-8 max-w-xl">
          <CardHeader>
            <CardTitle>{texts.proposalTitle}</CardTitle>
            <CardDescription>{texts.proposalReason}</CardDescription>
            <CardAction>
              <MailMenu texts={texts} onArchive={onArchive} />
            </CardAction>
          </CardHeader>
          <CardContent>
            <blockquote className="border-border-strong border-s-2 ps-3 text-subtitle">
              {texts.proposalDraft}
            </blockquote>
          </CardContent>
          <CardFooter>
            <Button size="sm" variant="secondary">
              {texts.send}
            </Button>
            <Button size="sm" variant="ghost" className="text-muted">
              {texts.edit}
            </Button>
          </CardFooter>
        </Card>
      </div>
    </article>
  );
}
