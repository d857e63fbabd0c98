// The user's changes to the squad, and how they get to the backend.

#include "Code/Criteria/StringVariableParser.h"
#include "analytics/TrevastManager.h"
#include "backend/AzureFunction.h"
#include "backend/BackendAnswers.h"
#include "backend/PlayfabFunctionUtilities.h"
#include "backend/SaveData.h"
#include "backend/contract/SquadFunctions.h"
#include "career/Game.h"
#include "club/ReleaseReward.h"
#include "club/Team.h"
#include "club/TeamManager.h"
#include "club/TrainingManager.h"
#include "competitions/LeagueManager.h"
#include "competitions/LeagueUserData.h"
#include "data/DesignData.h"
#include "data/FootballersDesignData.h"
#include "data/Localisation.h"
#include "data/RecordUtility.h"
#include "platform/base/Log.h"
#include "ui/framework/UILoadingDialogBox.h"
#include "ui/framework/UISmallInfoDialogBox.h"

using namespace PlayFabInterfaces;

namespace {

// Shown when a save was answered without a squad and the swaps have been undone.
constexpr int32_t squadChangedText = 10005400;

// The user is looking at the loading dialog, so other calls can wait.
constexpr auto whileWaiting = PlayfabFunctionUtilities::Priority::High;

// Calls back with the answer if the club is still there to take it.
template <class Result, class Request>
void Ask(AzureFunction inFunction, const Request& inRequest, Ref<Team> inTeam,
         std::function<void(const Result&)> inOnResult, bool inPlaystreamEvent = true) {
    // The answer arrives later, so the callback holds copies of the team reference and of
    // inOnResult instead of references to the caller's variables.
    PlayfabFunctionUtilities::Execute(
        inFunction, inRequest,
        [inTeam, inOnResult](const ExecuteFunctionResult& inResult) {
            // The callbacks passed in by SquadManager capture its this pointer. The manager is
            // part of the team, so this test also keeps them from running on a manager that is
            // gone.
            if (!inTeam) return;
            auto result = GameUtility::Deserialize<Result>(inResult.functionResult, true);
            // If the answer can't be read, the callback gets a default Result. It therefore has to
            // expect null pointers in it, as ExecuteDirtySwaps does with squadUserData.
            inOnResult(result ? *result : Result());
        },
        nullptr, whileWaiting, inPlaystreamEvent);
}

// The common path of both picks. Result needs a squadUserData and a leagueUserData, which are
// taken over in this order before the caller hears of it, so inCallback already sees the new squad
// and league.
template <class Result, class Request>
void ApplyPick(AzureFunction inFunction, const Request& inRequest, Ref<Team> inTeam,
               const SquadManager::Action& inCallback) {
    UILoadingDialogBox::ShowDialog();
    Ask<Result>(inFunction, inRequest, inTeam, [inTeam, inCallback](const Result& result) {
        // Comes first, so that it can't hide a loading dialog that inCallback opens for a request
        // of its own.
        UILoadingDialogBox::HideDialog();
        inTeam->ParseResult(nullptr, result.squadUserData);
        Game::instance->leagueManager->ParseData(result.leagueUserData);
        if (inCallback) inCallback();
    });
}

}

// Swaps

void SquadManager::SwapPlayers(const FootballerPtr& inSwapInFootballer, SquadList inSwapInSquadList,
                               int32_t inSwapInSlot, const FootballerPtr& inSwapOutFootballer,
                               SquadList inSwapOutSquadList, int32_t inSwapOutSlot) {
    // Each side gets the list and slot the other one had. If a substitute with slot -1 is swapped
    // with the starter in slot 4, the substitute becomes the starter in slot 4 and the starter a
    // substitute with slot -1. Either footballer may be null, which moves the other one to an
    // empty place.
    struct {
        FootballerPtr footballer;
        SquadList newList;
        int32_t newSlot;
    } const sides[] = {{inSwapInFootballer, inSwapOutSquadList, inSwapOutSlot},
                       {inSwapOutFootballer, inSwapInSquadList, inSwapInSlot}};
    // Checked before anybody moves, because half a swap would lose a footballer.
    for (auto& side : sides)
        if (side.footballer && !HasFootballer(side.footballer->databaseId))
            throw std::logic_error("Tried swapping a footballer who isn't in the squad: " +
                                   std::to_string(side.footballer->databaseId));

    // An empty side is noted as -1, which UndoSwaps turns back into null.
    auto getID = [](const FootballerPtr& footballer) { return footballer ? footballer->databaseId : -1; };
    // Notes the places from before the swap. UndoSwaps needs them to go back and RepeatSwaps to
    // check its starting point.
    mSwapPlayerData.push_back({inSwapInSquadList, inSwapInSlot, getID(inSwapInFootballer), inSwapOutSquadList,
                               inSwapOutSlot, getID(inSwapOutFootballer)});
    // Both leave before either is added. AddToSquadList ignores an id that is still in the squad,
    // and it moves a starter to another slot if his own is taken. It reads the slot from fPosID,
    // so that has to be set by then too.
    for (auto& side : sides) {
        if (!side.footballer) continue;
        side.footballer->GetUserData()->fPosID = side.newSlot;
        RemovePlayerFromSquad(side.footballer->databaseId);
    }
    for (auto& side : sides)
        if (side.footballer) AddPlayerToSquad(side.footballer, side.newList);
    // Waits until both are in their new lists, because RecordChange asks for the list, and
    // GetFootballerSquadList answers Reserves for somebody who is in none.
    for (auto& side : sides)
        if (side.footballer) RecordChange(*side.footballer);
    RefreshAllPlayerStats();
}

