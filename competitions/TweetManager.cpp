/*
 * Decides which post about the club to show and passes it to the UI as a PostToRead. A change to
 * the home screen after a match starts a check that goes through the occasions by priority and
 * stops at the first that applies. Other code can ask for a post directly through ShowTweet, with
 * an action to run afterwards. Trophy posts are also kept in the user's data and reported to the
 * backend, so that they aren't repeated. OnStart must run before any check, because it fetches
 * that data and notes the team's overall.
 */
#include "competitions/TweetManager.h"

#include "Code/Criteria/StringVariableParser.h"
#include "backend/AzureFunction.h"
#include "backend/BackendAnswers.h"
#include "backend/SaveData.h"
#include "backend/UserDataManager.h"
#include "backend/contract/EventFunctions.h"
#include "career/App.h"
#include "career/Game.h"
#include "career/GameStateManager.h"
#include "career/TutorialManager.h"
#include "club/Footballer.h"
#include "club/FootballerPackUserData.h"
#include "club/PlayerUserData.h"
#include "club/Team.h"
#include "competitions/LeagueUserData.h"
#include "competitions/MediaDatabases.h"
#include "competitions/Shown.h"
#include "data/Databases.h"
#include "economy/FinancesManager.h"
#include "economy/SponsorManager.h"
#include "economy/StoreManager.h"
#include "platform/base/Clock.h"
#include "stadium/management/StadiumManager.h"
#include "stadium/management/StadiumUserData.h"
#include "ui/framework/Screens.h"
#include "ui/framework/Shown.h"
#include "ui/framework/UIManager.h"

using Screen = UIManager::Screen;
using enum SourceEnum::Source;

namespace {

constexpr double checkCooldown = 600; // seconds of the game

// Sorted by count, as ShowTrophies takes the first milestone that is reached and not yet shown. A
// club with 30 trophies and no such posts so far gets those for 5, 10 and 25 in three separate
// checks.
constexpr struct {
    int32_t count;
    SourceEnum::Source source;
} trophies[] = {{5, TrophiesWon5},     {10, TrophiesWon10},   {25, TrophiesWon25},    {50, TrophiesWon50},
                {100, TrophiesWon100}, {500, TrophiesWon500}, {1000, TrophiesWon1000}};

void GoTo(Screen inScreen) { UIManager::instance->ChangeScreen(inScreen, true); }
void GoHome() { GoTo(Screen::HomeScreen); }

// In the points in which the footballers' overall is shown.
int32_t GetTeamOverall() {
    return static_cast<int32_t>(BaseGameManager::GetTeam().squadManager.GetRawSquadOverall() *
                                FootballerStats::GetStatScale());
}

// True if the basic pack costs less than the club's money and no unopened pack is left. A price
// equal to the money isn't enough. Without a catalog or the product the answer is false, while
// missing pack data counts as owning none.
bool CanAffordPack() {
    Game& game = *Game::instance;
    if (!game.storeManager->HasCatalog()) return false;
    const StoreProduct* pack = game.storeManager->GetStoreProductById("vav_footballer_pack_basic");
    if (!pack || pack->GetCurrencyCost(Currency::Money) >= game.financesManager->money) return false;
    const auto& packs = BaseGameManager::GetTeam().data->footballerPackUserData;
    return !packs || std::ranges::none_of(packs->packs, [](const auto& own) { return own.amount > 0; });
}

}

void TweetManager::OnStart() {
    BaseGameManager::OnStart();
    mTweetUserData = App::instance->userDataManager->GetData<TweetsUserData>();
    if (!mTweetUserData) mTweetUserData = std::make_shared<TweetsUserData>();
    // Milestones that the team has already passed at the start aren't celebrated again, since
    // ChooseSubject compares with this value.
    mCachedTeamOVR = GetTeamOverall();
    mScreenChange =
        UIManager::instance->OnScreenChanged.Listen([this](UIScreen* screen) { OnScreenChange(screen); });
    SetReady(true);
}

// Static, so it reaches the manager through the game. The post becomes the latest one but isn't
// added to the saved list; only ShowTweetOnce does that.
void TweetManager::ShowTweet(Source inSource, Action inOnContinue) {
    auto tweet = Databases::Get().tweetsDatabase->GetTweetOptional(TweetsDatabase::Sources{inSource});
    if (!tweet) return inOnContinue();
    Game::instance->tweetManager->mLatestPost = tweet;
    Show(PostToRead{std::move(inOnContinue), *tweet});
}

// The user data is null until OnStart has run, hence the check here and in GetLatestPost.
bool TweetManager::HasPost() const {
    return mLatestPost || (mTweetUserData && !mTweetUserData->tweets.empty());
}

std::string TweetManager::GetLatestPost() const {
    // A post of this session goes before the saved ones, of which the last is the newest.
    if (mLatestPost) return mLatestPost->GetText();
    return mTweetUserData && !mTweetUserData->tweets.empty() ? mTweetUserData->tweets.back().GetText() : "";
}

void TweetManager::TweetShown() { mLastCheckTimestamp = Clock::GameSeconds(); }

