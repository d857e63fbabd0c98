/*
 * Shows how far the user is from entering a competition, and the time until it next starts. Setup
 * relies on ShowProgress for two things at once: it fills the slider or the position label, and
 * its result decides between the qualified and the not qualified container. The figures come from
 * the user's league data and the design rules, or from the reputation leaderboard for the Elite
 * League.
 */
#include "ui/competitions/UILeagueQualificationEntry.h"

#include "backend/LeaderboardManager.h"
#include "career/Game.h"
#include "competitions/LeagueManager.h"
#include "competitions/LeagueUserData.h"
#include "data/CompetitionsDesignData.h"
#include "data/Localisation.h"
#include "data/NumberFormat.h"
#include "ui/competitions/UICompetitionsData.h"
#include "ui/competitions/leaderboards/UILeaderBoardEntry.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UIQualificationSlidersEntry)
COMPONENT_TYPE(UILeagueQualificationEntry)

using GameUtility::SetActive;
using GameUtility::SetTextOptional;

void UIQualificationSlidersEntry::Setup(int32_t inCurrent, int32_t inMax, const std::string& inAffix) {
    constexpr int32_t pointsText = 10001481;
    std::string affix = inAffix == "PTS" ? Localisation::Localise(pointsText) : inAffix;
    // Divided as floats, since integers would give 0 until the goal is reached: 3 of 4 gives 0.75.
    GameUtility::SetSliderOptional(slider, static_cast<float>(inCurrent) / static_cast<float>(inMax));
    SetTextOptional(currentValueLabel, std::to_string(inCurrent));
    SetTextOptional(maxValueLabel, fmt::format("/{} {}", inMax, affix));
    SetActive(maxedContainer, inCurrent >= inMax);
}

void UILeagueQualificationEntry::Setup() {
    if (competitionData) competitionData->Setup(competition);
    SetActive(competitionContainers, true, Number(competition));
    bool isQualified = ShowProgress();
    SetTextOptional(timeToNextCupLabel,
                    GetTimeText(Game::instance->leagueManager->GetTimeToNewStart(competition)));
    SetActive(qualifiedContainer, isQualified);
    SetActive(notQualifiedContainer, !isQualified);
}

bool UILeagueQualificationEntry::ShowProgress() {
    constexpr int32_t winsText = 10001445;
    const LeagueUserData& own = *Game::instance->leagueManager->GetLeagueData();
    const auto& rules = PlayFabInterfaces::CompetitionsDesignData::Instance();
    // The answer doesn't depend on the slider, so a card without one still knows whether the user
    // has qualified.
    auto show = [&](int32_t inCurrent, int32_t inNeeded, const std::string& inAffix) {
        if (pointsSlider) pointsSlider->Setup(inCurrent, inNeeded, inAffix);
        return inCurrent >= inNeeded;
    };
    switch (competition) {
    case Competition::Cup:
        return true;
    case Competition::SuperCup:
        return show(own.qualificationsPointsForSuperCup, rules.pointsForSuperCupQuali, "PTS");
    case Competition::ChampionsCup:
        return show(own.winsForChampionsCup, rules.winsForChampionsCupQuali,
                    Localisation::Localise(winsText));
    case Competition::EliteLeague: {
        const auto& reputation = Game::instance->leaderboardManager->tables.playerReputationEntry;
        // Positions count from 0, hence + 1 here but a plain < below: with 100 places, position 99
        // qualifies and 100 doesn't. A user without an entry sees a dash and hasn't qualified.
        SetTextOptional(currentQualificationLabel,
                        reputation ? GameUtility::FormatPosition(reputation->position + 1) : "-");
        return reputation && reputation->position < UILeaderBoardEntry::GetQualifyingPlaces();
    }
    default:
        return false;
    }
}

std::string UILeagueQualificationEntry::GetTimeText(TimeSpan inSpan) {
    constexpr int32_t daysText = 10001446, hoursText = 10001447, minutesText = 10001448,
                      secondsText = 10001449;
    auto say = [](int32_t inText, double inCount) {
        return Localisation::Localise(inText, {.intValue1 = static_cast<int32_t>(std::ceil(inCount))});
    };
    // The limits lie above 1 because the count is rounded up: 36 hours read as 2 days but 35 as 35
    // hours, and 75 minutes read as 2 hours but 70 as 70 minutes.
    if (inSpan.TotalDays() >= 1.5) return say(daysText, inSpan.TotalDays());
    if (inSpan.TotalHours() >= 1.2) return say(hoursText, inSpan.TotalHours());
    if (inSpan.TotalMinutes() >= 1.2) return say(minutesText, inSpan.TotalMinutes());
    return say(secondsText, inSpan.TotalSeconds());
}
