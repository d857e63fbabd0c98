// What the game asks about a squad as a whole.

#include "career/Game.h"
#include "club/FootballerStatsResult.h"
#include "club/PlayerVAV.h"
#include "club/Team.h"
#include "data/DesignData.h"
#include "data/GameStartDesignData.h"
#include "data/Localisation.h"
#include "match/engine/MatchHighlightSaveData.h"
#include "match/session/MatchHistoryEntry.h"
#include "match/session/MatchManager.h"
#include "platform/base/ExtensionMethodsUtility.h"
#include "ui/framework/UIConfirmDialogBox.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UIManager.h"

using Stat = FootballerStats::Stat;

namespace {

const PlayFabInterfaces::DesignData& Design() { return PlayFabInterfaces::DesignData::Instance(); }

// Dereferences the user data without a check, so a footballer must have his record before this is
// asked. Fitness is a single value, so nobody is both critical and injured.
bool HasFitness(const Footballer& inFootballer, FootballerFitness inFitness) {
    return inFootballer.GetUserData()->fitness == inFitness;
}
bool IsCritical(const Footballer& inFootballer) {
    return HasFitness(inFootballer, FootballerFitness::Critical);
}
bool IsInjured(const Footballer& inFootballer) {
    return HasFitness(inFootballer, FootballerFitness::Injured);
}

// The stable sort keeps footballers with equal values in the order they had before. inValue runs
// again for each comparison instead of once per footballer, so it must be cheap and give the same
// answer throughout the sort.
template <class Value> void SortByHighest(SquadManager::Footballers& ioFootballers, Value inValue) {
    std::ranges::stable_sort(ioFootballers, std::greater(),
                             [&](const auto& footballer) { return inValue(*footballer); });
}

using Counts = FootballerStatsResult::Counts;

// A footballer who has left the squad is created again from the database.
SquadManager::FootballerPtr GetLeader(const SquadManager& inSquad, Team* inTeam, const Counts& inCounts) {
    // The pointer refers to a pair of footballer id and count. The counts have no entry for zero,
    // as BuildResults leaves those out, so a leader found here has really done something.
    const auto* leader = ExtensionMethodsUtility::GetLargestValueKey(inCounts);
    if (!leader) return inSquad.GetRandomFootballer();
    if (inSquad.HasFootballer(leader->first)) return inSquad.GetFootballer(leader->first);
    // This object joins none of the squad's lists, and a further call creates another one. Compare
    // such a footballer by databaseId, not by pointer.
    auto footballer = std::make_shared<Footballer>(leader->first, -1);
    footballer->SetupTeam(inTeam);
    return footballer;
}

float GetOverall(const Footballer& inFootballer) { return inFootballer.GetStats().GetStat01(Stat::Overall); }

}

// Goes through the whole squad in its own order and returns pointers to the same footballers, not
// copies of them. The condition has to be callable: an empty std::function would throw.
SquadManager::Footballers SquadManager::Select(const Condition& inCondition) const {
    Footballers footballers;
    for (const FootballerPtr& footballer : mFootballers)
        if (inCondition(*footballer)) footballers.push_back(footballer);
    return footballers;
}

// The condition never sees an empty slot. As those are dropped, an index in the result is no
// longer a slot: with slot 0 empty, the footballer of slot 1 comes first. Code that needs the slot
// has to walk mStartingEleven itself, as GetSquadIssues does.
SquadManager::Footballers SquadManager::SelectStartingEleven(const Condition& inCondition) const {
    Footballers footballers;
    for (const FootballerPtr& footballer : mStartingEleven)
        if (footballer && inCondition(*footballer)) footballers.push_back(footballer);
    return footballers;
}

// Picks

SquadManager::FootballerPtr SquadManager::GetRandomFootballer() const {
    return mFootballers.empty() ? nullptr : GameUtility::GetRandomElement(mFootballers);
}

SquadManager::FootballerPtr SquadManager::GetRandomStartingElevenFootballer() const {
    // Gathers the filled slots first, so the random pick can't land on an empty one.
    Footballers eleven = SelectStartingEleven([](const Footballer&) { return true; });
    return eleven.empty() ? nullptr : GameUtility::GetRandomElement(eleven);
}

