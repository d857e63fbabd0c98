/*
 * Manages a team in place of a person: it answers events with tactical orders, replaces
 * footballers, ends the extreme mentalities in time and picks the half-time talk. Steps of the
 * clock make it look for new events, injuries and expired times, while listeners bring it pauses
 * and the opponent's orders. Rule databases mostly say what to do, and the decisions leave as
 * orders through the match. Between steps it remembers the bench, the footballers it won't touch
 * again and the time left for attack and defence. OnMatchEnd lets go of the match, so
 * OnSimulationUpdate must not follow it. The formation advice at the end uses only the match
 * passed in.
 */
#include "match/session/TeamAIController.h"

#include "Code/Criteria/StringVariableParser.h"
#include "backend/SaveData.h"
#include "club/FormationFit.h"
#include "club/Team.h"
#include "club/TeamUserData.h"
#include "competitions/LeagueUserData.h"
#include "data/BotDesignData.h"
#include "data/Databases.h"
#include "data/DebugUtility.h"
#include "data/FeatureToggleDesignData.h"
#include "match/engine/HighlightFrameData.h"
#include "match/engine/SimDesignData.h"
#include "match/session/TacticsDatabases.h"
#include "match/simulation/SimulationManager.h"
#include "platform/base/ExtensionMethodsUtility.h"
#include "platform/base/Log.h"

namespace {

constexpr float evaluationTime = 9;                      // match minutes between two timed substitutions
constexpr int32_t attack = 0, balanced = 2, defence = 4; // mentalities

const char* GetName(int32_t inMentality) {
    return inMentality == attack ? "ATTACK" : inMentality == defence ? "DEFEND" : "NORMAL";
}

float GetOverall(const SquadManager::FootballerPtr& inFootballer) {
    return inFootballer->GetStats().GetStat01(FootballerStats::Stat::Overall);
}

// Exists while the rules are read for this manager.
struct RulesContext {
    // The rules get no team as an argument; this static flag tells them which side is asking, and
    // team 0 is the home side. The destructor resets it on every way out of the scope, including
    // early returns and exceptions.
    explicit RulesContext(int inTeamID) { StringVariableParser::isHomeTeam = inTeamID == 0; }
    ~RulesContext() { StringVariableParser::isHomeTeam.reset(); }
};

}

// Can take over a match that is already running: besides gathering the bench, it reads the order
// list to learn the present mentality and who has been substituted. The times for attack and
// defence begin at their defaults.
TeamAIController::TeamAIController(Team& inTeam, MatchManager& inMatch)
    : mTeam(&inTeam), mMatch(&inMatch), mTeamID(inMatch.GetTeamID(inTeam)),
      mAvailableSubs(inTeam.squadManager.GetReserveFootballers()),
      mMentalityTimerAttack(SimDesignData::defaultAttackMentalityTime.ToFloat()),
      mMentalityTimerDefense(SimDesignData::defaultDefencekMentalityTime.ToFloat()) {
    const auto& subs = inTeam.squadManager.GetSubFootballers();
    mAvailableSubs.insert(mAvailableSubs.end(), subs.begin(), subs.end());
    // Best first, so that the first suitable substitute found later is also the best one. Equal
    // ratings keep their order, reserves before the named substitutes.
    std::ranges::stable_sort(mAvailableSubs, std::greater(), GetOverall);
    // Whoever managed the team so far may have made substitutions or changed the mentality.
    if (const StrategyOrderController* orders = inMatch.GetStrategyOrderController()) {
        // Formations and playing styles use the same order class and have to be left out. The last
        // order that remains gives the present mentality.
        for (const auto& order : orders->GetAllOrders<TacticsChangeOrder>())
            if (order->teamID == mTeamID && !order->isFormation && !order->isPlayStyle)
                mCurrentMentality = order->id;
        // Both the one who went off and the one who came on are barred: neither is to be exchanged
        // again.
        for (const auto& order : orders->GetAllOrders<SubstitutionOrder>())
            if (order->teamID == mTeamID)
                for (int32_t id : {order->targetDatabaseID, order->newDatabaseID})
                    mFootballerSubsBlackList.push_back(id);
        // Whoever has already come on or gone off is no longer on the bench.
        std::erase_if(mAvailableSubs, [this](const auto& inFootballer) {
            return ExtensionMethodsUtility::ContainsElement(mFootballerSubsBlackList,
                                                            inFootballer->databaseId);
        });
    }

    // Exists only for a bot that passes for a person. Whether it is there also decides later if a
    // timed substitution pauses the match first.
    if (inMatch.IsPlayingBotInEvent()) mImitation.emplace(inMatch, mTeamID);
    mOnPause = inMatch.OnMatchPauseEvent.Listen([this](const SimulationData& inEvent) {
        if (inEvent.matchEvent == MatchEvent::SecondHalfStart)
            CheckAndTriggerBotReaction(BotMatchEvent::SecondHalfStarted);
    });
    mOnOrder =
        inMatch.OnOrderAddedEvent.Listen([this](const BaseStrategyOrder& inOrder) { ReactToOrder(inOrder); });
}

