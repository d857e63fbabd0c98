// How a footballer does in a match: the one that is played, or one of the past.

#include "career/Game.h"
#include "career/GameStateManager.h"
#include "club/Team.h"
#include "data/FirstMatch.h"
#include "data/NumberFormat.h"
#include "data/TimeFormat.h"
#include "match/engine/HighlightFrameData.h"
#include "match/engine/StrategyOrderController.h"
#include "match/session/MatchManager.h"
#include "match/session/MatchStatistics.h"
#include "match/session/ShownForm.h"
#include "match/simulation/SimulationManager.h"
#include "platform/base/Maths.h"
#include "platform/base/Numbers.h"
#include "ui/club/UIPlayerData.h"
#include "ui/framework/GridList.h"
#include "ui/framework/UIColors.h"
#include "ui/framework/UIServices.h"
#include "ui/framework/UISetters.h"
#include "ui/match/CurrentMatch.h"

using GameUtility::SetActive;
using GameUtility::SetTextOptional;

namespace {

// A lead other than zero settles the result by its sign. With level scores the match is asked for
// the team's result if it has penalties data, so a tie decided by a shoot-out is still a win or a
// loss; without that data it is a draw.
MatchManager::Result GetResult(const Team& inTeam) {
    if (int lead = ShownForm::GetLead(CurrentMatch::Get(), inTeam))
        return lead > 0 ? MatchManager::Result::Win : MatchManager::Result::Loss;
    const MatchManager& match = CurrentMatch::Get();
    return match.GetPenaltiesData() ? match.GetTeamResult(inTeam) : MatchManager::Result::Draw;
}

// Needs an active match and a footballer with a team, as neither is checked here. The team ID has
// to fit into 8 bits and the database ID into 16, so an ID above 32767 would not survive the cast.
FootballerHandle GetHandle(const Footballer& inFootballer) {
    return {static_cast<int8_t>(CurrentMatch::Get().GetTeamID(*inFootballer.GetTeam())),
            static_cast<int16_t>(inFootballer.databaseId)};
}

// The footballer whom the tutorial advises to substitute is shown as having a bad day.
bool IsToLeaveInTutorial(const Footballer& inFootballer) {
    return inFootballer.databaseId == FirstMatch::leavingFootballer && uiServices.isTutorialShowing() &&
           Game::instance->gameStateManager->GetState() == GameState::State::NewGameState;
}

}

// Returns -1 if there is no form to tell: no footballer, no data, no team or no active match.
// GetFormStar relies on that value to stop early.
float UIPlayerData::GetFormForUI(const Footballer* inFootballer, const PlayerData* inPlayerData) {
    constexpr float none = -1;
    if (!inPlayerData || !inFootballer || !inFootballer->GetTeam() || !CurrentMatch::IsActive()) return none;
    return ShownForm::GetForm(CurrentMatch::Get(), *inFootballer, *inPlayerData);
}

// Turns the form into a star from 1 to 4, then moves it by at most one step according to how the
// match stands for his team. With a form of 8.5 he has 3, which a loss turns into 2; with a form
// of 5 he has 2, which a win turns into 3.
UIPlayerData::FormStar UIPlayerData::GetFormStar(const Footballer* inFootballer,
                                                 const PlayerData* inPlayerData) {
    constexpr float clearlyStronger = 300;
    float form = GetFormForUI(inFootballer, inPlayerData);
    // The top step needs a form of exactly 10: 9.9 still gives 3. Whatever is below 2 gives 0, and
    // so does the -1 for a missing form.
    int32_t star = form == 10 ? 4 : form >= 8 ? 3 : form >= 4 ? 2 : form >= 2 ? 1 : 0;
    // This return also protects the lines below. Star 0 covers a missing footballer, team or
    // match, all of which are dereferenced from here on. It also means that a win can't lift a
    // form below 2.
    if (star == 0) return FormStar::Star1;

    const Team& team = *inFootballer->GetTeam();
    MatchManager::Result result = GetResult(team);
    float advantage = CurrentMatch::Get().GetTeamOVRDelta(team);
    bool isDraw = result == MatchManager::Result::Draw;
    // A draw counts like a loss for a team that is stronger by 300 or more, and like a win for one
    // that is weaker by as much. Between the two a draw leaves the star alone: with an advantage
    // of 350 a star of 2 drops to 1, with 200 it stays.
    bool isDisappointing = result == MatchManager::Result::Loss || (isDraw && advantage >= clearlyStronger);
    bool isPleasing = result == MatchManager::Result::Win || (isDraw && advantage <= -clearlyStronger);
    // The result never takes the star below 1 and never lifts it to 4, so 4 is left to a form of
    // 10 in a match that isn't disappointing.
    if (isDisappointing && star > 1) star--;
    if (isPleasing && star < 3) star++;
    return static_cast<FormStar>(star);
}

