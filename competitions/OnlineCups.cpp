/*
 * Checks a competition against the feature switches: tournament events have a switch of their own,
 * four online cups share another, and any other competition is open whatever the switches say.
 */
#include "competitions/OnlineCups.h"

#include "data/FeatureToggleDesignData.h"

bool IsOpen(CompetitionsDatabase::Competition inCompetition) {
    using enum CompetitionsDatabase::Competition;
    using Switches = PlayFabInterfaces::FeatureToggleDesignData;
    if (inCompetition == TournamentEvent)
        return Switches::Instance().IsFeatureActive(Switches::Features::TournamentEvents);
    bool isOnline = inCompetition == SuperCup || inCompetition == ChampionsCup ||
                    inCompetition == EliteLeague || inCompetition == VIPLeague;
    return !isOnline || Switches::Instance().IsFeatureActive(Switches::Features::OnlineCompetitions);
}