// Keeps the difference to the stored squad, not the history. If a substitute goes to slot 3 and
// later back to the bench, his entry disappears again and there is nothing to save for him.
void SquadManager::RecordChange(const Footballer& inFootballer) {
    Place place{GetFootballerSquadList(&inFootballer), inFootballer.GetUserData()->fPosID};
    auto stored = mCachedFootballers.find(inFootballer.databaseId);
    if (stored != mCachedFootballers.end() && stored->second == place)
        mLocalChanges.erase(inFootballer.databaseId);
    else
        mLocalChanges[inFootballer.databaseId] = place;
}

// Makes the present squad the one that later changes are compared with. It drops the local changes
// and the noted swaps, so call it only when the lists match the saved records. Swaps made before
// it can't be undone any more.
void SquadManager::UpdateCache() {
    mCachedFootballers.clear();
    for (const FootballerPtr& footballer : mFootballers)
        mCachedFootballers[footballer->databaseId] = {GetFootballerSquadList(footballer.get()),
                                                      footballer->GetUserData()->fPosID};
    mLocalChanges.clear();
    mSwapPlayerData.clear();
}

// Returns false if there is nothing to save, and then inOnComplete is not called, so the caller
// has to carry on by itself. Otherwise it returns true at once and inOnComplete follows after the
// answer, whether the swaps were accepted or undone.
bool SquadManager::ExecuteDirtySwaps(Action inOnComplete) {
    if (!HasLocalChanges()) return false;
    RequestSwapPlayer request;
    // Sends where each changed footballer ended up, however many swaps it took. Bench and reserves
    // both go out as slot -1, which is why RestoreLists is needed afterwards.
    for (const auto& [id, place] : mLocalChanges)
        request.swaps.push_back({id, place.slot});
    // The changes are copied into the callback, because UpdateCache empties mLocalChanges and
    // RestoreLists still has to know which lists were wanted.
    Ask<SwapPlayerResult>(
        AzureFunction::RequestSwapPlayer, request, mTeam,
        [this, wanted = mLocalChanges, inOnComplete](const SwapPlayerResult& result) {
            if (result.squadUserData) {
                mTeam->ParseResult(nullptr, result.squadUserData);
                RestoreLists(wanted);
            } else {
                // An answer without a squad means the swaps weren't stored, so the squad here goes
                // back to the stored one.
                UndoSwaps();
                UISmallInfoDialogBox::Show(Localisation::Localise(squadChangedText));
            }
            if (inOnComplete) inOnComplete();
        },
        false);
    return true;
}

void SquadManager::UndoSwaps() {
    // Moved out before the loop, because each SwapPlayers below adds an entry to mSwapPlayerData.
    std::vector<SwapPlayerData> swaps = std::exchange(mSwapPlayerData, {});
    // Leaves out -1, for which GetFootballer would log a warning.
    auto find = [&](int32_t id) { return id == -1 ? nullptr : GetFootballer(id); };
    // Goes backwards, because the places in an entry are only right once the later swaps are
    // undone. Say A leaves slot 1 for the bench and then goes from the bench to slot 2. The second
    // swap has to bring him back to the bench before the first can return him to slot 1.
    for (auto swap = swaps.rbegin(); swap != swaps.rend(); ++swap)
        SwapPlayers(find(swap->swapInFootballerID), swap->swapOutList, swap->swapOutFormationPosition,
                    find(swap->swapOutFootballerID), swap->swapInList, swap->swapInFormationPosition);
    // The way back was noted as well. If it stayed, the next undo would carry out the old swaps
    // again.
    mSwapPlayerData.clear();
}

