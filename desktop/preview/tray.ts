import { existsSync } from "node:fs";
import type { MenuItemConstructorOptions } from "electron";
import { Surface } from "./surface";

class NativeImage extends Surface {
  isTemplate = false;

  constructor(readonly path: string) {
    super();
  }

  /** Nobody could click a tray that isn't there: the picture is missing unless a journey plays the user. */
  isEmpty() {
    return process.env.ORVIK_PREVIEW_TRAY !== "1" || !existsSync(this.path);
  }

  setTemplateImage(isTemplate: boolean) {
    this.isTemplate = isTemplate;
  }
}

class NativeImages extends Surface {
  createFromPath(path: string) {
    return new NativeImage(path);
  }
}

export const nativeImage = new NativeImages();

export class Menu extends Surface {
  static buildFromTemplate(items: MenuItemConstructorOptions[]) {
    return new Menu(items);
  }

  constructor(readonly items: MenuItemConstructorOptions[]) {
    super();
  }
}

export class Tray extends Surface {
  /** The icons that a user would see. */
  static readonly shown: Tray[] = [];

  toolTip = "";
  menu: Menu | null = null;

  constructor(readonly image: NativeImage) {
    super();
    Tray.shown.push(this);
  }

  setToolTip(toolTip: string) {
    this.toolTip = toolTip;
  }

  setContextMenu(menu: Menu | null) {
    this.menu = menu;
  }
}