SquadManager::FootballerPtr SquadManager::GetTutorialStarPlayer() const {
    // The order of the list is the order of preference: the first one still in the squad wins.
    // HasFootballer is asked first because GetFootballer logs a warning for an unknown id.
    for (int32_t id : PlayFabInterfaces::GameStartDesignData::Instance().tutorialFootballerHeroList)
        if (HasFootballer(id)) return GetFootballer(id);
    return nullptr;
}

SquadManager::FootballerPtr SquadManager::GetFootballerWithHighestStat(Stat inStat) const {
    // Among equals the first in squad order wins. An empty squad gives the end iterator, which
    // must not be dereferenced.
    auto best = std::ranges::max_element(
        mFootballers, {}, [&](const auto& footballer) { return footballer->GetStats().GetStat01(inStat); });
    return best == mFootballers.end() ? nullptr : *best;
}

SquadManager::FootballerPtr SquadManager::GetFootballerWithLowestStat(Stat inStat) const {
    auto worst = std::ranges::min_element(
        mFootballers, {}, [&](const auto& footballer) { return footballer->GetStats().GetStat01(inStat); });
    return worst == mFootballers.end() ? nullptr : *worst;
}

SquadManager::Footballers SquadManager::GetFootballersWithHighestForm() const {
    // Works on a copy, so the squad's own order stays as it is. Nobody is left out: the result is
    // the whole squad, best average rating first.
    Footballers footballers = mFootballers;
    SortByHighest(footballers, [](const Footballer& f) { return f.GetUserData()->GetAverageRating(); });
    return footballers;
}

FootballerStatsResult
SquadManager::BuildResults(std::span<const std::shared_ptr<MatchHistoryEntry>> inMatches) {
    FootballerStatsResult result;
    // Adds up over the matches. Zero counts create no entry, so if nobody has scored, the map
    // stays empty and GetLeader falls back to a random footballer instead of naming someone with 0
    // goals.
    auto add = [](Counts& counts, int32_t id, int32_t count) {
        if (count > 0) counts[id] += count;
    };
    // Keeps the best single match instead of the sum. Goals of 2, 0 and 1 in three matches give 3
    // in mostGoals but 2 in mostGoalsInAMatch.
    auto keepBest = [](Counts& counts, int32_t id, int32_t count) {
        if (count > 0) counts[id] = std::max(counts[id], count);
    };
    for (const auto& match : inMatches) {
        if (!match) continue;
        for (const MatchHistoryEntry::PlayerMatchData& footballer :
             (match->IsPlayerAtHome() ? match->homeTeamPlayerData : match->awayTeamPlayerData)) {
            int32_t id = footballer.footballerID;
            // The comparison turns into 1 or 0, so a match counts as one appearance however long
            // he played, and a substitute who stayed on the bench gets none.
            add(result.mostAppearances, id, footballer.timeInPlay > 0);
            add(result.mostGoals, id, footballer.goals);
            add(result.mostAssists, id, footballer.assists);
            keepBest(result.mostGoalsInAMatch, id, footballer.goals);
            keepBest(result.mostAttacksStopped, id, footballer.attacksStoped);
            keepBest(result.mostGoalKeepSaves, id, footballer.goalKeeperSave);
        }
    }
    return result;
}

SquadManager::FootballerPtr
SquadManager::GetFootballerWithMostGoals(const FootballerStatsResult& inResult) const {
    return GetLeader(*this, mTeam.Find(), inResult.mostGoals);
}
SquadManager::FootballerPtr
SquadManager::GetFootballerWithMostAssists(const FootballerStatsResult& inResult) const {
    return GetLeader(*this, mTeam.Find(), inResult.mostAssists);
}
SquadManager::FootballerPtr
SquadManager::GetFootballerWithMostAppearances(const FootballerStatsResult& inResult) const {
    return GetLeader(*this, mTeam.Find(), inResult.mostAppearances);
}

