#pragma once

#include "platform/base/DateTime.h"
#include "ui/framework/UIScreen.h"

class Button;
class Label;
class Toggle;
class UILeaderboardPanel;
class UITeamData;

// The clubs by reputation: this month, which leads into the Elite League, this week, among friends, and who
// has won that league most often.
class ReputationScreen : public UIScreen {
public:
    CLASS_ENUM(ReputationTab, Monthly, Weekly, HallOfFame, Friends, Count)

    COMPONENT(ReputationScreen, UIScreen, toggles, panels, monthlyCountdown, weeklyCountdown,
              eliteCupCountdown, qualifyingContainer, notQualifyingContainer, lastWinnerContainer, lastWinner,
              friendsReferralContainer, prizeButtons)
    // By ReputationTab
    std::vector<Ref<Toggle>> toggles;
    std::vector<Ref<UILeaderboardPanel>> panels;
    Ref<Label> monthlyCountdown, weeklyCountdown, eliteCupCountdown;
    Ref<Object> qualifyingContainer, notQualifyingContainer;
    Ref<Object> lastWinnerContainer;
    Ref<UITeamData> lastWinner;
    Ref<Object> friendsReferralContainer; // shown to users without friends
    std::vector<Ref<Button>> prizeButtons;

    void OnStart() override;
    void OnEnter() override;
    void OnUpdate() override;

private:
    void SetupTables();
    void SetupLastWinner();
    void ShowCountdowns();
    void OnToggle(ReputationTab inTab, bool inIsOn);
    void OnFacebookDialogBoxClosed();

    ReputationTab mCurrentTab = ReputationTab::Monthly; // the last tab other than Friends
    DateTime mMonthlyEndTime, mWeeklyEndTime;
    int mLastSecond = -1;
    bool mIsFetching = false;
};
