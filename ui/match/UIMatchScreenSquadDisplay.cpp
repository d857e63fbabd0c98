// The squad panel of a match: what it shows, and who may change places with whom.

#include "career/Game.h"
#include "club/Team.h"
#include "data/Databases.h"
#include "data/FootballersDesignData.h"
#include "match/engine/HighlightFrameData.h"
#include "match/engine/SimDesignData.h"
#include "match/session/MatchManager.h"
#include "platform/base/Clock.h"
#include "platform/ui/Animator.h"
#include "platform/ui/Rectangle.h"
#include "ui/club/UICohesionLinks.h"
#include "ui/club/UIPlayerDialogBox.h"
#include "ui/club/UISquadReserveListWidget.h"
#include "ui/framework/AudioManager.h"
#include "ui/framework/GridList.h"
#include "ui/framework/UISetters.h"
#include "ui/match/CurrentMatch.h"
#include "ui/match/UIMatchScreenSquadWidget.h"
#include "ui/match/UIMatchScreenSuggestedSubsWidget.h"
#include "ui/match/UIQueuedOrderEntry.h"

#include <ranges>

using GameUtility::ForEach;
using GameUtility::SetActive;
using GameUtility::SetTextOptional;

namespace {

constexpr float fadedOpacity = 0.4f; // of footballers who don't play any more

}

// Display

void UIMatchScreenSquadWidget::UpdateFootballerData() {
    mGestures.DropPicked(); // the card may show another footballer now
    const Formation& formation = GetFormation();
    bool hasSwapped = false;
    // One index serves the cards, the squad and both lists of marks, so they must have the same
    // order and the lists read with at() must be at least as long as the cards.
    for (int32_t slot = 0; slot < std::ssize(pitchSquadEntries); slot++) {
        UISquadFootballerWidget& entry = *pitchSquadEntries[static_cast<size_t>(slot)];
        const FootballerPtr& footballer = mCurrentSquad.at(static_cast<size_t>(slot));
        // Read before Setup, which gives the card its new footballer; afterwards there would be no
        // change to detect.
        FootballerPtr previous = entry.GetFootballer();
        entry.Setup(footballer, SquadList::StartingEleven, slot, &formation, {}, &mCurrentSquad);
        entry.canvasGroup->SetOpacity(footballer && IsOutOfTheMatch(*footballer) ? fadedOpacity : 1);
        bool isComing = std::ranges::find(mInSubQueue, footballer) != mInSubQueue.end();
        SetActive(substitutionMarks.at(static_cast<size_t>(slot)), isComing);
        // A footballer who is coming on shows the substitution mark alone, even if he has another
        // order as well.
        SetActive(swapMarks.at(static_cast<size_t>(slot)),
                  !isComing && HasOrderForFootballer(footballer.get()));
        // A card that was empty before doesn't play the animation, so the first filling of the
        // pitch stays quiet.
        if (!mPlaySwapAnimation || !previous || previous == footballer) continue;
        ForEach(entry.swapAnimator, [](Animator& animator) { animator.Play("Swap"); });
        hasSwapped = true;
    }
    // One sound for the whole change, however many cards moved.
    if (hasSwapped) AudioManager::Get().Play(AudioManager::Sound::SubPlayer);
    // Drop asks for the animation once; without the reset, each later refresh that changes a card
    // would play it too.
    mPlaySwapAnimation = false;
    if (cohesionLinks) cohesionLinks->Show(pitchSquadEntries, formation);
    reservePlayerList->Setup(mCurrentSubs);
    // Has to follow Setup of the list, because new cards don't know who went off.
    MarkBench();
    playerDialogBox->Refresh();
    UpdateNumbers();
    UpdateQueuedOrders();
}

// Compares footballers and not cards, since a card may be replaced while the footballer stays off.
bool UIMatchScreenSquadWidget::IsSubbedOut(const UISquadFootballerWidget& inWidget) const {
    return std::ranges::find(mSubbedOutPlayers, inWidget.GetFootballer()) != mSubbedOutPlayers.end();
}

// Footballers who go off stay visible, but can't be dragged any more. Repeated in each frame, because the
// list makes new cards for each line of the team.
void UIMatchScreenSquadWidget::MarkBench() {
    for (auto& entry : reservePlayerList->widgets) {
        bool isOff = IsSubbedOut(*entry);
        entry->canvasGroup->SetOpacity(isOff ? fadedOpacity : 1);
        // The card in the hand is left alone while its footballer is available, so that this pass
        // doesn't switch its pointer back on in the middle of a drag. One who went off is blocked
        // in either case.
        if (isOff || entry != mGestures.GetDragged()) entry->canvasGroup->SetReceivesPointer(!isOff);
    }
}

// The team rating includes the cohesion. If the cards report 5 active links in total, the modifier
// is 2 and the ratings add up to 800, the labels head for +10 and 810.
void UIMatchScreenSquadWidget::UpdateNumbers() {
    int32_t links = 0, rating = 0;
    for (auto& entry : pitchSquadEntries)
        links += entry->ActiveCohesions();
    links *= PlayFabInterfaces::FootballersDesignData::Instance().cohesionModifier;
    // Empty places add nothing to the sum.
    for (const FootballerPtr& footballer : mCurrentSquad)
        if (footballer) rating += footballer->GetOverallForUI(OverallType::Database);
    if (mCohesion.SetTarget(links, cohesionAnimator) && !cohesion.empty())
        UICohesionLinks::FlyTo(Rectangle::Of(cohesion.front()->GetObject()), mCohesionTriggers,
                               cohesionParticleInformation, mCohesion);
    // Emptied even if nothing flew, or the triggers of this change would be shown again with the
    // next one.
    mCohesionTriggers.clear();
    mTeamRating.SetTarget(rating + links, teamRatingAnimator);
    UpdateLabels();
}

