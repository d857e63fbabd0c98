#pragma once

#include "economy/CareerXPUserData.h"
#include "platform/scene/Component.h"

class Button;
class Image;
class Label;
class UICareerRewardData;

// A step of the career road: its rewards, and how far the club is on the way to it.
class UICareerRoadRewardEntry : public Component {
public:
    COMPONENT(UICareerRoadRewardEntry, Component, backing, disc, discIcon, xpBar, currentXPLabelContainer,
              currentXPLabel, footerContainer, topLevelContainer, subLevelContainer, dilemmaContainer,
              topLevelRewards, subLevelReward, dilemmaRewards, dilemmaOrLabelContainer, topLevelLabel,
              claimButtons, claimButtonWithAd, lockedContainers, completeContainers, xpMarkerLabels,
              xpMarkerContainers)

    Required<Image> backing, disc, discIcon;
    Required<Image> xpBar; // the track below the step
    Ref<Object> currentXPLabelContainer;
    Ref<Label> currentXPLabel;

    Ref<Object> footerContainer;                                        // the start of the road
    Ref<Object> topLevelContainer, subLevelContainer, dilemmaContainer; // by the kind of the step
    std::vector<Ref<UICareerRewardData>> topLevelRewards, dilemmaRewards;
    Ref<UICareerRewardData> subLevelReward;
    Ref<Object> dilemmaOrLabelContainer;
    Ref<Label> topLevelLabel;

    std::vector<Ref<Button>> claimButtons;
    Ref<Button> claimButtonWithAd; // doubles the reward
    std::vector<Ref<Object>> lockedContainers, completeContainers;
    std::vector<Ref<Label>> xpMarkerLabels; // how much is missing
    std::vector<Ref<Object>> xpMarkerContainers;

    using Entry = CareerXPUserData::Step;
    static float GetHeight(const Entry& inStep);
    void Setup(const Entry& inStep, bool inFillsTrack); // `inFillsTrack`: with an animation

protected:
    void Created() override;

private:
    void ShowState(CareerXPUserData::StepState inState);
    void ShowRewards(CareerXPUserData::StepState inState);
    void ShowExperience(CareerXPUserData::StepState inState, bool inFillsTrack);
    Routine FillTrack(float inShare, int32_t inFrom, int32_t inTotal, bool inIsSlow);
    void OnClaimButton();
    void OnClaimButtonWithAd();
    bool MakeRoom();
    void Claim(bool inWatchedAd);

    Entry mEntry;
};
