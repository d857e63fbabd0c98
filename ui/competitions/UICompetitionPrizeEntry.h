#pragma once

#include "competitions/CompetitionsDatabase.h"
#include "platform/scene/Component.h"

class GridList;
class Image;
class Label;

// A row of a list of prizes: a place, and what it brings.
class UICompetitionPrizeEntry : public Component {
public:
    using CompetitionReward = CompetitionsDatabase::CompetitionReward;

    COMPONENT(UICompetitionPrizeEntry, Component, classificationText, rewardList, helpLabel)
    Ref<Label> classificationText;
    Ref<Label> helpLabel;          // the rewards by their names
    Required<GridList> rewardList; // of labels

    // For a cup. `inMaxRound`: its last round.
    void Setup(const CompetitionReward& inReward, int32_t inMaxRound);
    // In a league, whose places count from 0.
    void SetupPlace(const CompetitionReward& inReward, int32_t inLeaguePosition);

    // The icon and the amount, such as "+15,000" for money.
    static std::string GetItemText(const CompetitionsDatabase::CompetitionItemEntry& inItem);

private:
    void SetupRewards(const CompetitionReward& inReward);
};

// One reward, large enough to be looked forward to.
class UICompetitionsRewardsEntry : public Component {
public:
    COMPONENT(UICompetitionsRewardsEntry, Component, headerLabel, rewardLabel, icon)
    Ref<Label> headerLabel;
    Required<Label> rewardLabel;
    Required<Image> icon;

    void Setup(CompetitionsDatabase::ItemType inReward, const std::string& inRewardValue);
};

// The last round for which a cup has a prize.
int32_t GetMaxRound(const std::vector<CompetitionsDatabase::CompetitionReward>& inRewards);
