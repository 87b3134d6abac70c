import { ChevronDown, Inbox, MoreHorizontal, ShieldCheck } from "lucide-react";
import { Alert, AlertAction, AlertDescription, AlertTitle, FormAlert } from "~/client/ui/alert";
import { Avatar, AvatarFallback, AvatarImage } from "~/client/ui/avatar";
import { Button } from "~/client/ui/button";
import {
  Card,
  CardAction,
  CardContent,
  CardDescription,
  CardFooter,
  CardHeader,
  CardTitle,
} from "~/client/ui/card";
import { Collapsible, CollapsibleContent, CollapsibleTrigger } from "~/client/ui/collapsible";
import {
  EmptyState,
  EmptyStateContent,
  EmptyStateDescription,
  EmptyStateHeader,
  EmptyStateMedia,
  EmptyStateTitle,
} from "~/client/ui/empty-state";
import { IconButton } from "~/client/ui/icon-button";
import { LoadError } from "~/client/ui/load-error";
import { SettingsGroup, SettingsRow } from "~/client/ui/settings-layout";
import { Skeleton } from "~/client/ui/skeleton";
import { ComingSoonBadge } from "~/client/ui/status-badge";
import { Switch } from "~/client/ui/switch";
import type { SampleTexts } from "./sample-texts";
import { Row, Section } from "./section";

const picture =
  "data:image/svg+xml,%3Csvg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 8 8'%3E%3Cpath fill='%23c98f4a' d='M0 0h8v8H0z'/%3E%3Ccircle cx='4' cy='3' r='1.6' fill='%23fbe7c6'/%3E%3Ccircle cx='4' cy='8' r='3' fill='%23fbe7c6'/%3E%3C/svg%3E";

export function SurfacesSection({ texts }: { texts: SampleTexts }) {
  return (
    <Section id="surfaces" title={texts.surfaces}>
      <Card>
        <CardHeader>
          <CardTitle>{texts.settingTitle}</CardTitle>
          <CardDescription>{texts.settingHelp}</CardDescription>
          <CardAction>
            <IconButton icon={MoreHorizontal} label={texts.more} variant="ghost" size="icon-sm" />
          </CardAction>
        </CardHeader>
        <CardContent>{texts.sentence}</CardContent>
        <CardFooter>
          <Button size="sm">{texts.open}</Button>
          <Button size="sm" variant="ghost">
            {texts.cancel}
          </Button>
        </CardFooter>
      </Card>
      <Card size="sm">
        <CardHeader>
          <CardTitle>{texts.longName}</CardTitle>
        </CardHeader>
        <CardContent className="text-muted">{texts.noteText}</CardContent>
      </Card>
      <SettingsGroup label={texts.notifications}>
        <SettingsRow
          label={texts.settingTitle}
          description={texts.settingHelp}
          detail={<span>08:00</span>}
          htmlFor="kit-brief"
        >
          <Switch id="kit-brief" defaultChecked />
        </SettingsRow>
        <SettingsRow label={texts.weekly} badge={<ComingSoonBadge />}>
          <Button variant="outline" size="sm" disabled>
            {texts.open}
          </Button>
        </SettingsRow>
      </SettingsGroup>
      <Alert role="status">
        <ShieldCheck aria-hidden />
        <AlertTitle>{texts.noticeTitle}</AlertTitle>
        <AlertDescription>{texts.settingHelp}</AlertDescription>
        <AlertAction>
          <Button variant="outline" size="sm">
            {texts.open}
          </Button>
        </AlertAction>
      </Alert>
      <LoadError title={texts.errorTitle} description={texts.errorHelp} onRetry={() => {}} />
      <FormAlert message={texts.emailError} />
      <div className="rounded-xl border border-border-default border-dashed">
        <EmptyState>
          <EmptyStateHeader>
            <EmptyStateMedia variant="icon">
              <Inbox aria-hidden />
            </EmptyStateMedia>
            <EmptyStateTitle>{texts.emptyTitle}</EmptyStateTitle>
            <EmptyStateDescription>{texts.emptyHelp}</EmptyStateDescription>
          </EmptyStateHeader>
          <EmptyStateContent>
            <Button variant="outline" size="sm">
              {texts.open}
            </Button>
          </EmptyStateContent>
        </EmptyState>
      </div>
      <Row className="gap-4">
        <Avatar size="lg">
          <AvatarImage src={picture} alt="" />
          <AvatarFallback>MK</AvatarFallback>
        </Avatar>
        <Avatar>
          <AvatarFallback>MK</AvatarFallback>
        </Avatar>
        <Avatar size="sm">
          <AvatarFallback>M</AvatarFallback>
        </Avatar>
        <div className="flex flex-1 flex-col gap-2">
          <Skeleton className="h-4 w-1/3" />
          <Skeleton className="h-3 w-full" />
        </div>
      </Row>
      <Collapsible className="rounded-xl border border-border-default px-4 py-2">
        <CollapsibleTrigger asChild>
          <Button variant="ghost" size="sm" className="-mx-2">
            {texts.more}
            <ChevronDown data-icon="inline-end" aria-hidden />
          </Button>
        </CollapsibleTrigger>
        <CollapsibleContent className="pb-2 text-muted">{texts.sentence}</CollapsibleContent>
      </Collapsible>
    </Section>
  );
}