// Carries out noted swaps on a squad that has been loaded anew. True means that the squad now has
// the wanted places, false that it has changed in some other way and nothing was moved.
bool SquadManager::RepeatSwaps(const std::vector<SwapPlayerData>& inSwaps) {
    Places before, after;
    for (const SwapPlayerData& swap : inSwaps) {
        Place in{swap.swapInList, swap.swapInFormationPosition};
        Place out{swap.swapOutList, swap.swapOutFormationPosition};
        // emplace keeps the first place of a footballer, while the assignments below keep the
        // last. If he went from slot 1 to the bench and from there to slot 2, before holds slot 1
        // and after holds slot 2.
        before.emplace(swap.swapInFootballerID, in);
        before.emplace(swap.swapOutFootballerID, out);
        after[swap.swapInFootballerID] = out;
        after[swap.swapOutFootballerID] = in;
    }
    // Compares with the stored squad in mCachedFootballers, not with the present lists. A
    // footballer who is no longer in it makes the comparison fail.
    auto holds = [&](const Places& places, auto isSame) {
        return std::ranges::all_of(places, [&](const auto& wanted) {
            auto now = mCachedFootballers.find(wanted.first);
            return now != mCachedFootballers.end() && isSame(now->second, wanted.second);
        });
    };
    // If the squad isn't at the starting point, the swaps may have been stored already, and then
    // there is nothing left to do. Only slots are compared for this, since the backend isn't told
    // the lists: a footballer wanted on the bench may be among the reserves.
    if (!holds(before, std::equal_to<Place>()))
        return holds(after, [](const Place& a, const Place& b) { return a.slot == b.slot; });
    for (const SwapPlayerData& swap : inSwaps)
        SwapPlayers(GetFootballer(swap.swapInFootballerID), swap.swapInList, swap.swapInFormationPosition,
                    GetFootballer(swap.swapOutFootballerID), swap.swapOutList, swap.swapOutFormationPosition);
    return true;
}

// A request names slots, but no lists. If several footballers leave the eleven together, the backend may mix
// up who goes to the bench and who to the reserves. This swaps them back, which the next save stores.
void SquadManager::RestoreLists(const Places& inWanted) {
    // Stops when nobody was sent to a slot of the eleven. The corrections below have slot -1 on
    // both sides, so saving them alone ends here and can't lead to another round of corrections.
    if (std::ranges::all_of(inWanted, [](auto& change) { return change.second.slot == -1; })) return;
    auto find = [&](const Footballers& from, SquadList wanted) -> FootballerPtr {
        for (const FootballerPtr& footballer : from) {
            auto place = inWanted.find(footballer->databaseId);
            // Footballers who weren't part of the save are left where they are, even if their list
            // has room for a correction.
            if (place != inWanted.end() && place->second.list == wanted) return footballer;
        }
        return nullptr;
    };
    // Each round puts one substitute and one reserve into the lists they were meant for, so
    // neither is found again and the loop ends. Swapping in pairs keeps the sizes of bench and
    // reserves as they are.
    while (true) {
        FootballerPtr substitute = find(mSubFootballers, SquadList::Reserves);
        FootballerPtr reserve = find(mReserveFootballers, SquadList::Substitutes);
        if (!substitute || !reserve) return;
        SwapPlayers(substitute, SquadList::Substitutes, -1, reserve, SquadList::Reserves, -1);
    }
}

// Releasing

