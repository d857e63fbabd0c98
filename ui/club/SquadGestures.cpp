/*
 * Turns the pointer events of the cards into swaps, taps and highlights. Events from the pitch,
 * the bench and the card in hand all arrive in OnInteract, which lets one pointer at a time drag.
 * A drag goes from BeginDrag over a target to EndDrag, which either reports a drop or lets the
 * card glide home over the next updates. Two taps end in the same report. Dragging and gliding
 * share the card in hand, and dragging and tapping share the marks for who fits, so each gesture
 * clears the others before it begins.
 */
#include "ui/club/SquadGestures.h"

#include "career/Game.h"
#include "career/TutorialManager.h"
#include "club/Footballer.h"
#include "platform/base/Clock.h"
#include "platform/ui/Interface.h"
#include "ui/club/UISquadReserveListWidget.h"
#include "ui/framework/EasingUtility.h"
#include "ui/framework/UISetters.h"

namespace {

constexpr float returnSeconds = 0.18f;

TutorialManager& Tutorial() { return *Game::instance->tutorialManager; }

}

void SquadGestures::Start(Squad inSquad, Rules inRules) {
    mSquad = std::move(inSquad);
    mRules = std::move(inRules);
    // The listeners keep a pointer to this object, so it has to stay where it is for as long as
    // the cards can fire.
    auto interact = [this](int32_t pointer, InteractionType type, Card& card, bool ignoresTutorial) {
        OnInteract(pointer, type, card, ignoresTutorial);
    };
    for (auto& card : mSquad.eleven)
        card->OnInteract.ListenAlways(interact);
    mSquad.bench->OnFootballerInteract.ListenAlways(interact);
    mSquad.inHand->OnInteract.ListenAlways(interact);
    mSquad.inHand->GetObject().SetActive(false);
    GameUtility::AddOnValueChangedListener(mSquad.swapToggle, [this](bool) { DropPicked(); });
    // A pick on the pitch outlives a refill of the bench, whose cards are then marked again; a
    // pick on the bench ends with it.
    mSquad.bench->OnFilled.ListenAlways([this] {
        if (!mPicked) return;
        if (mPicked->GetSquadList() == SquadManager::SquadList::StartingEleven)
            ShowFit(*mPicked);
        else
            DropPicked();
    });
}

void SquadGestures::OnUpdate() {
    const Interface* interface = Interface::Find();
    // Ends a drag that is still on although no pointer is held any more, so that the card in hand
    // can't stay stuck on the screen.
    if (mIsDragging && mDragged && interface && !interface->GetPointers().IsAnyHeld()) {
        mDragged->ForceEndDrag();
        OnInteract(mPointerId, InteractionType::EndDrag, *mDragged, true);
    }
    // The drag is tested again because the block above may just have ended it, and the pointer
    // would then be -1.
    if (mIsDragging && interface) mSquad.bench->ScrollAtEdge(interface->GetPointers().Position(mPointerId));
    StepReturn();
}

void SquadGestures::OnInteract(int32_t inPointerId, InteractionType inType, Card& inCard,
                               bool inIgnoresTutorial) {
    // While pointer 0 drags, events from pointer 1 stop here. Between drags mPointerId is -1 and
    // lets every pointer through.
    if (!Game::IsActive() || (mPointerId >= 0 && inPointerId != mPointerId)) return;
    switch (inType) {
    case InteractionType::BeginDrag:
        if (!mIsDragging && !inCard.IsEmptySlot()) BeginDrag(inPointerId, inCard);
        break;
    case InteractionType::Drag:
        if (mIsDragging) HandPlace().SetPosition(Interface::Get().GetPointers().Position(inPointerId));
        break;
    case InteractionType::PointerEnter:
        if (!mIsDragging || !CanTake(*mDragged, inCard)) break;
        mTarget = inCard;
        inCard.Hightlight();
        break;
    case InteractionType::PointerExit:
        if (mIsDragging && mTarget) std::exchange(mTarget, nullptr)->Unhightlight();
        break;
    case InteractionType::EndDrag:
        EndDrag();
        break;
    case InteractionType::PointerClick:
        if (mIsDragging || inCard.IsEmptySlot() || (mRules.isGuided() && !inIgnoresTutorial)) break;
        if (mSquad.swapToggle && mSquad.swapToggle->Value())
            Pick(inCard);
        else
            mRules.onTap(inCard);
        break;
    }
}

bool SquadGestures::CanTake(const Card& inFrom, const Card& inTo) const {
    // The card in hand sends events like the others but is no place to drop on, and an empty slot
    // has nobody to swap.
    if (&inFrom == &inTo || &inTo == mSquad.inHand.Find() || inTo.IsEmptySlot()) return false;
    // In a guided step the tutorial's footballer is the sole target, and the screen's own rule
    // isn't asked.
    if (mRules.isGuided())
        return inTo.GetFootballer()->databaseId == Tutorial().GetFootballerToSwapIDForCurrentStep();
    return mRules.canTake(inFrom, inTo);
}

// Dragging

Rectangle& SquadGestures::HandPlace() const { return Rectangle::Of(mSquad.inHand->GetObject()); }

