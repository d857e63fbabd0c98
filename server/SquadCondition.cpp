/*
 * Applies the after-effects of a match to a squad: contracts run down, form and history grow, and
 * footballers tire, get injured or recover. FinishMatch first lets RecoverDue clear what is over,
 * then finds out who played and passes them on to AddHistory and Tire. The squad has one recovery
 * time for its tired footballers and one for its injured ones, not one each. FinishMatch,
 * RecoverDue and Refresh therefore change the fitness first and call SetTimes last, which starts,
 * keeps or clears both times.
 */
#include "server/SquadCondition.h"

#include "club/SquadUserData.h"
#include "data/DesignData.h"
#include "data/FootballersDesignData.h"
#include "match/session/TacticsDatabases.h"
#include "server/Career.h"

#include <set>

using PlayFabInterfaces::DesignData;
using PlayFabInterfaces::FootballersDesignData;
using PlayerMatchData = MatchHistoryEntry::PlayerMatchData;
using Fitness = FootballerFitness;

namespace {

// Starters come first, then substitutes, then reserves, and Refresh serves them in this order. A
// const squad still gives changeable footballers, since the lists hold pointers.
template <class Work> void ForEach(const SquadUserData& inSquad, Work inWork) {
    for (auto* list : {&inSquad.startingEleven, &inSquad.subFootballers, &inSquad.reserveFootballers})
        for (const auto& footballer : *list)
            inWork(*footballer);
}

int32_t Count(const SquadUserData& inSquad, Fitness inFitness) {
    int32_t count = 0;
    ForEach(inSquad, [&](const FootballerUserData& footballer) { count += footballer.fitness == inFitness; });
    return count;
}

int32_t CountCards(int32_t inFootballerID, MatchEvent inCard, const MatchHistoryEntry& inMatch) {
    return static_cast<int32_t>(
        std::ranges::count_if(inMatch.matchEvents, [&](const MatchHistoryEntry::MatchHistoryEvent& event) {
            return event.footballerID == inFootballerID && event.matchEvent == inCard;
        }));
}

// The best footballer of both teams
const PlayerMatchData* FindBest(const MatchHistoryEntry& inMatch) {
    const PlayerMatchData* best = nullptr;
    // With equal form the earlier row stays the best, home team first. Null only if neither team
    // has a row.
    for (const auto* players : {&inMatch.homeTeamPlayerData, &inMatch.awayTeamPlayerData})
        for (const PlayerMatchData& player : *players)
            if (!best || player.form > best->form) best = &player;
    return best;
}

void AddHistory(std::optional<FootballerUserData::History>& ioHistory, const PlayerMatchData& inPlayed,
                float inRating, const MatchHistoryEntry& inMatch) {
    if (!ioHistory) ioHistory.emplace();
    constexpr int32_t mostInMatch = 200; // of anything, minutes included
    // Bounds each gain: -3 adds nothing and 900 adds 200, so a broken entry can't lower a history.
    auto add = [&](HistoryStat stat, int32_t amount) {
        ioHistory->at(static_cast<size_t>(stat)) += std::clamp(amount, 0, mostInMatch);
    };
    // Clamped while still a float, because converting one beyond the range of int32_t is
    // undefined.
    add(HistoryStat::MinutesInPlay,
        static_cast<int32_t>(std::clamp<float>(inPlayed.timeInPlay, 0, mostInMatch)));
    add(HistoryStat::Games, 1);
    add(HistoryStat::Rating, static_cast<int32_t>(std::lround(inRating)));
    add(HistoryStat::Goals, inPlayed.goals);
    add(HistoryStat::Assists, inPlayed.assists);
    add(HistoryStat::Shots, inPlayed.shots);
    add(HistoryStat::ShotsOnTarget, inPlayed.shotsOnTarget);
    add(HistoryStat::AttacksStopped, inPlayed.attacksStoped);
    add(HistoryStat::GoalKeeperSaves, inPlayed.goalKeeperSave);
    add(HistoryStat::Injuries, inPlayed.injury != PlayerData::Injury::None);
    add(HistoryStat::YellowCards, CountCards(inPlayed.footballerID, MatchEvent::YellowCard, inMatch));
    add(HistoryStat::RedCards, CountCards(inPlayed.footballerID, MatchEvent::RedCard, inMatch));
    add(HistoryStat::CaptainGames, inPlayed.isCaptain);
    // Compares addresses, not values: inPlayed has to be a row inside inMatch itself, a copy would
    // never be the best.
    add(HistoryStat::ManOfTheMatchCount, &inPlayed == FindBest(inMatch));
}

template <class T> void PutFirst(std::vector<T>& ioLatest, T inValue, size_t inCount) {
    ioLatest.insert(ioLatest.begin(), inValue);
    ioLatest.resize(std::min(ioLatest.size(), inCount));
}

template <class T> void PutLast(std::vector<T>& ioLatest, T inValue, size_t inCount) {
    ioLatest.push_back(inValue);
    if (ioLatest.size() > inCount) ioLatest.erase(ioLatest.begin(), ioLatest.end() - inCount);
}

// How much the match has tired the team; 1 is an ordinary match. The most demanding mentality decides. It
// counts in full after a quarter of an hour, which is as long as the extreme ones last.
float GetStaminaCost(const MatchHistoryEntry& inMatch, int inTeam, const MentalitiesDatabase& inMentalities) {
    constexpr float finalWhistle = 95, wholeSpell = 15; // match minutes
    std::map<int32_t, float> minutes;
    const MatchHistoryEntry::MentalityHistoryEvent* last = nullptr;
    // Ends the spell of the mentality in force and adds it to that mentality's total, so two
    // spells of 5 and 7 minutes count as 12. An event after the final whistle adds 0 rather than a
    // negative time.
    auto end = [&](float inTime) {
        if (last) minutes[last->mentalityID] += std::max(0.0f, inTime - last->timeStamp);
    };
    for (const auto& event : inMatch.mentalityHistoryEvents) {
        if (event.teamIndex != inTeam) continue;
        end(event.timeStamp);
        last = &event;
    }
    end(finalWhistle);
    // Starts at 1, so a mentality can only make a match more tiring. One with a cost of 1.6, used
    // for 6 minutes, goes 6 / 15 = 0.4 of the way from 1 to 1.6, which gives 1.24. The highest
    // cost wins, they aren't added up.
    float cost = 1;
    for (auto [id, time] : minutes)
        if (const Mentality* mentality = inMentalities.GetData(id))
            cost =
                std::max(cost, std::lerp(1.0f, mentality->staminaCost01, std::min(1.0f, time / wholeSpell)));
    return cost;
}

// A footballer who plays match after match tires, the sooner the more this one has cost. Only a few may be
// tired at a time.
void Tire(FootballerUserData& ioFootballer, const SquadUserData& inSquad, float inStaminaCost,
          const DesignData& inDesign) {
    // mPlayed already includes this match. With a matchfitFitnessCount of 5 and a cost of 1.25,
    // four matches are enough. If the places for tired footballers are taken, mPlayed keeps
    // growing, so the footballer tires after a later match that finds a place free. A match passes
    // one stage at most, and the second stage ignores the stamina cost.
    if (ioFootballer.fitness == Fitness::MatchFit &&
        static_cast<float>(ioFootballer.mPlayed) * inStaminaCost >=
            static_cast<float>(inDesign.matchfitFitnessCount) &&
        Count(inSquad, Fitness::Low) < inDesign.maximumLowFitness) {
        ioFootballer.fitness = Fitness::Low;
        ioFootballer.mPlayed = 0;
    } else if (ioFootballer.fitness == Fitness::Low && ioFootballer.mPlayed >= inDesign.lowFitnessCount &&
               Count(inSquad, Fitness::Critical) < inDesign.maximumCriticalFitness) {
        ioFootballer.fitness = Fitness::Critical;
        ioFootballer.mPlayed = 0;
    }
}

}

