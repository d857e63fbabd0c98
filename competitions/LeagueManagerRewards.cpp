// The user's way through a competition, from the entry to the prize.

#include "analytics/TrevastManager.h"
#include "backend/AzureFunction.h"
#include "backend/BackendAnswers.h"
#include "backend/FriendsManager.h"
#include "backend/LeaderboardManager.h"
#include "backend/TimeManager.h"
#include "backend/contract/CompetitionFunctions.h"
#include "career/Game.h"
#include "competitions/LeagueManager.h"
#include "competitions/LeagueUserData.h"
#include "economy/FinancesManager.h"
#include "ui/framework/Screens.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/UIScreen.h"

using namespace PlayFabInterfaces;

// Makes two requests in a row: the entry itself, then the user's records. The action runs after
// the second answer, so it finds the new records in place.
void LeagueManager::EnterCompetition(Competition inCompetition, Action inOnComplete) {
    RequestEnterCompetition request;
    request.competition = inCompetition;
    CallOnce<EnterCompetitionResult>(
        *this, mRunning, AzureFunction::RequestEnterCompetition, request, Loading::Shown,
        [this, inCompetition, onComplete = std::move(inOnComplete)](const EnterCompetitionResult& answer) {
            TrevastManager::OnVirtualCurrencyPurchaseEvent(
                fmt::format("CompetitionEntry_{}", NameOf(inCompetition)),
                TrevastManager::VCPEvent::CompetitionEntry, answer.financeResult);
            // The payment may be missing from the answer and is dereferenced here, so it needs the
            // check. The ParseData calls below ignore null themselves.
            if (answer.financeResult) Game::instance->financesManager->ParseResult(*answer.financeResult);
            ParseNextCompetitionState(answer.nextCompetitionStates);
            ParseSuperLeagueCupUserData(answer.superLeagueCupUserData);
            ParseData(answer.VIPLeagueUserData);
            TakeRecord(answer.footballerPackUserData);
            // Fetches the club's part in the next edition, which says when that begins. Until it is there,
            // the loading dialog keeps the user from entering again.
            CallOnce<GetLeagueUserDataResult>(*this, mRunning, AzureFunction::GetLeagueUserData,
                                              RequestBase(), Loading::Shown,
                                              [this, onComplete](const GetLeagueUserDataResult& records) {
                                                  ParseData(records.VIPLeagueUserData);
                                                  ParseData(records.leagueUserData);
                                                  // Comes last, as the action may ask for the records
                                                  // that were just taken over.
                                                  if (onComplete) onComplete();
                                              });
        });
}

void LeagueManager::ClaimEntryReward(Competition inCompetition, OnPackOpened inOnComplete) {
    RequestClaimCompetitionEntryRewards request;
    request.competition = inCompetition;
    CallOnce<ClaimCompetitionEntryRewardsResult>(
        *this, mRunning, AzureFunction::ClaimCompetitionEntryRewards, request, Loading::Shown,
        [this, onComplete = std::move(inOnComplete)](const ClaimCompetitionEntryRewardsResult& answer) {
            const auto& opened = answer.openFootballerPackResult;
            // Without an opened pack there is nothing to take over or to show, so the action isn't
            // called either.
            if (!opened) return;
            TakeRecords(opened->squadUserData, opened->footballerPackData, opened->sponsorUserData);
            if (opened->financeResult) Game::instance->financesManager->ParseResult(*opened->financeResult);
            // Unlike ParseData, ParseNextCompetitionState isn't declared to ignore null, so an
            // answer without states is held back here.
            if (opened->nextCompetitionStates) ParseNextCompetitionState(opened->nextCompetitionStates);
            if (onComplete) onComplete(opened);
        });
}

// With an action, a loading dialog covers the screen until the answer.
void LeagueManager::RequestRevealRound(std::vector<RevealMatchResultsData> inRounds, Action inOnComplete) {
    RequestRevealMatchResults request;
    request.data = std::move(inRounds);
    // Copies the action instead of moving it, because the choice between the two ways of sending
    // below still tests it.
    auto take = [this, inOnComplete](const RevealMatchResultsResult& answer) {
        ParseData(answer.leagueUserData);
        ParseData(answer.VIPLeagueUserData);
        ParseSuperLeagueCupUserData(answer.superLeagueCupUserData);
        Game::instance->friendsManager->ParseResult(answer.friendsUserData);
        if (inOnComplete) inOnComplete();
    };
    // Only this way goes through mRunning, where a repeated request is dropped. Without an action
    // the request is sent directly, so it neither blocks another one nor is blocked.
    if (inOnComplete)
        CallOnce<RevealMatchResultsResult>(*this, mRunning, AzureFunction::RevealMatchResults, request,
                                           Loading::Shown, std::move(take));
    else
        PlayfabFunctionUtilities::Execute(AzureFunction::RevealMatchResults, request,
                                          OnAnswer<RevealMatchResultsResult>(*this, std::move(take)));
}

