import type { Grants } from "~/service/circles/rights";
import type { MediaFile } from "~/service/media/routes";
import { readsOffLimits } from "~/service/off-limits/forget";
import { cast, type Person } from "~/service/sample/cast";
import type { DayNames } from "~/service/sample/day-names";
import type { World } from "~/service/world";
import { type Beat, say, think } from "./beats";
import { list } from "./markdown";
import { mayHave, mayRead, scriptFor } from "./member-script";
import { calendarScenes } from "./scenes/calendar";
import { passingScenes } from "./scenes/captures";
import { dayScenes } from "./scenes/day";
import { documentScenes } from "./scenes/documents";
import { fallback } from "./scenes/fallback";
import { kitchenScenes } from "./scenes/kitchen";
import { languageScenes } from "./scenes/languages";
import { letterScenes } from "./scenes/letters";
import { mannerScenes } from "./scenes/manners";
import { omarScenes } from "./scenes/omar";
import { peopleScenes } from "./scenes/people";

/** What the assistant does when somebody asks for one thing. */
export type Scene = {
  /** How a user asks for it, as the list of everything shows it. */
  example: string;
  /** What else the assistant takes for the same question. */
  hears: RegExp;
  /** What a conversation that begins with it is called. */
  title: string;
  /**
   * What it tells, it has read with a tool: by their names, `circles/sight` knows which areas a member needs for the
   * answer. What only adds to it stands in `ifOpen`.
   */
  script: (stage: Stage) => Beat[];
};

/** Where a scene plays: who asks what, and in whose world. */
export type Stage = DayNames & {
  world: World;
  ownerId: string;
  grants: Grants | null;
  text: string;
  files: MediaFile[];
};

/**
 * The first scene that fits counts. An area of the product adds its scenes here; those that speak of somebody's life
 * play in that person's space alone.
 */
export const topics: { name: string; of?: Person; scenes: Scene[] }[] = [
  { name: "In passing", of: cast.maya, scenes: passingScenes },
  { name: "Your day", of: cast.maya, scenes: [...dayScenes, ...calendarScenes, ...documentScenes] },
  { name: "Letters and messages", of: cast.maya, scenes: letterScenes },
  { name: "People", of: cast.maya, scenes: peopleScenes },
  { name: "The Nasser kitchen", of: cast.maya, scenes: kitchenScenes },
  { name: "In other languages", of: cast.maya, scenes: languageScenes },
  { name: "Omar's desk", of: cast.omar, scenes: omarScenes },
  { name: "How I work", scenes: mannerScenes },
];

/** What there is to ask in a space. */
const topicsIn = ({ ownerId }: Stage) => topics.filter(({ of: person }) => !person || person.id === ownerId);

const sceneFor = (stage: Stage) =>
  topicsIn(stage)
    .flatMap(({ scenes }) => scenes)
    .find(({ hears }) => hears.test(stage.text));

/** Whether a member gets all that a question would bring the owner. */
function isOffered(stage: Stage, text: string): boolean {
  const scene = sceneFor({ ...stage, text });
  return !scene || mayHave(stage.grants, scene.script({ ...stage, text }));
}

export function chooseScene(stage: Stage): { title: string; script: Beat[] } {
  const { grants, text, world, ownerId } = stage;
  if (/what can i (try|ask|do)|что .*умеешь|ماذا يمكنني/i.test(text)) {
    const lists = topicsIn(stage).flatMap(({ name, scenes }) => {
      const examples = scenes.map(({ example }) => example).filter((example) => isOffered(stage, example));
      return examples.length > 0 ? [`**${name}**`, list(...examples)] : [];
    });
    return { title: "What I can try", script: [say("Write any of these, or something like it.", ...lists)] };
  }
  const scene = sceneFor(stage);
  // What is refused isn't named either.
  const ownWords = text.split(/\s+/).slice(0, 6).join(" ");
  if (!scene) return { title: ownWords, script: fallback(stage) };
  const script = scene.script(stage);
  if (!mayRead(grants, script)) return { title: ownWords, script: outOfReach };
  if (readsOffLimits(world, ownerId, script)) return { title: ownWords, script: offLimitsAnswer };
  const member = grants && { grants, isOffered: (question: string) => isOffered(stage, question) };
  return { title: scene.title, script: member ? scriptFor(member, script) : script };
}

const outOfReach = [
  think("This needs something that isn't open to whoever asks."),
  say("That lies outside what I may look at for you here. Ask about something that you can see yourself."),
];

const offLimitsAnswer = [
  think("Part of this stands in something that is off-limits."),
  say("For that I would have to read what is off-limits to me, so I leave it."),
];