void SquadGestures::BeginDrag(int32_t inPointerId, Card& inCard) {
    const auto& footballer = inCard.GetFootballer();
    if (mRules.isGuided() && footballer->databaseId != Tutorial().GetTargetFootballerIDForCurrentStep())
        return;
    // Both calls come before the new drag is set up: DropPicked takes off the marks that ShowFit
    // sets below, and EndReturn hides the card in hand that is about to be shown.
    DropPicked();
    EndReturn();
    mDragged = inCard;
    mPointerId = inPointerId;
    mIsDragging = true;
    inCard.SetInHand(true);
    mSquad.inHand->GetObject().SetActive(true);
    mSquad.inHand->Setup(footballer, inCard.GetSquadList(), inCard.GetFormationSlot(), &mRules.getFormation(),
                         {}, mRules.getEleven());
    HandPlace().SetPosition(Interface::Get().GetPointers().Position(inPointerId));
    ShowFit(inCard);
}

void SquadGestures::EndDrag() {
    // The two cards are copied because ForgetDrag clears the members. It runs before onDrop, so
    // the screen can refill the cards without a drag still pointing at them.
    Ref<Card> from = mDragged, to = mTarget;
    bool wasDragging = mIsDragging;
    ForgetDrag();
    if (!wasDragging || !from) return;
    if (to && to->GetFootballer() != from->GetFootballer())
        mRules.onDrop(*from, *to);
    else
        StartReturn(*from);
}

void SquadGestures::Drop(int32_t inComingID, int32_t inStarterID) {
    // Doesn't ask canTake. If either of the two can't be found, nothing happens.
    Card *coming = mSquad.bench->FindFootballerWidget(inComingID), *starter = FindOnPitch(inStarterID);
    if (coming && starter) mRules.onDrop(*coming, *starter);
}

void SquadGestures::ForgetDrag() {
    if (mTarget) mTarget->Unhightlight();
    if (mDragged) mDragged->SetInHand(false);
    mTarget = mDragged = nullptr;
    mIsDragging = false;
    mPointerId = -1;
    mSquad.inHand->GetObject().SetActive(false);
    ResetFit();
}

void SquadGestures::Forget() {
    if (!mSquad.inHand) return; // nobody has looked at the squad yet
    DropPicked();
    EndReturn();
    ForgetDrag();
}

void SquadGestures::StartReturn(Card& inHome) {
    mReturningTo = inHome;
    // The card in hand was hidden by ForgetDrag but not moved, so the glide begins where the
    // finger let go.
    mReturnStart = HandPlace().Position();
    mReturnTimer = 0;
    inHome.SetInHand(true);
    mSquad.inHand->GetObject().SetActive(true);
}

void SquadGestures::StepReturn() {
    if (!mReturningTo) return;
    mReturnTimer += Clock::UnscaledFrameSeconds();
    if (mReturnTimer >= returnSeconds) return EndReturn();
    // After 0.09 of the 0.18 seconds the share is 0.5 and the card is halfway. The home position
    // is read again each frame, so the glide still ends there if that card moves.
    float share =
        EasingUtility::EaseByType(EasingUtility::Easing::InOutCubic, 0, 1, mReturnTimer / returnSeconds);
    glm::vec2 home = Rectangle::Of(mReturningTo->GetObject()).Position();
    HandPlace().SetPosition(mReturnStart + (home - mReturnStart) * share);
}

void SquadGestures::EndReturn() {
    if (!mReturningTo) return;
    std::exchange(mReturningTo, nullptr)->SetInHand(false);
    mSquad.inHand->GetObject().SetActive(false);
}

// Two taps

void SquadGestures::Pick(Card& inCard) {
    // Kept in a local because DropPicked clears the member. A second tap on the same card just
    // unselects it, one on a card that can take the first swaps them, and one on any other card
    // makes that the new first pick.
    Ref<Card> picked = mPicked;
    DropPicked();
    if (picked == &inCard) return;
    if (picked && CanTake(*picked, inCard)) return mRules.onDrop(*picked, inCard);
    mPicked = inCard;
    ShowFit(inCard);
    inCard.Hightlight();
}

void SquadGestures::DropPicked() {
    if (!mPicked) return;
    std::exchange(mPicked, nullptr)->Unhightlight();
    ResetFit();
}

// Marking who would fit

void SquadGestures::ShowFit(const Card& inCard) {
    const Footballer* footballer = inCard.GetFootballer().get();
    const Formation& formation = mRules.getFormation();
    SquadManager::SquadList list = inCard.GetSquadList();
    // A slot counts on the pitch alone; from the bench it is passed as -1.
    int32_t slot = list == SquadManager::SquadList::StartingEleven ? inCard.GetFormationSlot() : -1;
    for (auto& card : mSquad.eleven)
        card->SetSwappablePosition(footballer, list, slot, formation);
    mSquad.bench->SetSwappablePosition(footballer, list, slot, formation);
}

void SquadGestures::ResetFit() {
    for (auto& card : mSquad.eleven)
        card->ResetSwappablePosition(true);
    mSquad.bench->ResetSwappablePosition(true);
}

SquadGestures::Card* SquadGestures::FindOnPitch(int32_t inFootballerID) const {
    for (auto& card : mSquad.eleven)
        if (card->GetFootballer() && card->GetFootballer()->databaseId == inFootballerID) return card.Find();
    return nullptr;
}

Rectangle* SquadGestures::FindOutlineOnPitch(int32_t inFootballerID) const {
    const Card* card = FindOnPitch(inFootballerID);
    return card ? &Rectangle::Of(card->highlightOutline->GetObject()) : nullptr;
}

Rectangle* SquadGestures::FindOutlineOnBench(int32_t inFootballerID) const {
    const Card* card = mSquad.bench->FindFootballerWidget(inFootballerID);
    return card ? &Rectangle::Of(card->highlightOutline->GetObject()) : nullptr;
}
