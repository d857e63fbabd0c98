#pragma once

#include "club/FormationFit.h"
#include "club/SquadManager.h"
#include "platform/ui/Pointer.h"

class Animator;
class Image;
class Label;
class OpacityGroup;
class UIPlayerData;

// The card of one footballer in a squad: on the pitch, on the bench, or in the hand while he is dragged. It
// tells its screen what the finger does with it, and shows how well somebody else would fit in his place.
class UISquadFootballerWidget : public Component,
                                public ClickHandler,
                                public DragHandler,
                                public HoverHandler {
public:
    CLASS_ENUM(InteractionType, BeginDrag, Drag, EndDrag, PointerEnter, PointerClick, PointerExit)

    COMPONENT(UISquadFootballerWidget, Component, playerData, slotPositions, mainContainers, emptyContainers,
              draggingContainers, suspendedContainer, injuredContainer, swapAnimator, selectionAnimator,
              highlightOutline, positionCanvasGroups, containersForWhenDraggingAPlayer, canvasGroup)

    Ref<UIPlayerData> playerData;
    std::vector<Ref<Label>> slotPositions;                    // what his place on the pitch is called
    std::vector<Ref<Object>> mainContainers, emptyContainers; // with a footballer, and without
    std::vector<Ref<Object>> draggingContainers;              // while he is in the hand
    Ref<Object> suspendedContainer, injuredContainer;         // always hidden
    Ref<Animator> swapAnimator; // played by the screen when another footballer comes in
    Ref<Animator> selectionAnimator;
    Ref<OpacityGroup> highlightOutline;                  // shown on the card that would take the drop
    std::vector<Ref<OpacityGroup>> positionCanvasGroups; // hidden where the dragged footballer fits badly
    std::vector<Ref<Object>> containersForWhenDraggingAPlayer; // shown instead
    Required<OpacityGroup> canvasGroup;                        // of the whole card

    using FootballerPtr = SquadManager::FootballerPtr;
    using SquadList = SquadManager::SquadList;
    using Positions = std::vector<FootballerPosition>;

    // By default in the squad's own eleven. Without a formation he isn't shown in a position of it.
    void Setup(const FootballerPtr& inFootballer, SquadList inSquadList, int32_t inFormationSlot,
               const Formation* inFormation, const Positions& inPositions = {},
               const SquadManager::Eleven* inStartingEleven = nullptr);
    void Setup(const FootballerPtr& inFootballer); // where he is in his squad
    void Setup(const FootballerPtr& inFootballer, GeneralPosition inGeneralPosition); // these positions first
    void ResetData();

    const FootballerPtr& GetFootballer() const { return mFootballer; }
    bool IsEmptySlot() const { return !mFootballer; }
    SquadList GetSquadList() const { return mSquadList; }
    int32_t GetFormationSlot() const { return mFormationSlot; } // -1 for none
    // The neighbour to the right, if the two are linked
    FootballerPtr GetRightFootballer() const { return mRight.isActive ? mRight.footballer : nullptr; }
    int32_t ActiveCohesions() const; // links to neighbours; each counts twice for a pro

    // While a footballer is dragged: shows how well he would fit here. On the bench: how well this one would
    // fit in the place that he comes from.
    void SetSwappablePosition(const Footballer* inTargetFootballer, SquadList inSquadList,
                              int32_t inOriginatingSlot, const Formation& inFormation);
    void HighlightSwappablePositions(ResultQuality inQuality);
    void ResetSwappablePosition(bool inResetBlockFlag);
    void Hightlight();
    void Unhightlight();
    // While its footballer is dragged, the card is an empty place that doesn't take touches.
    void SetInHand(bool inIsInHand);
    void ForceEndDrag() { SetInHand(false); }

    // The pointer's ID, what it does, the card, and whether that is allowed even in the tutorial
    Event<int32_t, InteractionType, UISquadFootballerWidget&, bool> OnInteract;
    Event<UISquadFootballerWidget&, int32_t> OnNewCohesions; // how many more there are than before

    void PointerClicked(const PointerEvent& inEvent) override;
    bool TakesDrag(const PointerEvent& inEvent) override;
    void DragStarted(const PointerEvent& inEvent) override;
    void Dragged(const PointerEvent& inEvent) override;
    void DragEnded(const PointerEvent& inEvent) override;
    void PointerEntered(const PointerEvent& inEvent) override;
    void PointerLeft(const PointerEvent& inEvent) override;

protected:
    void Step() override;

private:
    struct Link {
        FootballerPtr footballer; // kept after a reset, to notice a new neighbour
        bool isActive = false;
    };

    void FindCohesions(const SquadManager::Eleven* inStartingEleven, bool inWasShown, bool inHasChanged);
    void Interact(const PointerEvent& inEvent, InteractionType inType);

    FootballerPtr mFootballer;
    SquadList mSquadList = SquadList::StartingEleven;
    const Formation* mFormation = nullptr;
    int32_t mFormationSlot = -1;
    Link mLeft, mRight;
    bool mInSwappablePosition = true;
    bool mHighlighting = false;
};
