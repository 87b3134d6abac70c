import { EventEmitter } from "node:events";

/** Names that Node.js itself or a promise looks up on any object. */
const probes = new Set(["then", "toJSON", "domain"]);

function lacking(name: string, property: string): Error {
  return new Error(`The desktop preview has no ${name}.${property}.`);
}

/**
 * What every stand-in for one of the runtime's objects is built on. A property that the stand-in lacks throws by its
 * name: code that asks for it must not take it for a feature that is switched off.
 */
export class Surface extends EventEmitter {}

Object.setPrototypeOf(
  Surface.prototype,
  new Proxy(EventEmitter.prototype, {
    get(base, property, instance) {
      if (typeof property === "string" && !(property in base) && !probes.has(property)) {
        throw lacking(instance.constructor.name, property);
      }
      return Reflect.get(base, property, instance);
    },
  }),
);

/** Takes the place of a whole module object that the preview doesn't have. */
export function missing(name: string) {
  // A function of the old kind: an arrow function could not be called with "new".
  function refuse(): never {
    throw new Error(`The desktop preview has no ${name}.`);
  }
  return new Proxy(refuse, {
    get(_target, property) {
      throw lacking(name, String(property));
    },
  });
}
