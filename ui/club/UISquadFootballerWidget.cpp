/*
 * Fills a squad card and turns touches on it into events. The shorter Setup methods look up list
 * and slot and end in the long one, which notes the old state, resets the card, fills it and
 * compares its links with those before. Pointer handlers report through OnInteract and leave it to
 * the listener what a drag or click leads to. Marking and dragging change only how the card looks
 * and whether it takes touches, not its footballer.
 */
#include "ui/club/UISquadFootballerWidget.h"

#include "career/Game.h"
#include "career/GameStateManager.h"
#include "career/TutorialManager.h"
#include "club/CohesionData.h"
#include "club/PlayerVAV.h"
#include "club/Team.h"
#include "match/session/MatchManager.h"
#include "platform/ui/Animator.h"
#include "platform/ui/ScrollView.h"
#include "ui/club/UIPlayerData.h"
#include "ui/framework/UISetters.h"

#include <glm/common.hpp>

COMPONENT_TYPE(UISquadFootballerWidget)

namespace {

// Without a game there is no tutorial either, so this can be asked at any time. GetShownTeam, in
// contrast, needs the game to exist.
bool IsTutorialShowing() { return Game::instance && Game::instance->tutorialManager->IsAnyTutorialShowing(); }

// The user's club, except in the match that the tutorial begins with.
Team& GetShownTeam() {
    Game& game = *Game::instance;
    bool isFirstMatch = game.matchManager->IsActive() &&
                        game.gameStateManager->GetState() == GameStateManager::State::NewGameState;
    return isFirstMatch ? game.matchManager->GetPlayerTeam() : *game.player->GetTeam();
}

void Play(const Ref<Animator>& inAnimator, std::string_view inState) {
    // The animator is optional, and one that is switched off isn't told to play.
    if (inAnimator && inAnimator->IsOn()) inAnimator->Play(inState);
}

}

void UISquadFootballerWidget::Setup(const FootballerPtr& inFootballer) {
    // The footballer mustn't be null here, unlike in the long Setup, because his slot is read from
    // his user data. As no formation is passed, slotPositions stays empty.
    Setup(inFootballer, GetShownTeam().squadManager.GetFootballerSquadList(inFootballer.get()),
          inFootballer->GetUserData()->fPosID, nullptr);
}

void UISquadFootballerWidget::Setup(const FootballerPtr& inFootballer, GeneralPosition inGeneralPosition) {
    Setup(inFootballer, GetShownTeam().squadManager.GetFootballerSquadList(inFootballer.get()),
          inFootballer->GetUserData()->fPosID, nullptr, inFootballer->GetSortedPositions(inGeneralPosition));
}

void UISquadFootballerWidget::Setup(const FootballerPtr& inFootballer, SquadList inSquadList,
                                    int32_t inFormationSlot, const Formation* inFormation,
                                    const Positions& inPositions,
                                    const SquadManager::Eleven* inStartingEleven) {
    // Both have to be read before ResetData, which clears the footballer and switches the links
    // off.
    FootballerPtr previous = mFootballer;
    int32_t previousCohesions = ActiveCohesions();
    // True only if somebody else takes over a filled place in the eleven. Filling an empty card or
    // showing the same footballer again doesn't count.
    bool hasChanged = inFootballer && previous && inSquadList == SquadList::StartingEleven &&
                      previous->databaseId != inFootballer->databaseId;
    ResetData();

    mFootballer = inFootballer;
    mSquadList = inSquadList;
    mFormationSlot = inFormationSlot;
    // The team's formation stands in so that links can be found. playerData and slotPositions get
    // inFormation itself, and so no position if it is null.
    mFormation = inFormation ? inFormation : GetShownTeam().GetFormation();
    if (mFootballer && playerData)
        playerData->Setup(mFootballer, {.formation = inFormation,
                                        .formationPosition = inFormationSlot,
                                        .positions = inPositions,
                                        .startingEleven = inStartingEleven});
    GameUtility::SetTextOptional(slotPositions,
                                 inFormation && inFormationSlot >= 0
                                     ? Footballer::GetFootballerPositionShortHand(
                                           GetPositionFromPositionId(*inFormation, inFormationSlot))
                                     : "");

    FindCohesions(inStartingEleven, previous != nullptr, hasChanged);
    // Says nothing the first time a card is filled. A pro who had one link and now has two goes
    // from 2 to 4, so 2 is reported.
    if (previous && ActiveCohesions() > previousCohesions)
        OnNewCohesions(*this, ActiveCohesions() - previousCohesions);

    GameUtility::SetActive(mainContainers, mFootballer != nullptr);
    GameUtility::SetActive(emptyContainers, !mFootballer);
    GameUtility::SetActive(suspendedContainer, false);
    GameUtility::SetActive(injuredContainer, false);
}

