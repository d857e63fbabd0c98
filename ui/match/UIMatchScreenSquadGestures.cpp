// The squad panel of a match: what it shows, and the finger on it.

#include "Code/Criteria/StringVariableParser.h"
#include "app/AudioManager.h"
#include "app/Game.h"
#include "app/GameStateManager.h"
#include "app/UISetters.h"
#include "club/Team.h"
#include "data/Databases.h"
#include "data/FootballersDesignData.h"
#include "match/engine/SimDesignData.h"
#include "match/session/MatchManager.h"
#include "match/session/TacticsDatabases.h"
#include "match/simulation/HighlightFrameData.h"
#include "platform/ui/Animator.h"
#include "platform/ui/Interface.h"
#include "platform/ui/Rectangle.h"
#include "ui/club/UICohesionLinks.h"
#include "ui/club/UIPlayerDialogBox.h"
#include "ui/club/UISquadReserveListWidget.h"
#include "ui/framework/GridList.h"
#include "ui/framework/UINavigation.h"
#include "ui/match/CurrentMatch.h"
#include "ui/match/UIMatchScreenSquadWidget.h"
#include "ui/match/UIMatchScreenSuggestedSubsWidget.h"
#include "ui/match/UIQueuedOrderEntry.h"
#include "ui/shell/tutorial/TutorialManager.h"

using GameUtility::ForEach;
using GameUtility::SetActive;
using GameUtility::SetTextOptional;

namespace {

// Multiplied by the count of each trigger: 3 links send out 6 particles.
constexpr int32_t particlesPerLink = 2;

TutorialManager& Tutorial() { return *Game::instance->tutorialManager; }
// In this state a drag is limited to the footballers that the current tutorial step names, and
// ordinary taps are ignored.
bool IsTutorial() { return Game::instance->gameStateManager->GetState() == GameStateKind::NewGameState; }

}

// Display

void UIMatchScreenSquadWidget::UpdateFootballerData() {
    const Formation& formation = GetFormation();
    bool hasSwapped = false;
    // The slot indexes the cards, the squad and the marks alike, so their orders must agree.
    for (int32_t slot = 0; slot < std::ssize(pitchSquadEntries); slot++) {
        UISquadFootballerWidget& entry = *pitchSquadEntries[static_cast<size_t>(slot)];
        const FootballerPtr& footballer = mCurrentSquad.at(static_cast<size_t>(slot));
        // Must be read before Setup overwrites it, as the animation depends on the difference
        // between the old and the new footballer.
        FootballerPtr previous = entry.GetFootballer();
        entry.Setup(footballer, SquadList::StartingEleven, slot, &formation, {}, &mCurrentSquad);
        bool isComing = std::ranges::find(mInSubQueue, footballer) != mInSubQueue.end();
        SetActive(substitutionMarks.at(static_cast<size_t>(slot)), isComing);
        // The two marks exclude each other: coming on as a substitute takes precedence over other
        // orders for the same footballer.
        SetActive(swapMarks.at(static_cast<size_t>(slot)), !isComing && HasOrderForFootballer(footballer.get()));
        // Without a previous footballer the card is being filled for the first time, and nothing
        // has been swapped.
        if (!mPlaySwapAnimation || !previous || previous == footballer) continue;
        ForEach(entry.swapAnimator, [](Animator& animator) { animator.Play("Swap"); });
        hasSwapped = true;
    }
    if (hasSwapped) AudioManager::Get().Play(AudioManager::Sound::SubPlayer);
    // Valid for one refresh only; Drop sets it again for the next swap.
    mPlaySwapAnimation = false;
    if (cohesionLinks) cohesionLinks->Show(pitchSquadEntries, formation);
    reservePlayerList->Setup(mCurrentSubs);
    // Follows Setup of the bench, whose new cards would otherwise look available even for those
    // who went off.
    MarkBench();
    playerDialogBox->Refresh();
    // Comes after the loop over the cards, because the cohesion is summed from them.
    UpdateNumbers();
    UpdateQueuedOrders();
}

