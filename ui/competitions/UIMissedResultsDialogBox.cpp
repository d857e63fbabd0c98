/*
 * Tells the user about matches that were played without them, and gathers what is needed to pay
 * for them and mark them as seen. TryShow asks HasMissed before it opens the dialog; Show then
 * fills a panel for each competition with results, while ShowResults and ShowLeague queue the
 * rounds to reveal, and ShowResults the rewards to claim. The button sends the rewards first and
 * the rounds after, and OnComplete closes the dialog and updates the screen if the mode needs it.
 * The match that the user left is found through the reconnection manager's genResult, which must
 * stay set until the panels are filled.
 */
#include "ui/competitions/UIMissedResultsDialogBox.h"

#include "backend/FriendsManager.h"
#include "backend/PlayfabAccountManager.h"
#include "backend/SaveData.h"
#include "career/App.h"
#include "career/Game.h"
#include "club/Team.h"
#include "competitions/FriendsUserData.h"
#include "competitions/LeagueManager.h"
#include "competitions/LeagueUserData.h"
#include "competitions/RoundText.h"
#include "competitions/StandingText.h"
#include "data/NumberFormat.h"
#include "net/online/ReconnectionManager.h"
#include "ui/club/UITeamData.h"
#include "ui/competitions/CompetitionScreen.h"
#include "ui/competitions/PenaltiesText.h"
#include "ui/competitions/UICompetitionsData.h"
#include "ui/competitions/UIHomeScreenMatchHistoryEntry.h"
#include "ui/framework/GridList.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UIMissedResultsFixtureEntry)
COMPONENT_TYPE(UIMissedResultsDialogBox)

using PlayFabInterfaces::MatchRewardsData;
using PlayFabInterfaces::RevealMatchResultsData;

namespace {

const std::string& GetUser() { return App::instance->playfabAccountManager->clientPlayfabID; }

using Mode = UIMissedResultsDialogBox::Mode;

// Whether this is the match that the user left, and that went on without them. `inMatch` may be null.
bool IsLeftMatch(const MatchData* inMatch) {
    // genResult must hold a result here; FindLeftMatch and HasLeftMatch both return early if it
    // doesn't.
    const MatchHistoryEntry& left = *Game::instance->reconnectionManager->genResult->matchHistory;
    return inMatch && inMatch->h && !inMatch->h->g && inMatch->x == left.homeTeam->playfabID &&
           inMatch->y == left.awayTeam->playfabID; // the return match may have been played since
}

// The match that the user left; null if it wasn't in this cup.
const MatchData* FindLeftMatch(const CompetitionDataBase& inCup) {
    const auto& left = Game::instance->reconnectionManager->genResult;
    if (!left || left->competition != inCup.GetCompetition()) return nullptr;
    // A bot may play in several tournaments among friends.
    if (!left->tournamentID.empty() && left->tournamentID != inCup.groupID) return nullptr;
    const MatchData* last = inCup.GetPreviousPlayerMatch();
    // Unless later matches were missed, the user's latest match is the only candidate, and null
    // comes back if it is a different one.
    if (!last || !last->h->g) return IsLeftMatch(last) ? last : nullptr;
    // The user has missed later matches, too. In a knockout these already show that the left match was won,
    // so only groups and leagues are searched.
    const LeagueData* league = FindFriendsLeague(inCup);
    // A league among friends is searched as one table, and other cups through the user's group. If
    // there is neither, nothing is found.
    const LeagueData* table = league ? league : inCup.GetPlayerGroupStage();
    if (table)
        for (const MatchData& match : table->matchData)
            if (IsLeftMatch(&match)) return &match;
    return nullptr;
}

// Whether the left match belongs to the competitions of this mode, and its result has arrived there.
bool HasLeftMatch(Mode inMode) {
    const auto& left = Game::instance->reconnectionManager->genResult;
    if (!left) return false;
    const LeagueManager& leagues = *Game::instance->leagueManager;
    bool isOfLeague = left->competition == CompetitionsDatabase::Competition::CareerLeague;
    switch (inMode) {
    case Mode::CareerLeague: {
        const CareerLeagueData* season = leagues.GetCareerLeagueData();
        return isOfLeague && season && IsLeftMatch(season->GetPreviousMatch(GetUser()));
    }
    case Mode::Competitions: {
        // The career league and the leagues among friends have modes of their own, so both are
        // turned away here.
        auto cup = isOfLeague ? nullptr : leagues.GetCompetition(left->competition);
        return cup && !dynamic_cast<const FriendsLeagueData*>(cup.get()) && FindLeftMatch(*cup);
    }
    case Mode::Friends:
        return std::ranges::any_of(Game::instance->friendsManager->GetLeagues(),
                                   [](const auto& league) { return league && FindLeftMatch(*league); });
    }
    return false;
}

// In the career league only a left match counts, while the other modes also look for unseen
// results. `Count` stands for no competition.
bool HasMissed(Mode inMode) {
    if (HasLeftMatch(inMode)) return true;
    auto isUnseen = [](const auto& league) { return league && !league->GetAllUnseenMatchResults().empty(); };
    switch (inMode) {
    case Mode::CareerLeague:
        return false;
    case Mode::Competitions:
        return Game::instance->leagueManager->GetUnseenResultsCompetition() !=
               CompetitionsDatabase::Competition::Count;
    case Mode::Friends:
        return std::ranges::any_of(Game::instance->friendsManager->GetLeagues(), isUnseen);
    }
    return false;
}

}

