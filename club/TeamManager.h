#pragma once
// Looks after the tactics and roles of the user's club: completes them when a career starts, keeps each role
// with a starter, and has changes stored.

#include "career/BaseGameManager.h"
#include "club/UnseenItem.h"
#include "match/base/TeamRole.h"

#include <functional>
#include <memory>
#include <vector>

class BonusManager;
class Footballer;
class Team;
enum class TeamTacticType : int32_t;
struct StrategyUserData;
struct TeamUserData;

class TeamManager : public BaseGameManager {
public:
    using Action = std::function<void()>;

    void OnStart() override;
    void SetInitialSquad();

    // Replaces what the strategies bring.
    static void CalculateBonusesFromStrategies(BonusManager& ioBonuses,
                                               const std::vector<StrategyUserData>& inStrategies);

    // Roles. A change here lasts until it is stored with UpdateTeamRole.
    void SetTeamRole(TeamRole inRole, const Footballer* inFootballer); // throws for nobody
    // Gives roles of footballers who don't start to others, and says whether there is anything to store. -1
    // is the club's formation.
    bool ValidateTeamRoles(int32_t inFormationID = -1);
    // The action is only called if there was anything to store.
    void UpdateTeamRole(Action inCallback);

    // Formation and playing style, the swaps, the roles: starts to store the first of them that the backend
    // doesn't have yet, and calls back once that is done. False if nothing is left.
    bool StoreNextChange(int32_t inFormationID, int32_t inPlaystyleID, Action inOnStored);
    // Keeps on this device what isn't stored yet.
    void KeepChanges(int32_t inFormationID, int32_t inPlaystyleID) const;

    void SetTeamTactic(std::vector<TeamTacticType> inTypes, std::vector<int32_t> inIDs, Action inCallback);
    void SetTutorialSquad(Action inCallback);

    // What a result has unlocked and the user has not seen yet.
    void SetNewTeamTalk(int32_t inTeamTalkID);
    void SetNewPlaystyle(int32_t inPlaystyleID);
    void ResetNewTeamTalkNotification() { mNewTeamTalk.Forget(); }
    void ResetNewPlaystyleNotification() { mNewPlaystyle.Forget(); }
    bool HasNewTeamTalk() const { return mNewTeamTalk.Exists(); }
    int32_t NewTeamTalkID() const { return mNewTeamTalk.GetID(); }
    bool HasNewPlaystyle() const { return mNewPlaystyle.Exists(); }
    int32_t NewPlaystyleID() const { return mNewPlaystyle.GetID(); }

private:
    void OnFinishSetupSquad();
    void RecoverTimersAndFinish();
    void StoreKeptChanges();
    void StoreAllChanges(int32_t inFormationID, int32_t inPlaystyleID);
    void Finish();

    bool mHasTeamRoleChanges = false;
    UnseenItem mNewTeamTalk{"NewTeamTalk"}, mNewPlaystyle{"NewPlaystyle"};
};