// Limits

int32_t SquadManager::GetSquadSize() const {
    return static_cast<int32_t>(std::ranges::count_if(
        mFootballers, [](const auto& footballer) { return !footballer->IsSuperstar(); }));
}

bool SquadManager::IsSquadFull() const { return GetSquadSize() > Design().maximumSquadCount; }
// Returns the same answer as IsSquadFull; the dialog only comes on top when that is true. Use
// IsSquadFull where nothing should appear on screen.
bool SquadManager::IsSquadFullPrompt() const {
    constexpr int32_t gotItText = 10001319;
    if (!IsSquadFull()) return false;
    auto* dialog = UIManager::instance->dialogBoxManager->GetDialog<UIConfirmDialogBox>();
    dialog->Setup(UIConfirmDialogBox::Icon::SquadWarning, Localisation::Localise(10001238),
                  Localisation::Localise(10001657), nullptr, nullptr, true, false, false);
    dialog->NameDeed(gotItText);
    dialog->Show();
    return true;
}
bool SquadManager::IsSquadThin(int32_t inDelta) const {
    // A squad of exactly the minimum already counts as thin. A negative delta asks about
    // departures: with a minimum of 18, a squad of 20 is thin for -2 but not for -1.
    return GetSquadSize() + inDelta <= Design().minimumSquadSize;
}
bool SquadManager::IsSubsFull() const { return std::ssize(mSubFootballers) >= Design().subCount; }
bool SquadManager::IsReservesFull() const {
    // The reserves get what the eleven and the bench leave of the maximum: 30 in all, 7
    // substitutes and 11 starters would leave 12. The length of the list is compared, so
    // superstars among the reserves take up places here, unlike in GetSquadSize.
    return std::ssize(mReserveFootballers) >=
           Design().maximumSquadCount - Design().subCount - Design().startingElevenCount;
}

bool SquadManager::IsOnlyGKInSquad(int32_t inFootballerID, std::span<const int32_t> inLeaving) const {
    // True if nobody else who stays has goalkeeper as his first preferred position; further
    // positions don't count. With goalkeepers 1 and 2, asking about 1 gives false, but true once 2
    // is in inLeaving. The position of inFootballerID himself isn't looked at. An entry without
    // any preferred position would make at(0) throw.
    return std::ranges::none_of(mFootballers, [&](const FootballerPtr& footballer) {
        return footballer->databaseId != inFootballerID &&
               std::ranges::find(inLeaving, footballer->databaseId) == inLeaving.end() &&
               footballer->GetData().preferedPosition.at(0) == FootballerPosition::GoalKeeper;
    });
}

// The eleven

int32_t SquadManager::GetStartingElevenRating() const {
    // A sum, not an average: an empty slot adds nothing, so an incomplete eleven rates lower.
    int32_t rating = 0;
    for (const FootballerPtr& footballer : mStartingEleven)
        if (footballer) rating += footballer->GetOverallForUI(OverallType::Database);
    return rating;
}

float SquadManager::GetRawSquadOverall() const {
    Footballers best = mFootballers;
    SortByHighest(best, GetOverall);
    // Only the best footballers up to the minimum squad size count, so weak reserves don't pull
    // the value down. With a minimum of 3, overalls of 0.5, 0.9, 0.7 and 0.8 give (0.9 + 0.8 +
    // 0.7) / 3 = 0.8.
    if (std::ssize(best) > Design().minimumSquadSize)
        best.resize(static_cast<size_t>(Design().minimumSquadSize));
    float sum = 0;
    for (const FootballerPtr& footballer : best)
        sum += GetOverall(*footballer);
    // Divides by the number really summed, which is lower than the minimum in a small squad. The
    // check for an empty list prevents a division by zero.
    return best.empty() ? 0 : sum / static_cast<float>(best.size());
}