// The talk for the first half is chosen before the reaction to the kick-off, because it sets how
// long the team may attack or defend, and that reaction may want to do so.
void TeamAIController::OnMatchStart() {
    if (mMatch->IsShowingLiveStatus()) OnHalfTime(true);
    if (mMatch->GetCurrentTime() > 0) return; // the match was interrupted in the first half, and goes on
    const MatchSettings& settings = mMatch->settings;
    // While the tutorial is active there is no reaction to the kick-off, except in the first
    // career match.
    if (!settings.isTutorialActive || settings.IsFirstCareerMatch())
        CheckAndTriggerBotReaction(BotMatchEvent::FirstHalfStarted);
}

// A pause callback may still run after this, which is why SubLowestFootballer checks for null
// there.
void TeamAIController::OnMatchEnd() {
    mImitation.reset();
    mMatch = nullptr;
}

void TeamAIController::OnUpdate() {
    if (mImitation) mImitation->OnUpdate();
}

void TeamAIController::OnSimulationUpdate() {
    ReactToMatchEvents();
    ReactToInjuries();
    UpdateTimedSubstitution();
    UpdateMentalityTimers();
    if (mImitation) mImitation->OnSimulationUpdate();
}

// Reactions

void TeamAIController::CheckAndTriggerBotReaction(BotMatchEvent inEvent) {
    using enum BotMatchEventRulesDatabase::BotMatchAction;
    // Has to be in place before the rules are read in the next line. Without a matching rule
    // nothing happens.
    RulesContext context(mTeamID);
    auto action = Databases::Get().botMatchEventRulesDatabase->GetAction(inEvent);
    if (!action) return;
    // SubLowestFootballer doesn't check how many substitutions remain, so this has to be asked
    // first.
    if (action->action == ChangeFootballer && CanSubstitute()) SubLowestFootballer(false);
    if (action->action == ChangePlaystyle) {
        auto order = MakeOrder<TacticsChangeOrder>();
        // What param means depends on the action: the id of a playing style here, of a mentality
        // below.
        order->id = action->param;
        order->isPlayStyle = true;
        mMatch->AddOrder(std::move(order));
    }
    if (action->action == ChangeTactic) {
        // The extreme ones last for a limited time.
        if (action->param == attack && mMentalityTimerAttack <= 0) return;
        // If the time is used up the whole reaction is dropped and the present mentality stays.
        // The timers hold what UpdateMentalityTimers last read or what the latest talk granted.
        if (action->param == defence && mMentalityTimerDefense <= 0) return;
        SetMentality(action->param);
        if (inEvent == BotMatchEvent::FirstHalfStarted)
            Log::Info(fmt::format("GAME START AI - {}", GetName(action->param)));
    }
}

// Of several events of one kind in a row the first counts.
void TeamAIController::ReactToMatchEvents() {
    auto event =
        mMatch->GetSimulationManager().GetMatch().GetSimulationData(Fix::FromFloat(mMatch->GetCurrentTime()));
    if (!event || event->matchEvent == mSimulationMatchEvent) return;
    // Checked before the event is remembered, so that one met during a replay can still count when
    // the replay is over.
    if (mMatch->matchHighlightManager.IsPlayingReplay()) return;
    mSimulationMatchEvent = event->matchEvent;
    // In the names of the reactions, "Bot" is the side managed here and "Player" the other one.
    bool isOwn = event->team == mTeamID;
    switch (event->matchEvent) {
    case MatchEvent::RedCard:
        CheckAndTriggerBotReaction(isOwn ? BotMatchEvent::BotTeamReceivedRedCard
                                         : BotMatchEvent::PlayerTeamReceivedRedCard);
        break;
    case MatchEvent::Goal:
        CheckAndTriggerBotReaction(isOwn ? BotMatchEvent::BotTeamScored : BotMatchEvent::PlayerTeamScored);
        break;
    default:
        break;
    }
    // The imitation hears of each new kind of event, not just of cards and goals.
    if (mImitation) mImitation->OnMatchEvent(event->matchEvent, isOwn);
}

