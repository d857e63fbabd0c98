#pragma once

#include "competitions/CompetitionsDatabase.h"
#include "platform/scene/Routine.h"
#include "ui/framework/UIDialogBox.h"

class Animator;
class Team;
class UICompetitionsData;
class UIFriendEntry;
class UITeamData;
struct PlayerProfileModel;

// A pop-up over the home screen when somebody was online recently whom the user could play: the opponent in
// one of today's fixtures, or a friend. It closes by itself or by a swipe.
class UIPlayerStatusDialogBox : public UIDialogBox {
public:
    using Competition = CompetitionsDatabase::Competition;
    COMPONENT(UIPlayerStatusDialogBox, UIDialogBox, competitionsData, teamData, challengeButton, friendsData,
              animator)

    Ref<UICompetitionsData> competitionsData;
    Ref<UITeamData> teamData;
    Ref<Button> challengeButton;
    Ref<UIFriendEntry> friendsData;
    Required<Animator> animator; // one state brings the pop-up in, the other takes it away

    void OnStart() override;
    void Show() override; // looks for somebody first

    // Somebody whom the user could play now.
    struct FecthingData {
        std::string playfabID;
        Competition competition = Competition::FriendlyMatch; // FriendlyMatch for a friend
        double lastOnlineInMinutes = 0;
        bool ready = false; // lastOnlineInMinutes is known
    };
    static bool IsPriorityCompetition(Competition inCompetition);
    // The candidate to show. Null while any of them isn't ready, or if nobody was online recently who hasn't
    // been shown yet.
    static const FecthingData* Choose(const std::vector<FecthingData>& inCandidates,
                                      const std::vector<std::string>& inSeen);

private:
    static constexpr double minutesToTrigger = 60;

    Routine WaitForMoment();
    Routine ShowWhenFree();
    Routine Close();
    void HasMatchOnlineNow(Competition inCompetition);
    void FetchFriendsData();
    void OnOpponentTeamReceived(Team& inTeam);
    void OnOpponentProfileReceived(const std::optional<PlayerProfileModel>& inProfile,
                                   const std::string& inID);
    void OnDataFetched();
    void SetupData();
    void OnChallengeButton();

    std::vector<FecthingData> mFetchingData;
    FecthingData mSelectedData;
    bool mSettingUp = false;
    std::vector<std::string> mCachedUsers; // shown already, or passed over
};
