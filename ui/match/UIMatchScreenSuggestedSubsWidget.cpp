/*
 * Proposes one substitution for each line of the team and turns a tap into an order. OnUpdate
 * calls Setup at intervals of match time, Setup asks GetSuggestedSub for a pair in each line, and
 * the entries display the result. While the panel is closed, the proposals are worked out just for
 * the number of advisable changes; opening it fills the entries. A tap goes through ActivateEntry,
 * which gives the order, renews the other entries and then raises OnOrder. Orders returned by
 * getQueued count as used throughout, so that function must be assigned before the widget runs.
 */
#include "ui/match/UIMatchScreenSuggestedSubsWidget.h"

#include "career/Game.h"
#include "career/GameStateManager.h"
#include "career/TutorialManager.h"
#include "club/SquadUserData.h"
#include "club/Team.h"
#include "match/engine/HighlightFrameData.h"
#include "match/engine/StrategyOrderController.h"
#include "match/session/MatchManager.h"
#include "match/session/TeamIssuesHelper.h"
#include "platform/ui/Animator.h"
#include "ui/club/UIPlayerData.h"
#include "ui/framework/UIColors.h"
#include "ui/framework/UISetters.h"
#include "ui/match/CurrentMatch.h"

COMPONENT_TYPE(UISuggestedSubEntry)
COMPONENT_TYPE(UIMatchScreenSuggestedSubsWidget)

using GameUtility::SetActive;

namespace {

int32_t GetOverall(const Footballer& inFootballer) {
    return inFootballer.GetOverallForUI(OverallType::Database);
}

}

// An entry

void UISuggestedSubEntry::Setup(FootballerPtr inSub, FootballerPtr inTarget, Reason inReason) {
    // Must be worked out before the members are overwritten. An unchanged pair keeps its animation
    // state on a refresh, while an entry still in "SubOn" after an order starts afresh.
    bool isNew = mSub != inSub || mTarget != inTarget || animator->IsIn("SubOn");
    mSub = std::move(inSub);
    mTarget = std::move(inTarget);
    GetObject().SetActive(true);
    if (isNew) animator->Play("SubNew");
    emptyContainer->SetActive(false);
    fullContainer->SetActive(true);
    mReason = inReason;
    // The reason serves as an index: LowForm is 0, Injury is 1, and None is -1, which matches no
    // container.
    SetActive(recommendedContainers, true, Number(inReason));
    subPlayer->Setup(mSub);
    targetPlayer->Setup(mTarget);
    button->SetInteractable(true);
}

void UISuggestedSubEntry::SetupPositionData(FootballerPosition inPosition, float inPositionRating) {
    GameUtility::SetTextOptional(formationPositionLabel,
                                 Footballer::GetFootballerPositionShortHand(inPosition));
    float fit = UIPlayerData::GetPositionResultForPips(inPositionRating);
    GameUtility::SetImageFillAmount(positionSlider, fit);
    GameUtility::SetColor(positionSlider, UIColors::Instance().GetColorForPositionPip(fit));
}

void UISuggestedSubEntry::SetEmpty() {
    // The null pointers matter elsewhere: ActivateEntry ignores a tap without a substitute, and
    // IsOutdated passes over an entry without a target.
    mSub = mTarget = nullptr;
    mReason = Reason::None;
    animator->Play("Idle");
    GetObject().SetActive(true);
    emptyContainer->SetActive(true);
    fullContainer->SetActive(false);
}

void UISuggestedSubEntry::OnConfirmSub() {
    // Needs both footballers, which Setup stores together and SetEmpty clears together.
    MatchManager& match = CurrentMatch::Get();
    Team& team = match.GetPlayerTeam();
    auto order = std::make_shared<SubstitutionOrder>();
    order->targetDatabaseID = mTarget->databaseId;
    order->newDatabaseID = mSub->databaseId;
    order->teamID = match.GetTeamID(team);
    match.AddOrder(order);
    // Done along with the order, so that the recalculation that follows in ActivateEntry no longer
    // finds him among the match substitutes.
    team.squadManager.RemoveMatchSub(mSub->databaseId);
    // Keeps a second tap from giving the same order twice. Setup enables the button again for the
    // next proposal.
    button->SetInteractable(false);
    animator->Play("SubOn");
}

