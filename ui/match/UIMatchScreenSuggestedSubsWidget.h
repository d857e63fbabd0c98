#pragma once

#include "match/engine/FootballerPosition.h"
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
    COMPONENT(UISuggestedSubEntry, Component, subPlayer, targetPlayer, areaLabel, formationPositionLabel,
              positionSlider, button, recommendedContainers, emptyContainer, fullContainer)

    Required<UIPlayerData> subPlayer, targetPlayer;
    Ref<Label> areaLabel, formationPositionLabel;
    Ref<Image> positionSlider;
    Required<Button> button;
    std::vector<Ref<Object>> recommendedContainers; // the other one is in low form
    Required<Object> emptyContainer, fullContainer;

    using FootballerPtr = std::shared_ptr<Footballer>;
    void Setup(FootballerPtr inSub, FootballerPtr inTarget, bool inIsRecommended);
    void SetupPositionData(FootballerPosition inPosition, float inPositionRating);
    void SetEmpty();
    void OnConfirmSub(); // gives the order at once
    const FootballerPtr& GetSub() const { return mSub; }
    const FootballerPtr& GetTarget() const { return mTarget; }

private:
    FootballerPtr mSub, mTarget;
};

// Up to three substitutions that the coach would make, one in each line. A tap is enough for one.
class UIMatchScreenSuggestedSubsWidget : public Component {
public:
    COMPONENT(UIMatchScreenSuggestedSubsWidget, Component, suggestedSubsEntry, subsUsedUpContainer,
              popoutContainer, recommendationsContainer, recomendationsLabel, toggle, closeButton)

    std::vector<Ref<UISuggestedSubEntry>> suggestedSubsEntry; // defence, midfield, attack
    Ref<Object> subsUsedUpContainer;
    Required<Object> popoutContainer;
    Ref<Object> recommendationsContainer; // how many are advisable
    Ref<Label> recomendationsLabel;
    Required<Toggle> toggle;
    std::vector<Ref<Button>> closeButton;

    void OnEnter();
    void OnUpdate();
    void Close();
    // What the orders that were given here have changed for others
    Event<> OnOrder;
    // Substitutions that wait on the board, and count too
    std::function<std::vector<const SubstitutionOrder*>()> getQueued;

    struct Suggestion {
        const FootballerController* leaving = nullptr; // null for none
        std::shared_ptr<Footballer> coming;
        float positionRating = 0;
    };
    Suggestion GetSuggestedSub(const Formation& inFormation, const HighlightFrameData& inFrame, const Team& inTeam,
                               std::span<const GeneralPosition> inPositions) const;

protected:
    void Created() override;

private:
    bool CanChange() const;
    void Setup(bool inSetupAll, const UISuggestedSubEntry* inTaken = nullptr); // which stays as it is
    void ActivateEntry(UISuggestedSubEntry& ioEntry);

    float mTime = -5; // match minute of the last refresh
};