std::vector<std::pair<SquadManager::FootballerPtr, SquadManager::SquadIssueType>>
SquadManager::GetSquadIssues() const {
    std::vector<std::pair<FootballerPtr, SquadIssueType>> issues;
    for (int32_t slot = 0; slot < std::ssize(mStartingEleven); slot++) {
        const FootballerPtr& footballer = GetStartingEleven(slot);
        if (!footballer) continue;
        // The order of these branches is the order of importance, and each starter is reported at
        // most once. An injured superstar in the wrong position whose contract is running out
        // appears only as Injured. A new issue type has to go in at its rank.
        if (IsCritical(*footballer))
            issues.emplace_back(footballer, SquadIssueType::CriticalFitness);
        else if (IsInjured(*footballer))
            issues.emplace_back(footballer, SquadIssueType::Injured);
        else if (IsOutOfPosition(*mTeam->GetFormation(), footballer.get(), slot))
            issues.emplace_back(footballer, SquadIssueType::OutOfPosition);
        else if (footballer->IsSuperstar() &&
                 footballer->GetUserData()->rContract <= Design().superstarContractMatchesWarning)
            issues.emplace_back(footballer, SquadIssueType::ContractEnding);
    }
    return issues;
}

SquadManager::Footballers SquadManager::GetInjuredFootballers() const { return Select(IsInjured); }

int32_t SquadManager::GetOutOfPositionCount(const Formation* inFormation) const {
    // With another formation, this tells how the present eleven would fit if everyone kept his
    // slot number.
    if (!inFormation) inFormation = mTeam->GetFormation();
    int32_t count = 0;
    for (int32_t slot = 0; slot < std::ssize(mStartingEleven); slot++)
        if (IsOutOfPosition(*inFormation, GetStartingEleven(slot).get(), slot)) count++;
    return count;
}

int32_t SquadManager::GetUnfitFootballerCount() const {
    return static_cast<int32_t>(
        SelectStartingEleven([](const Footballer& f) { return IsCritical(f) || IsInjured(f); }).size());
}

SquadManager::Footballers SquadManager::GetCriticalStartingEleven() const {
    return SelectStartingEleven(IsCritical);
}

SquadManager::Footballers SquadManager::GetCriticalSubFootballers() const {
    Footballers footballers;
    // Unlike the eleven, the list of substitutes is read without a null check, so it must never
    // hold an empty pointer.
    std::ranges::copy_if(mSubFootballers, std::back_inserter(footballers),
                         [](const FootballerPtr& footballer) { return IsCritical(*footballer); });
    return footballers;
}

SquadManager::Footballers SquadManager::GetFootballersUpgradeAvailable() const {
    // Looks at the starters only; a substitute or reserve who could be upgraded isn't included.
    return SelectStartingEleven([](const Footballer& footballer) { return footballer.CanUpgrade(false); });
}

bool SquadManager::PlayerNotInOptimalPosition(float inValue) const {
    const Formation& formation = *mTeam->GetFormation();
    return !SelectStartingEleven([&](const Footballer& footballer) {
                // The position comes from the slot in his record, not from his index in the
                // eleven, so the two must agree when this is called.
                FootballerPosition position =
                    GetPositionFromPositionId(formation, footballer.GetUserData()->fPosID);
                return GetPositionResultForPips(footballer.GetPositionRating(position)) <= inValue;
            }).empty();
}

SquadManager::Footballers SquadManager::GetSuggestedFootballers(const Footballer& inFootballer) const {
    constexpr size_t maxCount = 5;
    // The slot in his record decides which position is to be filled, so this makes sense only for
    // someone who has a slot in the formation.
    FootballerPosition position =
        GetPositionFromPositionId(*mTeam->GetFormation(), inFootballer.GetUserData()->fPosID);
    Footballers suggested;
    // The limit holds for both calls together: after three from the first, the second can add only
    // two. He himself is recognised by address, so inFootballer must be the squad's own object and
    // not a copy.
    auto add = [&](const Footballers& footballers) {
        for (const FootballerPtr& footballer : footballers)
            if (suggested.size() < maxCount && footballer.get() != &inFootballer)
                suggested.push_back(footballer);
    };
    add(mTeam->GetFootballersForPosition(position));
    // Sorted before the second call on purpose of order: those who are merely average in the
    // position stay behind the others, even with a higher overall.
    SortByHighest(suggested, GetOverall);
    add(Select([&](const Footballer& footballer) {
        return GetPreferedPositionResult(&footballer, position) == ResultQuality::Average;
    }));
    return suggested;
}