// Looks at the footballers instead of the events: while the match is skipped, each step of the clock passes
// over most events.
void TeamAIController::ReactToInjuries() {
    FramePtr frame = mMatch->GetCurrentFrame();
    if (!frame) return;
    for (const FootballerController& footballer : frame->footballers[mTeamID]) {
        const PlayerData& data = footballer.playerData;
        // std::exchange stores the present injury and returns the one known before. So each change
        // is noticed once: a minor injury sets off one reaction, and another one if it becomes
        // major.
        bool isNew = std::exchange(mInjuries[data.footballerDatabaseID], data.injury) != data.injury;
        if (!isNew || data.injury == PlayerData::Injury::None || data.IsOutOfTheMatch() ||
            mTeam->squadManager.IsInSubstitution(data.footballerDatabaseID))
            continue;
        // While he was well, perhaps nobody on the bench was better.
        std::erase(mFootballerSubsBlackList, data.footballerDatabaseID);
        // This reaches SubLowestFootballer only if the rules answer the injury with a change of
        // footballer and a substitution is left.
        CheckAndTriggerBotReaction(BotMatchEvent::BotTeamPlayerInjury);
    }
}

void TeamAIController::ReactToOrder(const BaseStrategyOrder& inOrder) {
    // Its own orders come back through the same event. Skipping them keeps one reaction from
    // setting off the next.
    if (inOrder.teamID == mTeamID || inOrder.GetOrderType() != OrderType::TacticsChangeOrder) return;
    const auto& order = static_cast<const TacticsChangeOrder&>(inOrder);
    if (order.isFormation) return;
    CheckAndTriggerBotReaction(order.isPlayStyle ? BotMatchEvent::PlayerTeamChangesPlaystyle
                                                 : BotMatchEvent::PlayerTeamChangesTactic);
}

// Substitutions

bool TeamAIController::CanSubstitute() const {
    // Two conditions: the rules of the match still allow a change, and there is somebody left on
    // the bench.
    return mTeam->squadManager.HasSubsRemaining() && !mAvailableSubs.empty();
}

void TeamAIController::UpdateTimedSubstitution() {
    float now = mMatch->GetCurrentTime();
    if (now - mLastActionTime <= evaluationTime) return;
    // Noted even if nothing follows, in the first half too. A check in minute 50 that finds nobody
    // to replace is repeated only after minute 59.
    mLastActionTime = now;
    if (!mMatch->IsSecondHalf() || !CanSubstitute()) return;
    SubLowestFootballer(mImitation.has_value());
}