// Called in each frame as well as after a change, because Step supplies the number to show on the
// way to the target.
void UIMatchScreenSquadWidget::UpdateLabels() {
    SetTextOptional(cohesion, "+" + mCohesion.Step());
    SetTextOptional(teamRating, mTeamRating.Step());
}

void UIMatchScreenSquadWidget::UpdateQueuedOrders() {
    SetActive(noOrdersContainer, mQueuedOrders.empty());
    // Substitutions wait for a set piece, whenever that comes.
    bool isTimed = std::ranges::any_of(mQueuedOrders, [](const OrderPtr& order) {
        return IsBreak() || !dynamic_cast<const SubstitutionOrder*>(order.get());
    });
    SetActive(executionTimeLabel, isTimed);
    if (!queuedOrdersList) return;
    // Entries are hidden and then reused, so a shorter queue leaves no old lines in sight.
    queuedOrdersList->HideAllEntries();
    for (const OrderPtr& order : std::views::reverse(mQueuedOrders)) { // the newest one is in sight
        auto& entry = *queuedOrdersList->GetOrCreateNextItem<UIQueuedOrderEntry>();
        entry.Setup(order);
        entry.GetObject().SetActive(true);
    }
    constexpr int32_t fromMinuteText = 10008004;
    float minute =
        CurrentMatch::GetMinuteForUI(CurrentMatch::Get().GetCurrentTime() + SimDesignData::messageTimeOffset);
    // The minute is rounded up, so the label doesn't name one that is already running: 62.1 is
    // shown as 63.
    SetTextOptional(
        executionTimeLabel,
        Localisation::Localise(fromMinuteText, {.intValue1 = static_cast<int32_t>(std::ceil(minute))}));
}

void UIMatchScreenSquadWidget::OnUpdate() {
    MatchManager& match = CurrentMatch::Get();
    // The gestures go first, so that MarkBench sees which card is being dragged in this frame.
    mGestures.OnUpdate();
    MarkBench();
    UpdateLabels();
    FollowOrders();
    suggestedSubs->OnUpdate();
    // The break has its own time limit.
    if (match.IsShowingLiveStatus() && !IsBreak() &&
        match.GetPlayerPauseTimer01(match.GetTeamID(*mTeam)) <= 0)
        OnApplyChanges();
}

// Dragging and tapping

// Two substitutes can't change places, a footballer who went off doesn't come back, and one who has been sent
// off can't be put in goal.
bool UIMatchScreenSquadWidget::CanTake(const UISquadFootballerWidget& inFrom,
                                       const UISquadFootballerWidget& inTo) const {
    if (IsSubbedOut(inFrom) || IsSubbedOut(inTo)) return false;
    // Both cards must hold a footballer here, as the pointers are dereferenced without a test.
    const Footballer &dragged = *inFrom.GetFootballer(), &other = *inTo.GetFootballer();
    bool isFromPitch = inFrom.GetSquadList() == SquadList::StartingEleven;
    bool isToPitch = inTo.GetSquadList() == SquadList::StartingEleven;
    if (!isFromPitch && !isToPitch) return false;
    // With one card on the pitch and one on the bench it is a substitution, and the rule about the
    // goal below isn't applied.
    if (!isFromPitch || !isToPitch) return true;
    // A swap moves both footballers, so both directions are tested. Slot 0 is the goal: someone
    // sent off in slot 4 can't be dragged there, nor can the goalkeeper be dragged onto slot 4.
    return !(IsOutOfTheMatch(dragged) && inTo.GetFormationSlot() == 0) &&
           !(IsOutOfTheMatch(other) && inFrom.GetFormationSlot() == 0);
}

void UIMatchScreenSquadWidget::Drop(const UISquadFootballerWidget& inFrom,
                                    const UISquadFootballerWidget& inTo) {
    FootballerPtr dragged = inFrom.GetFootballer(), target = inTo.GetFootballer();
    // Substitute gets the footballer from the pitch first and the one from the bench second,
    // whichever of them was dragged. Two cards from the bench would break this order; CanTake
    // refuses them.
    if (inTo.GetSquadList() != SquadList::StartingEleven) return Substitute(dragged, target);
    if (inFrom.GetSquadList() != SquadList::StartingEleven) return Substitute(target, dragged);
    QueueSwap(dragged->databaseId, target->databaseId);
    // UpdateFootballerData reads and clears this, so it must be set before the new squad is shown.
    mPlaySwapAnimation = true;
    RecalculateData();
}

void UIMatchScreenSquadWidget::OpenDialog(const UISquadFootballerWidget& inWidget) {
    constexpr double doubleTap = 0.4; // seconds: the second tap was meant for the button that led here
    // With the panel opened at 100.0, a tap at 100.3 is ignored and one at 100.5 opens the dialog.
    if (Clock::RealSeconds() - mOpenedAt < doubleTap) return;
    const FootballerPtr& footballer = inWidget.GetFootballer();
    auto place = std::ranges::find(mCurrentSquad, footballer);
    // The slot is the index in the current squad; -1 stands for a footballer who isn't in it, such
    // as a substitute.
    int32_t slot = place == mCurrentSquad.end() ? -1 : static_cast<int32_t>(place - mCurrentSquad.begin());
    playerDialogBox->Show(footballer, GetFormation(), mCurrentSquad, slot);
}
