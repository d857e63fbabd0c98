#pragma once

#include "backend/LeaderboardManager.h"
#include "ui/framework/UIDialogBox.h"

class Label;
class UILeaderBoardEntry;
class UITeamData;

// The prize for the user's place when a week or a month has ended, or for both.
class UILeaderboardRewardDialogBox : public UIDialogBox {
public:
    COMPONENT(UILeaderboardRewardDialogBox, UIDialogBox, titleLabel, leaderboardEntry, teamData,
              qualifiedContainer, collectButton, containers, positionLabels, percentageLabels, rewardLabels)
    Required<Label> titleLabel;
    Ref<UILeaderBoardEntry> leaderboardEntry;
    Ref<UITeamData> teamData;
    Ref<Object> qualifiedContainer; // for the Elite League
    Required<Button> collectButton;
    // The month's, then the week's
    std::vector<Ref<Object>> containers;
    std::vector<Ref<Label>> positionLabels, percentageLabels, rewardLabels;

    void OnStart() override;
    void Setup(std::function<void()> inOnCollected);
    void Show() override;

private:
    void ShowReward(size_t inBlock, const LeaderboardRewardEntry* inReward,
                    const LeaderboardTables::Entry& inEntry);
    void CollectReward();

    std::function<void()> mOnCollected;
};