void SquadCondition::FinishMatch(SquadUserData& ioSquad, const MatchHistoryEntry& inMatch, bool inIsHome,
                                 const Career& inCareer) {
    RecoverDue(ioSquad, inCareer); // otherwise their recovery time would start again
    const auto& players = inIsHome ? inMatch.homeTeamPlayerData : inMatch.awayTeamPlayerData;
    auto findPlayed = [&](const FootballerUserData& footballer) {
        return std::ranges::find(players, footballer.id, &PlayerMatchData::footballerID);
    };
    // The list is only used if it names at least eleven, which includes footballers who were sent off: a
    // shorter one would spare the others. Reserves never play.
    ptrdiff_t named = 0;
    for (const auto* list : {&ioSquad.startingEleven, &ioSquad.subFootballers})
        named += std::ranges::count_if(*list,
                                       [&](const auto& each) { return findPlayed(*each) != players.end(); });
    // The first test is for a squad without starters, where 0 >= 0 would hold. With eleven
    // starters, fourteen named footballers make the list usable and nine don't.
    bool isKnown = named > 0 && named >= std::ssize(ioSquad.startingEleven);
    std::set<int32_t> starters;
    for (const auto& starter : ioSquad.startingEleven)
        starters.insert(starter->id);
    float staminaCost =
        GetStaminaCost(inMatch, inIsHome ? 0 : 1, *inCareer.rules.databases.mentalitiesDatabase);
    const auto& design = inCareer.rules.Get<DesignData>();
    const auto& ratings = inCareer.rules.Get<FootballersDesignData>();
    ForEach(ioSquad, [&](FootballerUserData& footballer) {
        if (footballer.rContract > 0) footballer.rContract--;
        auto played = findPlayed(footballer);
        if (isKnown ? played == players.end() : !starters.contains(footballer.id)) {
            // With a sitOutMatchToResetCount of 2, the second match missed in a row clears
            // mPlayed; playing in between starts the count anew.
            if (++footballer.mNotPlayed >= design.sitOutMatchToResetCount) footballer.mPlayed = 0;
            return;
        }
        footballer.mPlayed++;
        footballer.mNotPlayed = 0;
        // Has to return here: without a usable list, played may be the end iterator, which mustn't
        // be dereferenced below.
        if (!isKnown) return Tire(footballer, ioSquad, staminaCost, design);
        // The rating that the match's report shows
        float rating = std::clamp(played->form, 1.0f, static_cast<float>(ratings.ratingUIMaxValue));
        PutLast(footballer.rHist, rating, static_cast<size_t>(ratings.ratingHistoryLength));
        using enum FootballerUserData::FootballerMatchForm;
        // Newest first here, but newest last in rHist. A rating of 8.9 is still Good, and 6.9 is
        // Standard.
        PutFirst(footballer.fTrend, rating >= 9 ? Top : rating >= 7 ? Good : Standard, 3);
        AddHistory(footballer.sHist, *played, rating, inMatch);
        AddHistory(footballer.aTHist, *played, rating, inMatch);
        // A minor injury heals by itself: a footballer who is taken off with one is fit for the next match.
        if (played->injury == PlayerData::Injury::Major)
            footballer.fitness = Fitness::Injured;
        else
            Tire(footballer, ioSquad, staminaCost, design);
    });
    SetTimes(ioSquad, inCareer);
}

