import { Component, createRef, type ReactNode } from "react";
import { moveFrom } from "~/client/ui/motion";
import { scrollerAround } from "~/client/ui/scroller-around";
import { takeNoPressYet } from "~/client/ui/stray-presses";

interface SteadyCardsProps {
  /** What is listed, such as a search. Whoever changes that expects other cards. */
  listed?: unknown;
  children: ReactNode;
}

/** How the cards stood before they were drawn anew, and which of them the user had a hand on. */
interface Before {
  tops: ReadonlyMap<Element, number>;
  held: Element | undefined;
}

const topOf = (card: Element) => Math.round(card.getBoundingClientRect().top);

/**
 * Cards that come and go under somebody's hand. The one that it rests on keeps its place. When that goes, the others
 * move up so that one can follow, and can be pressed as soon as one has seen them.
 */
export class SteadyCards extends Component<SteadyCardsProps> {
  readonly #room = createRef<HTMLDivElement>();

  #cards = () => [...(this.#room.current?.querySelectorAll("[data-card]") ?? [])];

  override getSnapshotBeforeUpdate({ listed }: SteadyCardsProps): Before | null {
    if (listed !== this.props.listed) return null;
    const cards = this.#cards();
    const cardWith = (hand: string) => cards.find((card) => card.matches(hand));
    return {
      tops: new Map(cards.map((card) => [card, topOf(card)])),
      held: cardWith(":focus-visible, :has(:focus-visible)") ?? cardWith(":hover"),
    };
  }

  override componentDidUpdate(_props: unknown, _state: unknown, before: Before | null): void {
    if (!before) return;
    const { tops, held } = before;
    if (held?.isConnected) {
      const scroller = scrollerAround(held) ?? document.documentElement;
      scroller.scrollTop += topOf(held) - (tops.get(held) ?? 0);
    }
    const places = this.#cards().map((card) => ({ card, from: tops.get(card), to: topOf(card) }));
    for (const { card, from, to } of places) {
      if (from === to) continue;
      if (from !== undefined) moveFrom(card, from - to);
      takeNoPressYet(card);
    }
  }

  override render() {
    return (
      <div ref={this.#room} className="contents">
        {this.props.children}
      </div>
    );
  }
}