bool UIMatchScreenSquadWidget::IsSubbedOut(const UISquadFootballerWidget& inWidget) const {
    return std::ranges::find(mSubbedOutPlayers, inWidget.GetFootballer()) != mSubbedOutPlayers.end();
}

// Who goes off stays to be seen, but can't be picked up again. The list makes its cards anew for each line.
void UIMatchScreenSquadWidget::MarkBench() {
    constexpr float fadedOpacity = 0.4f;
    for (auto& entry : reservePlayerList->widgets) {
        bool isOff = IsSubbedOut(*entry);
        entry->canvasGroup->SetOpacity(isOff ? fadedOpacity : 1);
        // An available card that is being dragged keeps its pointer setting, since this runs in
        // each frame and would otherwise undo it during the drag.
        if (isOff || entry != mDraggingFootballerWidget) entry->canvasGroup->SetReceivesPointer(!isOff);
    }
}

// Cohesion is shown by itself and is also part of the team rating: 4 links with a modifier of 3
// give +12, and ratings of 780 then lead to 792.
void UIMatchScreenSquadWidget::UpdateNumbers() {
    int32_t links = 0, rating = 0;
    for (auto& entry : pitchSquadEntries)
        links += entry->ActiveCohesions();
    links *= PlayFabInterfaces::FootballersDesignData::Instance().cohesionModifier;
    for (const FootballerPtr& footballer : mCurrentSquad)
        if (footballer) rating += footballer->GetOverallForUI(OverallType::Database);
    if (mCohesion.SetTarget(links, cohesionAnimator))
        for (auto& [place, count] : mCohesionTriggers) {
            // A copy for each place, so that count and start point don't leak into the shared
            // settings. Without a cohesion label the target of those settings stays in use.
            TriggerInformation burst = cohesionParticleInformation;
            burst.burstParticleCount = particlesPerLink * count;
            burst.spawnTransform = place;
            if (!cohesion.empty()) burst.targetTransform = Rectangle::Of(cohesion.front()->GetObject());
            ForEach(UIManager::instance->navigation->particleWidget,
                    [&](UIParticleWidget& particles) { particles.TriggerParticlesGained(burst); });
        }
    // Cleared whether or not particles were sent, so that old triggers don't join the next change.
    mCohesionTriggers.clear();
    mTeamRating.SetTarget(rating + links, teamRatingAnimator);
    UpdateLabels();
}

// Step is called from OnUpdate too, which keeps the numbers moving between two changes of the
// squad.
void UIMatchScreenSquadWidget::UpdateLabels() {
    SetTextOptional(cohesion, "+" + mCohesion.Step());
    SetTextOptional(teamRating, mTeamRating.Step());
}

void UIMatchScreenSquadWidget::UpdateQueuedOrders() {
    SetActive(noOrdersContainer, mQueuedOrders.empty());
    SetActive(executionTimeLabel, !mQueuedOrders.empty());
    if (!queuedOrdersList) return;
    // Old entries are hidden first and taken up again one by one, so those beyond the length of
    // the queue stay hidden.
    queuedOrdersList->HideAllEntries();
    for (const OrderPtr& order : mQueuedOrders) {
        auto& entry = *queuedOrdersList->GetOrCreateNextItem<UIQueuedOrderEntry>();
        entry.Setup(order);
        entry.GetObject().SetActive(true);
    }
    constexpr int32_t fromMinuteText = 10008004;
    float minute = CurrentMatch::GetMinuteForUI(CurrentMatch::Get().GetCurrentTime() +
                                                SimDesignData::messageTimeOffset);
    // Localise takes no argument for the number, so it has to be in this static variable before
    // the call. Rounding up turns 70.2 into 71.
    StringVariableParser::intValue1 = static_cast<int32_t>(std::ceil(minute));
    SetTextOptional(executionTimeLabel, Localisation::Localise(fromMinuteText));
}

