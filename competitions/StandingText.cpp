/*
 * Puts the user's standing in a cup or friends' tournament into one line of text. The cases are
 * tried in a fixed order: a friends' league, a competition that is over for the user, a group that
 * contains the last match, and finally a knockout. Each case returns, so a later one may rely on
 * the earlier ones not applying.
 */
#include "competitions/StandingText.h"

#include "competitions/FriendsUserData.h"
#include "competitions/RoundText.h"
#include "data/Localisation.h"
#include "data/NumberFormat.h"

std::string GetStandingText(const CompetitionDataBase& inCup, const MatchData& inLast) {
    using Classification = CompetitionsDatabase::Classification;
    constexpr int32_t finalText = 10001354, championText = 10001355, outInGroupText = 10001356,
                      outText = 10001357;
    constexpr int32_t inGroupText = 10001359, nextText = 10001360, nowText = 10001358;
    // The cast to FriendsLeagueData below depends on this check, because the function gives null
    // for every other competition.
    if (FindFriendsLeague(inCup)) {
        std::string place =
            GameUtility::FormatPosition(static_cast<const FriendsLeagueData&>(inCup).GetPlayerPosition() + 1);
        // Others may still overtake the user.
        return inCup.IsFinished() ? Localisation::Localise(finalText) + place
                                  : Localisation::Localise(nowText) + " " + place;
    }
    if (inCup.IsFinishedForPlayer()) {
        Classification place = inCup.GetClassification();
        return Localisation::Localise(place == Classification::Champion     ? championText
                                      : place == Classification::GroupStage ? outInGroupText
                                                                            : outText);
    }
    // A cup can have a group stage and then a knockout. Only if the last match belongs to the
    // group does the table count.
    const LeagueData* group = inCup.GetPlayerGroupStage();
    if (group && group->Contains(inLast)) {
        auto table = group->BuildStandingsData({}, {}); // as the draw ranks it
        // The row's index counts from 0, so the user in the third row has index 2 and is shown as
        // 3rd.
        auto row = std::ranges::find(table, inCup.playerID, &LeagueStandingsEntry::playfabID);
        return Localisation::Localise(inGroupText) + " " +
               GameUtility::FormatPosition(static_cast<int32_t>(row - table.begin()) + 1);
    }
    // Rounds count from 0 to the maximum, so with a maximum of 3 the argument 3 names the last
    // one.
    return Localisation::Localise(nextText) + " " + GetRoundText(inLast.r + 1, inCup.GetMaxRoundNumber());
}