bool UISuggestedSubEntry::IsOnAnimationComplete() const {
    // The state is entered as soon as the animation starts, so the time must have reached 1 as
    // well.
    return animator->IsIn("SubOn") && animator->Time() >= 1;
}

// The whole widget

void UIMatchScreenSuggestedSubsWidget::Created() {
    toggle->onChange.ListenAlways([this](bool isOpen) {
        popoutContainer->SetActive(isOpen);
        if (!isOpen) return;
        // Entries must be filled before they are sorted, because the order depends on their
        // reasons. Each pass moves its entries to the end one by one: LowForm, Injury, None
        // becomes Injury, LowForm, None, with the original order kept within each group.
        Setup(true);
        // Injured footballers come first, whatever their line. Sorted only on opening: later the entries
        // would move under the finger.
        for (bool isHurt : {true, false})
            for (auto& entry : suggestedSubsEntry)
                if ((entry->GetReason() == UISuggestedSubEntry::Reason::Injury) == isHurt)
                    entry->GetObject().SetSiblingIndex(suggestedSubsEntry.size());
    });
    GameUtility::AddOnClickListener(closeButton, [this] { Close(); });
    // The reference is copied into the listener, which outlives the loop variable.
    for (auto& entry : suggestedSubsEntry)
        entry->button->onClick.ListenAlways([this, shown = entry] { ActivateEntry(*shown); });
    popoutContainer->SetActive(false);
}

// Goes through the toggle, so that its state and the visibility of the panel stay together.
void UIMatchScreenSuggestedSubsWidget::Close() { toggle->SetValue(false); }

void UIMatchScreenSuggestedSubsWidget::OnEnter() {
    // The index of an entry decides its line, here and in Setup. Both arrays have three elements,
    // so there may be at most three entries, in this order.
    constexpr FootballerPosition lines[] = {FootballerPosition::Defender, FootballerPosition::Midfielder,
                                            FootballerPosition::Striker};
    for (size_t i = 0; i < suggestedSubsEntry.size(); i++)
        GameUtility::SetColor(
            suggestedSubsEntry[i]->areaBacking,
            UIColors::Instance().footballerPositionColors.at(static_cast<size_t>(lines[i])));
    // Lets the first update of a closed panel refresh at once: at minute 0 the difference is 5,
    // above the one minute that applies then.
    mTime = -5;
    Close();
}

int32_t UIMatchScreenSuggestedSubsWidget::GetSubsRemaining() const {
    // Queued orders haven't reached the squad manager's count yet: with three left and one queued,
    // two remain.
    return CurrentMatch::Get().GetPlayerTeam().squadManager.GetSubsRemaining() -
           static_cast<int32_t>(getQueued().size());
}

// In the tutorial's match the user can only make substitutions when the tutorial says so.
bool UIMatchScreenSuggestedSubsWidget::IsLocked() const {
    // Both conditions must hold. Outside NewGameState nothing is locked, and with an empty list
    // every step within it is.
    const Game& game = *Game::instance;
    return game.gameStateManager->GetState() == GameStateKind::NewGameState &&
           std::ranges::find(tutorialUnlockIDs, game.tutorialManager->GetCurrentStepID()) ==
               tutorialUnlockIDs.end();
}

