/*
 * Answers questions about one club from its records in data and its squad in squadManager: names,
 * roles, captain, fit to the formation, stats and colours. ParseResult brings in new records,
 * passes them on to the user-data cache and has the squad manager refresh itself. The records
 * inside data may be null; some methods check for that, while those that select tactics, rate the
 * side or pick colours need theirs to be there. In a match, updates and changes of state go to
 * teamAIController if the club has one.
 */
#include "club/Team.h"

#include "backend/PlayfabAccountManager.h"
#include "backend/SaveData.h"
#include "backend/UserDataManager.h"
#include "backend/contract/SquadFunctions.h"
#include "career/App.h"
#include "career/Game.h"
#include "club/Person.h"
#include "club/PlayerVAV.h"
#include "club/TeamLooksDatabases.h"
#include "club/TeamManager.h"
#include "club/TeamUserData.h"
#include "data/BotDesignData.h"
#include "data/GameTexts.h"
#include "match/engine/HighlightFrameData.h"
#include "match/session/TeamAIController.h"
#include "platform/base/EngineRandom.h"
#include "platform/base/ExtensionMethodsUtility.h"
#include "platform/base/GameMaths.h"
#include "platform/base/Log.h"
#include "ui/framework/UIColors.h"

// data is never null after this, but the records in it are still empty.
Team::Team() : data(std::make_shared<SaveData>()) { squadManager.OnStart(*this); }
Team::~Team() = default;

void Team::OnStart() {
    // Set before the squad is asked for its data, so code in mOnReadyCallback already sees the
    // club as ready.
    mIsReady = true;
    squadManager.RequestCacheData(mOnReadyCallback);
}

bool Team::IsBotPlayfabID() const {
    // The user's own account comes first, so it never counts as a bot, even if mIsBot is set or
    // the id is on the bot list.
    if (mPlayfabID == App::instance->playfabAccountManager->clientPlayfabID) return false;
    return mIsBot || IsSuperLeagueBot() ||
           ExtensionMethodsUtility::ContainsElement(PlayFabInterfaces::BotDesignData::Instance().botIds,
                                                    mPlayfabID);
}

bool Team::IsSuperLeagueBot() const {
    return PlayFabInterfaces::BotDesignData::Instance().IsSuperLeagueCupBot(mPlayfabID);
}

// The user's club takes the name in its record, even an empty one. For other clubs the public
// profile wins over the record, and a fixed name is used if both are missing or empty.
std::string Team::GetName() const {
    const auto& record = data->teamUserData;
    if (isPlayerTeam && record) return record->name;
    if (mPlayfabProfile && !mPlayfabProfile->displayName.empty()) return mPlayfabProfile->displayName;
    return record && !record->name.empty() ? record->name : "VAV FC";
}

std::string Team::GetShortName() const { return GameUtility::CalculateShortName(GetName()); }

const Person* Team::GetManager() const {
    return data->teamUserData ? data->teamUserData->manager.get() : nullptr;
}

void Team::ParseResult(const std::shared_ptr<TeamUserData>& inTeamUserData,
                       const std::shared_ptr<SquadUserData>& inSquadUserData) {
    // The team record goes first because validating the squad below may need its formation.
    if (inTeamUserData) {
        TeamManager& manager = *Game::instance->teamManager;
        const auto& old = data->teamUserData;
        // New entries are at the end.
        auto hasChanged = [](const std::vector<int32_t>& from, const std::vector<int32_t>& to) {
            // The test that the new list isn't empty also guards the calls to back() below. Going
            // from 1, 4 to 1, 4, 9 announces 9; if two are added at once, only the last is
            // announced.
            return from.size() != to.size() && !to.empty();
        };
        // A team talk that is still marked as new isn't replaced. Without an old record nothing is
        // announced, or a first load would present everything as new.
        if (old && !manager.HasNewTeamTalk() &&
            hasChanged(old->unlockedHalfTimeTactics, inTeamUserData->unlockedHalfTimeTactics))
            manager.SetNewTeamTalk(inTeamUserData->unlockedHalfTimeTactics.back());
        if (old && !manager.HasNewPlaystyle() &&
            hasChanged(old->unlockedPlaystyles, inTeamUserData->unlockedPlaystyles))
            manager.SetNewPlaystyle(inTeamUserData->unlockedPlaystyles.back());
        // old refers to this very pointer, so the comparisons have to be finished before it is
        // replaced.
        data->teamUserData = inTeamUserData;
        App::instance->userDataManager->SetData(inTeamUserData);
    }
    if (inSquadUserData) {
        // Validate may swap the pointer for a rebuilt squad. The copy takes that change, and the
        // club and the cache then share the result.
        std::shared_ptr<SquadUserData> squad = inSquadUserData;
        SquadUserData::Validate(data->teamUserData.get(), squad);
        data->squadUserData = squad;
        App::instance->userDataManager->SetData(squad);
        // Comes after the new record is in data, so that the squad manager can read it.
        squadManager.RefreshUserDataFromCloudScript();
    }
}