// A match

void UIMissedResultsFixtureEntry::Setup(const MatchData& inData, const std::string& inRound) {
    GetObject().SetActive(true);
    const std::string* clubs[] = {&inData.x, &inData.y};
    // Index 0 is the home side, for the clubs as for the goals. A layout with fewer than two items
    // is allowed.
    for (size_t i = 0; i < 2 && i < teamData.size(); i++) {
        teamData[i]->Setup(*clubs[i], i == 0);
        GameUtility::SetActive(teamData[i], !clubs[i]->empty());
    }
    for (size_t i = 0; i < 2 && i < resultsLabel.size(); i++)
        resultsLabel[i]->SetText(std::to_string(inData.h->GetGoals(i == 0)));
    if (matchResult) matchResult->Setup(inData.GetResult(GetUser()));
    GameUtility::SetActive(roundLabel, !inRound.empty());
    GameUtility::SetTextOptional(roundLabel, inRound);
    mPenalties = ShowPenalties(inData, penaltyScore);
}

// The dialog

bool UIMissedResultsDialogBox::TryShow(Mode inMode) {
    if (!HasMissed(inMode)) return false;
    UIManager::instance->dialogBoxManager->GetDialog<UIMissedResultsDialogBox>()->Show(inMode);
    return true;
}

void UIMissedResultsDialogBox::OnStart() {
    UIDialogBox::OnStart();
    claimRewardsButton->onClick.ListenAlways([this] { OnClaimRewardsButton(); });
}

void UIMissedResultsDialogBox::Show(Mode inMode) {
    // By Mode, so the order must match the enum's.
    constexpr int32_t titles[] = {10001361, 10001362, 10001363};
    UIDialogBox::Show();
    mMode = inMode;
    titleLabel->SetText(Localisation::Localise(titles[Number(inMode)]));
    mScrollTarget = Competition::Count;
    // Show can run again on the same dialog, and entries left from an earlier run would be sent
    // with the next claim.
    mRevealData.clear();
    mMatchRewardsData.clear();
    GameUtility::SetActive(competitionsData, false);
    // Asked before the panels are filled, and acted on only afterwards: cups and friends'
    // tournaments find the left match through genResult. Once that is cleared, TryShow doesn't
    // report the match again.
    bool isLeftMatchTold = HasLeftMatch(inMode);
    if (inMode == Mode::CareerLeague) ShowLeague();
    if (inMode == Mode::Competitions) ShowCups();
    if (inMode == Mode::Friends) ShowFriends();
    if (isLeftMatchTold) Game::instance->reconnectionManager->genResult = {};
    constexpr int32_t claimText = 10017520, continueText = 10001196; // a left match has already been paid
    claimLabel->SetText(Localisation::Localise(mMatchRewardsData.empty() ? continueText : claimText));
}

void UIMissedResultsDialogBox::ShowCups() {
    using enum Competition;
    // The dialog leads to the last of these that is over for the user, or else to the first with results.
    for (Competition cup : {VIPLeague, SuperLeagueCup, EliteLeague, ChampionsCup, SuperCup, Cup}) {
        auto record = Game::instance->leagueManager->GetCompetition(cup);
        ShowCompetition(static_cast<size_t>(cup), record ? &*record : nullptr, -1);
    }
}