void UIPlayerData::SetupMatchDetails() {
    // The lists are hidden in EndSeasonState. Without a game instance they are shown.
    bool hasLists =
        !Game::instance || Game::instance->gameStateManager->GetState() != GameState::State::EndSeasonState;
    for (auto* list : {&goalGridlist, &assistsGridlist, &yellowCardsGridlist, &redCardsGridlist,
                       &subInGridlist, &subOutGridlist})
        SetActive(*list, hasLists);
    const Team* team = mFootballer->GetTeam();
    FramePtr frame;
    // The controller and the player data used below are looked up in this frame, so it is held
    // until the end of the method.
    if (CurrentMatch::IsActive() && team) frame = CurrentMatch::Get().GetCurrentFrame();
    // Runs before the early return on purpose: without a frame it clears the marks that an earlier
    // footballer or match may have left on this widget.
    ShowSubstituted(frame ? &*frame : nullptr);
    if (!CurrentMatch::IsActive() || !team) return;

    // Null if he has no part in the frame. He then gets dashes and empty lists instead of numbers.
    const FootballerController* controller = frame ? frame->GetFootballer(GetHandle(*mFootballer)) : nullptr;
    const PlayerData* player = controller ? &controller->playerData : nullptr;
    SetActive(redCardIcon, player && player->redCard);
    if (player) {
        ShowPlace(*frame, *player);
        ShowDeeds(*player);
        ShowCondition(*player);
        ShowForm(*player);
        ShowMatchLists(player->goalsScored, player->assists, player->yellowCards, player->redCard);
    } else {
        ShowNoPlayerData();
        ShowMatchLists(0, 0, 0, 0);
    }
    // Has to follow ShowMatchLists, which empties the substitution lists; the other way round the
    // minutes would be hidden again.
    if (frame) ShowSubstitutions();
}

// Marks a footballer who is about to be substituted, and one who has been: he can't be chosen any more.
void UIPlayerData::ShowSubstituted(const HighlightFrameData* inFrame) {
    bool isComingOff = false, isOff = false;
    // Both marks stay off for a footballer whom the frame doesn't know. One whom it knows but
    // doesn't have on the pitch counts as off.
    if (inFrame && inFrame->GetFootballer(GetHandle(*mFootballer))) {
        FootballerHandle handle = GetHandle(*mFootballer);
        isOff = !inFrame->GetFootballerOnPitch(handle);
        // He is coming off if an order names him as the one to be replaced and its time stamp
        // isn't later than the frame, so an order for a later minute doesn't mark him yet. The
        // search is skipped if there is nothing to show it with.
        if (!isOff && beingSubbedContainer)
            for (const auto& change :
                 CurrentMatch::Get().GetStrategyOrderController()->GetAllOrders<SubstitutionOrder>())
                isComingOff |= change->teamID == handle.team && change->targetDatabaseID == handle.id &&
                               change->GetTimeStamp() <= inFrame->timeStamp;
    }
    SetActive(beingSubbedContainer, isComingOff);
    SetActive(greyOutContainer, isOff);
    // Set in both directions, because the same widget may show a footballer next who can be
    // chosen.
    if (auto* group = greyOutContainer ? GetObject().Find<OpacityGroup>() : nullptr)
        group->SetReceivesPointer(!isOff);
}

void UIPlayerData::ShowPlace(const HighlightFrameData& inFrame, const PlayerData& inPlayer) {
    // The team ID serves as an index here, so the footballer's team has to be one of those in the
    // match.
    const SimulationTeamData& tactics = *inFrame.teamData[static_cast<size_t>(GetHandle(*mFootballer).team)];
    const auto& record = mFootballer->GetUserData();
    // His slot in the match comes first, then the one saved in his user data, then -1. With -1 the
    // label is empty, and the backing takes the goalkeeper's colour merely because some colour has
    // to be looked up.
    int32_t slot = inPlayer.formationPosition >= 0 ? inPlayer.formationPosition
                   : record                        ? record->fPosID
                                                   : -1;
    auto position = slot >= 0 ? tactics.GetFormationData(slot).slotPosition : FootballerPosition::GoalKeeper;
    SetTextOptional(slotPositions, slot >= 0 ? Footballer::GetFootballerPositionShortHand(position) : "");
    GameUtility::SetColor(slotPositionsBackings, UIColors::Instance().footballerPositionColors.at(
                                                     static_cast<size_t>(Number(position))));
    // With mIsFormationGiven the containers are left as they are. Otherwise a slot set on the
    // widget takes precedence over the one he has in the match.
    if (!mIsFormationGiven)
        SetActive(outOfPositionContainers,
                  ShownForm::IsOutOfPosition(CurrentMatch::Get(), *mFootballer,
                                             mFormationPosition >= 0 ? mFormationPosition
                                                                     : inPlayer.formationPosition));
}

