/*
 * Shows the result of one match: clubs, scores, goals and red cards, and a comparison of
 * possession, quality and kits. Setup takes the figures from the history entry, while names come
 * from the teams of the game's match manager, and kits and minutes go through CurrentMatch. For
 * each side ShowEvents first merges the events into lines and then puts these into rows that are
 * used again, so Setup can be repeated for another match.
 */
#include "ui/match/UIMatchResultWidget.h"

#include "career/Game.h"
#include "club/Team.h"
#include "data/GameTexts.h"
#include "data/TimeFormat.h"
#include "match/session/MatchManager.h"
#include "match/session/MatchStatistics.h"
#include "ui/club/UIKitMakerWidget.h"
#include "ui/club/UITeamData.h"
#include "ui/framework/GridList.h"
#include "ui/framework/UISetters.h"
#include "ui/match/CurrentMatch.h"

#include <algorithm>

COMPONENT_TYPE(UIMatchResultScorerEntry)
COMPONENT_TYPE(UIMatchResultWidget)

void UIMatchResultScorerEntry::Setup(const Events& inEvents) {
    // This is the team of the footballer, not the side that got the goal, so the name is found for
    // own goals too. If the squad doesn't have the ID, the name stays empty, but icon and times
    // are shown.
    const Team& team = Game::instance->matchManager->GetTeamByID(inEvents.team);
    bool isKnown = team.squadManager.HasFootballer(inEvents.footballerID);
    eventIcon->SetPicture(inEvents.picture);
    playerNameLabel->SetText(isKnown ? team.GetFootballer(inEvents.footballerID)->GetLastName() : "");
    timeStampLabel->SetText(inEvents.times);
}

namespace {

// Without the match itself nobody knows which kits were worn.
bool WoreHomeKit(int inSide) {
    return CurrentMatch::IsActive() ? CurrentMatch::Get().GetTeamByID(inSide).WearsHomeKit() : inSide == 0;
}

}

void UIMatchResultWidget::Setup(const MatchHistoryEntry& inMatch) {
    // Both teams must be set; they are dereferenced without a test.
    const MatchHistoryEntry::TeamData* teams[] = {inMatch.homeTeam.get(), inMatch.awayTeam.get()};
    const int32_t scores[] = {inMatch.homeScore, inMatch.awayScore};
    for (int i : {0, 1}) {
        auto side = static_cast<size_t>(i);
        uiTeamData.at(side)->Setup(*teams[i], WoreHomeKit(i));
        scoreLabels.at(side)->SetText(std::to_string(scores[i]));
        ShowEvents(i, inMatch);
    }
    constexpr int32_t forfeitText = 10017536;
    // One label serves both cases, and a forfeit takes precedence over penalties.
    GameUtility::SetActive(penaltiesResultLabel, inMatch.penaltiesResult || inMatch.isForfeit);
    GameUtility::SetTextOptional(penaltiesResultLabel, inMatch.isForfeit ? Localisation::Localise(forfeitText)
                                                                         : inMatch.GetPenaltiesText());
    ShowComparison(inMatch);
}

void UIMatchResultWidget::ShowComparison(const MatchHistoryEntry& inMatch) {
    const MatchHistoryEntry::TeamData* teams[] = {inMatch.homeTeam.get(), inMatch.awayTeam.get()};
    const MatchHistoryEntry::Stats* stats[] = {&inMatch.homeStats, &inMatch.awayStats};
    const Ref<UIKitMakerWidget> kits[] = {playerKit, opponentKit};
    for (size_t i = 0; i < std::size(teams); i++) {
        // The fills may be missing for one side or both, unlike the score labels, which are needed
        // for each.
        if (i < possessionFills.size())
            GameUtility::SetImageFillAmount(possessionFills[i], stats[i]->at(Number(MatchStat::Possession)));
        if (i < qualityFills.size()) GameUtility::SetImageFillAmount(qualityFills[i], teams[i]->teamQuality);
        GameUtility::ForEach(kits[i], [&](UIKitMakerWidget& kit) {
            kit.Setup(teams[i]->teamCustomisationUserData.get(), WoreHomeKit(static_cast<int>(i)),
                      teams[i]->isVip);
        });
    }
}

void UIMatchResultWidget::ShowEvents(int inSide, const MatchHistoryEntry& inMatch) {
    using Events = UIMatchResultScorerEntry::Events;
    std::vector<Events> lines; // each with three times at most
    auto add = [&](int team, const MatchHistoryEntry::BaseHistoryEvent& event, std::string_view picture) {
        std::string time = GameUtility::FormatTimeToString(CurrentMatch::GetMinuteForUI(event.timeStamp));
        // The picture is part of the match, so goals, own goals and red cards of one footballer
        // stay on separate lines. Apostrophes stand for the number of times, which relies on one
        // in each formatted time. After 10', 20' and 30' a goal at 80' finds the line full and
        // starts a second one, which the fifth goal then joins.
        auto line = std::ranges::find_if(lines, [&](const Events& other) {
            return other.team == team && other.footballerID == event.footballerID &&
                   other.picture == picture && std::ranges::count(other.times, '\'') < 3;
        });
        if (line == lines.end())
            lines.push_back({team, event.footballerID, std::string(picture), time});
        else
            line->times = GameUtility::Enumerate(line->times, time);
    };
    for (const auto& goal : inSide == 0 ? inMatch.homeFootballerScorers : inMatch.awayFootballerScorers)
        add(goal.footballerTeamID, goal, goal.footballerTeamID == inSide ? "icons/goal" : "icons/own-goal");
    // Both ways of being sent off get the same icon. Direct red cards are added first, whatever
    // the minute, and all cards come after the goals.
    for (MatchEvent card : {MatchEvent::RedCard, MatchEvent::SecondYellow})
        for (const auto& event : inMatch.GetMatchHistoryEvents(card, inSide))
            add(inSide, event, "icons/red-card");

    GridList& list = *teamGoalScorers.at(static_cast<size_t>(inSide));
    // Rows of an earlier match would stay below the new ones without this.
    list.HideAllEntries();
    for (const Events& line : lines) {
        auto* entry = list.GetOrCreateNextItem<UIMatchResultScorerEntry>();
        entry->Setup(line);
        entry->GetObject().SetActive(true);
    }
}