void UISquadFootballerWidget::FindCohesions(const SquadManager::Eleven* inStartingEleven, bool inWasShown,
                                            bool inHasChanged) {
    // Leaving here keeps both links off, as ResetData left them: for an empty card, a footballer
    // without a team or a slot, and one who prefers to keep goal.
    if (!mFootballer || !mFootballer->GetTeam() || mFormationSlot < 0 ||
        mFootballer->GetData().Prefers(FootballerPosition::GoalKeeper))
        return;
    const SquadManager& squad = GetShownTeam().squadManager;
    // A caller can pass an eleven that differs from the squad's own, and the links are then found
    // in that one.
    CohesionData cohesion =
        squad.GetCohesionData(*mFootballer, *mFormation, mFormationSlot,
                              inStartingEleven ? *inStartingEleven : squad.GetStartingEleven(), -1);
    auto take = [&](Link& link, const FootballerPtr& neighbour, Cohesion side) {
        link.isActive = neighbour != nullptr;
        // Pulses only on a card that already showed somebody, if he or his neighbour is new. It
        // must be checked before link.footballer is overwritten, as that still holds the neighbour
        // from last time.
        if (neighbour && inWasShown && (inHasChanged || neighbour != link.footballer) && playerData)
            playerData->PulseCohesion(side);
        link.footballer = neighbour;
    };
    take(mLeft, cohesion.leftFootballer, Cohesion::Left);
    take(mRight, cohesion.rightFootballer, Cohesion::Right);
}

int32_t UISquadFootballerWidget::ActiveCohesions() const {
    int32_t links = (mLeft.isActive ? 1 : 0) + (mRight.isActive ? 1 : 0);
    // With neighbours linked on both sides this gives 2, or 4 for a pro. An empty card has no
    // doubling.
    return mFootballer && mFootballer->IsProFootballer() ? 2 * links : links;
}

void UISquadFootballerWidget::ResetData() {
    mLeft.isActive = mRight.isActive = false;
    mFootballer = nullptr;
    // Only undone where a mark was set. The false leaves the receiving of touches alone, so a
    // reset in the middle of a drag doesn't make the card in the hand touchable.
    if (!mInSwappablePosition) ResetSwappablePosition(false);
    if (mHighlighting) Unhightlight();
    // On even though the card is now empty. Setup corrects this at its end by whether there is a
    // footballer.
    GameUtility::SetActive(mainContainers, true);
    GameUtility::SetActive(draggingContainers, false);
}

void UISquadFootballerWidget::Step() {
    if (mFootballer && playerData) playerData->UpdateUIPlayerData();
}

// Marking who would fit

void UISquadFootballerWidget::SetSwappablePosition(const Footballer* inTargetFootballer,
                                                   SquadList inSquadList, int32_t inOriginatingSlot,
                                                   const Formation& inFormation) {
    if (!inTargetFootballer) return;
    // The order of the cases matters. An empty card is bad unless inSquadList is Reserves; then
    // its slot is judged like a filled one. A card with a slot rates the dragged footballer for
    // it, a card without one rates its own footballer for the slot the other comes from. If
    // neither has a slot, nothing can fit badly and the result is good.
    if (!mFootballer && inSquadList != SquadList::Reserves)
        HighlightSwappablePositions(ResultQuality::Bad);
    else if (mFormationSlot >= 0)
        HighlightSwappablePositions(GetPreferedPositionResult(
            inTargetFootballer, GetPositionFromPositionId(inFormation, mFormationSlot)));
    else if (inOriginatingSlot >= 0 && mFootballer)
        HighlightSwappablePositions(GetPreferedPositionResult(
            mFootballer.get(), GetPositionFromPositionId(inFormation, inOriginatingSlot)));
    else
        HighlightSwappablePositions(ResultQuality::Good);
}

