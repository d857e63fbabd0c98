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

// Comes over the home screen when somebody is there to play against: the opponent of one of today's fixtures,
// or a friend. It goes by itself, or swiped away.
class UIPlayerStatusDialogBox : public UIDialogBox {
public:
    using Competition = CompetitionsDatabase::Competition;
    COMPONENT(UIPlayerStatusDialogBox, UIDialogBox, competitionsData, teamData, challengeButton, friendsData,
              animator)

    Ref<UICompetitionsData> competitionsData;
    Ref<UITeamData> teamData;
    Ref<Button> challengeButton;
    Ref<UIFriendEntry> friendsData;
    Required<Animator> animator; // comes and stays in one state, and goes in the other

    void OnStart() override;
    void Show() override; // looks for somebody first

    // Somebody whom the user could play now.
    struct FecthingData {
        std::string playfabID;
        Competition competition = Competition::FriendlyMatch; // in which; that of a friend
        double lastOnlineInMinutes = 0;
        bool ready = false; // it is known when he was there last
    };
    static bool IsPriorityCompetition(Competition inCompetition);
    // The one to be shown. None while one of them isn't ready, or where nobody is there whom the user hasn't
    // seen.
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
