import { Fragment } from "react";
import { BreakableName } from "./breakable-name";

interface TextWithAddressProps {
  children: string | readonly string[];
}

/** A text with e-mail addresses. Each stands on a line of its own before it breaks, and then between its words. */
export function TextWithAddress({ children }: TextWithAddressProps) {
  const parts = [children]
    .flat()
    .join("")
    .split(/(\S+@\S+)/);
  // Every second part is an address.
  return parts.map((part, index) => (
    // biome-ignore lint/suspicious/noArrayIndexKey: a part is its place
    <Fragment key={index}>{index % 2 === 0 ? part : <Address>{part}</Address>}</Fragment>
  ));
}

function Address({ children }: { children: string }) {
  // A bracket or a full stop beside it stays with it, but belongs to the sentence around it.
  const [, opening, address = "", ending] = /^(\p{P}*)(.*?)(\p{P}*)$/u.exec(children) ?? [];
  return (
    // Broken, its lines stand where those of the text around it do.
    <span className="inline-block max-w-full aligned-as-around">
      {opening}
      <bdi>
        <BreakableName words={address.split(/(?<=[@.])/)} />
      </bdi>
      {ending}
    </span>
  );
}
