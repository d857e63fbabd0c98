/*
 * Picks, loads and colours the trophy of one competition for the user's club. Setup is the way in:
 * it has GetWins decide between trophy and silhouette, changes the model only if something differs
 * from what is shown, and then refreshes engraving, colours and cameras. The private methods read
 * the current competition, league and confetti colour, so Setup stores these before it calls them.
 * Models stay in `trophies` once made and are hidden, not destroyed.
 */
#include "ui/club/trophies/TrophyController.h"

#include "backend/LeaderboardManager.h"
#include "backend/SaveData.h"
#include "career/Game.h"
#include "club/PlayerVAV.h"
#include "club/Team.h"
#include "club/TeamLooksDatabases.h"
#include "competitions/EventsUserData.h"
#include "competitions/LeagueUserData.h"
#include "competitions/LeaguesDatabase.h"
#include "data/Databases.h"
#include "platform/base/GameMaths.h"
#include "platform/draw/Material.h"
#include "platform/draw/Particles.h"
#include "platform/ui/SceneFile.h"
#include "ui/club/trophies/Trophy.h"
#include "ui/framework/UIColors.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(TrophyController)

using GameUtility::SetActive;
using Competition = CompetitionsDatabase::Competition;

namespace {

const Team& GetTeam() { return *Game::instance->player->GetTeam(); }

// One of the leagues below the top: it has a shield in place of a cup.
bool IsLeagueShield(Competition inCompetition, int32_t inLeagueID) {
    // The top league falls through to the competition's own entry, and so gets the cup.
    return inCompetition == Competition::CareerLeague &&
           inLeagueID != Databases::Get().leaguesDatabase->GetTopBasicLeague().ID;
}

// The hall of fame knows better than the club's own record.
int32_t GetEliteLeagueWins(const LeagueUserData& inData, const std::string& inClub) {
    // Without a table, or without the club in it, the club's own record counts. An entry that is
    // found wins even if its number is lower.
    if (const auto& hallOfFame = Game::instance->leaderboardManager->tables.reputationHOFEntries)
        for (const auto& entry : *hallOfFame)
            if (entry.playfabID == inClub) return entry.statValue;
    return inData.eliteLeagueWins;
}

}

// Records that the club doesn't have count as no wins. The super league cup and the tournaments
// have records of their own, so they come before the check for league data. The league ID matters
// for the career league alone.
int32_t TrophyController::GetWins(const Team& inTeam, Competition inCompetition, int32_t inLeagueID) {
    const SaveData& data = *inTeam.data;
    if (inCompetition == Competition::SuperLeagueCup)
        return data.superLeagueCupUserData ? data.superLeagueCupUserData->wins : 0;
    if (inCompetition == Competition::TournamentEvent) {
        int32_t wins = 0;
        // The tournaments aren't told apart: the wins of all their trophies are added up.
        if (data.eventsUserData)
            for (const auto& trophy : data.eventsUserData->trophies)
                wins += trophy.wins;
        return wins;
    }
    if (!data.leagueUserData) return 0;
    const LeagueUserData& league = *data.leagueUserData;
    switch (inCompetition) {
    case Competition::Cup:
        return league.cupWins;
    case Competition::SuperCup:
        return league.superCupWins;
    case Competition::ChampionsCup:
        return league.championsCupWins;
    case Competition::EliteLeague:
        return GetEliteLeagueWins(league, inTeam.GetPlayfabID());
    case Competition::VIPLeague:
        return league.vipLeagueWins;
    case Competition::CareerLeague:
        // The list holds an entry for each win, so the IDs 3, 5, 3 give two wins for league 3.
        return static_cast<int32_t>(
            std::ranges::count(league.leagueWinsList, inLeagueID, &LeagueWinData::id));
    default:
        return 0;
    }
}

