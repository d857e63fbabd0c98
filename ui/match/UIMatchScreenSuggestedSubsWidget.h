#pragma once

#include "match/base/FootballerPosition.h"
#include "platform/base/Event.h"
#include "platform/scene/Component.h"

#include <functional>
#include <memory>
#include <span>
#include <vector>

class Animator;
class Button;
class Footballer;
class HighlightFrameData;
class Image;
class Label;
class SubstitutionOrder;
class Team;
class Toggle;
class UIPlayerData;
struct Formation;
struct FootballerController;

// A substitution that could be made: who comes on for whom, and how well he fits there.
class UISuggestedSubEntry : public Component {
public:
    COMPONENT(UISuggestedSubEntry, Component, subPlayer, targetPlayer, areaBacking, formationPositionLabel,
              positionSlider, button, animator, recommendedContainers, emptyContainer, fullContainer)

    Required<UIPlayerData> subPlayer, targetPlayer;
    Ref<Image> areaBacking; // in the colour of its line
    Ref<Label> formationPositionLabel;
    Ref<Image> positionSlider;
    Required<Button> button;
    Required<Animator> animator;
    std::vector<Ref<Object>> recommendedContainers; // by Reason
    Required<Object> emptyContainer, fullContainer;

    using FootballerPtr = std::shared_ptr<Footballer>;
    enum class Reason { None = -1, LowForm, Injury }; // why the other one should leave
    void Setup(FootballerPtr inSub, FootballerPtr inTarget, Reason inReason);
    void SetupPositionData(FootballerPosition inPosition, float inPositionRating);
    void SetEmpty();
    void OnConfirmSub();                // gives the order at once
    bool IsOnAnimationComplete() const; // the user has seen that it is under way
    const FootballerPtr& GetSub() const { return mSub; }
    const FootballerPtr& GetTarget() const { return mTarget; }
    Reason GetReason() const { return mReason; }

private:
    FootballerPtr mSub, mTarget;
    Reason mReason = Reason::None;
};

// Up to three substitutions proposed by the coach: in defence, midfield and attack. A tap orders one.
class UIMatchScreenSuggestedSubsWidget : public Component {
public:
    COMPONENT(UIMatchScreenSuggestedSubsWidget, Component, suggestedSubsEntry, subsUsedUpContainer,
              popoutContainer, hasSubsToDoContainer, recomendationsLabel, toggle, closeButton, lockContainer,
              tutorialUnlockIDs, subsRemainingLabel)

    std::vector<Ref<UISuggestedSubEntry>> suggestedSubsEntry; // defence, midfield, attack
    Ref<Object> subsUsedUpContainer;
    Required<Object> popoutContainer;
    Ref<Object> hasSubsToDoContainer; // around the number of advisable ones
    Ref<Label> recomendationsLabel;
    Required<Toggle> toggle;
    std::vector<Ref<Button>> closeButton;
    Ref<Object> lockContainer; // shown in the tutorial's match, except in these steps
    std::vector<int32_t> tutorialUnlockIDs;
    std::vector<Ref<Label>> subsRemainingLabel;

    void OnEnter();
    void OnUpdate();
    void Close();
    // After an order was given here, for other widgets that show the squad
    Event<> OnOrder;
    // Substitutions that wait in the squad panel, and count too
    std::function<std::vector<const SubstitutionOrder*>()> getQueued;

    struct Suggestion {
        const FootballerController* leaving = nullptr; // null for none
        std::shared_ptr<Footballer> coming;
        float positionRating = 0;
    };
    Suggestion GetSuggestedSub(const Formation& inFormation, const HighlightFrameData& inFrame,
                               const Team& inTeam, std::span<const GeneralPosition> inPositions) const;

protected:
    void Created() override;

private:
    int32_t GetSubsRemaining() const;
    bool CanChange() const { return GetSubsRemaining() > 0; }
    bool IsLocked() const;
    bool IsOutdated() const;
    void Setup(bool inSetupAll, const UISuggestedSubEntry* inTaken = nullptr); // which stays as it is
    void ActivateEntry(UISuggestedSubEntry& ioEntry);

    float mTime = -5; // match minute of the last refresh
};
