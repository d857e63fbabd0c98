/*
 * Shows a finished match from its history entry, spread over modes of which one container is seen
 * at a time. Show is the way in: it fills the header, the full list of figures and, for each club,
 * events, substitutes and footballers, and then goes back to the first mode. Each list hides its
 * rows and takes them into use again, so Show can be called for one match after another. The short
 * list of figures comes last, because its length depends on the room that is left.
 */
#include "ui/match/UIMatchRecordView.h"

#include "club/Team.h"
#include "data/GameTexts.h"
#include "data/TimeFormat.h"
#include "match/session/MatchManager.h"
#include "platform/ui/ScrollView.h"
#include "ui/club/UIPlayerData.h"
#include "ui/club/UITeamData.h"
#include "ui/framework/GridList.h"
#include "ui/framework/UIColors.h"
#include "ui/framework/UISetters.h"
#include "ui/match/UIPostMatchEventEntry.h"
#include "ui/match/UIStatsRowEntry.h"

#include <ranges>

COMPONENT_TYPE(UIMatchHistoryScreenStatsEntry)
COMPONENT_TYPE(UIMatchHistoryScreenPlayerMatchEntry)
COMPONENT_TYPE(UIMatchHistoryScreenSubstitutesEntry)
COMPONENT_TYPE(UIMatchRecordView)

namespace {

constexpr float halfTime = 45;

// Somebody who isn't in the squad, or whose team is null, is replaced by a new Footballer with the
// same ID, so that the rows still have someone to show.
std::shared_ptr<Footballer> GetFootballer(const std::shared_ptr<Team>& inTeam, int32_t inID) {
    if (inTeam && inTeam->squadManager.HasFootballer(inID)) return inTeam->GetFootballer(inID);
    return std::make_shared<Footballer>(inID, 0);
}

std::string GetShownName(const std::shared_ptr<Team>& inTeam, int32_t inID) {
    auto footballer = GetFootballer(inTeam, inID);
    return GameUtility::GetTruncatedFullName(footballer->GetFirstName(), footballer->GetLastName());
}

// Grey stands in when the entry has no looks for the club.
Colour GetColour(const MatchHistoryEntry::TeamData& inTeam, bool inIsHome) {
    const auto& looks = inTeam.teamCustomisationUserData;
    return looks ? Team::GetTeamColor(*looks, inIsHome, false) : Colour{0.5f, 0.5f, 0.5f};
}

}

// Rows

void UIMatchHistoryScreenStatsEntry::Setup(MatchStat inStat, float inHome, float inAway) {
    // The row may have been hidden by HideAllEntries before it is used again.
    GetObject().SetActive(true);
    matchEventLabel->SetText(Localisation::Localise(inStat));
    matchEventHomeCountLabel->SetText(UIStatsRowEntry::GetStatString(inHome, inStat));
    matchEventAwayCountLabel->SetText(UIStatsRowEntry::GetStatString(inAway, inStat));
    // A success rate fills each bar by itself, as a share of 1. Other figures split one whole: 6
    // against 2 gives 0.75 and 0.25. With 0 against 0 both bars stay empty instead of dividing by
    // zero.
    float sum = UIStatsRowEntry::IsSuccess(inStat) ? 1 : inHome + inAway;
    GameUtility::SetSliderOptional(homeSlider, sum > 0 ? inHome / sum : 0);
    GameUtility::SetSliderOptional(awaySlider, sum > 0 ? inAway / sum : 0);
}

void UIMatchHistoryScreenStatsEntry::SetupColours(const Colour& inHome, const Colour& inAway) {
    auto paint = [](const Ref<Slider>& inSlider, const Colour& inColour) {
        if (Image* fill = inSlider ? inSlider->FillImage() : nullptr) fill->SetColour(inColour);
    };
    paint(homeSlider, inHome);
    paint(awaySlider, inAway);
}

void UIMatchHistoryScreenPlayerMatchEntry::Setup(const std::shared_ptr<Footballer>& inFootballer,
                                                 const MatchHistoryEntry::PlayerMatchData& inData) {
    GetObject().SetActive(true);
    playerData->Setup(inFootballer);
    // Form runs up to 10 and the gradient up to 1, so 7.8 takes the colour at 0.78. A negative
    // form is clamped to the low end and shown as a dash.
    Colour colour =
        UIColors::Instance().statisticQualityGradient.At(std::clamp(inData.form / 10, 0.0f, 1.0f));
    GameUtility::SetColor(rateBacking, colour);
    GameUtility::SetColor(rateLabel, UIColors::GetLightOrDarkColor(colour));
    // The cast cuts off the fraction: 7.8 is shown as 7.
    GameUtility::SetTextOptional(rateLabel,
                                 inData.form < 0 ? "-" : std::to_string(static_cast<int>(inData.form)));
}