void UIMatchScreenSuggestedSubsWidget::Setup(bool inSetupAll, const UISuggestedSubEntry* inTaken) {
    constexpr GeneralPosition defence[] = {GeneralPosition::GoalKeeper, GeneralPosition::Defender};
    constexpr GeneralPosition midfield[] = {GeneralPosition::Midfield};
    constexpr GeneralPosition attack[] = {GeneralPosition::Attack};
    const std::span<const GeneralPosition> lines[] = {defence, midfield, attack};

    MatchManager& match = CurrentMatch::Get();
    const Team& team = match.GetPlayerTeam();
    FramePtr frame = match.GetCurrentFrame();
    // Without a frame there are no footballers to judge, so this is treated like having no changes
    // left.
    bool canChange = frame && CanChange();
    SetActive(subsUsedUpContainer, !canChange);
    int recommended = 0;
    for (size_t i = 0; i < suggestedSubsEntry.size(); i++) {
        Suggestion found;
        // Skipped before the search, so the entry just tapped keeps its display and isn't counted
        // as advisable either.
        if (&*suggestedSubsEntry[i] == inTaken) continue;
        if (canChange) {
            const Formation& formation =
                frame->teamData.at(static_cast<size_t>(match.GetTeamID(team)))->GetFormation();
            found = GetSuggestedSub(formation, *frame, team, lines[i]);
            if (found.leaving) {
                const PlayerData& leaving = found.leaving->playerData;
                using enum UISuggestedSubEntry::Reason;
                // A major injury takes precedence over low form. None still yields a proposal, but
                // it doesn't add to the advisable number.
                auto reason = leaving.injury == PlayerData::Injury::Major           ? Injury
                              : TeamIssuesHelper::IsInLowForm(match, team, leaving) ? LowForm
                                                                                    : None;
                recommended += reason != None;
                // When just counting, an entry with a proposal keeps what it showed before. An
                // entry without one is emptied below in either case.
                if (!inSetupAll) continue;
                suggestedSubsEntry[i]->Setup(found.coming, team.GetFootballer(leaving.footballerDatabaseID),
                                             reason);
                suggestedSubsEntry[i]->SetupPositionData(
                    GetPositionFromPositionId(formation, leaving.formationPosition), found.positionRating);
            }
        }
        if (found.leaving) continue;
        suggestedSubsEntry[i]->SetEmpty();
        // Has to follow SetEmpty, which switches the entry on.
        suggestedSubsEntry[i]->GetObject().SetActive(canChange); // else subsUsedUpContainer says it for all
    }
    SetActive(hasSubsToDoContainer, recommended > 0 && !IsLocked());
    GameUtility::SetTextOptional(recomendationsLabel, std::to_string(recommended));
}

// The footballer who should leave first, of those with a suitable substitute on the bench.
UIMatchScreenSuggestedSubsWidget::Suggestion
UIMatchScreenSuggestedSubsWidget::GetSuggestedSub(const Formation& inFormation,
                                                  const HighlightFrameData& inFrame, const Team& inTeam,
                                                  std::span<const GeneralPosition> inPositions) const {
    constexpr float goodFit = 0.9f;
    const MatchManager& match = CurrentMatch::Get();
    // The queue is fetched once for the whole search. A footballer counts as taken whether he is
    // to leave or to come on, so the same test serves for both sides below.
    auto isTaken = [&, queued = getQueued()](int32_t inId) {
        return inTeam.squadManager.IsInSubstitution(inId) ||
               std::ranges::any_of(queued, [&](const SubstitutionOrder* inOrder) {
                   return inOrder->targetDatabaseID == inId || inOrder->newDatabaseID == inId;
               });
    };
    Suggestion result;
    for (const FootballerController& controller :
         inFrame.footballers.at(static_cast<size_t>(match.GetTeamID(inTeam)))) {
        const PlayerData& data = controller.playerData;
        if (data.IsOutOfTheMatch() || isTaken(data.footballerDatabaseID)) continue;
        FootballerPosition place = GetPositionFromPositionId(inFormation, data.formationPosition);
        if (std::ranges::find(inPositions, GetGeneralPosition(place)) == inPositions.end()) continue;
        // The lowest worth wins, and on a tie the one found first stays. Since result is set only
        // once a suitable substitute was found, a weaker footballer without a replacement doesn't
        // push out a proposal that could be carried out.
        if (result.leaving && TeamIssuesHelper::GetWorth(match, inTeam, data) >=
                                  TeamIssuesHelper::GetWorth(match, inTeam, result.leaving->playerData))
            continue;
        // A footballer who plays well only makes room for one who is at least as good.
        bool isLow = TeamIssuesHelper::IsInLowForm(match, inTeam, data);
        // In good form with an overall of 70, he makes way for a 70 but not for a 69.
        int32_t least = isLow ? 0 : GetOverall(*inTeam.GetFootballer(data.footballerDatabaseID));
        // Anybody who can play there does better than a badly injured footballer.
        float leastFit = data.injury == PlayerData::Injury::Major ? 0 : goodFit;
        // The comparison with best is strict, so a rating of 0 is refused even where leastFit is
        // 0, and equal ratings keep the earlier substitute. Of 0.92, 0.95 and 0.95, the second is
        // chosen if all pass the other tests.
        float best = 0;
        for (const auto& substitute : inTeam.squadManager.GetMatchSubFootballers()) {
            bool canKeepGoal = substitute->GetData().Prefers(FootballerPosition::GoalKeeper);
            bool isInjured = substitute->GetUserData()->fitness == FootballerFitness::Injured;
            float rating = substitute->GetPositionRating(place);
            // A goalkeeper is replaced only by somebody who prefers that position, however high
            // the rating of others may be.
            if (isTaken(substitute->databaseId) || isInjured || (controller.IsGoalKeeper() && !canKeepGoal) ||
                rating < leastFit || rating <= best || GetOverall(*substitute) < least)
                continue;
            best = rating;
            // The pointer leads into the frame, so the caller must keep the frame alive while
            // using the suggestion, as Setup does.
            result = {&controller, substitute, rating};
        }
    }
    return result;
}

