/*
 * Shows a post between matches or at the club, with a newspaper after a season. Show and ShowTweet
 * set the mode, from which OnEnter picks the content and the way to go on. A post at the club runs
 * the caller's action on continue. After a match, Advance waits and then moves the game on by
 * itself; AllowScreenChange holds back the resulting change of screen in mOnContinueButton and
 * unlocks the button, and OnContinueButton finally runs it. OnExit puts the mode back to
 * FrontEndTweet.
 */
#include "ui/competitions/TweetScreen.h"

#include "Code/Criteria/StringVariableParser.h"
#include "app/EndSeasonState.h"
#include "app/PostCompetitionMatchState.h"
#include "backend/PlayfabUtilities.h"
#include "backend/SaveData.h"
#include "career/App.h"
#include "career/Game.h"
#include "career/GameStateManager.h"
#include "career/TutorialManager.h"
#include "club/PlayerUserData.h"
#include "club/Team.h"
#include "competitions/LeagueManager.h"
#include "competitions/LeagueUserData.h"
#include "competitions/OnlineCups.h"
#include "competitions/TweetManager.h"
#include "data/Databases.h"
#include "data/DesignData.h"
#include "economy/AdvertisementManager.h"
#include "match/session/MatchHistoryEntry.h"
#include "match/session/MatchManager.h"
#include "net/online/NetworkManager.h"
#include "platform/base/Preferences.h"
#include "platform/base/RandomUtility.h"
#include "platform/kits/StoreReview.h"
#include "platform/ui/Animator.h"
#include "stadium/world/StadiumScene.h"
#include "ui/competitions/UICompetitionsData.h"
#include "ui/competitions/UINewspaperEntry.h"
#include "ui/competitions/UITweetEntry.h"
#include "ui/framework/Shown.h"
#include "ui/framework/UIBottomBar.h"
#include "ui/framework/UINavigation.h"
#include "ui/framework/UIServices.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(TweetScreen)
SHOWS(PostToRead, inPost) {
    TweetScreen::ShowTweet(inPost.onContinue, inPost.post, inPost.button, inPost.onButton);
}

using enum SourceEnum::Source;
using Mode = TweetScreen::TweetScreenMode;
using State = GameState::State;

namespace {

constexpr int32_t continueText = 10001196, loadingText = 10001487, visitStoreText = 10001577,
                  upgradeStadiumText = 10001578;
constexpr float waitTimer = 2.2f; // seconds for which a post is shown at least

const std::vector<SourceEnum::Source> postMatchTweets = {PostMatch,
                                                         LeagueBackstageSpecialCase,
                                                         LeagueBackstageSeasonSeg0,
                                                         LeagueBackstageSeasonSeg1,
                                                         LeagueBackstageSeasonSeg2,
                                                         LeagueBackstageSeasonSeg3,
                                                         LeagueBackstageSeasonSeg4};

// Posts after a match come in a cycle of five, kept on the device.
constexpr const char *cycleKey = "PostMatchTweetCount", *fanOrHelpKey = "PostMatchFanOrHelpShown",
                     *joinCupKey = "PostMatchJoinCupTweetCount";

const TweetsDatabase& Tweets() { return *Databases::Get().tweetsDatabase; }

// A random post from the first of these lists that has a suitable one.
ParsedTweetData Draw(std::initializer_list<std::vector<SourceEnum::Source>> inSources) {
    // The sources within one list have no order among themselves: {{A}, {B, C}} tries A first, and
    // then B and C together.
    for (const auto& sources : inSources)
        if (auto tweet = Tweets().GetTweetOptional(sources)) return *tweet;
    return Tweets().GetTweet(FallbackTweet);
}

int32_t GetGamesPlayed() {
    const auto& player = BaseGameManager::GetTeam().data->playerUserData;
    // Without statistics this is 0, so that any stored count above 0 is taken to be from another
    // career.
    return player && player->allTimeStats ? player->allTimeStats->gamesPlayed : 0;
}

AdvertisementManager& Adverts() { return *App::instance->advertisementManager; }

State GetState() { return Game::instance->gameStateManager->GetState(); }

bool HasWonLastMatch() {
    auto match = Game::instance->matchManager->GetCurrentMatchHistoryData();
    if (!match) match = Game::instance->lastMatch; // the match has already been closed
    return match && match->GetResultForPlayer() == MatchHistoryEntry::Result::Win;
}

}