void SquadManager::ReleasePlayers(const std::vector<int32_t>& inIds, Action inAction,
                                  const Formation* inFormation) {
    // The order of the steps counts: starters are replaced first, then a leaving captain passes on
    // his role, then the swaps are saved, and only after that is the release requested. Without a
    // formation from the caller, the team's own is used.
    if (!inFormation) inFormation = mTeam->GetFormation();
    // A copy, because the swaps below change both lists. Substitutes come first, which decides
    // between equals in GetReplacement.
    Footballers candidates = mSubFootballers;
    candidates.insert(candidates.end(), mReserveFootballers.begin(), mReserveFootballers.end());
    // Somebody who is about to be released must not step in for another one.
    std::erase_if(candidates, [&](const FootballerPtr& footballer) {
        return std::ranges::find(inIds, footballer->databaseId) != inIds.end();
    });
    for (int32_t id : inIds) {
        FootballerPtr footballer = GetFootballer(id);
        // Once the candidates run out, the remaining starters are released without a replacement.
        if (footballer && IsStartingElevenPlayer(id) && !candidates.empty()) {
            FootballerPtr replacement = GetReplacement(*footballer, candidates, *inFormation);
            Log::Info("Swap:" + footballer->GetFullName() + " with " + replacement->GetFullName());
            // Each candidate can step in only once.
            std::erase(candidates, replacement);
            // The starter takes the replacement's place on the bench or among the reserves, with
            // slot -1 like everybody outside the eleven.
            SwapPlayers(footballer, SquadList::StartingEleven, footballer->GetUserData()->fPosID, replacement,
                        GetFootballerSquadList(replacement.get()), -1);
        }
        // Comes after the swap, because until then the leaving captain would count among the
        // starters and could be chosen again.
        if (id == mTeam->GetCaptainID())
            Game::instance->teamManager->SetTeamRole(TeamRole::Captain, GetMaxOVRStartingEleven().get());
    }
    // May run long after this method has returned, so it holds copies and checks that the team
    // still exists.
    auto release = [this, team = mTeam, inIds, inAction] {
        if (team) RequestRelease(inIds, inAction);
    };
    // If the first save brings back a wrong bench, the corrected one is stored before the release, whose
    // answer would otherwise bring the wrong one again.
    auto storeRest = [this, team = mTeam, release] {
        // Without corrections to save, ExecuteDirtySwaps returns false and drops its callback, so
        // the release is started directly.
        if (!team || !ExecuteDirtySwaps(release)) release();
    };
    // With a starter among the ids, this leads to a save, perhaps a second one for corrections,
    // and then the release. Other unsaved swaps are stored on the way too. If nothing has changed,
    // the release starts at once.
    if (!ExecuteDirtySwaps(storeRest)) release();
}

// Takes the best candidate who prefers the starter's position. If there is none, it draws one at
// random from those who play in the same general position, and failing that from all. There must
// be at least one candidate, and the starter must still have his slot, because his fPosID gives
// the position.
SquadManager::FootballerPtr SquadManager::GetReplacement(const Footballer& inStarter,
                                                         const Footballers& inCandidates,
                                                         const Formation& inFormation) const {
    FootballerPosition position = GetPositionFromPositionId(inFormation, inStarter.GetUserData()->fPosID);
    FootballerPtr best;
    Footballers ofTheLine;
    for (const FootballerPtr& candidate : inCandidates) {
        // Only a higher overall replaces the best so far, so of two equals the earlier one in the
        // list is taken.
        if (candidate->GetData().Prefers(position) &&
            (!best || candidate->GetOverallForUI(OverallType::Database) >
                          best->GetOverallForUI(OverallType::Database)))
            best = candidate;
        if (std::ranges::any_of(candidate->GetData().preferedPosition, [&](FootballerPosition other) {
                return GetGeneralPosition(other) == GetGeneralPosition(position);
            }))
            ofTheLine.push_back(candidate);
    }
    if (best) return best;
    return GameUtility::GetRandomElement(ofTheLine.empty() ? inCandidates : ofTheLine);
}

// Missing data doesn't stop the calculation: without user data the contract counts as 0, and
// without a career league the league does.
std::vector<CostData> SquadManager::GetReleaseReward(const Footballer& inFootballer) const {
    const auto& userData = inFootballer.GetUserData();
    const auto& leagues = mTeam->data->leagueUserData;
    return ::GetReleaseReward(inFootballer.GetData(), userData ? userData->rContract : 0,
                              leagues && leagues->careerLeagueData ? leagues->careerLeagueData->leagueID : 0,
                              DesignData::Instance(), FootballersDesignData::Instance());
}

void SquadManager::RequestRelease(const std::vector<int32_t>& inIds, const Action& inAction) {
    // The random choice below needs at least one id. With none, inAction isn't called either.
    if (inIds.empty()) return;
    StringVariableParser::subject = GetFootballer(GameUtility::GetRandomElement(inIds)).get();
    RequestReleasePlayers request;
    request.footballerIDs = inIds;
    Ask<ReleasePlayersResult>(AzureFunction::RequestReleasePlayers, request, mTeam,
                              [this, inIds, inAction](const ReleasePlayersResult& result) {
                                  if (result.trainingUserData)
                                      Game::instance->trainingManager->ParseResult(result.trainingUserData);
                                  // Sent before the new squad is taken over below, while the lists
                                  // here still hold the released footballers.
                                  TrevastManager::SendFootballerAnalyticsEvent(
                                      TrevastManager::AnalyticsEvent::FootballerRelease, inIds,
                                      result.financesResult);
                                  // Has to come before the roles are validated, so that they are
                                  // checked against the squad without the released footballers.
                                  mTeam->ParseResult(nullptr, result.squadUserData);
                                  Game::instance->teamManager->ValidateTeamRoles(); // passes on their roles
                                  TakePayment(result.financesResult);
                                  for (int32_t id : inIds)
                                      RemoveNewFootballerStatus(id);
                                  if (inAction) inAction();
                              });
}

