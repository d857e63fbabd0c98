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

    // Replaces the bonuses from the strategies.
    static void CalculateBonusesFromStrategies(BonusManager& ioBonuses,
                                               const std::vector<StrategyUserData>& inStrategies);

    // Roles. Changes are only local until UpdateTeamRole stores them.
    void SetTeamRole(TeamRole inRole, const Footballer* inFootballer); // throws for null
    // Passes on the roles of footballers who don't start, and returns whether there is anything to store. -1
    // stands for the club's formation.
    bool ValidateTeamRoles(int32_t inFormationID = -1);
    // The action is only called if there was anything to store.
    void UpdateTeamRole(Action inCallback);

    // Stores the first of these that the backend doesn't have yet: formation and playing style, the swaps,
    // the roles. Calls back once that is done. Returns false if nothing is left to store.
    bool StoreNextChange(int32_t inFormationID, int32_t inPlaystyleID, Action inOnStored);
    // Keeps on this device what isn't stored yet.
    void KeepChanges(int32_t inFormationID, int32_t inPlaystyleID) const;

    void SetTeamTactic(std::vector<TeamTacticType> inTypes, std::vector<int32_t> inIDs, Action inCallback);
    void SetTutorialSquad(Action inCallback);

    // Items that an answer has unlocked and the user hasn't seen yet.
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
