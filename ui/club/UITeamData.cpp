#include "ui/club/UITeamData.h"

#include "app/App.h"
#include "app/GameMaths.h"
#include "app/SaveData.h"
#include "app/UISetters.h"
#include "backend/TeamCacheManager.h"
#include "club/Team.h"
#include "club/TeamLooksDatabases.h"
#include "competitions/LeagueUserData.h"
#include "data/Databases.h"
#include "ui/club/UITeamEmblemWidget.h"

COMPONENT_TYPE(UITeamData)

using GameUtility::ForEach;

void UITeamData::Setup(Team& inTeam) { Setup(inTeam, inTeam.IsHomeTeam()); }

void UITeamData::Setup(Team& inTeam, bool inIsHomeTeam) {
    if (!inTeam.IsReady()) {
        if (mAwaited == &inTeam) return;
        SetupEmpty();
        mAwaited = inTeam;
        App::instance->StartRoutine(SetupWhenReady(*this, inTeam));
        return;
    }
    Forget();
    GameUtility::SetActive(containersForPlayerTeam, inTeam.isPlayerTeam);
    SetName(inTeam.GetName());
    SetupLooks(inTeam.data->teamCustomisationUserData, inIsHomeTeam);
    GameUtility::SetColor(teamColor, inTeam.GetTeamColor(false));
    ShowStrength(inTeam);
}

Routine UITeamData::SetupWhenReady(Ref<UITeamData> inView, Ref<Team> inTeam) {
    while (inView && inTeam && !inTeam->IsReady())
        co_await NextFrame();
    if (inView && inTeam && inView->mAwaited == inTeam) inView->Setup(*inTeam);
}

void UITeamData::Setup(const MatchHistoryEntry::TeamData& inTeamData, bool inIsHome) {
    Forget();
    GameUtility::SetActive(containersForPlayerTeam, inTeamData.isPlayerTeam);
    SetName(inTeamData.name);
    SetupLooks(inTeamData.teamCustomisationUserData, inIsHome);
}

void UITeamData::Setup(const std::string& inPlayfabID, bool inIsHome) {
    SetupEmpty();
    if (inPlayfabID.empty()) return;
    mRequestedID = inPlayfabID;
    auto isAwaited = [=, self = Ref(*this)] { return self && self->mRequestedID == inPlayfabID; };
    App::instance->teamCacheManager->RequestTeam(
        inPlayfabID,
        [=, this](Team& inTeam) {
            if (isAwaited()) Setup(inTeam, inIsHome);
        },
        false,
        [=, this] {
            if (isAwaited()) SetupEmpty();
        });
}

void UITeamData::SetupEmpty() {
    Forget();
    GameUtility::SetActive(containersForPlayerTeam, false);
    SetName("");
    SetupLooks(nullptr, true);
}

void UITeamData::SetupLooks(const std::shared_ptr<TeamCustomisationUserData>& inLooks, bool inIsHome) {
    auto showEmblem = [&](UITeamEmblemWidget& emblem) {
        if (inLooks)
            emblem.Setup(*inLooks, inIsHome);
        else
            emblem.SetUnknown();
    };
    ForEach(uiTeamEmblemWidget, showEmblem);
    ForEach(uiTeamEmblemWidgets, showEmblem);
    GameUtility::SetActive(kits, inLooks != nullptr);
    if (!inLooks) return;
    const auto* kit = Databases::Get().teamKitDatabase->GetEntry(inIsHome ? inLooks->selectedKitStyleID
                                                                          : inLooks->selectedAwayKitStyleID);
    if (!kit) return;
    GameUtility::SetSpriteOptional(kits, Sprite(kit->GetSingleImageSprite()));
    GameUtility::SetColor(primaryColorBackings, GameUtility::ColorFromHEX(kit->primaryColour));
    GameUtility::SetColor(secondaryColorBackings, GameUtility::ColorFromHEX(kit->secondaryColour));
}

// What was asked for before must not replace what is shown now.
void UITeamData::Forget() {
    mAwaited = nullptr;
    mRequestedID.clear();
}

void UITeamData::SetName(const std::string& inName) {
    GameUtility::SetTextOptional(teamName, inName);
    GameUtility::SetTextOptional(teamNameArray, inName);
}

void UITeamData::ShowStrength(const Team& inTeam) {
    if (careerLeagueNameLabel) {
        const auto& season = inTeam.data->leagueUserData;
        const auto* league = Databases::Get().leaguesDatabase->GetLeague(
            season && season->careerLeagueData ? season->careerLeagueData->leagueID : 0);
        if (league) careerLeagueNameLabel->SetText(Localisation::Localise(league->nameID));
    }
    if (teamRatingLabel) {
        const SquadManager& squad = inTeam.squadManager;
        teamRatingLabel->SetText(std::to_string(squad.GetCohesionCount() + squad.GetStartingElevenRating()));
    }
}
