#pragma once
// Manages a team during a match in the place of a person: a bot's team, or the user's own after skipping to
// the end. All it does is give orders, as a person would.

#include "match/engine/PlayerData.h"
#include "match/session/BotImitation.h"
#include "match/session/BotRulesDatabases.h"
#include "match/session/MatchManager.h"

class Footballer;
struct Formation;

class TeamAIController {
public:
    using BotMatchEvent = BotMatchEventRulesDatabase::BotMatchEvent;

    TeamAIController(Team& inTeam, MatchManager& inMatch);

    // Called by the team when something happens.
    void OnMatchStart();
    void OnHalfTime(bool inIsFirstHalfPick);
    void OnMatchEnd();
    void OnSimulationUpdate(); // while the clock runs
    void OnUpdate();

    // Another formation that would help the user's team, if there is one, and why. The team's captain
    // suggests it.
    CLASS_ENUM(Reason, None, CanCounter, BeingCountered)
    struct FormationReccomendation {
        Reason reason = Reason::None;
        const Formation* formation = nullptr;
    };
    static FormationReccomendation GetFormationReccomendation(const MatchManager& inMatch);

private:
    // Looks for what the rules say about the event, and does it.
    void CheckAndTriggerBotReaction(BotMatchEvent inEvent);
    void ReactToMatchEvents();
    void ReactToInjuries();
    void ReactToOrder(const BaseStrategyOrder& inOrder);

    void SubLowestFootballer(bool inPauses);
    bool CanSubstitute() const;
    void UpdateTimedSubstitution();
    void UpdateMentalityTimers();
    void SetMentality(int32_t inID);
    int32_t ChooseHalfTimeTactic() const;
    template <class Order> std::shared_ptr<Order> MakeOrder() const;

    Ref<Team> mTeam;
    Ref<MatchManager> mMatch; // null once it is over
    int mTeamID;

    std::vector<std::shared_ptr<Footballer>> mAvailableSubs; // the best first
    std::vector<int32_t> mFootballerSubsBlackList; // who has come on or gone off, or has no substitute
    float mLastActionTime = 0;                     // of the last timed substitution

    MatchEvent mSimulationMatchEvent = MatchEvent::None; // the last one reacted to
    std::map<int32_t, PlayerData::Injury> mInjuries;     // of each footballer, as last seen
    int32_t mCurrentMentality = 2;
    // Minutes left for mentality 0 and 4, as last seen.
    float mMentalityTimerAttack;
    float mMentalityTimerDefense;
    float mMentalityCheckTime = 0;

    std::optional<BotImitation> mImitation; // of an opponent online
    Subscription mOnPause, mOnOrder;
};
