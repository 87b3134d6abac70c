import { idOf } from "~/service/core/ids";
import { cast, projects } from "~/service/sample/cast";
import type { MediaFile } from "./routes";

const { budget, costs } = projects.kitchen;
const left = budget - costs.joinery - costs.worktop - costs.floorTiles;

const files = [
  {
    filename: "Floor plan notes.txt",
    mime: "text/plain;charset=utf-8",
    text: "Warehouse 14\n\nMove the stairs to the north wall.\nKeep the old steel beams in sight.\n",
  },
  {
    filename: "Kitchen budget.csv",
    mime: "text/csv;charset=utf-8",
    text: `Item,AED\nJoinery,${costs.joinery}\nWorktop,${costs.worktop}\nFloor tiles,${costs.floorTiles}\nLeft,${left}\n`,
  },
];

export function sampleFiles(accountId: string): MediaFile[] {
  if (accountId !== cast.maya.id) return [];
  return files.map(({ text, ...file }) => ({
    ...file,
    id: idOf("file", file.filename),
    bytes: new TextEncoder().encode(text),
  }));
}
