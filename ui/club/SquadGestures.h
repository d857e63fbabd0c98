#pragma once
// Swaps footballers of a squad by touch: one is dragged onto another, or both are tapped one after the other.
// The screen decides who may swap with whom, and carries it out.

#include "ui/club/UISquadFootballerWidget.h"

#include <functional>
#include <glm/vec2.hpp>

class Rectangle;
class Toggle;
class UISquadReserveListWidget;

class SquadGestures {
public:
    using Card = UISquadFootballerWidget;
    using InteractionType = Card::InteractionType;

    struct Squad {
        std::vector<Ref<Card>> eleven;
        Ref<UISquadReserveListWidget> bench;
        Ref<Card> inHand;       // follows the finger
        Ref<Toggle> swapToggle; // while it is on, two taps swap two footballers, for users who don't drag
    };
    struct Rules {
        std::function<bool()> isGuided; // the tutorial says who is dragged, and where
        std::function<const Formation&()> getFormation;
        std::function<const SquadManager::Eleven*()> getEleven; // null for the squad's own
        std::function<bool(const Card& inFrom, const Card& inTo)> canTake;
        std::function<void(Card& inFrom, Card& inTo)> onDrop;
        std::function<void(Card& inCard)> onTap;
    };

    void Start(Squad inSquad, Rules inRules); // once
    void OnUpdate();                          // each frame
    void OnInteract(int32_t inPointerId, InteractionType inType, Card& inCard, bool inIgnoresTutorial);
    void Drop(int32_t inComingID, int32_t inStarterID); // as if he had been dragged there from the bench
    void DropPicked();                                  // unselects the footballer who was tapped first
    void Forget();                                      // cancels whatever is under way

    bool IsDragging() const { return mIsDragging; }
    const Ref<Card>& GetDragged() const { return mDragged; } // the card that the drag began on
    // The outline that a footballer's card shows while it would take the drop; null if he isn't there.
    Rectangle* FindOutlineOnPitch(int32_t inFootballerID) const;
    Rectangle* FindOutlineOnBench(int32_t inFootballerID) const;

private:
    bool CanTake(const Card& inFrom, const Card& inTo) const;
    Card* FindOnPitch(int32_t inFootballerID) const;
    void BeginDrag(int32_t inPointerId, Card& inCard);
    void EndDrag();
    void ForgetDrag();
    void ShowFit(const Card& inCard);
    void ResetFit();
    void Pick(Card& inCard);
    void StartReturn(Card& inHome);
    void StepReturn();
    void EndReturn();
    Rectangle& HandPlace() const;

    Squad mSquad;
    Rules mRules;
    bool mIsDragging = false;
    int32_t mPointerId = -1;
    Ref<Card> mDragged;
    Ref<Card> mTarget;      // the card that would take the drop
    Ref<Card> mPicked;      // the first of two taps
    Ref<Card> mReturningTo; // after a drop on no other card, the dragged one glides back here
    glm::vec2 mReturnStart{0};
    float mReturnTimer = 0;
};