// Replaces an injured footballer, or else the one who plays worst, if a substitute would play better. With
// inPauses the match is paused first, as a person would do.
void TeamAIController::SubLowestFootballer(bool inPauses) {
    // A failure in here is logged and costs the team this substitution, but the match goes on.
    try {
        FramePtr frame = mMatch->GetCurrentFrame();
        if (!frame) return;
        const auto& footballers = frame->footballers[mTeamID];
        const FootballerController* leaving = &footballers[0];
        Fix lowestForm = Fix::MaxValue;
        for (const FootballerController& footballer : footballers) {
            const PlayerData& data = footballer.playerData;
            if (data.IsOutOfTheMatch() ||
                ExtensionMethodsUtility::ContainsElement(mFootballerSubsBlackList, data.footballerDatabaseID))
                continue;
            // With <= the later of two equal forms is chosen: of 6, 5 and 5 it is the third. An
            // injury ends the search at once, so if the second of them is hurt, he goes off and
            // the third isn't looked at.
            if (data.form <= lowestForm) leaving = &footballer;
            lowestForm = FixMath::Min(lowestForm, data.form);
            if (data.injury == PlayerData::Injury::None) continue;
            leaving = &footballer;
            break;
        }

        const SimulationTeamData& teamData = *frame->teamData[mTeamID];
        const PlayerData& data = leaving->playerData;
        // The bench is sorted, so this finds the best rated one who isn't injured and can play in
        // the slot that becomes free.
        auto coming = std::ranges::find_if(mAvailableSubs, [&](const auto& inFootballer) {
            const MatchHighlightSaveData& saveData = mMatch->GetSimulationManager().GetSaveData();
            const MatchFootballer& record =
                saveData.inputs->clubs[mTeamID].GetFootballer(inFootballer->databaseId);
            if (record.fitness == MatchFootballer::Fitness::Injured ||
                IsOutOfPosition(teamData.GetFormation(), inFootballer.get(), data.formationPosition))
                return false;
            PlayerData substitute;
            substitute.formationPosition = data.formationPosition;
            // Works out on a blank record the form with which he would start in that slot, since
            // someone on the bench has no form in the match yet.
            substitute.SetStartForm(record, teamData, saveData);
            // For an injured footballer anyone who fits will do; otherwise the substitute must
            // start in strictly better form.
            return data.injury != PlayerData::Injury::None || substitute.form > data.form;
        });
        // Nothing has been barred or ordered up to here. After the pause the choice is made anew,
        // since the state of the match may have changed, and false keeps it from pausing a second
        // time. If the match has ended or reached the penalties by then, nothing is done.
        if (inPauses && coming != mAvailableSubs.end())
            return mMatch->DoBotPause([this] {
                if (mMatch && mMatch->GetMatchState() < MatchManager::MatchState::Penalties)
                    SubLowestFootballer(false);
            });
        // Barred even if no substitute is better, so that the next check looks at somebody else.
        // An injury lifts this again in ReactToInjuries.
        mFootballerSubsBlackList.push_back(data.footballerDatabaseID);
        if (coming == mAvailableSubs.end()) return;
        auto order = MakeOrder<SubstitutionOrder>();
        order->targetDatabaseID = data.footballerDatabaseID;
        order->newDatabaseID = (*coming)->databaseId;
        // The newcomer is barred too, or a low form could soon have him replaced in turn. His id
        // is read before the erase, which invalidates the iterator.
        mFootballerSubsBlackList.push_back(order->newDatabaseID);
        mAvailableSubs.erase(coming);
        mMatch->AddOrder(std::move(order));
    } catch (const std::exception& failure) {
        DebugUtility::LogExceptionSilent(failure);
    }
}

// Tactics

template <class Order> std::shared_ptr<Order> TeamAIController::MakeOrder() const {
    // Fills in only the team; the caller adds the rest before passing the order to the match.
    auto order = std::make_shared<Order>();
    order->teamID = mTeamID;
    return order;
}

// With neither isFormation nor isPlayStyle set, the order is one for a mentality. The new
// mentality is remembered at once, although the order takes effect a little later.
void TeamAIController::SetMentality(int32_t inID) {
    mCurrentMentality = inID;
    auto order = MakeOrder<TacticsChangeOrder>();
    order->id = inID;
    mMatch->AddOrder(std::move(order));
}

void TeamAIController::UpdateMentalityTimers() {
    float now = mMatch->GetCurrentTime();
    // Limits the check to once per message offset, however often the clock is updated.
    if (now <= mMentalityCheckTime) return;
    // By then the last order is nearly due.
    FramePtr frame = mMatch->GetSimulationManager().GetMatch().GetFrame(Fix::FromFloat(now + 1.2f));
    // Returns before the next check is scheduled, so a frame that hasn't been simulated yet is
    // asked for again at the next update.
    if (!frame) return;
    mMentalityCheckTime = now + SimDesignData::messageTimeOffset;
    // Only attack and defence run out; the others need no timer.
    if (mCurrentMentality != attack && mCurrentMentality != defence) return;
    float left = frame->GetMentalityTimer(mCurrentMentality, mTeamID).timeRemaining.ToFloat();
    (mCurrentMentality == attack ? mMentalityTimerAttack : mMentalityTimerDefense) = left;
    // Goes back to balanced when the time is over. The timer stays at zero, so
    // CheckAndTriggerBotReaction refuses this mentality until a new talk grants time.
    if (left <= 0) SetMentality(balanced);
}