void TweetScreen::Show(Mode inMode, Action inOnComplete) {
    UIManager::instance->ChangeScreen<TweetScreen>(
        true,
        [inMode](TweetScreen& screen) {
            screen.SetMode(inMode);
            // An action left from an earlier ShowTweet mustn't stay behind.
            screen.mOnContinue = nullptr;
        },
        [onComplete = std::move(inOnComplete)](TweetScreen&) {
            if (onComplete) onComplete();
        });
}

void TweetScreen::ShowTweet(Action inOnContinue, const ParsedTweetData& inTweet,
                            TweetScreenAdditionalAction inButton, Action inAdditionalAction) {
    // No post is shown during the tutorial, but the caller's action still has to run or the flow
    // would stop here. It mustn't be empty.
    if (Game::instance->tutorialManager->IsTutorialActive()) return inOnContinue();
    // Whom the post is about. Other texts may change that before the screen opens.
    auto subject = StringVariableParser::subject;
    // Everything is captured by value, including the post that is passed by reference, because the
    // callback may run after this function has returned.
    UIManager::instance->ChangeScreen<TweetScreen>(true, [=](TweetScreen& screen) {
        // Has to come before the entry is set up, whose text may name the subject.
        StringVariableParser::subject = subject;
        screen.SetMode(Mode::FrontEndTweet);
        screen.mOnContinue = inOnContinue;
        screen.mOnAdditionalButton = inAdditionalAction;
        screen.tweetEntry->Setup(inTweet);
        // Count stands for no button.
        bool hasButton = inButton != TweetScreenAdditionalAction::Count;
        GameUtility::SetActive(screen.additionalTweetButton, hasButton);
        if (hasButton)
            GameUtility::SetTextOptional(
                screen.additionalTweetButtonLabel,
                Localisation::Localise(inButton == TweetScreenAdditionalAction::VisitStore
                                           ? visitStoreText
                                           : upgradeStadiumText));
        Game::instance->tweetManager->TweetShown();
    });
}

void TweetScreen::SetMode(Mode inMode) {
    mMode = inMode;
    // True means that nothing needs to be held back. Advance sets it to false for the modes that
    // move on by themselves.
    mShowContinueButton = true;
    mOnContinueButton = nullptr;
}

void TweetScreen::OnStart() {
    UIScreen::OnStart();
    GameUtility::AddOnClickListener(additionalTweetButton, [this] {
        // A tap while the post is still moving in only ends the animation. The action needs
        // another tap.
        if (!SkipAnimation() && mOnAdditionalButton) mOnAdditionalButton();
    });
    GameUtility::AddOnClickListener(fullScreenContinueButton, [] {
        // A tap anywhere counts as a press of the continue button, but not while that is locked.
        if (Button& goOn = *UIManager::instance->navigation->bottomBar->buttonContinue; goOn.CanBeUsed())
            goOn.Click();
    });
}