// Upgrades and fitness

void SquadManager::UpgradePlayer(const Footballer& inFootballer, Action inAction) {
    StringVariableParser::subject = GetFootballer(inFootballer.databaseId).get();
    RequestUpgradePlayer request;
    request.footballerID = inFootballer.databaseId;
    // The callback keeps the id and not inFootballer, because that reference needn't be valid any
    // more when the answer arrives.
    Ask<UpgradePlayerResult>(
        AzureFunction::RequestUpgradePlayer, request, mTeam,
        [this, inAction, id = inFootballer.databaseId](const UpgradePlayerResult& result) {
            TrevastManager::SendFootballerAnalyticsEvent(TrevastManager::AnalyticsEvent::FootballerUpgrade,
                                                         {id}, result.financeResult);
            TakePayment(result.financeResult);
            mTeam->ParseResult(nullptr, result.squadUserData);
            if (inAction) inAction();
        });
}

void SquadManager::InstantRecoverFitness(int32_t inFootballerID, Action inCallback) {
    RequestRecoverFitness request;
    request.footballerID = inFootballerID;
    Ask<RecoverFitnessResult>(AzureFunction::RequestRecoverFitness, request, mTeam,
                              [this, inCallback, inFootballerID](const RecoverFitnessResult& result) {
                                  TrevastManager::SendFootballerAnalyticsEvent(
                                      TrevastManager::AnalyticsEvent::FootballerFitness, {inFootballerID},
                                      result.financesResult);
                                  // The recovered fitness comes with the new squad from the
                                  // backend; nothing is changed here in advance.
                                  mTeam->ParseResult(nullptr, result.squadUserData);
                                  TakePayment(result.financesResult);
                                  TakeRecords(result.sponsorUserData); // a sponsor may count it
                                  if (inCallback) inCallback();
                              });
}

// Half-season picks

void SquadManager::SetupMidSeasonFootballers(
    bool inIsTransferPick, std::function<void(const SetupMidSeasonFootballersResult&)> inCallback) {
    // The slots of the formation go along only for a transfer pick. For a training pick,
    // reducedPositionData stays empty.
    RequestSetupMidSeasonFootballers request;
    request.isTransferPick = inIsTransferPick;
    if (inIsTransferPick)
        for (const Formation::FootballerData& slot : mTeam->GetFormation()->positionData)
            request.reducedPositionData.push_back({slot.formationPositionID, slot.slotPosition});
    UILoadingDialogBox::ShowDialog();
    // Only the league data is taken over here. The caller gets the whole answer to offer the
    // choice, and the squad changes later through one of the two Apply methods below.
    Ask<SetupMidSeasonFootballersResult>(AzureFunction::RequestSetupMidSeasonFootballers, request, mTeam,
                                         [inCallback](const SetupMidSeasonFootballersResult& result) {
                                             UILoadingDialogBox::HideDialog();
                                             Game::instance->leagueManager->ParseData(result.leagueUserData);
                                             if (inCallback) inCallback(result);
                                         });
}

// Sends the choice without changing anything here first. The trained squad arrives with the
// answer, and ApplyPick takes it over.
void SquadManager::ApplyTrainingPick(int32_t inSelectedID, int32_t inAmountToAdd, bool inIsMidSeason,
                                     Action inCallback) {
    RequestApplyMidSeasonTrainingPick request;
    request.selectedID = inSelectedID;
    request.amountToAdd = inAmountToAdd;
    request.isMidSeason = inIsMidSeason;
    ApplyPick<ApplyMidSeasonTrainingPickResult>(AzureFunction::RequestApplyMidSeasonTrainingPick, request,
                                                mTeam, inCallback);
}

void SquadManager::ApplyTransferPick(int32_t inSelectedID, int32_t inSeed, bool inIsMidSeason,
                                     Action inCallback) {
    RequestApplyMidSeasonTransferPick request;
    request.selectedID = inSelectedID;
    request.isMidSeason = inIsMidSeason;
    request.seed = inSeed;
    ApplyPick<ApplyMidSeasonTransferPickResult>(AzureFunction::RequestApplyMidSeasonTransferPick, request,
                                                mTeam, inCallback);
}