void TeamAIController::OnHalfTime(bool inIsFirstHalfPick) {
    // A match that was interrupted in the break enters the break again.
    auto talks = mMatch->GetStrategyOrderController()->GetAllOrders<HalfTimeTacticOrder>();
    // One talk per team and pick: if the list already holds it, a second order would also reset
    // the times below.
    if (std::ranges::any_of(talks, [&](const auto& inTalk) {
            return inTalk->teamID == mTeamID && inTalk->isFirstHalfPick == inIsFirstHalfPick;
        }))
        return;
    auto order = MakeOrder<HalfTimeTacticOrder>();
    order->id = ChooseHalfTimeTactic();
    order->isFirstHalfPick = inIsFirstHalfPick;
    const HalfTimeTacticEntry& talk = Databases::Get().halfTimeTacticsDatabase->GetData(order->id);
    // The talk replaces what was left of both times instead of adding to it.
    mMentalityTimerAttack = static_cast<float>(talk.attackDuration);
    mMentalityTimerDefense = static_cast<float>(talk.defenceDuration);
    mMatch->AddOrder(std::move(order));
    // After the break the team starts balanced. Before the kick-off this is left to the reaction
    // in OnMatchStart.
    if (!inIsFirstHalfPick) SetMentality(balanced);
}

namespace {

// How much the rules count for the choice of a talk, 0 to 1.
float GetHalfTimeFactor(const MatchManager& inMatch) {
    const auto& design = PlayFabInterfaces::BotDesignData::Instance();
    auto get = [](const std::vector<float>& inFactors, int32_t inIndex) {
        // The index is brought into the list; a negative result means there is no entry, and the
        // rules then count for nothing.
        int32_t index = ExtensionMethodsUtility::ClampIndex(inFactors, inIndex);
        return index < 0 ? 0 : std::clamp(inFactors[index], 0.0f, 1.0f);
    };
    // The list for these competitions begins with the match type numbered 1, hence the
    // subtraction.
    if (inMatch.settings.matchType != MatchType::CareerLeagueMatch)
        return get(design.botCompetitionHalfTimeFactor, Number(inMatch.settings.matchType) - 1);
    // The league is that of the user's team, even when the opponent is choosing. Without league
    // data the first factor is used.
    const auto& league = inMatch.GetPlayerTeam().data->leagueUserData;
    return get(design.botLeagueHalfTimeFactor,
               league && league->careerLeagueData ? league->careerLeagueData->leagueID : 0);
}

}

// Gathers the talks the team may give, removes those the rules exclude and draws one by weight. A
// bot takes either all talks or the same ones as the user's team, depending on a feature toggle.
int32_t TeamAIController::ChooseHalfTimeTactic() const {
    using PlayFabInterfaces::FeatureToggleDesignData;
    RulesContext context(mTeamID);
    const BotHalfTimeRulesDatabase& rules = *Databases::Get().botHalfTimeRulesDatabase;
    std::vector<int32_t> talks;
    if (mTeam->isPlayerTeam) // the user has to earn talks first
        talks = mTeam->data->teamUserData->unlockedHalfTimeTactics;
    else if (FeatureToggleDesignData::Instance().IsFeatureActive(
                 FeatureToggleDesignData::Features::BotsFullHalfTimeTacticsPool))
        for (const HalfTimeTacticEntry& talk : Databases::Get().halfTimeTacticsDatabase->data)
            talks.push_back(talk.id);
    else
        talks = mMatch->GetPlayerTeam().data->teamUserData->halfTimeTactics;
    std::erase_if(talks, [&](int32_t inID) { return rules.ShouldBeExcluded(inID); });
    // If the rules leave nothing, one of the team's own talks is drawn without regard to them.
    // This also keeps the division below from meeting a size of zero.
    if (talks.empty())
        return ExtensionMethodsUtility::GetRandomElement(mTeam->data->teamUserData->halfTimeTactics);

    float factor = GetHalfTimeFactor(*mMatch), equal = 1 / static_cast<float>(talks.size());
    std::vector<float> weights;
    // The factor blends equal chances with the weights of the rules. With 4 talks, a weight of 0.6
    // and a factor of 0.5, the result is 0.25 + 0.5 * 0.35 = 0.425; a factor of 0 makes all talks
    // equally likely.
    for (int32_t id : talks)
        weights.push_back(std::lerp(equal, rules.GetWeight(id), factor));
    return talks[DrawByWeight(weights)];
}

