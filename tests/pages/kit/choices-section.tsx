/*
 * Shows the controls for choosing: checkboxes, switches, radio buttons, sliders, pills, toggles
 * and tabs, each in several states. Only the chosen period is held in this component, and two
 * groups of pills share it. The remaining controls start from a default value or have a fixed
 * state. One map of periods feeds the pills, one toggle group and the horizontal tabs, so they
 * offer the same choices in the same order.
 */
import { AlignCenter, AlignLeft, AlignRight } from "lucide-react";
import { useState } from "react";
import { Checkbox } from "~/client/ui/checkbox";
import { Field, FieldDescription, FieldLabel, FieldTitle, Label } from "~/client/ui/field";
import { NavPill, SegmentedGroup } from "~/client/ui/nav-pill";
import { RadioGroup, RadioGroupItem } from "~/client/ui/radio-group";
import { Slider } from "~/client/ui/slider";
import { Switch } from "~/client/ui/switch";
import { Tabs, TabsContent, TabsList, TabsTrigger } from "~/client/ui/tabs";
import { ToggleGroup, ToggleGroupItem } from "~/client/ui/toggle";
import { SwitchBar, ToolLine } from "~/client/ui/tool-line";
import type { SampleTexts } from "./sample-texts";
import { Row, Section } from "./section";

/**
 * The texts are looked up by built names as well: "daily" leads to texts.daily and
 * texts.dailyHelp, "weekly" to texts.weekly and texts.weeklyHelp. Renaming one of these keys in
 * the sample texts breaks the radio buttons.
 */
export function ChoicesSection({ texts }: { texts: SampleTexts }) {
  // Shared by the segmented group and the switch bar below it, so a press in one marks the same
  // period in the other. It is a plain string because Object.entries gives its keys back as
  // strings.
  const [period, setPeriod] = useState("day");
  // The keys are the values kept in state and the texts are only shown, so a change of language
  // leaves the choice as it is. Entries come out in the order written: day, week, month.
  const periods = { day: texts.day, week: texts.week, month: texts.month };
  // Some states here are fixed on purpose of display: the indeterminate checkbox is controlled
  // with no handler, and of the two alignment pills the first is always active. A slider takes an
  // array, so [62] stands for one value and [20, 70] for a range with two ends. The alignment
  // toggles pair icon and value by index, as in 1 to "middle"; the empty fallback only satisfies
  // the type, since there are three of each. In the horizontal tabs "month" is disabled, which is
  // why it has no content.
  return (
    <Section id="choices" title={texts.choices}>
      <Row className="gap-6">
        <Label>
          <Checkbox defaultChecked /> {texts.remember}
        </Label>
        <Checkbox aria-label={texts.remember} />
        <Checkbox aria-label={texts.remember} checked="indeterminate" />
        <Checkbox aria-label={texts.remember} aria-invalid />
        <Checkbox aria-label={texts.disabled} disabled defaultChecked />
      </Row>
      <Row className="gap-6">
        <Switch aria-label={texts.notifications} defaultChecked />
        <Switch aria-label={texts.notifications} />
        <Switch aria-label={texts.notifications} size="sm" defaultChecked />
        <Switch aria-label={texts.notifications} size="sm" />
        <Switch aria-label={texts.disabled} disabled defaultChecked />
      </Row>
      <RadioGroup defaultValue="daily" aria-label={texts.settingTitle}>
        {(["daily", "weekly"] as const).map((choice) => (
          <FieldLabel key={choice}>
            <Field className="flex-row items-start justify-between gap-4">
              <div>
                <FieldTitle>{texts[choice]}</FieldTitle>
                <FieldDescription>{texts[`${choice}Help`]}</FieldDescription>
              </div>
              <RadioGroupItem value={choice} className="mt-0.5" />
            </Field>
          </FieldLabel>
        ))}
      </RadioGroup>
      <Slider aria-label={texts.volume} defaultValue={[62]} />
      <Slider aria-label={texts.range} defaultValue={[20, 70]} />
      <SegmentedGroup label={texts.month}>
        {Object.entries(periods).map(([value, name]) => (
          <NavPill key={value} active={period === value} onClick={() => setPeriod(value)}>
            {name}
          </NavPill>
        ))}
      </SegmentedGroup>
      <ToolLine
        filters={
          <SwitchBar label={texts.month}>
            {Object.entries(periods).map(([value, name]) => (
              <NavPill key={value} active={period === value} onClick={() => setPeriod(value)}>
                {name}
              </NavPill>
            ))}
          </SwitchBar>
        }
      >
        <SwitchBar label={texts.type}>
          {[AlignLeft, AlignCenter].map((Icon, index) => (
            <NavPill key={Icon.displayName} active={index === 0} aria-label={`${texts.type} ${index + 1}`}>
              <Icon aria-hidden />
            </NavPill>
          ))}
        </SwitchBar>
      </ToolLine>
      <Row className="gap-6">
        <ToggleGroup type="single" defaultValue="start" spacing={0} variant="outline" aria-label={texts.type}>
          {[AlignLeft, AlignCenter, AlignRight].map((Icon, index) => (
            <ToggleGroupItem
              key={Icon.displayName}
              value={["start", "middle", "end"][index] ?? ""}
              aria-label={`${texts.type} ${index + 1}`}
            >
              <Icon aria-hidden />
            </ToggleGroupItem>
          ))}
        </ToggleGroup>
        <ToggleGroup type="multiple" defaultValue={["week"]} size="sm" spacing={1} aria-label={texts.month}>
          {Object.entries(periods).map(([value, name]) => (
            <ToggleGroupItem key={value} value={value}>
              {name}
            </ToggleGroupItem>
          ))}
        </ToggleGroup>
      </Row>
      {(["default", "line"] as const).map((variant) => (
        <Tabs key={variant} defaultValue="day">
          <TabsList variant={variant} aria-label={texts.month}>
            {Object.entries(periods).map(([value, name]) => (
              <TabsTrigger key={value} value={value} disabled={value === "month"}>
                {name}
              </TabsTrigger>
            ))}
          </TabsList>
          <TabsContent value="day" className="text-muted text-subtitle">
            {texts.sentence}
          </TabsContent>
          <TabsContent value="week">{texts.week}</TabsContent>
        </Tabs>
      ))}
      <Tabs defaultValue="week" orientation="vertical">
        <TabsList variant="line" aria-label={texts.month}>
          <TabsTrigger value="day">{texts.day}</TabsTrigger>
          <TabsTrigger value="week">{texts.week}</TabsTrigger>
        </TabsList>
        <TabsContent value="day">{texts.day}</TabsContent>
        <TabsContent value="week" className="text-muted text-subtitle">
          {texts.sentence}
        </TabsContent>
      </Tabs>
    </Section>
  );
}