void UIMatchScreenSquadWidget::OnUpdate() {
    MatchManager& match = CurrentMatch::Get();
    const Interface* interface = Interface::Find();
    // If the release never reached the card, the drag would go on with no finger down. Once no
    // pointer is held, it is ended here as if the event had come, with the current pointer's id so
    // that the handler accepts it.
    if (mIsDragging && mDraggingFootballerWidget && interface && !interface->GetPointers().IsAnyHeld()) {
        mDraggingFootballerWidget->ForceEndDrag();
        OnFootballerInteraction(mCurrentPointerId, InteractionType::EndDrag, *mDraggingFootballerWidget, true);
    }
    // Tested again, because the step above may just have ended the drag. Holding a card near the
    // edge scrolls the bench to substitutes out of sight.
    if (mIsDragging && interface)
        reservePlayerList->ScrollAtEdge(interface->GetPointers().Position(mCurrentPointerId));
    MarkBench();
    UpdateLabels();
    suggestedSubs->OnUpdate();
    // When the pause time of the user's team has run out, the queued changes are applied without
    // waiting for a button.
    if (match.IsShowingLiveStatus() && match.GetPlayerPauseTimer01(match.GetTeamID(*mTeam)) <= 0)
        OnApplyChanges();
}

// The finger

void UIMatchScreenSquadWidget::OnFootballerInteraction(int32_t inPointerId, InteractionType inInteractionType,
                                                       UISquadFootballerWidget& inWidget,
                                                       bool inIgnoreTutorialBlockers) {
    // An id of -1 means that no pointer owns a drag, and events from each pointer are let in.
    // While pointer 0 drags, those of pointer 1 are dropped, so a second finger can't move or
    // release the card.
    if (!Game::IsActive() || (mCurrentPointerId >= 0 && inPointerId != mCurrentPointerId)) return;
    switch (inInteractionType) {
    case InteractionType::BeginDrag:
        if (!mIsDragging && !inWidget.IsEmptySlot()) BeginDrag(inPointerId, inWidget);
        break;
    case InteractionType::Drag:
        if (mIsDragging)
            Rectangle::Of(draggingFootballer->GetObject())
                .SetPosition(Interface::Get().GetPointers().Position(inPointerId));
        break;
    case InteractionType::PointerEnter:
        // A card becomes the target only if the exchange is allowed, which is why EndDrag doesn't
        // ask CanTake again.
        if (!mIsDragging || !CanTake(*mDraggingFootballerWidget, inWidget)) break;
        mTargetFootballer = inWidget;
        inWidget.Hightlight();
        break;
    case InteractionType::PointerExit:
        // Leaving the card forgets the target as well as its highlight; a release over empty space
        // then changes nothing.
        if (mIsDragging && mTargetFootballer) std::exchange(mTargetFootballer, nullptr)->Unhightlight();
        break;
    case InteractionType::EndDrag:
        EndDrag();
        break;
    case InteractionType::PointerClick:
        // A click during a drag isn't a tap. In the tutorial taps pass only if the caller sets
        // inIgnoreTutorialBlockers.
        if (mIsDragging || inWidget.IsEmptySlot() || (IsTutorial() && !inIgnoreTutorialBlockers)) break;
        // The toggle decides what a tap means: choosing two footballers to exchange, or opening
        // the details of one.
        if (swapToggle && swapToggle->Value())
            Pick(inWidget);
        else
            OpenDialog(inWidget);
        break;
    }
}