void TweetScreen::OnEnter() {
    UIScreen::OnEnter();
    bool isNewspaper = mMode == Mode::PostEndSeasonMatchTweet;
    if (StadiumScene* stadium = StadiumScene::Find())
        stadium->SetCamera(StadiumScene::CameraType::StadiumSnapshotCamera);
    GameUtility::SetActive(newspaperEntry, isNewspaper);
    uiServices.playSound(isNewspaper ? "NewsPopup" : "TweetPopup");
    // An offer to join a cup may have hidden it on an earlier visit.
    GameUtility::SetActive(fullScreenContinueButton, true);
    // For a post at the club, ShowTweet has already decided about this button.
    if (mMode != Mode::FrontEndTweet) GameUtility::SetActive(additionalTweetButton, false);
    ShowCompetition();
    auto goOn = [] { Game::instance->gameStateManager->OnContinueButton(); };
    auto goToClub = [] { Game::instance->gameStateManager->ChangeState(State::FrontendState); };
    auto always = [] { return true; };
    switch (mMode) {
    case Mode::FrontEndTweet:
        return SetContinue(true);
    case Mode::PostMatchTweet:
        // Kept for AskForStoreReview, which runs when the screen is about to change.
        mDidPlayerWinLastMatch = HasWonLastMatch();
        // TryOfferCup fills the entry itself if it returns true. The cycle of PickPostMatchTweet
        // then doesn't advance, so an offer uses up none of its steps.
        if (!TryOfferCup()) tweetEntry->Setup(PickPostMatchTweet());
        if (Adverts().CanWatchInterstitialAdd(AdvertisementManager::AdLocation::PostMatch))
            Adverts().RequestAdvert(AdvertisementManager::AdPlacementType::MatchInterstitial, nullptr, -1);
        break;
    case Mode::PostFriendMatchTweet:
        tweetEntry->Setup(Draw({{PostFriendsMatch}}));
        break;
    case Mode::PostEventMatchTweet:
    case Mode::PostCompetitionMatchTweet:
        tweetEntry->Setup(Draw({{PostMatch}}));
        break;
    case Mode::PostEndSeasonMatchTweet:
        ShowNewspaper();
        tweetEntry->Setup(Draw({{PostLeagueSeason}}));
        // Outside EndSeasonState there is no setup to wait for, and the user may go on at once.
        if (GetState() != State::EndSeasonState) return SetContinue(true);
        // The new league has to be set up before the game moves on, however long the post has been
        // on show.
        StartRoutine(Advance(
            [] { return !Game::instance->gameStateManager->GetState<EndSeasonState>()->IsSettingUpLeague(); },
            goOn));
        return;
    }
    // Nothing has to be loaded after a simulated match, so just the minimum time passes before the
    // return to the club.
    if (GetState() == State::MatchSimulationState)
        StartRoutine(Advance(always, goToClub));
    else if (GetState() == State::PostMatchCompetitionState)
        StartRoutine(Advance(
            [] {
                // The state is fetched again for each check, as this runs once a frame until the
                // setup is over.
                auto* state = Game::instance->gameStateManager->GetState<PostCompetitionMatchState>();
                return !state->IsSettingUpCompetitions();
            },
            goOn));
    else
        SetContinue(true);
}

// Offers a cup after every few matches, as long as there is one that the user hasn't joined.
bool TweetScreen::TryOfferCup() {
    using Competition = CompetitionsDatabase::Competition;
    const LeagueManager& league = *Game::instance->leagueManager;
    auto isOffered = [&](Competition cup) { return IsOpen(cup) && !league.IsInCompetition(cup); };
    if (!isOffered(Competition::ChampionsCup) && !isOffered(Competition::SuperCup)) {
        // With no cup to offer the count starts afresh, so a later offer comes after a full run of
        // matches.
        Preferences::SetInt(joinCupKey, 0);
        return false;
    }
    int32_t count = Preferences::GetInt(joinCupKey);
    if (GetGamesPlayed() < count) count = 0; // the count is from another career
    // The present match is counted before the comparison. With a target of 3, two matches store 1
    // and 2, and the third makes the offer and stores 0.
    bool isDue = ++count >= PlayFabInterfaces::DesignData::Instance().joinCupTweetCountTarget;
    Preferences::SetInt(joinCupKey, isDue ? 0 : count);
    if (!isDue) return false;
    auto offer = Tweets().GetTweetOptional({PostMatchNewCupJoin});
    // If no post suits, the fallback is shown without a way to join. It still counts as this
    // match's post, and the count has been reset.
    tweetEntry->Setup(offer ? *offer : Tweets().GetTweet(FallbackTweet));
    if (offer) tweetEntry->SetupForJoinCompetition();
    GameUtility::SetActive(fullScreenContinueButton, !offer); // the user has to choose
    return true;
}