void TrophyController::Setup(Competition inCompetition, bool inForceUnlocked, int32_t inLeagueID,
                             bool inShowSequenceCamera) {
    bool isWon = inForceUnlocked || GetWins(GetTeam(), inCompetition, inLeagueID) > 0;
    // Before the first call the current competition is Count, so a real one never passes as
    // already shown.
    bool isShown =
        inCompetition == mCurrentCompetition && inLeagueID == mCurrentLeagueID && mIsSilhouette == !isWon;
    if (!isShown) {
        mCurrentCompetition = inCompetition;
        mCurrentLeagueID = inLeagueID;
        mIsSilhouette = !isWon;
        mConfettiColor =
            UIColors::Instance().competitionsRegularColor.at(static_cast<size_t>(Number(inCompetition)));

        bool isShield = IsLeagueShield(inCompetition, inLeagueID);
        // Leagues and competitions have different entry types with the same two getters, hence the
        // generic lambda. A missing entry gives an empty name, which ShowTrophy takes as nothing
        // to show.
        auto getModel = [isWon](const auto* entry) {
            if (!entry) return std::string();
            return isWon ? entry->GetTrophyGameObject() : entry->GetTrophySilhouetteGameObject();
        };
        std::string model =
            isShield ? getModel(Databases::Get().leaguesDatabase->GetLeague(inLeagueID))
                     : getModel(Databases::Get().competitionsDatabase->GetCompetitionEntry(inCompetition));
        // Shields go by league ID, since they all belong to one competition. The ending tells
        // whether it is the silhouette: league 3 is kept as "3False" once won and as "3True"
        // before.
        std::string key = isShield ? std::to_string(inLeagueID) : NameOf(inCompetition);
        ShowTrophy(model, key + (isWon ? "False" : "True"));
        SetActive(unlockedPlinthContainer, isWon);
        SetActive(lockedPlinthContainer, !isWon);
        SetActive(confettiContainer, isWon);
    }
    // Also done when the model stays, as the club's name or kit may have changed since the last
    // call.
    UpdateTrophyDetails();
    SetSequeceCamera(inShowSequenceCamera);
}

void TrophyController::ShowTrophy(const std::string& inModel, const std::string& inKey) {
    // Everything is hidden first, so at most one trophy is active afterwards. With an empty name
    // both current references stay null, which UpdateTrophyDetails checks for.
    for (auto& [key, trophy] : trophies)
        SetActive(trophy, false);
    mCurrentTrophyObject = nullptr;
    mCurrentTrophy = nullptr;
    if (inModel.empty()) return;
    Ref<Object>& trophy = trophies[inKey];
    // Cuts off the file ending: "Cup.scene" becomes "Cup". Without a dot, rfind gives npos and the
    // whole name is kept.
    if (!trophy) trophy = SceneFile::Create(inModel.substr(0, inModel.rfind('.')), *trophyPlacement);
    trophy->SetActive(true);
    mCurrentTrophyObject = trophy;
    if (Trophy* found = trophy->FindBelow<Trophy>(Hidden::Include)) {
        mCurrentTrophy = *found;
        found->SetCenterPeice(mCurrentLeagueID);
    }
}

void TrophyController::UpdateTrophyDetails() {
    if (mCurrentTrophy) mCurrentTrophy->SetText(GetTeam().GetName());
    const auto& looks = GetTeam().data->teamCustomisationUserData;
    const auto* kit = looks ? Databases::Get().teamKitDatabase->GetEntry(looks->selectedKitStyleID) : nullptr;
    // Without a known kit the materials and the confetti keep the colours they had; the name is
    // engraved all the same.
    if (!kit) return;
    Colour primary = GameUtility::ColorFromHEX(kit->primaryColour);
    Colour secondary = GameUtility::ColorFromHEX(kit->secondaryColour);
    for (const std::string& name : teamColorMaterials)
        Trophy::SetMaterialTeamColours(*Material::Get(name), primary, secondary);
    for (const std::string& name : competitionColorMaterials)
        Trophy::SetMaterialTeamColours(*Material::Get(name), mConfettiColor, mConfettiColor);
    // Setup switches this container off for a silhouette, so hidden particles have to be found
    // too.
    if (confettiContainer)
        for (auto& confetti : confettiContainer->FindAllBelow<Particles>(Hidden::Include))
            confetti->newest = confetti->oldest = mConfettiColor;
    if (mCurrentTrophy) mCurrentTrophy->ApplyTeamColour(primary, secondary);
}

void TrophyController::SetSequeceCamera(bool inActive) {
    bool isShield = IsLeagueShield(mCurrentCompetition, mCurrentLeagueID);
    // Several competitions may share a camera object, so all are switched off before the right one
    // is switched on. The other way round, a shared one would go dark again.
    SetActive(sequenceCamera, false);
    SetActive(leagueShieldSequenceCamera, inActive && isShield);
    auto place = static_cast<size_t>(Number(mCurrentCompetition));
    if (inActive && !isShield && place < sequenceCamera.size()) SetActive(sequenceCamera[place], true);
    SetActive(orbitCamera, !inActive);
}

// Only the cameras go off. The trophy and the current values stay, so a later Setup for the same
// one just switches a camera on again.
void TrophyController::OnExit() {
    SetActive(sequenceCamera, false);
    SetActive(leagueShieldSequenceCamera, false);
    SetActive(orbitCamera, false);
}