void UIPlayerData::ShowDeeds(const PlayerData& inPlayer) {
    auto count = [](int32_t inCount) { return std::to_string(inCount); };
    SetTextOptional(matchMinutesPlayed, count(inPlayer.minutesPlayed.ToInt()));
    SetTextOptional(matchGoals, count(inPlayer.goalsScored));
    SetTextOptional(matchAssists, count(inPlayer.assists));
    // The two counters are added up, so 3 shots and 2 on target are shown as 5.
    SetTextOptional(matchShots, count(inPlayer.shots + inPlayer.shotsOnTarget));
    SetActive(matchGoalsContainerIfHasData, inPlayer.goalsScored != 0);
    SetActive(matchAssistsContainerIfHasData, inPlayer.assists != 0);
    // Dribbles and passing aren't part of PlayerData. They are counted by the match under his
    // handle, and looked up only if there is a label for them.
    const MatchStatistics& counts = CurrentMatch::Get().GetStatistics();
    FootballerHandle handle = GetHandle(*mFootballer);
    if (matchDribbles) matchDribbles->SetText(count(counts.GetCount(handle, MatchEvent::Dribble)));
    if (matchPassingAccuracy)
        matchPassingAccuracy->SetText(GameUtility::FormatPercent(counts.GetPassing01(handle)));
}

// Brings together two sources: the injury from the match and the fitness in his user data, which
// may be missing. An injury in either one turns the icon on.
void UIPlayerData::ShowCondition(const PlayerData& inPlayer) {
    using Injury = PlayerData::Injury;
    const auto& record = mFootballer->GetUserData();
    bool isInjured = record && record->fitness == FootballerFitness::Injured;
    SetContainersActive(matchInjuryContainers, Number(inPlayer.injury));
    if (inPlayer.injury == Injury::None && record)
        SetContainersActive(fitnessContainers, Number(record->fitness));
    SetActive(injuryIcon, inPlayer.injury != Injury::None || isInjured);
    SetActive(matchInjuryTimerContainer, inPlayer.injury == Injury::Minor);
    // An injury that is only in his user data counts as major, although the match has none for
    // him.
    bool isMajor = inPlayer.injury == Injury::Major || isInjured;
    ShowInjuryIcon(isMajor ? MatchEvent::MajorInjury : MatchEvent::MinorInjury);
    constexpr float minutesToCheck = 10;
    // The image empties as the check comes nearer: 4 minutes before it the fill is 0.4. With more
    // than 10 minutes to go it stays full, and once the check is due it stays empty.
    if (!isMajor)
        GameUtility::SetImageFillAmount(
            matchInjuryImage,
            Maths::Clamp01((inPlayer.TargetInjuryCheckTime() - inPlayer.minutesPlayed).ToFloat() /
                           minutesToCheck));
}

void UIPlayerData::ShowForm(const PlayerData& inPlayer) {
    float form = GetFormForUI(mFootballer.get(), &inPlayer);
    // The gradient is read from 0 to 1, so a form of 7.5 takes the colour at 0.75.
    GameUtility::SetColor(formColorBackings, formColorGradient.At(std::max(0.0f, form / 10)));
    SetTextOptional(matchFormNumeric, std::to_string(Numbers::Round(form)));
    if (!matchRatingContainer) return;
    // Before his first minute, or with a form of 0, -1 is passed in place of a star.
    if (inPlayer.minutesPlayed <= 0 || form <= 0) return ShowStar(-1);
    ShowStar(IsToLeaveInTutorial(*mFootballer) ? 0 : Number(GetFormStar(mFootballer.get(), &inPlayer)));
}