// Shows the last league match, which went on without the user. Its rewards were paid when it ended.
void UIMissedResultsDialogBox::ShowLeague() {
    constexpr int32_t nowText = 10001358;
    const CareerLeagueData* season = Game::instance->leagueManager->GetCareerLeagueData();
    const MatchData* played = season ? season->GetPreviousMatch(GetUser()) : nullptr;
    auto slot = static_cast<size_t>(Competition::CareerLeague);
    if (!played || !played->h || slot >= competitionsData.size() || !competitionsData[slot]) return;
    competitionsData[slot]->Setup(Competition::CareerLeague);
    GameUtility::SetActive(competitionsData[slot], true);
    GridList& list = *competitionRounds.at(slot);
    list.HideAllEntries();
    list.GetOrCreateNextItem<UIMissedResultsFixtureEntry>()->Setup(
        *played, GetMatchdayText(played->r, season->leagueData->GetMatchCountPerTeam()));
    statusContainers.at(slot)->SetColour(Tint(Ink::Text));
    // Positions count from 0, so 2 is shown as third place.
    statusContainers.at(slot)->SetText(Localisation::Localise(nowText) + " " +
                                       GameUtility::FormatPosition(season->GetPlayerPosition(GetUser()) + 1));
    // Rounds count from 0, and the request takes the next one to see, so a match of round 4 gives
    // 5. No reward is queued, which makes the button go straight to RevealResults.
    mRevealData.push_back({.competition = Competition::CareerLeague,
                           .friendCompetitionIndex = -1,
                           .knockoutRound = 0,
                           .groupStageRound = played->r + 1});
}

void UIMissedResultsDialogBox::ShowFriends() {
    using enum Competition;
    // The slot only selects the panel: the first league goes to TournamentEvent's, the second to
    // FriendlyMatch's and so on, and a sixth league wouldn't be shown. The league's index also
    // goes into the reveal request as friendCompetitionIndex.
    constexpr Competition slots[] = {TournamentEvent, FriendlyMatch, FriendsGroupStage, FriendsKnockout,
                                     FriendsCompetition};
    const auto& friends = BaseGameManager::GetTeam().data->friendsUserData;
    if (!friends) return;
    for (size_t i = 0; i < std::min(std::size(slots), friends->leagues.size()); i++)
        ShowCompetition(static_cast<size_t>(slots[i]), friends->leagues[i].get(), static_cast<int32_t>(i));
}

void UIMissedResultsDialogBox::ShowCompetition(size_t inSlot, const CompetitionDataBase* inCup,
                                               int32_t inFriendsLeague) {
    if (!inCup || inSlot >= competitionsData.size() || !competitionsData[inSlot]) return;
    std::vector<MatchData> results = inCup->GetAllUnseenMatchResults();
    const MatchData* left = FindLeftMatch(*inCup);
    // Keeps the results in playing order, because the standing text is made from the last one. A
    // left match that is also the user's latest goes to the end. If the user left round 2 and then
    // missed rounds 3 and 4, it goes in front, which gives 2, 3, 4.
    bool isLast = left == inCup->GetPreviousPlayerMatch();
    if (left) results.insert(isLast ? results.end() : results.begin(), *left);
    if (results.empty()) return;
    GameUtility::SetActive(competitionsData[inSlot], true);
    competitionsData[inSlot]->Setup(*inCup);
    // If SuperLeagueCup goes on, ChampionsCup is over and Cup goes on, the target moves from
    // SuperLeagueCup to ChampionsCup and stays there.
    if (mScrollTarget == Competition::Count || inCup->IsFinishedForPlayer())
        mScrollTarget = inCup->GetCompetition();
    ShowResults(inSlot, *inCup, inFriendsLeague, results);
    if (inSlot >= statusContainers.size() || !statusContainers[inSlot]) return;
    // A finished league among friends and a cup that the user won keep the normal text colour.
    bool isOut = inCup->IsFinishedForPlayer() && !FindFriendsLeague(*inCup) &&
                 inCup->GetClassification() != CompetitionsDatabase::Classification::Champion;
    statusContainers[inSlot]->SetColour(Tint(isOut ? Ink::Loss : Ink::Text));
    statusContainers[inSlot]->SetText(GetStandingText(*inCup, results.back()));
}