void UIMatchScreenSquadWidget::BeginDrag(int32_t inPointerId, UISquadFootballerWidget& inWidget) {
    const FootballerPtr& footballer = inWidget.GetFootballer();
    // Leaves before any state is set, so the Drag and EndDrag events that follow find no drag and
    // do no harm to the squad.
    if (IsTutorial() && footballer->databaseId != Tutorial().GetTargetFootballerIDForCurrentStep()) return;
    // Has to come before ShowFit, since dropping a picked card also resets the marks that ShowFit
    // sets.
    DropPicked();
    mDraggingFootballerWidget = inWidget;
    mCurrentPointerId = inPointerId;
    mIsDragging = true;
    const Formation& formation = GetFormation();
    // The card under the finger is a separate one, filled with the same footballer; the original
    // stays in its place and is merely marked as in hand.
    draggingFootballer->GetObject().SetActive(true);
    draggingFootballer->Setup(footballer, inWidget.GetSquadList(), inWidget.GetFormationSlot(), &formation, {},
                              &mCurrentSquad);
    Rectangle::Of(draggingFootballer->GetObject())
        .SetPosition(Interface::Get().GetPointers().Position(inPointerId));
    inWidget.SetInHand(true);
    ShowFit(inWidget);
}

void UIMatchScreenSquadWidget::ShowFit(const UISquadFootballerWidget& inWidget) {
    const FootballerPtr& footballer = inWidget.GetFootballer();
    const Formation& formation = GetFormation();
    bool isOnPitch = inWidget.GetSquadList() == SquadList::StartingEleven;
    // A substitute has no place in the formation, so -1 is passed for him.
    int32_t slot = isOnPitch ? inWidget.GetFormationSlot() : -1;
    for (auto& entry : pitchSquadEntries)
        entry->SetSwappablePosition(footballer.get(), inWidget.GetSquadList(), slot, formation);
    reservePlayerList->SetSwappablePosition(footballer.get(), inWidget.GetSquadList(), slot, formation);
}

// Two on the bench change nothing, who went off doesn't come back, and who has been sent off keeps no goal.
bool UIMatchScreenSquadWidget::CanTake(const UISquadFootballerWidget& inFrom,
                                       const UISquadFootballerWidget& inTo) const {
    // The empty slot is ruled out before the footballer is dereferenced below. For inFrom the
    // callers see to it: neither BeginDrag nor Pick is reached with an empty card.
    if (&inTo == &inFrom || &inTo == draggingFootballer.Find() || inTo.IsEmptySlot()) return false;
    if (IsSubbedOut(inFrom) || IsSubbedOut(inTo)) return false;
    const Footballer &dragged = *inFrom.GetFootballer(), &other = *inTo.GetFootballer();
    // The tutorial step names the one partner allowed, and the rules about bench and goal below
    // aren't consulted.
    if (IsTutorial()) return other.databaseId == Tutorial().GetFootballerToSwapIDForCurrentStep();
    bool isFromPitch = inFrom.GetSquadList() == SquadList::StartingEleven;
    bool isToPitch = inTo.GetSquadList() == SquadList::StartingEleven;
    if (!isFromPitch && !isToPitch) return false;
    if (!isFromPitch || !isToPitch) return true;
    // Slot 0 is the goal, and a swap could bring either footballer there. Someone sent off can
    // neither be moved from slot 6 to 0 nor be replaced in slot 6 by the goalkeeper who stands in
    // 0.
    return !(IsOutOfTheMatch(dragged) && inTo.GetFormationSlot() == 0) &&
           !(IsOutOfTheMatch(other) && inFrom.GetFormationSlot() == 0);
}

void UIMatchScreenSquadWidget::EndDrag() {
    // Both cards are copied and the result is worked out first, because ForgetDrag clears the
    // members. It runs before Drop, so the squad changes with no card in hand and no highlight
    // left.
    Ref<UISquadFootballerWidget> from = mDraggingFootballerWidget, to = mTargetFootballer;
    bool isDropped = mIsDragging && from && to && from->GetFootballer() != to->GetFootballer();
    ForgetDrag();
    if (isDropped) Drop(*from, *to);
}

