/*
 * Picks the form for a waiting card by trying one reader after another. Each reader gives either
 * the details its card needs or nothing, and the first that gives something wins. The plain card
 * takes whatever is left.
 */
import { memo } from "react";
import { HolidayClashCard } from "./holiday/holiday-clash-card";
import { readHolidayPlan } from "./holiday/plan";
import { MeetingPrepCard } from "./meeting/meeting-prep-card";
import { readMeetingPrep } from "./meeting/prep";
import { ProposalCardItem } from "./proposal/proposal-card-item";
import type { Proposal } from "./proposals-api";
import { TravelCard } from "./travel/travel-card";
import { readTrip } from "./travel/trip";

/** A card that waits for the user, in the form that its kind asks for. */
export const ProposalCard = memo(function ProposalCard({ proposal }: { proposal: Proposal }) {
  // The order matters where a proposal could satisfy two readers: holiday comes before travel, and
  // travel before meeting.
  const plan = readHolidayPlan(proposal);
  if (plan) return <HolidayClashCard proposal={proposal} plan={plan} />;
  const trip = readTrip(proposal);
  if (trip) return <TravelCard proposal={proposal} trip={trip} />;
  const prep = readMeetingPrep(proposal);
  if (prep) return <MeetingPrepCard proposal={proposal} prep={prep} />;
  return <ProposalCardItem proposal={proposal} />;
});