// One of the first three posts of a cycle is from fans or gives a hint: the first or second by chance, or
// else the third. The last two are from fans or about the match. A match against the rival takes precedence.
ParsedTweetData TweetScreen::PickPostMatchTweet() {
    // The step runs from 0 to 4, and the flag tells whether this cycle has already had its post
    // from fans or with a hint.
    int32_t step = Preferences::GetInt(cycleKey);
    bool wasFanOrHelp = Preferences::GetInt(fanOrHelpKey) != 0;
    // There can't have been more posts than matches, so a step of 3 after one match is from
    // another career. Both values then start again.
    if (GetGamesPlayed() < step) {
        step = 0;
        wasFanOrHelp = false;
    }
    bool isLast = step >= 4;
    // Stored before the draw, so the cycle moves on whichever post is found.
    Preferences::SetInt(cycleKey, isLast ? 0 : step + 1);
    if (step >= 3) {
        // The fifth post clears the flag, which allows another fan post or hint in the next cycle.
        if (isLast) Preferences::SetInt(fanOrHelpKey, 0);
        return Draw({{MatchAgainstRival}, {FanTweets, PostMatch}});
    }
    // The first step has a chance of one half, the second of one quarter, and the third takes what
    // is left, also one quarter. Once the flag is set, no coin is tossed.
    bool isFanOrHelp = !wasFanOrHelp && (step == 2 || RandomUtility::GetCoinFlip());
    // The flag is set even if a post about the rival is drawn instead, so the turn is used up
    // either way.
    Preferences::SetInt(fanOrHelpKey, wasFanOrHelp || isFanOrHelp);
    if (!isFanOrHelp) return Draw({{MatchAgainstRival}, postMatchTweets});
    // A second toss chooses between fans and hints. If that source has nothing suitable, the
    // general list fills in.
    return Draw(
        {{MatchAgainstRival}, {RandomUtility::GetCoinFlip() ? FanTweets : HelpTweets}, postMatchTweets});
}

void TweetScreen::ShowNewspaper() {
    if (!newspaperEntry) return;
    using Zone = LeaguesDatabase::PointZone;
    const LeagueUserData& league = *Game::instance->leagueManager->GetLeagueData();
    const std::string& user = BaseGameManager::GetTeam().GetPlayfabID();
    constexpr int32_t promotion = 0, champion = 5, relegation = 6, stay = 7; // rows of the stories
    // The order matters: a champion may have been promoted as well, and the title is the bigger
    // story.
    int32_t story = league.previousSeasonResult == Zone::Champion ? champion
                    : league.HasPromoted(user)                    ? promotion
                    : league.HasRelegated()                       ? relegation
                                                                  : stay;
    newspaperEntry->Setup(*Databases::Get().newspaperDatabase->GetEntry(story));
}

void TweetScreen::ShowCompetition() {
    competitionsData->GetObject().SetActive(mMode != Mode::FrontEndTweet);
    if (mMode == Mode::FrontEndTweet) return;
    const auto& career = Game::instance->leagueManager->GetLeagueData();
    // After a season the previous league is looked up, because the post is about that one and not
    // the league that follows. If it isn't found, the competition of the network manager is shown.
    const auto* league = mMode == Mode::PostEndSeasonMatchTweet && career
                             ? Databases::Get().leaguesDatabase->GetLeague(career->previousLeagueID)
                             : nullptr;
    if (league)
        competitionsData->Setup(*league);
    else
        competitionsData->Setup(App::instance->networkManager->GetCompetition());
}

