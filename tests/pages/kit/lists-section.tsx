import { FolderClosed, Trash2 } from "lucide-react";
import { useState } from "react";
import type { Language } from "~/client/base/language";
import { textDirection } from "~/client/i18n/locale";
import { DAY_PICKER_LOCALES, DayPicker } from "~/client/ui/day-picker";
import { IconButton } from "~/client/ui/icon-button";
import { ListPlaceholder } from "~/client/ui/list-placeholder";
import { ListRow } from "~/client/ui/list-row";
import { RowList } from "~/client/ui/row-list";
import { ScrollArea } from "~/client/ui/scroll-area";
import { CountBadge } from "~/client/ui/status-badge";
import {
  Table,
  TableActions,
  TableBody,
  TableCell,
  TableColumn,
  TableHead,
  TableRow,
} from "~/client/ui/table";
import type { SampleTexts } from "./sample-texts";
import { Section } from "./section";

export function ListsSection({ texts, language }: { texts: SampleTexts; language: Language }) {
  const [day, setDay] = useState<Date | undefined>(new Date(2026, 2, 18));
  return (
    <Section id="lists" title={texts.lists}>
      <div className="w-fit rounded-xl border border-border-default bg-surface-raised p-3">
        <DayPicker
          selected={day}
          onSelect={setDay}
          defaultMonth={new Date(2026, 2)}
          locale={DAY_PICKER_LOCALES[language]}
          dir={textDirection(language)}
          disabled={{ before: new Date(2026, 2, 5) }}
        />
      </div>
      <Table columns="2fr 1fr 2rem" aria-label={texts.city}>
        <TableHead>
          <TableColumn>{texts.city}</TableColumn>
          <TableColumn>{texts.status}</TableColumn>
          <TableColumn>
            <span className="sr-only">{texts.more}</span>
          </TableColumn>
        </TableHead>
        <TableBody>
          {texts.cities.map((name) => (
            <TableRow key={name}>
              <TableCell>{name}</TableCell>
              <TableCell className="text-muted">{texts.done}</TableCell>
              <TableActions>
                <IconButton icon={Trash2} label={texts.delete} variant="ghost" size="icon-sm" />
              </TableActions>
            </TableRow>
          ))}
        </TableBody>
      </Table>
      <RowList aria-label={texts.city}>
        {texts.cities.map((name, index) => (
          <li key={name}>
            <ListRow
              title={name}
              text={index < 2 ? texts.noteText : undefined}
              leading={<FolderClosed className="size-5 text-muted" />}
              meta="10:20"
              trailing={index === 0 && <CountBadge count={3} tone="primary" />}
              unread={index === 0}
              current={index === 1}
            />
          </li>
        ))}
      </RowList>
      <ListPlaceholder label={texts.loading} rows={2} leadingClassName="size-8" />
      <ScrollArea aria-label={texts.note} className="h-28 rounded-xl border border-border-default">
        <ul className="flex flex-col gap-2 p-4">
          {Array.from({ length: 12 }, (_, index) => `${index + 1}. ${texts.noteText}`).map((line) => (
            <li key={line}>{line}</li>
          ))}
        </ul>
      </ScrollArea>
    </Section>
  );
}
