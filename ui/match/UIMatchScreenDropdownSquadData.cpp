/*
 * Shows which of a team's footballers are still in the match, and the team's tactics, while play
 * goes on. The base class checks on each update that a team is set and a match is active, and then
 * calls OnMatchUpdate. The squad version reads the current frame there and refreshes its cards and
 * labels once per match minute.
 */
#include "ui/match/UIMatchScreenDropdownSquadData.h"

#include "club/Team.h"
#include "data/Databases.h"
#include "match/engine/HighlightFrameData.h"
#include "match/session/MatchManager.h"
#include "match/session/TacticsDatabases.h"
#include "ui/club/UIPlayerData.h"
#include "ui/club/UITeamData.h"
#include "ui/framework/UISetters.h"
#include "ui/match/CurrentMatch.h"

COMPONENT_TYPE(UIMatchScreenDropdownDataBase)
COMPONENT_TYPE(UIMatchScreenDropdownSquadData)

void UIMatchScreenDropdownDataBase::OnUpdate() {
    UIBase::OnUpdate();
    if (mTeam && CurrentMatch::IsActive()) OnMatchUpdate();
}

void UIMatchScreenDropdownSquadData::Setup(Team& inTeam) {
    UIMatchScreenDropdownDataBase::Setup(inTeam);
    GameUtility::ForEach(teamData, [&](UITeamData& data) { data.Setup(inTeam); });
    // No minute is -1, so the next update refreshes at once, even if the last team was shown in
    // the same minute.
    mUpdateTimer = -1;
}

void UIMatchScreenDropdownSquadData::OnMatchUpdate() {
    const MatchManager& match = CurrentMatch::Get();
    auto minute = static_cast<int>(match.GetCurrentTime());
    FramePtr frame = match.GetCurrentFrame();
    // The frame is tested first, so a missing one leaves the timer alone and the minute is tried
    // again. At 12.7 the minute is 12: the first update stores it and goes on, the later ones
    // return until 13.
    if (!frame || std::exchange(mUpdateTimer, minute) == minute) return;
    auto team = static_cast<size_t>(match.GetTeamID(*mTeam));
    for (size_t i = 0; i < squadData.size(); i++) {
        // Card i shows footballer i of the frame, and at() throws if there are more cards than
        // footballers.
        const PlayerData& data = frame->footballers.at(team).at(i).playerData;
        bool isPlaying =
            !data.IsOutOfTheMatch() && mTeam->squadManager.HasFootballer(data.footballerDatabaseID);
        squadData[i]->GetObject().SetActive(isPlaying);
        if (isPlaying) squadData[i]->Setup(mTeam->GetFootballer(data.footballerDatabaseID));
    }
    const SimulationTeamData& tactics = *frame->teamData.at(team);
    const Mentality* mentality = Databases::Get().mentalitiesDatabase->GetData(tactics.GetMentalityID());
    GameUtility::SetTextOptional(formationLabel, tactics.GetFormation().name);
    GameUtility::SetTextOptional(playstyleLabel, Localisation::Localise(tactics.GetPlayStyle().nameID));
    GameUtility::SetTextOptional(mentalityLabel, mentality ? Localisation::Localise(mentality->nameID) : "");
}