void UIMissedResultsDialogBox::ShowResults(size_t inSlot, const CompetitionDataBase& inCup,
                                           int32_t inFriendsLeague, const std::vector<MatchData>& inResults) {
    constexpr int32_t wholeGroupStage = INT32_MAX, matchText = 10001353;
    const LeagueData* group = inCup.GetPlayerGroupStage();
    auto isInGroup = [&](const MatchData& inMatch) { return group && group->Contains(inMatch); };
    GridList& list = *competitionRounds.at(inSlot);
    list.HideAllEntries();
    // The next rounds that the user has yet to see.
    int32_t groupRound = 0, knockoutRound = 0;
    for (const MatchData& match : inResults) {
        // isFirst has to be read before the next item is taken, since that moves NextIndex on.
        // Group matches below the first entry get no label of their own, while knockout matches
        // each name their round.
        bool isGroupMatch = isInGroup(match), isFirst = list.NextIndex() == 0;
        std::string round = FindFriendsLeague(inCup)
                                ? Localisation::Localise(matchText, {.intValue1 = match.r + 1})
                            : isGroupMatch && !isFirst ? ""
                                                       : GetRoundText(inCup, match);
        list.GetOrCreateNextItem<UIMissedResultsFixtureEntry>()->Setup(match, round);
        int32_t& next = isGroupMatch ? groupRound : knockoutRound;
        next = std::max(next, match.r + 1);
    }
    // A knockout match means that the group stage is behind the user, so all of it is revealed.
    // Missing group round 2 and knockout round 0 gives a knockoutRound of 1 and a groupRound of
    // INT32_MAX; group rounds 1 and 2 alone give 0 and 3.
    if (knockoutRound > 0) groupRound = wholeGroupStage;

    mRevealData.push_back({.competition = inCup.GetCompetition(),
                           .friendCompetitionIndex = inFriendsLeague,
                           .knockoutRound = knockoutRound,
                           .groupStageRound = groupRound});
    // This needs a second pass, because each reward carries the final values of both rounds, known
    // only once the loop above has seen every match.
    for (const MatchData& match : inResults) {
        if (!match.h->g) continue; // a left match has already been paid
        // A group match is sent with the members of that group, and a match outside it with the
        // players listed in the cup's unseen results.
        mMatchRewardsData.push_back(
            {.competition = inCup.GetCompetition(),
             .matchData = PlayFabInterfaces::RequestMatchRewards::Data(match),
             .playfabIds = isInGroup(match) ? group->playfabIDs : inCup.GetUnseenMatchResults().playfabIDs,
             .knockoutRound = knockoutRound,
             .groupStageRound = groupRound});
    }
}

// Claims the rewards before marking the matches as seen: seen matches don't come back here, so if the second
// call failed, their rewards would be lost.
void UIMissedResultsDialogBox::OnClaimRewardsButton() {
    // With only a left match to tell, there is nothing to claim, but its round still has to be
    // revealed.
    if (mMatchRewardsData.empty()) return RevealResults();
    // The answer may come when the dialog is gone, so the callback tests its Ref before using it.
    Game::instance->leagueManager->RequestMatchRewards(mMatchRewardsData, [self = Ref(*this)](int32_t) {
        if (self) self->RevealResults();
    });
}

void UIMissedResultsDialogBox::RevealResults() {
    Game::instance->leagueManager->RequestRevealRound(mRevealData, [self = Ref(*this)] {
        if (self) self->OnComplete();
    });
}

void UIMissedResultsDialogBox::OnComplete() {
    Hide();
    UIManager& ui = *UIManager::instance;
    if (mMode == Mode::CareerLeague) return;
    if (mMode == Mode::Friends) return ui.RefreshCurrentScreen(true);
    // If the hub is already open, it is only refreshed and mScrollTarget isn't used; from another
    // screen, the hub is opened and scrolled to it. The target is captured by value, so a later
    // Show can't change it.
    const UIScreen* hub = ui.GetScreen<CompetitionScreen>();
    if (hub && ui.CurrentScreen() == hub) return ui.RefreshCurrentScreen(true);
    ui.ChangeScreen<CompetitionScreen>(true, nullptr, [target = mScrollTarget](CompetitionScreen& screen) {
        screen.ScrollToCompetition(target);
    });
}