void TweetManager::OnScreenChange(UIScreen* inScreen) {
    // The null check comes first, so that a null screen can't match a home screen that is null
    // too.
    if (inScreen && inScreen == UIManager::instance->GetScreen(Screen::HomeScreen) &&
        Game::instance->gameStateManager->DidComeFromMatchSimulationState()) {
        CheckOnHomeScreenEnter();
        // The match is over, so the next change of captain may get a post again, whatever the
        // check has found.
        mCaptainChangedTweetShown = false;
    }
}

bool TweetManager::ShowCaptainChangedTweet() {
    // The flag is set before the tutorial is checked, so a change during the tutorial also uses up
    // the one post until the next match.
    if (std::exchange(mCaptainChangedTweetShown, true)) return false;
    if (Game::instance->tutorialManager->IsTutorialActive()) return false;
    ShowTweet(ChangedCaptain, [] { GoTo(Screen::SquadScreen); });
    return true;
}

// Chooses whom a post may name: a substitute or reserve who is better than the team but hasn't played lately,
// or anybody if the team has reached a new milestone.
void TweetManager::ChooseSubject() {
    // The comparison is strict: a footballer must have missed at least six matches.
    constexpr int32_t matchesOnTheBench = 5;
    // Highest first, so that a jump over several milestones counts once. From 105 to 125, 150
    // isn't reached, 120 is and stores 125, and then 110 is skipped because 125 is already above
    // it.
    constexpr int32_t milestones[] = {150, 120, 110};
    const SquadManager& squad = GetTeam().squadManager;
    int32_t teamOVR = GetTeamOverall();
    // The last match wins, so a reserve replaces a substitute, and a milestone below replaces
    // both.
    for (const auto* footballers : {&squad.GetSubFootballers(), &squad.GetReserveFootballers()})
        for (const auto& footballer : *footballers)
            if (footballer->GetUserData()->mNotPlayed > matchesOnTheBench &&
                footballer->GetOverallForUI(OverallType::FullBonus) > teamOVR)
                StringVariableParser::subject = *footballer;
    for (int32_t milestone : milestones) {
        if (mCachedTeamOVR >= milestone || teamOVR < milestone) continue;
        mCachedTeamOVR = teamOVR;
        if (auto footballer = squad.GetRandomFootballer()) StringVariableParser::subject = *footballer;
    }
}

bool TweetManager::CheckOnHomeScreenEnter() {
    if (Clock::GameSeconds() - mLastCheckTimestamp <= checkCooldown) return false;
    // Stamped before anything is looked for, so a check that finds nothing starts the wait as
    // well.
    TweetShown();
    if (ShowTrophies()) return true;
    const SaveData& data = *GetTeam().data;
    Game& game = *Game::instance;
    if (game.stadiumManager->UpgradeAvailable() && data.stadiumUserData && data.playerUserData &&
        data.playerUserData->lastHomeMatchFans >= data.stadiumUserData->GetStadiumCapacity()) {
        // Looked up here and not through ShowTweet, because the post needs a button. If there is
        // no such post the check still ends, without trying the later occasions.
        auto tweet = Databases::Get().tweetsDatabase->GetTweetOptional({StadiumCapacityFull});
        if (tweet)
            Show(PostToRead{GoHome, *tweet, TweetScreenAdditionalAction::UpgradeStadium,
                            [] { GoTo(Screen::StadiumUpgradeScreen); }});
        return tweet.has_value();
    }
    if (!game.sponsorManager->IsMissingShirtSponsor() && game.sponsorManager->IsCollectionAvailable()) {
        ShowTweet(SponsorCompleted, GoHome);
        return true;
    }
    if (CanAffordPack()) {
        Show(PostToRead{GoHome, Databases::Get().tweetsDatabase->GetTweet(CashEnoughToBuyPack),
                        TweetScreenAdditionalAction::VisitStore, [] { GoTo(Screen::StoreScreen); }});
        return true;
    }
    // Reached only if no post has been shown so far. It also runs for a club with a shirt sponsor,
    // so the cached overall keeps up with the team.
    ChooseSubject();
    if (!game.sponsorManager->IsMissingShirtSponsor()) return false;
    ShowTweet(SponsorOffer, GoHome);
    return true;
}

bool TweetManager::ShowTrophies() {
    const auto& league = GetTeam().data->leagueUserData;
    if (!league) return false;
    int32_t total = league->leagueWins + league->cupWins + league->superCupWins + league->championsCupWins +
                    league->eliteLeagueWins + league->vipLeagueWins;
    for (auto& [count, source] : trophies) {
        // With 12 trophies and the post for 5 already saved, the first row is skipped and the
        // second one, for 10, is shown.
        if (total < count || mTweetUserData->Contains(source)) continue;
        ShowTweetOnce(source);
        return true;
    }
    return false;
}

// Doesn't check whether the post was shown before; the caller has to ask Contains first.
void TweetManager::ShowTweetOnce(Source inSource) {
    ParsedTweetData tweet = Databases::Get().tweetsDatabase->GetTweet(inSource);
    // Added at once, without waiting for the backend's answer, so that the next check already
    // finds it.
    mTweetUserData->tweets.push_back(tweet);
    mLatestPost = tweet;
    PlayFabInterfaces::RequestRecordTweetSeen request;
    request.tweet = std::make_shared<ParsedTweetData>(tweet);
    PlayfabFunctionUtilities::Execute(AzureFunction::RecordTweetSeen, request,
                                      PlayfabUtilities::OnResultCallback);
    Show(PostToRead{GoHome, tweet});
}
