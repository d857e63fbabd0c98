/*
 * Looks up the footballers, formations, playing styles and half-time talks of a match by id or
 * slot. Two linear searches serve the lookups by id: Find answers an absent id with a null
 * pointer, and Get turns that into an exception that names the id. Talks use Find directly, since
 * an unknown one falls back to the first.
 */
#include "match/base/MatchClub.h"

#include "platform/base/Log.h"

RECORD_TYPE(MatchFootballer)
RECORD_TYPE(MatchClub)
RECORD_TYPE(MatchInputs)

namespace {

// The pointer leads into the caller's vector, so it lasts only until that vector reallocates.
template <class Row> const Row* Find(const std::vector<Row>& inRows, int inId) {
    auto row = std::ranges::find(inRows, inId, &Row::id);
    return row == inRows.end() ? nullptr : &*row;
}

template <class Row> const Row& Get(const std::vector<Row>& inRows, int inId, const char* inWhat) {
    if (auto* row = Find(inRows, inId)) return *row;
    throw std::out_of_range(fmt::format("The match has no {} {}", inWhat, inId));
}

}

bool MatchFootballer::CanPlay(FootballerPosition inPosition) const {
    return std::ranges::find(preferedPosition, inPosition) != preferedPosition.end();
}

const MatchFootballer& MatchClub::GetFootballer(int inId) const {
    return Get(footballers, inId, "footballer");
}

const MatchFootballer& MatchClub::GetFootballerInSlot(int inSlot) const {
    for (const MatchFootballer& footballer : footballers)
        if (footballer.formationPosition == inSlot) return footballer;
    throw std::out_of_range(fmt::format("The club has nobody in slot {}", inSlot));
}

const Formation& MatchInputs::GetFormation(int inId) const { return Get(formations, inId, "formation"); }

const Playstyle& MatchInputs::GetPlaystyle(int inId) const { return Get(playstyles, inId, "playing style"); }

const HalfTimeTacticEntry& MatchInputs::GetHalfTimeTactic(int inId) const {
    if (auto* tactic = Find(halfTimeTactics, inId)) return *tactic;
    Log::Warning("Could not find halftime tactic entry with ID: " + std::to_string(inId));
    // With no talks at all, at() throws here.
    return halfTimeTactics.at(0);
}

Fix MatchInputs::GetHalfTimeForm(const HalfTimeTacticEntry* inTactic) const {
    // No talk and a talk without an entry both end up at end(), and so at 0.
    auto form = inTactic ? halfTimeForms.find(inTactic->id) : halfTimeForms.end();
    return form == halfTimeForms.end() ? Fix(0) : Fix::FromFloat(form->second);
}