void LeagueManager::RequestMatchRewards(std::vector<MatchRewardsData> inMatches, OnFansChanged inOnComplete) {
    // The backend pays matches of the super league cup separately.
    auto own = std::ranges::stable_partition(
        inMatches, [](const auto& match) { return match.competition != Competition::SuperLeagueCup; });
    // The partition returns the part that failed the test, so despite its name own holds the super
    // league cup's matches. From Cup, SuperLeagueCup, SuperCup it leaves Cup, SuperCup in front
    // and own covers the last one. They are copied before erase makes the range invalid.
    std::vector<MatchRewardsData> superLeagueCup(own.begin(), own.end());
    inMatches.erase(own.begin(), own.end());
    // With one kind of match a single request is enough. The insert puts super league cup matches
    // back if they were the only ones.
    if (superLeagueCup.empty() || inMatches.empty()) {
        inMatches.insert(inMatches.end(), superLeagueCup.begin(), superLeagueCup.end());
        return SendMatchRewards(std::move(inMatches), std::move(inOnComplete));
    }
    // The second request starts from the answer to the first, since CallOnce would drop it while
    // the same function is still running. The caller's action goes with the second one and is
    // called once.
    SendMatchRewards(std::move(inMatches), [this, superLeagueCup, onComplete = std::move(inOnComplete)](
                                               int32_t) { SendMatchRewards(superLeagueCup, onComplete); });
}

void LeagueManager::SendMatchRewards(std::vector<MatchRewardsData> inMatches, OnFansChanged inOnComplete) {
    // The namespace is needed: inside the class, the plain name means the method
    // RequestMatchRewards.
    PlayFabInterfaces::RequestMatchRewards request;
    request.rewardsData = std::move(inMatches);
    auto take = [this, inOnComplete](const RequestMatchRewardsResult& answer) {
        ParseData(answer.leagueUserData);
        ParseData(answer.VIPLeagueUserData);
        ParseSuperLeagueCupUserData(answer.superLeagueCupUserData);
        TakeRecords(answer.playerUserData, answer.careerXPUserData, answer.freeRewardUserData,
                    answer.sponsorUserData);
        // Has to run before the test below. When RequestMatchRewards has split the matches, this
        // call sends the second request, which puts the function back into mRunning if the caller
        // gave an action. The leaderboards then wait for that answer.
        if (inOnComplete) inOnComplete(answer.fansVariation);
        // The club may have risen on the leaderboards. How far is only known once all matches are paid.
        if (!mRunning.contains(AzureFunction::RequestMatchRewards))
            Game::instance->leaderboardManager->GetLeaderboardsAsync(nullptr);
    };
    // The same choice as in RequestRevealRound: with an action the request is guarded by mRunning
    // and covered by the loading dialog, without one it runs in the background.
    if (inOnComplete)
        CallOnce<RequestMatchRewardsResult>(*this, mRunning, AzureFunction::RequestMatchRewards, request,
                                            Loading::Shown, std::move(take));
    else
        PlayfabFunctionUtilities::Execute(AzureFunction::RequestMatchRewards, request,
                                          OnAnswer<RequestMatchRewardsResult>(*this, std::move(take)));
}

bool LeagueManager::RequestMissedRewards(Competition inCompetition, OnFansChanged inOnComplete) {
    auto cup = GetCompetition(inCompetition);
    // A missing record gives an empty list, so the loop below is only entered with a valid cup.
    // GetCompetition throws for career leagues, so those can't be passed in.
    std::vector<MatchData> unseen = cup ? cup->GetAllUnseenMatchResults() : std::vector<MatchData>();
    const LeagueData* group = unseen.empty() ? nullptr : cup->GetPlayerGroupStage();
    std::vector<MatchRewardsData> missed;
    for (const MatchData& match : unseen) {
        // Rounds are sent counting from 1. A match with r = 2 goes out as groupStageRound 3 and
        // knockoutRound 0 if it belongs to the group, or else as knockoutRound 3 and
        // groupStageRound INT32_MAX.
        bool isInGroup = group && group->Contains(match);
        missed.push_back(
            {.competition = inCompetition,
             .matchData = PlayFabInterfaces::RequestMatchRewards::Data(match),
             .playfabIds = isInGroup ? group->playfabIDs : cup->GetUnseenMatchResults().playfabIDs,
             .knockoutRound = isInGroup ? 0 : match.r + 1,
             .groupStageRound = isInGroup ? match.r + 1 : INT32_MAX});
    }
    // Nothing is sent and the action isn't called, so a caller that gets false has to go on by
    // itself, as ClaimCompetitionRewards does.
    if (missed.empty()) return false;
    RequestMatchRewards(std::move(missed), std::move(inOnComplete));
    return true;
}