// The tapped entry stays as it is, so that no other proposal slips under the finger.
void UIMatchScreenSuggestedSubsWidget::ActivateEntry(UISuggestedSubEntry& ioEntry) {
    // Checked again at the tap, since the queue may have used up the last change after the entry
    // was drawn.
    if (!ioEntry.GetSub() || !CanChange()) return;
    ioEntry.OnConfirmSub();
    // Starts the interval anew. The tapped entry itself is replaced earlier, as IsOutdated reports
    // it once its animation has finished.
    mTime = CurrentMatch::Get().GetCurrentTime();
    // Follows the order, because the substitute who is now taken may have been proposed in another
    // line too.
    Setup(true, &ioEntry);
    OnOrder();
}

// One of them has been taken, or somebody has left the match meanwhile.
bool UIMatchScreenSuggestedSubsWidget::IsOutdated() const {
    FramePtr frame = CurrentMatch::Get().GetCurrentFrame();
    auto team = static_cast<int8_t>(CurrentMatch::Get().GetTeamID(CurrentMatch::Get().GetPlayerTeam()));
    return std::ranges::any_of(suggestedSubsEntry, [&](const auto& inEntry) {
        // Empty entries can't become outdated. Without a frame, only the finished animation
        // counts.
        if (!inEntry->GetTarget()) return false;
        const FootballerController* target =
            frame ? frame->GetFootballer({team, static_cast<int16_t>(inEntry->GetTarget()->databaseId)})
                  : nullptr;
        return inEntry->IsOnAnimationComplete() || (target && target->playerData.IsOutOfTheMatch());
    });
}

void UIMatchScreenSuggestedSubsWidget::OnUpdate() {
    constexpr float minutesWhenOpen = 5, minutesWhenClosed = 1;
    constexpr int32_t leftText = 10024603;
    // The lock and the remaining number are brought up to date before the early return below, so
    // they don't wait for the next refresh.
    SetActive(lockContainer, IsLocked());
    toggle->SetInteractable(!IsLocked());
    GameUtility::SetTextOptional(subsRemainingLabel,
                                 Localisation::Localise(leftText, {.intValue1 = GetSubsRemaining()}));
    bool isOpen = popoutContainer->IsActive();
    float now = CurrentMatch::Get().GetCurrentTime();
    // After a refresh at minute 30, a closed panel waits beyond minute 31 and an open one beyond
    // 35. Outdated entries cut that wait short, but only while the panel is open, where somebody
    // can see them.
    if (now - mTime <= (isOpen ? minutesWhenOpen : minutesWhenClosed) && !(isOpen && IsOutdated())) return;
    mTime = now;
    // Closed, this updates the number of advisable changes; the listener of the toggle fills the
    // entries on opening.
    Setup(isOpen);
}