void UISquadFootballerWidget::HighlightSwappablePositions(ResultQuality inQuality) {
    if (!selectionAnimator) return;
    // Only Good keeps the positions visible; each other quality swaps them for the containers
    // shown during a drag.
    mInSwappablePosition = inQuality == ResultQuality::Good;
    GameUtility::SetCanvasGroupAlpha(positionCanvasGroups, mInSwappablePosition ? 1 : 0);
    GameUtility::SetActive(containersForWhenDraggingAPlayer, !mInSwappablePosition);
}

void UISquadFootballerWidget::ResetSwappablePosition(bool inResetBlockFlag) {
    mInSwappablePosition = true;
    GameUtility::SetCanvasGroupAlpha(positionCanvasGroups, 1);
    GameUtility::SetActive(containersForWhenDraggingAPlayer, false);
    if (inResetBlockFlag) canvasGroup->SetReceivesPointer(true);
}

void UISquadFootballerWidget::Hightlight() {
    // Remembered so that ResetData can stop the jiggling when the card gets another footballer.
    mHighlighting = true;
    Play(selectionAnimator, "Jiggle");
    GameUtility::SetCanvasGroupAlpha(highlightOutline, 1);
}

void UISquadFootballerWidget::Unhightlight() {
    mHighlighting = false;
    Play(selectionAnimator, "Idle");
    GameUtility::SetCanvasGroupAlpha(highlightOutline, 0);
}

// Touches

void UISquadFootballerWidget::SetInHand(bool inIsInHand) {
    GameUtility::SetActive(mainContainers, !inIsInHand && mFootballer);
    GameUtility::SetActive(draggingContainers, inIsInHand);
    // PointerLeft reads this to recognise the card in the hand, so it has to be restored when the
    // drag ends.
    canvasGroup->SetReceivesPointer(!inIsInHand);
    if (!inIsInHand) Play(selectionAnimator, "Idle");
}

void UISquadFootballerWidget::Interact(const PointerEvent& inEvent, InteractionType inType) {
    OnInteract(inEvent.pointer, inType, *this, false);
}

bool UISquadFootballerWidget::TakesDrag(const PointerEvent& inEvent) {
    // In a tutorial the bench doesn't get the drag, however flat. DragStarted then decides whether
    // this footballer may be moved.
    if (IsTutorialShowing()) return true;
    // A flat drag scrolls the bench, if that has more cards than fit. But a drag from the bench to the far
    // side of the pitch is rather flat, too, and has to pick up the card.
    constexpr float flattestWay = 0.4f;
    const auto* bench = GetObject().FindAbove<ScrollView>();
    glm::vec2 way = glm::abs(inEvent.position - inEvent.pressedAt);
    // With 100 units across, 30 up or down leave the drag to the bench (30 is less than 40), while
    // 50 pick up the card. Off the bench, or if all its cards fit, each direction picks up.
    return !bench || bench->Content().Width() <= bench->Viewport().Width() || way.y > flattestWay * way.x;
}

void UISquadFootballerWidget::DragStarted(const PointerEvent& inEvent) {
    if (!mFootballer) return;
    // During a tutorial only the footballer its current step asks for can be picked up. For others
    // the card stays in place and no BeginDrag is sent.
    if (IsTutorialShowing() &&
        mFootballer->databaseId != Game::instance->tutorialManager->GetTargetFootballerIDForCurrentStep())
        return;
    SetInHand(true);
    Interact(inEvent, InteractionType::BeginDrag);
}

void UISquadFootballerWidget::Dragged(const PointerEvent& inEvent) {
    Interact(inEvent, InteractionType::Drag);
}

void UISquadFootballerWidget::DragEnded(const PointerEvent& inEvent) {
    // Put back before the listener is told, so that whatever it then does to the card, such as a
    // new Setup, isn't overwritten.
    SetInHand(false);
    Interact(inEvent, InteractionType::EndDrag);
}

void UISquadFootballerWidget::PointerEntered(const PointerEvent& inEvent) {
    Interact(inEvent, InteractionType::PointerEnter);
}

void UISquadFootballerWidget::PointerLeft(const PointerEvent& inEvent) {
    if (!canvasGroup->ReceivesPointer()) return; // it is the one in the hand
    Play(selectionAnimator, "Idle");
    Interact(inEvent, InteractionType::PointerExit);
}

void UISquadFootballerWidget::PointerClicked(const PointerEvent& inEvent) {
    Interact(inEvent, InteractionType::PointerClick);
}