namespace {

using Reason = TeamAIController::Reason;

// Judged by the shots of the last half hour. A new formation first gets as much time to prove itself.
Reason GetReason(const MatchManager& inMatch, int inTeam, Fix inNow) {
    constexpr int minutes = 30;
    constexpr MatchEventSet shots = {MatchEvent::Shot, MatchEvent::ShotOnTarget};
    Fix start = inNow - minutes;
    // Before minute 30 there isn't a full half hour to judge, so no advice is given.
    if (start < 0) return Reason::None;
    for (const auto& order : inMatch.GetStrategyOrderController()->GetAllOrders<TacticsChangeOrder>())
        if (order->teamID == inTeam && order->isFormation && order->GetTimeStamp() > start)
            return Reason::None;

    const SimulatedMatch& match = inMatch.GetSimulationManager().GetMatch();
    int own = match.GetMatchEventCount(inTeam, start, inNow, shots);
    int others = match.GetMatchEventCount(1 - inTeam, start, inNow, shots);
    // Tested first, so 0 shots against 2 means being countered, while 0 against 1 means that the
    // team can counter. With 2 against 3 neither applies.
    if (others >= own + 2) return Reason::BeingCountered;
    return own == 0 ? Reason::CanCounter : Reason::None;
}

// How well these footballers fit the formation. Each slot gets the best of those who are left.
float RateFit(const Formation& inFormation, std::vector<std::shared_ptr<Footballer>> inFootballers) {
    float sum = 0;
    for (const Formation::FootballerData& slot : inFormation.positionData) {
        if (inFootballers.empty()) break;
        auto rate = [&](const auto& inFootballer) {
            return inFootballer->GetPositionRating(slot.slotPosition);
        };
        auto best = std::ranges::max_element(inFootballers, {}, rate);
        if (rate(*best) == 0) continue; // nobody fits, so it doesn't matter who plays there
        sum += rate(*best);
        // The list is this function's own copy. Removing him means that he fills one slot only,
        // and the caller can rate the next formation with everybody.
        inFootballers.erase(best);
    }
    return sum;
}

}

// The formation has more footballers where they are needed, and those on the pitch fit it at least as well as
// the present one: footballers out of position are no help.
TeamAIController::FormationReccomendation
TeamAIController::GetFormationReccomendation(const MatchManager& inMatch) {
    FramePtr frame = inMatch.GetCurrentFrame();
    if (!frame) return {};
    const Team& team = inMatch.GetPlayerTeam();
    int teamID = inMatch.GetTeamID(team);
    Reason reason = GetReason(inMatch, teamID, frame->timeStamp);
    if (reason == Reason::None) return {};

    // Under pressure the advice is more defenders, otherwise more attackers.
    GeneralPosition line =
        reason == Reason::BeingCountered ? GeneralPosition::Defender : GeneralPosition::Attack;
    auto count = [&](const Formation& inFormation) {
        return std::ranges::count(inFormation.positionData, line,
                                  [](const auto& inSlot) { return GetGeneralPosition(inSlot.slotPosition); });
    };
    const Formation& present = frame->teamData.at(static_cast<size_t>(teamID))->GetFormation();
    std::vector<std::shared_ptr<Footballer>> footballers;
    float best = 0;
    for (const FootballerController& each : frame->footballers.at(static_cast<size_t>(teamID))) {
        int32_t id = each.playerData.footballerDatabaseID;
        // Those who are out of the match can't fill a slot in any formation, so the present one is
        // rated without them as well.
        if (each.playerData.IsOutOfTheMatch() || !team.squadManager.HasFootballer(id)) continue;
        footballers.push_back(team.GetFootballer(id));
        // The limit to reach is the sum of their ratings in the slots where they stand now.
        best += footballers.back()->GetPositionRating(
            GetPositionFromPositionId(present, each.playerData.formationPosition));
    }

    FormationReccomendation result;
    for (const Formation& formation : Databases::Get().formationsDatabase->formations) {
        // As many as now in that line isn't enough, which also rules out the present formation.
        if (count(formation) <= count(present)) continue;
        float fit = RateFit(formation, footballers);
        // The first candidate may equal the present fit, but a later one has to beat the best so
        // far. With a present fit of 8 and candidates of 8, 8 and 9, the first is taken and then
        // replaced by the third.
        if (fit < best || (result.formation && fit == best)) continue;
        // Points into the formations database, so the result must not outlive a change to that
        // list.
        result = {reason, &formation};
        best = fit;
    }
    return result;
}