void UIMatchHistoryScreenSubstitutesEntry::Setup(const std::string& inComing, const std::string& inLeaving,
                                                 float inMinute) {
    GetObject().SetActive(true);
    inPlayerName->SetText(inComing);
    playerNameLabel->SetText(inLeaving);
    timeStampLabel->SetText(GameUtility::FormatTimeToString(inMinute));
}

// The match

void UIMatchRecordView::Created() {
    for (size_t i = 0; i < modeToggles.size(); i++)
        modeToggles[i]->onChange.ListenAlways(
            [this, mode = static_cast<Mode>(i)](bool inValue) { OnModeChanged(mode, inValue); });
    // Shows the overview before any toggle has reported a change.
    OnModeChanged(Mode::Overview, true);
}

void UIMatchRecordView::OnModeChanged(Mode inMode, bool inValue) {
    // A toggle that goes off is ignored; the one that goes on decides which container is seen.
    if (inValue) GameUtility::SetActive(modeContainers, true, Number(inMode));
}

// Both teams of the entry must be set, as they are dereferenced here and in ShowStats. The teams
// in inTeams may be null.
void UIMatchRecordView::Show(const MatchHistoryEntry& inEntry, const Teams& inTeams) {
    scoreText->SetText(inEntry.GetScoreString());
    homeTeamData->Setup(*inEntry.homeTeam, true);
    awayTeamData->Setup(*inEntry.awayTeam, false);
    GameUtility::SetActive(penaltiesResultContainer, inEntry.penaltiesResult != nullptr);
    GameUtility::SetTextOptional(penaltiesResultLabel, inEntry.GetPenaltiesText());
    ShowStats(inEntry, *matchStatsList, statsToDisplay.size());
    for (int i : {0, 1}) {
        ShowEvents(inEntry, inTeams, i);
        ShowSubstitutes(inEntry, inTeams.at(static_cast<size_t>(i)), i);
        ShowTeam(inEntry, inTeams.at(static_cast<size_t>(i)), i);
    }
    // After HideAllEntries a next index of 0 means that no row has been added, so this has to wait
    // until the loop above has filled the lists.
    auto isEmpty = [](const Ref<GridList>& list) { return list->NextIndex() == 0; };
    GameUtility::SetActive(noEventsContainer, std::ranges::all_of(scorersGridList, isEmpty) &&
                                                  std::ranges::all_of(substitutesGridList, isEmpty));
    // A match with a made-up result has no data about footballers.
    auto players = static_cast<size_t>(Mode::PlayerStats);
    if (players < modeToggles.size())
        GameUtility::SetActive(modeToggles[players], !inEntry.homeTeamPlayerData.empty());
    if (!modeToggles.empty()) modeToggles.front()->SetValue(true);
    // Has to come after the events are filled and the first mode is chosen, as both can change the
    // layout that it measures.
    ShowMainStats(inEntry);
}

// As many as there is room for below the events
void UIMatchRecordView::ShowMainStats(const MatchHistoryEntry& inEntry) {
    if (!mainStatsList) return;
    constexpr size_t least = 6;
    // Brings the layout up to date, so that the viewport has its real height when the loop
    // compares it.
    Rectangle::LayOutAll();
    const auto& scroll = *mainStatsList->GetObject().FindAbove<ScrollView>();
    size_t count = statsToDisplay.size();
    // Tries all figures first and drops the last one until the content fits or six are left. With
    // eight that are too tall it shows 8, 7, then 6 and stops, even if 6 don't fit. A list of four
    // is shown once, as it is.
    do
        ShowStats(inEntry, *mainStatsList, count);
    while (count-- > least && scroll.Content().Wish(Axis::Vertical).preferred > scroll.Viewport().Height());
}

void UIMatchRecordView::ShowStats(const MatchHistoryEntry& inEntry, GridList& ioList, size_t inCount) {
    ioList.HideAllEntries();
    for (MatchStat stat : statsToDisplay | std::views::take(inCount)) {
        auto* row = ioList.GetOrCreateNextItem<UIMatchHistoryScreenStatsEntry>();
        auto get = [stat](const auto& stats) {
            return UIStatsRowEntry::GetShown(stats.at(static_cast<size_t>(stat)), stat,
                                             stats.at(static_cast<size_t>(MatchStat::Tackles)));
        };
        row->Setup(stat, get(inEntry.homeStats), get(inEntry.awayStats));
        row->SetupColours(GetColour(*inEntry.homeTeam, true), GetColour(*inEntry.awayTeam, false));
    }
}