// Also fit for the case that no drag was under way, as each card is tested before use. The id
// returns to -1, which lets the next pointer in.
void UIMatchScreenSquadWidget::ForgetDrag() {
    DropPicked();
    if (mTargetFootballer) mTargetFootballer->Unhightlight();
    if (mDraggingFootballerWidget) mDraggingFootballerWidget->SetInHand(false);
    mTargetFootballer = mDraggingFootballerWidget = nullptr;
    mIsDragging = false;
    mCurrentPointerId = -1;
    draggingFootballer->GetObject().SetActive(false);
    // Needed although DropPicked does the same, for that returns early if nothing was picked, as
    // is usual during a drag.
    for (auto& entry : pitchSquadEntries)
        entry->ResetSwappablePosition(false);
    reservePlayerList->ResetSwappablePosition(false);
}

void UIMatchScreenSquadWidget::Drop(const UISquadFootballerWidget& inFrom, const UISquadFootballerWidget& inTo) {
    FootballerPtr dragged = inFrom.GetFootballer(), target = inTo.GetFootballer();
    // Whichever way the card was dragged, the footballer on the pitch is the first argument and
    // the substitute the second.
    if (inTo.GetSquadList() != SquadList::StartingEleven) return Substitute(dragged, target);
    if (inFrom.GetSquadList() != SquadList::StartingEleven) return Substitute(target, dragged);
    QueueSwap(dragged->databaseId, target->databaseId);
    mPlaySwapAnimation = true;
    RecalculateData();
}

// The first tap picks a footballer up, the second says for whom.
void UIMatchScreenSquadWidget::Pick(UISquadFootballerWidget& inWidget) {
    // Remembered before DropPicked clears the member and takes away its highlight.
    Ref<UISquadFootballerWidget> picked = mPicked;
    DropPicked();
    // A second tap on the same card just puts it down.
    if (picked == &inWidget) return;
    // If the two can't be exchanged, the new card is picked instead: after tapping one substitute
    // and then another, the second one is waiting for a partner.
    if (picked && CanTake(*picked, inWidget)) return Drop(*picked, inWidget);
    mPicked = inWidget;
    ShowFit(inWidget);
    inWidget.Hightlight();
}

void UIMatchScreenSquadWidget::DropPicked() {
    // With nothing picked the marks are left untouched, so a call from elsewhere costs nothing.
    if (!mPicked) return;
    std::exchange(mPicked, nullptr)->Unhightlight();
    for (auto& entry : pitchSquadEntries)
        entry->ResetSwappablePosition(false);
    reservePlayerList->ResetSwappablePosition(false);
}

void UIMatchScreenSquadWidget::OpenDialog(const UISquadFootballerWidget& inWidget) {
    const FootballerPtr& footballer = inWidget.GetFootballer();
    auto place = std::ranges::find(mCurrentSquad, footballer);
    // The index in the squad doubles as the slot; a footballer from the bench isn't found and gets
    // -1.
    int32_t slot = place == mCurrentSquad.end() ? -1 : static_cast<int32_t>(place - mCurrentSquad.begin());
    playerDialogBox->Show(footballer, GetFormation(), mCurrentSquad, slot);
}

// Gives the outline of the card and not the card itself. The result is null if the footballer
// isn't on the pitch, so callers must test it; empty slots are passed over.
Rectangle* UIMatchScreenSquadWidget::FindUITransformForFootballerInPitch(int32_t inFootballerID) const {
    for (auto& entry : pitchSquadEntries)
        if (entry->GetFootballer() && entry->GetFootballer()->databaseId == inFootballerID)
            return &Rectangle::Of(entry->highlightOutline->GetObject());
    return nullptr;
}

Rectangle* UIMatchScreenSquadWidget::FindUITransformForFootballerInSubs(int32_t inFootballerID) const {
    auto* entry = reservePlayerList->FindFootballerWidget(inFootballerID);
    // Null if the bench has no card for this footballer, as in the search on the pitch.
    return entry ? &Rectangle::Of(entry->highlightOutline->GetObject()) : nullptr;
}