// Collects missed match rewards first, because claiming the prize ends the cup and they would be lost.
void LeagueManager::ClaimCompetitionRewards(Competition inCompetition, Action inOnComplete) {
    // The prize is claimed either from the answer to the match rewards or at once, never both. The
    // lambda holds a copy of the action, so moving it in the second branch is harmless. If the
    // match rewards get no answer, the prize stays unclaimed and can be asked for again.
    if (!RequestMissedRewards(inCompetition,
                              [=, this](int32_t) { ClaimCompetitionPrize(inCompetition, inOnComplete); }))
        ClaimCompetitionPrize(inCompetition, std::move(inOnComplete));
}

void LeagueManager::ClaimCompetitionPrize(Competition inCompetition, Action inOnComplete) {
    RequestClaimCompetitionRewards request;
    request.competition = inCompetition;
    auto take = [this, inCompetition,
                 onComplete = std::move(inOnComplete)](const ClaimCompetitionRewardsResult& answer) {
        ParseData(answer.VIPLeagueUserData);
        ParseData(answer.leagueUserData);
        ParseSuperLeagueCupUserData(answer.superLeagueCupUserData);
        Game::instance->financesManager->ParseResultOfTrevastEvent(
            answer.financeResult, "CompetitionReward_" + NameOf(inCompetition),
            TrevastManager::VCEEvent::CompetitionReward);
        TakeRecords(answer.footballerPackUserData, answer.careerXPUserData, answer.playerUserData);
        // The user goes on before a new cup is set up, so the action can't count on finding that
        // cup.
        if (onComplete) onComplete();
        // Asked only after the records above are taken over, because they decide whether the
        // career needs another cup.
        if (!RequireCupSetup()) return;
        SetupCup([] {
            UIManager& ui = *UIManager::instance;
            // The setup answers later, when the user may be on another screen. The screen is
            // therefore looked up at that moment and refreshed only if it is the current one.
            const UIScreen* hub = ui.GetScreen(UIManager::Screen::CompetitionScreen);
            if (hub && ui.CurrentScreen() == hub) ui.RefreshCurrentScreen(false);
        });
    };
    // The time is set only if the request was really started, so a dropped second tap doesn't put
    // off refreshes. RequiresRefresh then returns false for the next 30 seconds.
    if (CallOnce<ClaimCompetitionRewardsResult>(*this, mRunning, AzureFunction::ClaimCompetitionRewards,
                                                request, Loading::Shown, std::move(take)))
        mRefreshTimeUTC = TimeManager::UTCNow(); // avoids a refresh while the prize is being paid
}

void LeagueManager::ScoutOpponentTeam(Competition inCompetition, const std::string& inTeamID, int32_t inRound,
                                      Action inOnComplete, bool inWatchAd) {
    RequestScoutOpponentTeam request;
    request.watchAd = inWatchAd;
    request.competition = inCompetition;
    request.teamID = inTeamID;
    request.round = inRound;
    // Filled in whenever the user has a friends competition, whatever inCompetition is.
    if (auto tournament = Game::instance->friendsManager->GetCurrentFriendsCompetitionData())
        request.tournamentID = tournament->groupID;
    CallOnce<ScoutOpponentTeamResult>(
        *this, mRunning, AzureFunction::ScoutOpponentTeam, request, Loading::Shown,
        [this, onComplete = std::move(inOnComplete)](const ScoutOpponentTeamResult& answer) {
            ParseData(answer.leagueUserData);
            ParseData(answer.VIPLeagueUserData);
            ParseSuperLeagueCupUserData(answer.superLeagueCupUserData);
            Game::instance->friendsManager->ParseResult(answer.friendsUserData);
            TrevastManager::OnVirtualCurrencyPurchaseEvent(TrevastManager::VCPEvent::MatchScoutOpponent,
                                                           answer.financeResult);
            TakePayment(answer.financeResult);
            // The records are taken over in any case, but the report opens only after a payment
            // that succeeded. A missing payment result counts as a failure, for adverts too.
            if (onComplete && answer.financeResult && answer.financeResult->success) onComplete();
        });
}