Team::Footballers Team::GetFootballersForPosition(FootballerPosition inPosition) const {
    Footballers footballers;
    for (const FootballerPtr& footballer : GetFootballers())
        if (footballer->GetData().Prefers(inPosition)) footballers.push_back(footballer);
    return footballers;
}

void Team::CachePlayerPortraits() const {
    for (const FootballerPtr& footballer : GetFootballers())
        footballer->LoadPortraitFromCache();
}

Team::Footballers Team::GetKeyPlayers(int32_t inAmount) const {
    Footballers best;
    for (const FootballerPtr& footballer : squadManager.GetStartingEleven())
        if (footballer) best.push_back(footballer);
    // A stable sort keeps footballers of equal rating in the order of the line-up, so the choice
    // doesn't vary between calls.
    std::ranges::stable_sort(best, std::greater(), [](const auto& footballer) {
        return footballer->GetOverall01(OverallType::Database);
    });
    // std::clamp needs an upper bound of at least 1, hence the test for an empty list. With eleven
    // starters, asking for 0 gives 1 and asking for 20 gives 11.
    if (!best.empty())
        best.resize(static_cast<size_t>(std::clamp(inAmount, 1, static_cast<int32_t>(best.size()))));
    return best;
}

int32_t Team::GetIdFromTeamRole(TeamRole inRole) const {
    const auto& record = data->teamUserData;
    // The role's enum value is the index into teamRoles, so the order of the enum and of the
    // stored list must agree.
    return record && record->teamRoles ? record->teamRoles->at(static_cast<size_t>(inRole)) : -1;
}

Team::FootballerPtr Team::GetFootballerFromTeamRole(TeamRole inRole) const {
    int32_t id = GetIdFromTeamRole(inRole);
    // The record may still name somebody who is no longer in the squad, so membership is checked
    // before the lookup.
    return id >= 0 && squadManager.HasFootballer(id) ? GetFootballer(id) : nullptr;
}

// Tries three sources in turn: the captain set in the match viewer, for the user's club only; the
// captain in the current frame; and the role in the team record. The first two count only if he
// belongs to this squad. The last isn't checked, so the result can be -1 or somebody who has left.
int32_t Team::GetCaptainID() const {
    int32_t chosen = Game::instance ? Game::instance->matchManager->viewer.captainID : -1;
    if (isPlayerTeam && squadManager.HasFootballer(chosen)) return chosen;
    if (FramePtr frame = Game::instance ? Game::instance->matchManager->GetCurrentFrame() : FramePtr()) {
        int team = Game::instance->matchManager->GetTeamID(*this);
        int32_t id = frame->teamData.at(static_cast<size_t>(team))
                         ->GetFootballerFromTeamRole(TeamRole::Captain, *frame);
        // The match may be one of other clubs.
        if (squadManager.HasFootballer(id)) return id;
    }
    return GetIdFromTeamRole(TeamRole::Captain);
}

// Checks the id again because GetCaptainID may return one outside the squad. The first footballer
// then stands in, or null if there are none.
Team::FootballerPtr Team::GetCaptain() const {
    int32_t id = GetCaptainID();
    if (squadManager.HasFootballer(id)) return GetFootballer(id);
    Log::Warning("Could not find assigned captain.");
    return GetFootballers().empty() ? nullptr : GetFootballers().front();
}

const Formation* Team::GetFormation() const {
    return data->teamUserData ? &data->teamUserData->GetFormation() : nullptr;
}

// Writes straight into the team record, which must exist. Types other than mentality and formation
// change nothing in it. To change both, pass false for the first call and true for the second, and
// the stats are worked out once.
void Team::SelectTactic(TeamTacticType inType, int32_t inTacticID, bool inCalculateStrategy) {
    if (inType == TeamTacticType::Mentality) data->teamUserData->mentalityID = inTacticID;
    if (inType == TeamTacticType::Formation) data->teamUserData->formationID = inTacticID;
    if (inCalculateStrategy) squadManager.RefreshAllPlayerStats();
}

// Finds the slot by asking the squad manager who fills each one at present. The static overload
// takes the slot from the caller instead, so it can also rate a footballer in a slot that he
// doesn't fill.
float Team::GetPositionRating(const Footballer* inFootballer, const Slots& inSlots) const {
    for (const Formation::FootballerData& slot : inSlots)
        if (inFootballer &&
            squadManager.GetFootballerWithFormationPositionID(slot.formationPositionID).get() == inFootballer)
            return inFootballer->GetPositionRating(slot.slotPosition);
    return 1;
}

float Team::GetPositionRating(const Footballer* inFootballer, const Slots& inSlots,
                              int32_t inFormationPosition) {
    auto slot =
        std::ranges::find(inSlots, inFormationPosition, &Formation::FootballerData::formationPositionID);
    return inFootballer && slot != inSlots.end() ? inFootballer->GetPositionRating(slot->slotPosition) : 1;
}

ResultQuality Team::GetPreferedPosition(const Footballer* inFootballer, const Slots& inSlots) const {
    for (const Formation::FootballerData& slot : inSlots)
        if (squadManager.GetFootballerWithFormationPositionID(slot.formationPositionID).get() == inFootballer)
            return GetPreferedPositionResult(inFootballer, slot.slotPosition);
    return ResultQuality::Good;
}

