/*
 * Counts a club's free choices of name and landscape, separately, in a record of its own that
 * RemoveRecord finds by its type name.
 */
#include "server/Founding.h"

#include "club/PlayerUserData.h"

namespace {

// The second one is for users who were interrupted after the first, or change their mind during the tutorial.
constexpr int32_t mostFreeChoices = 2;

struct FoundingUserData : PlayfabData {
    int32_t names = 0;
    int32_t landscapes = 0;
    DERIVED_RECORD(FoundingUserData, PlayfabData, names, landscapes)
};

// inChoices selects the counter. Once a match has been played nothing is free, even with choices
// left; a refusal isn't counted, so the counter stops at mostFreeChoices.
bool Take(Career& ioCareer, int32_t FoundingUserData::*inChoices) {
    const auto& played = ioCareer.Get<PlayerUserData>()->allTimeStats;
    if (played && played->gamesPlayed > 0) return false;
    if (ioCareer.Get<FoundingUserData>().get()->*inChoices >= mostFreeChoices) return false;
    (ioCareer.Change<FoundingUserData>().get()->*inChoices)++;
    return true;
}

}

RECORD_TYPE(FoundingUserData)

bool Founding::TakeFreeName(Career& ioCareer) { return Take(ioCareer, &FoundingUserData::names); }
bool Founding::TakeFreeLandscape(Career& ioCareer) { return Take(ioCareer, &FoundingUserData::landscapes); }

void Founding::RemoveRecord(Store::Texts& ioRecords) {
    ioRecords.erase(std::string(FoundingUserData::Type().name));
}
