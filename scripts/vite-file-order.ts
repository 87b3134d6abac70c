import type { Plugin } from "vite";

/** Refuses a build whose files import each other in a circle: one of them would run before what it needs is there. */
export function filesInOrder(): Plugin {
  return {
    name: "orvik:files-in-order",
    generateBundle(_, bundle) {
      const checked = new Set<string>();
      const follow = (file: string, path: readonly string[]) => {
        const circle = [...path.slice(path.indexOf(file)), file];
        if (path.includes(file)) {
          this.error(`${circle.join(" → ")}: change the groups in vite.config.ts.`);
        }
        const output = bundle[file];
        if (output?.type !== "chunk" || checked.has(file)) return;
        for (const imported of output.imports) follow(imported, [...path, file]);
        checked.add(file);
      };
      for (const file of Object.keys(bundle)) follow(file, []);
    },
  };
}