void UIMatchRecordView::ShowTeam(const MatchHistoryEntry& inEntry, const std::shared_ptr<Team>& inTeam,
                                 int inIndex) {
    auto index = static_cast<size_t>(inIndex);
    const auto& goals = inIndex == 0 ? inEntry.homeFootballerScorers : inEntry.awayFootballerScorers;
    if (index < halfTimeScoreLabel.size()) {
        // Goals in added time belong to the first half: if it ended at 47.5, a goal at 46.8
        // counts. An earlier or zero time stamp falls back to 45.
        float end = std::max(halfTime, inEntry.halfTimeTimeStamp);
        // The list of a club also holds the own goals of its opponents, so its length up to the
        // break is the score.
        auto count = std::ranges::count_if(goals, [&](const auto& goal) { return goal.timeStamp <= end; });
        halfTimeScoreLabel[index]->SetText(std::to_string(count));
    }
    if (index >= teamStatsList.size()) return;
    GridList& list = *teamStatsList[index];
    list.HideAllEntries();
    for (const auto& player : inIndex == 0 ? inEntry.homeTeamPlayerData : inEntry.awayTeamPlayerData) {
        auto* row = list.GetOrCreateNextItem<UIMatchHistoryScreenPlayerMatchEntry>();
        row->Setup(GetFootballer(inTeam, player.footballerID), player);
        // Follows the row's own Setup, which fills the same playerData from the footballer alone.
        row->playerData->Setup(inEntry, player, inIndex);
    }
}

// A footballer who has scored more than once gets a single line.
void UIMatchRecordView::ShowEvents(const MatchHistoryEntry& inEntry, const Teams& inTeams, int inIndex) {
    if (static_cast<size_t>(inIndex) >= scorersGridList.size()) return;
    GridList& list = *scorersGridList[static_cast<size_t>(inIndex)];
    list.HideAllEntries();
    // inWhose is the team in which the name is looked up. It differs from inIndex for an own goal,
    // whose scorer plays for the other club.
    auto show = [&](MatchEvent inKind, const MatchHistoryEntry::BaseHistoryEvent& inEvent, int inWhose) {
        auto* line = list.GetOrCreateNextItem<UIPostMatchEventEntry>();
        const std::shared_ptr<Team>& team = inTeams.at(static_cast<size_t>(inWhose));
        line->SetupForMatch(inKind, GetShownName(team, inEvent.footballerID),
                            inEntry.GetMinute(inEvent.timeStamp));
        return line;
    };
    std::map<int32_t, UIPostMatchEventEntry*> scorers;
    for (const auto& goal : inIndex == 0 ? inEntry.homeFootballerScorers : inEntry.awayFootballerScorers) {
        bool isOwnGoal = goal.footballerTeamID != inIndex;
        // Own goals get negative keys, so that equal IDs in the two clubs don't share a line: ID
        // 12 becomes -13. The extra 1 keeps ID 0 apart from its own goal, -1. A new key starts
        // with a null line, and the reference writes the created one back into the map.
        UIPostMatchEventEntry*& line = scorers[isOwnGoal ? -1 - goal.footballerID : goal.footballerID];
        if (line)
            line->SetupExtraGoal(inEntry.GetMinute(goal.timeStamp));
        else
            line = show(MatchEvent::Goal, goal, isOwnGoal ? 1 - inIndex : inIndex);
        // Set for each goal, extra ones included, since one may be a penalty and the next not.
        line->SetAffixes(isOwnGoal, goal.isPenaltyGoal);
    }
    constexpr MatchEventSet told = {MatchEvent::RedCard, MatchEvent::YellowCard, MatchEvent::MajorInjury,
                                    MatchEvent::MinorInjury};
    // These lines follow all goals, whatever their minute, and aren't merged by footballer.
    for (const auto& event : inEntry.matchEvents) // one after the other, as they happened
        if (event.teamIndex == inIndex && told.Contains(event.matchEvent))
            show(event.matchEvent, event, inIndex);
}

void UIMatchRecordView::ShowSubstitutes(const MatchHistoryEntry& inEntry, const std::shared_ptr<Team>& inTeam,
                                        int inIndex) {
    if (static_cast<size_t>(inIndex) >= substitutesGridList.size()) return;
    GridList& list = *substitutesGridList[static_cast<size_t>(inIndex)];
    list.HideAllEntries();
    // In a change, footballerID is the one who went off.
    for (const auto& change : inEntry.substituitionEvents)
        if (change.teamIndex == inIndex)
            list.GetOrCreateNextItem<UIMatchHistoryScreenSubstitutesEntry>()->Setup(
                GetShownName(inTeam, change.subbedInFootballerID), GetShownName(inTeam, change.footballerID),
                inEntry.GetMinute(change.timeStamp));
}