// Match substitutes

// If a change failed, as the other footballer had been sent off, the substitute can come on after all.
SquadManager::Footballers SquadManager::GetMatchSubFootballers() const {
    // A copy, as substitutes whose order failed are added only to this answer. mMatchSubs stays
    // unchanged and the orders are judged anew on each call.
    Footballers waiting = mMatchSubs;
    const MatchManager& match = *Game::instance->matchManager;
    const StrategyOrderController* orders = match.GetStrategyOrderController();
    if (!orders) return waiting;
    for (const auto& order : orders->GetAllOrders<SubstitutionOrder>()) {
        auto isNamed = [&](const FootballerPtr& footballer) {
            return footballer->databaseId == order->newDatabaseID;
        };
        // He returns only if no other order that still stands names him. If an order for 14 failed
        // and a second one for 14 stands, he stays out; if both failed, the last check keeps him
        // from being added twice.
        if (order->teamID == match.GetTeamID(*mTeam) && order->HasFailed(match.GetCurrentTime()) &&
            !IsInSubstitution(order->newDatabaseID) && std::ranges::none_of(waiting, isNamed))
            std::ranges::copy_if(mSubFootballers, std::back_inserter(waiting), isNamed);
    }
    return waiting;
}

void SquadManager::RemoveMatchSub(int32_t inSubID) {
    auto found =
        std::ranges::find(mMatchSubs, inSubID, [](const auto& footballer) { return footballer->databaseId; });
    // An id that isn't there is ignored. Only the list for this match shrinks; he stays in
    // mSubFootballers, from which GetMatchSubFootballers can bring him back.
    if (found != mMatchSubs.end()) mMatchSubs.erase(found);
}

std::vector<std::shared_ptr<const SubstitutionOrder>> SquadManager::GetSubstitutions() const {
    const MatchManager& match = *Game::instance->matchManager;
    const StrategyOrderController* orders = match.GetStrategyOrderController();
    // Without a controller there are no orders, so GetSubsRemaining then gives the full number per
    // match.
    if (!orders) return {};
    int team = match.GetTeamID(*mTeam);
    std::vector<std::shared_ptr<const SubstitutionOrder>> substitutions;
    // Failure is judged at the current match time, so an order can drop out of the result later
    // without anyone removing it. GetSubsRemaining and IsInSubstitution build on this list and
    // follow at once.
    for (auto& order : orders->GetAllOrders<SubstitutionOrder>())
        if (order->teamID == team && !order->HasFailed(match.GetCurrentTime()))
            substitutions.push_back(std::move(order));
    return substitutions;
}

bool SquadManager::IsInSubstitution(int32_t inID) const {
    return std::ranges::any_of(GetSubstitutions(), [&](const auto& inOrder) {
        return inOrder->targetDatabaseID == inID || inOrder->newDatabaseID == inID;
    });
}

int32_t SquadManager::GetSubsRemaining() const {
    // With 5 allowed, two standing orders and one failed order leave 3.
    return Design().subsPerMatch - static_cast<int32_t>(GetSubstitutions().size());
}

int32_t SquadManager::GetNewFootballerCount(GeneralPosition inPosition) const {
    return static_cast<int32_t>(std::ranges::count_if(mNewFootballers, [&](int32_t id) {
        // Looks the id up in the database instead of the squad, so the mark alone decides whether
        // he counts.
        const FootballerDatabaseEntry& entry = Databases::Get().footballerDatabase->GetFootballerData(id);
        // Any of his preferred positions will do. He counts once per general position, but someone
        // whose positions span two of them counts in both, so the numbers for all of them can add
        // up to more than there are new footballers.
        return std::ranges::any_of(entry.preferedPosition, [&](FootballerPosition position) {
            return GetGeneralPosition(position) == inPosition;
        });
    }));
}