ResultQuality Team::GetPreferedPosition(const Footballer* inFootballer, const Slots& inSlots,
                                        int32_t inFormationPosition) {
    auto slot =
        std::ranges::find(inSlots, inFormationPosition, &Formation::FootballerData::formationPositionID);
    return slot != inSlots.end() ? GetPreferedPositionResult(inFootballer, slot->slotPosition)
                                 : ResultQuality::Good;
}

bool Team::HasFootballerOnPosition(ResultQuality inQuality) const {
    return std::ranges::any_of(squadManager.GetStartingEleven(), [&](const FootballerPtr& footballer) {
        // Later values of ResultQuality are worse, so >= finds anybody who fits this badly or
        // worse.
        return GetPreferedPosition(footballer.get(), GetFormation()->positionData) >= inQuality;
    });
}

// Adds up the ratings themselves, so the result rises with a better fit: eleven footballers in
// fitting slots give 11, and two misfits among them give 9.
float Team::GetFootballerStatsLostFromOptimalPositioning() const {
    float sum = 0;
    for (const FootballerPtr& footballer : squadManager.GetStartingEleven())
        if (footballer) sum += GetPositionRating(footballer.get(), GetFormation()->positionData);
    return sum;
}

SquadStats Team::GetSquadStats(bool inGetSum) const {
    return GetSquadStats(GetFormation()->positionData, inGetSum);
}

SquadStats Team::GetSquadStats(const Slots& inSlots, bool inGetSum) const {
    SquadStats stats;
    for (const Formation::FootballerData& slot : inSlots)
        if (auto footballer = squadManager.GetFootballerWithFormationPositionID(slot.formationPositionID))
            stats += footballer->GetStats(inSlots, slot.formationPositionID);
    // Divides by the number of slots, not of footballers, so an empty slot lowers the mean: ten
    // footballers with 66 each in eleven slots give 660 / 11 = 60. inSlots must not be empty here.
    if (!inGetSum) stats /= static_cast<float>(inSlots.size());
    return stats;
}

namespace {

// An id that the database doesn't know falls back to the first kit, so the database needs at least
// one. The result refers into the database and isn't a copy.
const TeamKitDatabaseEntry& FindKit(const TeamCustomisationUserData& inUserData, bool inIsHomeKit) {
    const TeamKitDatabase& kits = *Databases::Get().teamKitDatabase;
    auto* kit =
        kits.GetEntry(inIsHomeKit ? inUserData.selectedKitStyleID : inUserData.selectedAwayKitStyleID);
    return kit ? *kit : kits.data.at(0);
}

}

Colour Team::GetTeamColor(bool inGetSecondaryColor) const {
    // The kit follows mWearsHomeKit, not mIsHomeTeam, because guests may wear their home kit.
    return GetTeamColor(*data->teamCustomisationUserData, mWearsHomeKit, inGetSecondaryColor);
}

Colour Team::GetTeamColor(const TeamCustomisationUserData& inUserData, bool inIsHomeTeam,
                          bool inGetSecondaryColor) {
    return GetTeamColor(FindKit(inUserData, inIsHomeTeam), inGetSecondaryColor);
}

Colour Team::GetTeamColor(const TeamKitDatabaseEntry& inKit, bool inGetSecondaryColor) {
    return GameUtility::ColorFromHEX(inGetSecondaryColor ? inKit.secondaryColour : inKit.primaryColour);
}

// Picks anew on each call; keep the result if a club's colour has to stay the same.
Colour Team::GetRandomColor() { return GameUtility::GetRandomElement(UIColors::Instance().AITeamColors); }

Colour Team::GetGKTeamColor() const {
    const TeamKitDatabaseEntry& kit = FindKit(*data->teamCustomisationUserData, mWearsHomeKit);
    // The goalkeeper's colour depends on mUseSecondaryKit, whereas GetTeamColor leaves that choice
    // to its caller.
    return GameUtility::ColorFromHEX(mUseSecondaryKit ? kit.secondaryGKColours : kit.primaryGKColours);
}

void Team::OnSimulationUpdate() {
    if (teamAIController) teamAIController->OnSimulationUpdate();
}

void Team::OnUpdate() {
    if (teamAIController) teamAIController->OnUpdate();
}

void Team::OnMatchStateChanged(MatchState inState) {
    // Clubs without a controller ignore the match state, and the controller hears only of the
    // three states below.
    if (!teamAIController) return;
    if (inState == MatchState::FirstHalf) teamAIController->OnMatchStart();
    if (inState == MatchState::HalfTime) teamAIController->OnHalfTime(false);
    if (inState == MatchState::MatchFinished) teamAIController->OnMatchEnd();
}

bool Team::IsInvertedPitchPosition(const HighlightFrameData* inFrame) const {
    // The sides swap at half-time: the home team is inverted only in the second half, the away
    // team only before it.
    return inFrame && inFrame->IsSecondHalf() ? mIsHomeTeam : !mIsHomeTeam;
}