void SquadCondition::RecoverDue(SquadUserData& ioSquad, const Career& inCareer) {
    auto isDue = [&](int64_t time) { return time != 0 && time <= inCareer.now.ticks; };
    bool isFitnessDue = isDue(ioSquad.fitnessRecoverTimeUTC),
         isInjuryDue = isDue(ioSquad.injuryRecoverTimeUTC);
    ForEach(ioSquad, [&](FootballerUserData& footballer) {
        if (footballer.fitness == Fitness::Injured ? isInjuryDue : isFitnessDue) {
            // Whoever was fit all along keeps their count of matches; only those who really
            // recover start again at 0.
            if (footballer.fitness != Fitness::MatchFit) footballer.mPlayed = 0;
            footballer.fitness = Fitness::MatchFit;
        }
    });
    SetTimes(ioSquad, inCareer);
}

bool SquadCondition::IsAnybodyTired(const SquadUserData& inSquad) {
    return Count(inSquad, Fitness::Low) + Count(inSquad, Fitness::Critical) > 0;
}

void SquadCondition::Refresh(SquadUserData& ioSquad, int32_t inCount, const Career& inCareer) {
    for (Fitness tired : {Fitness::Critical, Fitness::Low})
        ForEach(ioSquad, [&](FootballerUserData& footballer) {
            // Fitness is tested first, so that only tired footballers use up inCount. With 3 and a
            // squad of two critical and four low ones, both critical ones and the first low one
            // become fit.
            if (footballer.fitness != tired || inCount-- <= 0) return;
            footballer.fitness = Fitness::MatchFit;
            footballer.mPlayed = 0;
        });
    SetTimes(ioSquad, inCareer);
}

void SquadCondition::SetTimes(SquadUserData& ioSquad, const Career& inCareer) {
    const auto& design = inCareer.rules.Get<DesignData>();
    // A time that still lies ahead stays: whoever tires later recovers together with the first.
    // One that is 0 or over starts anew, which is why RecoverDue has to run before somebody else
    // is made tired.
    auto set = [&](int64_t& time, bool isWaiting, int32_t seconds) {
        if (!isWaiting)
            time = 0;
        else if (time <= inCareer.now.ticks)
            time = (inCareer.now + TimeSpan::Seconds(seconds)).ticks;
    };
    set(ioSquad.fitnessRecoverTimeUTC, IsAnybodyTired(ioSquad), design.recoverFitnessTimeSeconds);
    set(ioSquad.injuryRecoverTimeUTC, Count(ioSquad, Fitness::Injured) > 0, design.recoverInjuryTimeSeconds);
}