void UIPlayerData::ShowNoPlayerData() {
    for (auto* label : {&matchMinutesPlayed, &matchGoals, &matchAssists, &matchShots, &matchDribbles,
                        &matchPassingAccuracy, &matchFormNumeric})
        SetTextOptional(*label, "-");
    SetActive(matchInjuryTimerContainer, false);
    SetContainersActive(matchInjuryContainers, 0);
    // Without a match the icon depends on his user data alone. The major sprite set below fits
    // that, as ShowCondition treats such an injury as major too.
    if (const auto& record = mFootballer->GetUserData()) {
        SetContainersActive(fitnessContainers, Number(record->fitness));
        SetActive(injuryIcon, record->fitness == FootballerFitness::Injured);
    }
    ShowInjuryIcon(MatchEvent::MajorInjury);
    if (matchRatingContainer) ShowStar(-1);
}

void UIPlayerData::ShowInjuryIcon(MatchEvent inKind) {
    GameUtility::SetSpriteOptional(
        injuryIcon, UIColors::Instance().matchEvemtSprites.at(static_cast<size_t>(Number(inKind))));
}

// Lists with an icon for each

void UIPlayerData::ShowMatchLists(int32_t inGoals, int32_t inAssists, int32_t inYellowCards,
                                  int32_t inRedCards) {
    // Entries are hidden and then taken again from the start, so a list can be filled repeatedly
    // without growing. A count of 0 leaves it empty.
    auto show = [](const Ref<GridList>& inList, int32_t inCount) {
        if (!inList) return;
        inList->HideAllEntries();
        for (int32_t i = 0; i < inCount; i++)
            SetActive(inList->GetOrCreateNextItem<Object>(), true);
    };
    show(goalGridlist, inGoals);
    show(assistsGridlist, inAssists);
    show(yellowCardsGridlist, inYellowCards);
    show(redCardsGridlist, inRedCards);
    // These two are just emptied. Their entries come from AddMinute, which the callers use
    // afterwards.
    show(subInGridlist, 0);
    show(subOutGridlist, 0);
}

// Compares both sides of each order of his team, so somebody who came on and later went off gets
// an entry in both lists. The caller has made sure that he has a team.
void UIPlayerData::ShowSubstitutions() {
    int team = CurrentMatch::Get().GetTeamID(*mFootballer->GetTeam());
    for (const auto& change :
         CurrentMatch::Get().GetStrategyOrderController()->GetAllOrders<SubstitutionOrder>()) {
        if (change->teamID != team) continue;
        float minute = change->GetTimeStamp().ToFloat();
        if (change->newDatabaseID == mFootballer->databaseId) AddMinute(subInGridlist, minute);
        if (change->targetDatabaseID == mFootballer->databaseId) AddMinute(subOutGridlist, minute);
    }
}

// Adds to what the list already shows, so ShowMatchLists has to have emptied it first.
void UIPlayerData::AddMinute(const Ref<GridList>& inList, float inMinute) {
    if (!inList) return;
    auto* entry = inList->GetOrCreateNextItem<Object>();
    if (!entry) return;
    entry->SetActive(true);
    if (auto* label = entry->FindBelow<Label>(Hidden::Include)) // another page may be open
        label->SetText(GameUtility::FormatTimeToString(inMinute));
}

// Fills the same lists for a match of the past, from the saved entry alone. Goals and assists are
// stored as totals, while cards are counted from the events and substitutions are searched for his
// ID.
void UIPlayerData::Setup(const MatchHistoryEntry& inEntry, const MatchHistoryEntry::PlayerMatchData& inData,
                         int32_t inTeamIndex) {
    auto countCards = [&](MatchEvent inKind) {
        return static_cast<int32_t>(std::ranges::count_if(inEntry.matchEvents, [&](const auto& event) {
            // The team index is compared as well as the ID, so an event of the other team isn't
            // counted for him.
            return event.teamIndex == inTeamIndex && event.footballerID == inData.footballerID &&
                   event.matchEvent == inKind;
        }));
    };
    // Comes before the loop, as it also empties the two lists to which the loop adds.
    ShowMatchLists(inData.goals, inData.assists, countCards(MatchEvent::YellowCard),
                   countCards(MatchEvent::RedCard));
    for (const auto& change : inEntry.substituitionEvents) {
        if (change.teamIndex != inTeamIndex) continue;
        float minute = inEntry.GetMinute(change.timeStamp);
        if (change.subbedInFootballerID == inData.footballerID) AddMinute(subInGridlist, minute);
        if (change.footballerID == inData.footballerID) AddMinute(subOutGridlist, minute);
    }
}