// Both functions are taken by value, as references could be gone when the routine resumes after a
// pause.
Routine TweetScreen::Advance(std::function<bool()> inIsReady, Action inGoOn) {
    // Tells AllowScreenChange to hold back the change that inGoOn leads to.
    mShowContinueButton = false;
    SetContinue(false);
    // The minimum time passes first, even if everything is ready. Only then does the check begin,
    // once a frame.
    co_await Seconds(waitTimer);
    while (!inIsReady())
        co_await NextFrame();
    inGoOn();
}

void TweetScreen::SetContinue(bool inIsReady) {
    UIBottomBar& bar = *UIManager::instance->navigation->bottomBar;
    bar.SetContinueButtonInteractable(inIsReady);
    bar.SetContinueButtonLabel(Localisation::Localise(inIsReady ? continueText : loadingText), !inIsReady);
}

// Asks once for each version, after a win.
void TweetScreen::AskForStoreReview() const {
    // The version is part of the key, so an update allows a new question.
    const std::string key = "HasAskedForReview_" + PlayfabUtilities::GetVersion();
    if (!mDidPlayerWinLastMatch || mMode != Mode::PostMatchTweet || GetState() == State::NewGameState ||
        !PlayFabInterfaces::DesignData::Instance().askForUserReviews || Preferences::GetInt(key) != 0)
        return;
    // Stored before the request, so a failed one isn't repeated for this version.
    Preferences::SetInt(key, 1);
    StoreReview::request([](const std::string& error) {
        if (error.empty()) StoreReview::launch();
    });
}

bool TweetScreen::AllowScreenChange(Action inOnAllowScreenChange) {
    AskForStoreReview();
    // Posts at the club don't hold anything back. After a match the second attempt gets through
    // here, since the first one set mShowContinueButton.
    if (mMode == Mode::FrontEndTweet || mShowContinueButton)
        return UIScreen::AllowScreenChange(std::move(inOnAllowScreenChange));
    // The change is refused for now and kept for OnContinueButton, so that the user decides when
    // to leave the post.
    mOnContinueButton = std::move(inOnAllowScreenChange);
    mShowContinueButton = true;
    SetContinue(true);
    // The user may have tapped to join while the button was locked, and then needn't press
    // continue as well.
    if (tweetEntry->IsJoinCommandPending()) StartRoutine(JoinCup());
    return false;
}

// Once the change that was held back is over.
Routine TweetScreen::JoinCup() {
    co_await NextFrame();
    tweetEntry->JoinCompetition();
}

UIManager::NavigationResult TweetScreen::OnContinueButton() {
    // The first press just completes the animation, so a hasty tap doesn't skip the post.
    if (SkipAnimation()) return UIManager::NavigationResult::HandledByScreen;
    // A user who has tapped the button to join a cup is led there.
    if (tweetEntry->IsJoinCommandPending()) {
        tweetEntry->JoinCompetition();
        return UIManager::NavigationResult::HandledByScreen;
    }
    // A copy is run, because the action may open this screen again and SetMode or ShowTweet would
    // then replace the member during the call.
    Action goOn = mMode == Mode::FrontEndTweet ? mOnContinue : mOnContinueButton;
    if (!goOn) return UIScreen::OnContinueButton();
    goOn();
    return UIManager::NavigationResult::HandledByScreen;
}

bool TweetScreen::SkipAnimation() {
    // A looping animation has no end to jump to, and from time 1 on it is over. In both cases the
    // tap is left to the caller.
    if (!tweetAnimator || tweetAnimator->Loops() || tweetAnimator->Time() >= 1) return false;
    tweetAnimator->PlayAgain(1);
    return true;
}

void TweetScreen::OnExit() {
    UIScreen::OnExit();
    if (StadiumScene* stadium = StadiumScene::Find())
        stadium->SetCamera(StadiumScene::CameraType::HomeScreenCamera);
    // The mode of this visit mustn't carry over. The next opening starts from the one that neither
    // waits nor holds back a change.
    mMode = Mode::FrontEndTweet;
}
