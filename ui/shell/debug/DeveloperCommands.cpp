/*
 * Fills the developers' menu with commands and carries them out. AddDeveloperCommands appends the
 * entries to the shared list through AddCommand and its helpers for headings, switches and
 * steppers; switches and steppers later rewrite the text of their own entry by its index, so
 * entries must keep their places. A press either changes something in the running app, often
 * followed by a refresh of the screen, or goes through Ask to a backend function, after which the
 * game is usually loaded again. The two jobs that take many frames, skipping matches and hiding
 * the interface, are coroutines which App has to start.
 */
#include "Code/Criteria/CriteriaExpressionDatabase.h"
#include "Code/Criteria/CriteriaManager.h"
#include "app/AppStateManager.h"
#include "backend/AddressableManager.h"
#include "backend/AzureFunction.h"
#include "backend/FriendsManager.h"
#include "backend/PlayfabAccountManager.h"
#include "backend/PlayfabFileManager.h"
#include "backend/PlayfabFunctionUtilities.h"
#include "backend/PushNotificationManager.h"
#include "backend/PushNotifications.h"
#include "backend/ReceivedNotification.h"
#include "backend/UserDataManager.h"
#include "backend/contract/CompetitionFunctions.h"
#include "backend/contract/FootballerFunctions.h"
#include "backend/contract/RewardFunctions.h"
#include "career/App.h"
#include "career/Game.h"
#include "career/TutorialManager.h"
#include "club/FootballerPackUserData.h"
#include "club/SquadUserData.h"
#include "club/Team.h"
#include "club/TeamManager.h"
#include "competitions/FriendsUserData.h"
#include "competitions/LeagueManager.h"
#include "competitions/MediaDatabases.h"
#include "competitions/TweetManager.h"
#include "data/BotDesignData.h"
#include "data/Databases.h"
#include "data/DebugUtility.h"
#include "data/Localisation.h"
#include "data/RecordUtility.h"
#include "economy/AdvertisementManager.h"
#include "economy/FinancesManager.h"
#include "economy/FinancesUserData.h"
#include "economy/FreeRewardUserData.h"
#include "economy/RewardDatabases.h"
#include "economy/StoreManager.h"
#include "economy/StoreUserData.h"
#include "match/session/MatchManager.h"
#include "match/simulation/SimulationManager.h"
#include "net/online/NetworkManager.h"
#include "platform/base/EngineRandom.h"
#include "platform/base/Memory.h"
#include "platform/base/RecordJson.h"
#include "platform/base/Text.h"
#include "platform/device/Device.h"
#include "platform/device/Host.h"
#include "platform/kits/StoreReview.h"
#include "platform/scene/Object.h"
#include "platform/ui/Animator.h"
#include "platform/ui/Button.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Image.h"
#include "stadium/management/StadiumManager.h"
#include "stadium/world/ArtSceneManager.h"
#include "stadium/world/GraphicsQualityManager.h"
#include "stadium/world/SceneryManager.h"
#include "stadium/world/StadiumScene.h"
#include "stadium/world/Surroundings.h"
#include "ui/dialogs/UIBlockDialogBox.h"
#include "ui/economy/PackRevealScreen.h"
#include "ui/economy/UIPurchaseFootballerPackDialogBox.h"
#include "ui/economy/UIStoreBundleEntry.h"
#include "ui/framework/Screens.h"
#include "ui/framework/UIBottomBar.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UILoadingDialogBox.h"
#include "ui/framework/UINavigation.h"
#include "ui/framework/UIParticleWidget.h"
#include "ui/framework/UIScreen.h"
#include "ui/framework/UITopBar.h"
#include "ui/match/MatchScreen.h"
#include "ui/match/UIMatchScreenNavigationWidget.h"
#include "ui/shell/debug/ConsoleCommands.h"
#include "ui/shell/debug/UIMenuDialogBox.h"
#include "ui/shell/home/HomeScreen.h"
#include "ui/shell/screens/TitleScreen.h"
#include "ui/stadium/StadiumUpgradeScreen.h"
#include "ui/stadium/StadiumViewScreen.h"

#include <fmt/format.h>
#include <set>

using ConsoleCommands::AddCommand;

void ConsoleCommands::AddCommand(std::function<void()> inCall, std::string inButtonName,
                                 std::string inGameState, std::string inGameScreen, Colour inColor,
                                 bool inIsHeading) {
    // A wholly transparent colour counts as "none given" and becomes white, since a button tinted
    // with it could not be seen. A colour with even a little alpha is kept as it is.
    if (inColor.a == 0) inColor = {1, 1, 1, 1};
    // The values stand in the order of the fields of CommandData, because the braces fill them by
    // position; a new field in the middle of the struct has to be added here too. Growing the
    // vector can move its entries, so a pointer or reference to an entry must not be kept.
    commands.push_back({std::move(inCall), std::move(inButtonName), std::move(inGameState),
                        std::move(inGameScreen), inColor, inIsHeading});
}

namespace {

// These accessors look the objects up at each call instead of keeping them, so a command works on
// whatever is current when it is pressed, also after the game was loaded again. The app and its
// account manager must exist by then, as neither pointer is checked.
PlayfabAccountManager& Account() { return *App::instance->playfabAccountManager; }
SquadManager& GetSquad() { return BaseGameManager::GetTeam().squadManager; }
// A plain function without parameters, so that its address can serve as the action of a button as
// well as the callback of a transaction, a tweet or a switch.
void Refresh() { UIManager::instance->RefreshCurrentScreen(true); }

// A heading has no action. Calling an empty std::function throws std::bad_function_call, so
// whoever handles a press has to look at isHeading, or at the function itself, first.
void AddHeading(std::string inText) { AddCommand(nullptr, std::move(inText), "", "", {1, 1, 1, 1}, true); }

// The text of the button says what the next press does.
void AddSwitch(bool& ioValue, std::string inTextWhenOn, std::string inTextWhenOff,
               void (*inOnChange)() = nullptr) {
    // Taken before the entry is added, the size of the list is the index which the new entry will
    // get: with 7 entries present, the new one is number 7. The index stays right as long as
    // entries are only appended; removing or sorting entries would make the switch rename another
    // button.
    size_t place = ConsoleCommands::commands.size();
    // With the notch off at the start, the button says "Add a notch"; the press turns the value on
    // and the text becomes "Remove the notch".
    std::string text = ioValue ? inTextWhenOn : inTextWhenOff;
    AddCommand(
        [&ioValue, place, inTextWhenOn, inTextWhenOff, inOnChange] {
            // The value is captured by reference and lives outside, so it must outlast the list of
            // commands, as a static variable does; a local variable would dangle here. The texts
            // are copied into the lambda for the same reason.
            ioValue = !ioValue;
            ConsoleCommands::commands[place].buttonName = ioValue ? inTextWhenOn : inTextWhenOff;
            // Called after the value has changed, so the callback reads the new state and not the
            // one before the press.
            if (inOnChange) inOnChange();
        },
        text);
}

// Continues with 0 after the highest value.
void AddStepper(int32_t& ioValue, int32_t inStep, int32_t inHighest, std::string inName) {
    // As in AddSwitch, the index of the entry that is about to be added.
    size_t place = ConsoleCommands::commands.size();
    auto describe = [&ioValue, inStep, inName] {
        // Reads the value through the reference each time it is called, so the same lambda gives
        // the first text and, after a press, the new one. For a value of 10 and a step of 5 the
        // text is "TotalValue = 10 ( press for +5 )".
        return fmt::format("{} = {} ( press for +{} )", inName, ioValue, inStep);
    };
    AddCommand(
        [&ioValue, place, inStep, inHighest, describe] {
            // The highest value itself can be reached, and what would go beyond it becomes 0. With
            // a step of 5 and a highest value of 150, 145 leads to 150 and 150 to 0; a value of
            // 148 would also lead to 0, as 153 is too high.
            ioValue = ioValue + inStep > inHighest ? 0 : ioValue + inStep;
            ConsoleCommands::commands[place].buttonName = describe();
            Refresh();
        },
        describe());
}

bool PressContinueButton() {
    // Returns whether the press was made, which SkipMatches uses to end its tries. The button has
    // to be interactable and visible together with all its parents, because OnContinueButton is
    // called directly and not through a click on the button.
    const Button& button = *UIManager::instance->navigation->bottomBar->buttonContinue;
    if (!button.IsInteractable() || !button.GetObject().IsActiveWithParents()) return false;
    App::instance->appStateManager->OnContinueButton();
    return true;
}

// Presses the buttons that lead to the next match and out of it, where there is no "continue".
void GoOn() {
    // While the interface is busy nothing is pressed; SkipMatches calls this again a quarter of a
    // second later, so a skipped call does no harm. The casts give null for other screens, which
    // are then left alone.
    if (!UIManager::instance->IsIdle()) return;
    UIScreen* screen = UIManager::instance->CurrentScreen();
    if (auto* home = dynamic_cast<HomeScreen*>(screen);
        home && home->playLeagueMatchButtons.front()->GetObject().IsActiveWithParents())
        home->playLeagueMatchButtons.front()->Click();
    if (auto* match = dynamic_cast<MatchScreen*>(screen)) match->navigationWidget->confirmButton->Click();
}

// Plays this many matches by pressing "continue", until the dialog is closed.
Routine SkipMatches(int inMatches) {
    // The limits keep a blocked game from being pressed for ever: 60 tries, a quarter of a second
    // apart, make about 15 seconds for one screen, and more than 20 presses without a finished
    // match end the run.
    constexpr int mostPresses = 20, mostTries = 60;
    auto* dialog = UIManager::instance->dialogBoxManager->GetDialog<UIBlockDialogBox>();
    auto tell = [&](const std::string& text) { dialog->Setup("Skipping", text); };
    auto isLoading = [](const std::string& name) {
        return name == "LoadingScreen" || name == "MatchLoadingScreen";
    };
    // Screens are compared by the name of their object. The name is copied into a string, so it
    // can still be compared after a wait in which the screen itself may have gone.
    auto current = [] { return UIManager::instance->CurrentScreen()->GetObject().Name(); };
    // Set before the first press, so that the flag already holds for the first match that is
    // reached. The menu is hidden next and makes room for the dialog that shows the progress.
    DebugUtility::skipMatches = true;
    UIManager::instance->dialogBoxManager->GetDialog("UIMenuDialogBox")->Hide();
    dialog->Show();
    std::string result = "All done.";
    for (int presses = 0; inMatches > 0;) {
        tell(fmt::format("Game is skipping {} matches, please wait...", inMatches));
        // Loading screens have nothing to press. Waiting here, before the name is noted, keeps
        // them from being taken for the screen that has to be left.
        while (isLoading(current()))
            co_await NextFrame();
        std::string screen = current();
        // The conditions are checked from left to right: the screen is compared before the button
        // is pressed, so once the game has moved on by itself, the new screen doesn't receive a
        // press meant for the old one. A successful press ends the loop without running its body;
        // otherwise GoOn tries the buttons of the home and match screens.
        for (int tries = 0; tries < mostTries && current() == screen && !PressContinueButton(); tries++) {
            GoOn();
            co_await Seconds(0.25);
        }
        co_await Seconds(0.5);
        presses++;
        // Still on the same screen, which may just be slow: it gets three more seconds and one
        // more press before the checks below call it blocked. This press counts towards the limit
        // as well.
        if (current() == screen) {
            co_await Seconds(3);
            PressContinueButton();
            co_await Seconds(0.5);
            presses++;
        }
        // The order of the checks decides the message. A closed dialog comes first, so a user who
        // cancels on a blocked screen is told of the cancelling. Because it is looked at once per
        // round, closing the dialog takes effect after the waits of that round.
        if (!dialog->IsShown())
            result = "User canceled auto skipping.";
        else if (current() == screen)
            result = "Progress has been blocked on " + screen + ". Stopping auto skipping.";
        else if (presses > mostPresses)
            result = "After 20 screens, we could not progress to match. Stopping auto skipping";
        else if (screen != "PostMatchHistoryScreen" && screen != "PostMatchLeagueScreen")
            continue;
        else {
            // A match counts when one of the two screens after a match has been left, not when it
            // is reached. The presses start again from 0, so the limit of 20 applies to each match
            // and not to the whole run: 5 matches with 12 presses each pass, although they make
            // 60.
            inMatches--;
            presses = 0;
            continue;
        }
        break;
    }
    // Each way out of the loop leads here, so the flag is cleared after a cancelled or blocked run
    // too. The dialog is shown again because a user who cancelled has closed it and would
    // otherwise miss the result.
    DebugUtility::skipMatches = false;
    tell(result);
    dialog->Show();
}

void GoTo(UIManager::Screen inScreen) { UIManager::instance->ChangeScreen(inScreen, true); }

void ShowLongestTexts() {
    // The flag has to be set before the texts are loaded, and the game is loaded again last, so
    // that its screens are built with the new texts. No command in this menu clears the flag.
    Localisation::useLongestString = true;
    Localisation::LoadData();
    App::instance->TryReloadGame();
}

// Works on the simulation of the running match and does nothing outside of one. The two clubs have
// the numbers 0 and 1, so 1 - team gives the opponent: 0 becomes 1 and 1 becomes 0. There may be
// no order to give, in which case none is added to the match.
void Injure(PlayerData::Injury inInjury, bool inIsOwn) {
    MatchManager& match = *Game::instance->matchManager;
    if (!match.IsActive()) return;
    int team = match.GetTeamID(match.GetPlayerTeam());
    if (!inIsOwn) team = 1 - team;
    if (auto order = match.GetSimulationManager().ForceMatchInjuries(inInjury, team)) match.AddOrder(order);
}

// The amounts come in the order money, influence, superstar tokens, bricks, tickets; as they share
// one type, the compiler won't notice two that are swapped. The button for tokens and bricks, for
// example, passes 0, 0, 1'000'000, 100, 0.
void Give(int32_t inMoney, int32_t inInfluence, int32_t inSuperstarTokens, int32_t inBricks,
          int32_t inTickets) {
    FinanceModifyData gift;
    gift.moneyAmount = inMoney;
    gift.influenceAmount = inInfluence;
    gift.superstarTokenAmount = inSuperstarTokens;
    gift.stadiumBrickAmount = inBricks;
    // One number fills both ticket fields, so 100 for the button "Tickets" sets each of them to
    // 100.
    gift.ticketAmount = gift.matchTicket = inTickets;
    Game::instance->financesManager->ExecuteTransaction(gift, &Refresh, nullptr);
}

using OnAnswer = std::function<void(const ExecuteFunctionResult&)>;
// Takes the answer only to fit OnAnswer, so that it can be the default of Ask.
void Reload(const ExecuteFunctionResult&) { App::instance->TryReloadGame(); }

// The backend changes the career, which is then loaded again.
template <class Request = RequestBase>
void Ask(AzureFunction inFunction, const Request& inRequest = {}, OnAnswer inOnAnswer = &Reload) {
    // The loading dialog covers the time until the answer, and is hidden before the handler runs,
    // so that a handler can open a screen or reload without the dialog on top. The handler is
    // copied into the lambda, since the answer may come after Ask has returned.
    UILoadingDialogBox::ShowDialog();
    PlayfabFunctionUtilities::Execute(inFunction, inRequest,
                                      [inOnAnswer](const ExecuteFunctionResult& answer) {
                                          UILoadingDialogBox::HideDialog();
                                          inOnAnswer(answer);
                                      });
}

// Shared by two commands which differ in what follows: "A Pro pack" reloads the game, while
// OpenProPack goes to the screen that reveals the pack. A handler given here replaces the reload,
// it isn't added to it.
void AddProPack(OnAnswer inOnAnswer) {
    PlayFabInterfaces::RequestAddFootballerPack request;
    request.key = "Pro";
    request.amount = 1;
    Ask(AzureFunction::RequestAddFootballerPack, request, std::move(inOnAnswer));
}

void OpenProPack() {
    AddProPack([](const ExecuteFunctionResult&) {
        UIManager::instance->ChangeScreen<PackRevealScreen>(
            true, [](PackRevealScreen& screen) { screen.AddFootballerPackReveal("Pro", nullptr); });
    });
}

void LogPackTiers() {
    // The request is empty but has to be written out, because the handler is the third argument.
    // With a handler of its own, this command doesn't reload the game.
    Ask(AzureFunction::DebugOpenFootballerPack, RequestBase(), [](const ExecuteFunctionResult& answer) {
        auto tiers =
            GameUtility::Deserialize<PlayFabInterfaces::DebugOpenPackResult>(answer.functionResult, true);
        // An answer that can't be read as a result gives null, and then nothing is logged.
        if (tiers) Log::Info(Text::Join(tiers->result, "\n"));
    });
}

void CompleteObjective() {
    const ObjectiveCriteriaDatabase& objectives = *Databases::Get().objectiveCriteriaDatabase;
    for (int32_t id : BaseGameManager::GetTeam().data->freeRewardUserData->weeklyObjectives) {
        const ObjectiveCriteriaDatabaseEntry* objective = objectives.GetDatabaseEntry(id);
        // Passes over objectives that the database doesn't know and those already fulfilled. With
        // three objectives of which the first is fulfilled, the second is sent.
        if (!objective || objective->Evaluate()) continue;
        PlayFabInterfaces::RequestWeeklyObjectiveFunction request;
        request.objectiveID = id;
        // Returning here limits a press to one objective; the reload that follows the answer lets
        // the next press find the one after it. When none is left, no request goes out.
        return Ask(AzureFunction::DebugCompleteWeeklyObjective, request);
    }
}

void PlaySuperLeagueCup(bool inIsWon) {
    PlayFabInterfaces::DebugRequestGenerateSuperLeagueCupMatch request;
    request.biased = true;
    request.win = inIsWon;
    Ask(AzureFunction::Debug_GenerateSuperLeagueCupMatchResult, request);
}

// Shows it as for a club that has none of the footballers for this pack
void ShowFortunePack() {
    // Changes the list in memory and sends nothing to the backend from here. It has to be emptied
    // before the dialog opens, as the dialog is to show the pack for such a club.
    BaseGameManager::GetTeam().data->footballerPackUserData->fortunePackFootballerIDs.clear();
    UIManager::instance->dialogBoxManager->GetDialog<UIPurchaseFootballerPackDialogBox>()->Show("Fortune", 1);
}

void EndBundleOfTheDay() {
    // Sets the expiry in the loaded data alone, without a request to the backend; the refresh then
    // lets the current screen draw itself from the changed data.
    BaseGameManager::GetTeam().data->storeUserData->cohortBundleExpiryTimeUTC = 0;
    Refresh();
}

void AskForReview() {
    // The answer arrives in a callback, where an empty text means that there was no error.
    StoreReview::request([](const std::string& error) {
        Log::Info("Review: " + (error.empty() ? "can be asked for" : error));
    });
}

// Logs the posts of the kind whose number is entered in the menu
void LogPosts() {
    constexpr int draws = 1000;
    auto source = static_cast<SourceEnum::Source>(
        UIManager::instance->dialogBoxManager->GetDialog<UIMenuDialogBox>()->GetTargetDilemmaID());
    // The same post can be drawn many times, and the set keeps it once. As a set is ordered, the
    // log comes out sorted and not in the order of the draws.
    std::set<std::string> posts;
    for (int i = 0; i < draws; i++)
        if (auto post = Databases::Get().tweetsDatabase->GetTweetOptional(TweetsDatabase::Sources{source}))
            posts.insert(post->GetText());
    Log::Info(Text::Join(std::vector(posts.begin(), posts.end()), "\n"));
}

// A club without a user
const std::string& AnyBot() { return PlayFabInterfaces::BotDesignData::Instance().botIds.at(0); }

void BeginAnew() {
    TitleScreen::ForceStartGame();
    App::instance->QuitToMainMenu();
    // The refresh is passed as a callback and not called on the next line, so that the screen is
    // drawn from the data as they are after the reset.
    App::instance->userDataManager->ResetPlayerUserData(
        [] { UIManager::instance->RefreshCurrentScreen(true); });
}

// Evaluates the rule in the clipboard, such as "League_ID > 2"
void LogRule() {
    Log::Info(std::string("Result: ") + (CriteriaManager::Evaluate(Device::Clipboard()) ? "True" : "False"));
}

// The choices are passed on as they are, and the callers in this menu never ask for wins and
// losses together. "Five seasons on" passes 5 for inSeasons, the others without a number simulate
// none before the current one.
void GoToSeasonEnd(bool inToPlayoffs, bool inWins, bool inLosses, int32_t inSeasons = 0) {
    PlayFabInterfaces::RequestGoToLastMatchOfSeason request;
    request.goToPlayoffs = inToPlayoffs;
    request.forcePlayerWins = inWins;
    request.forcePlayerLosses = inLosses;
    request.simulateXSeasons = inSeasons; // before this one
    Ask(AzureFunction::GoToLastMatchOfTheSeason, request);
}

// The home team wins 1:0.
void PlaySharedMatch(MatchType inType, const CompetitionDataBase& inCompetition, const MatchData* inMatch) {
    // Callers pass null when they find no open match, so this message is the place where a
    // developer learns of it; no request is sent.
    if (!inMatch) return Log::Info("No match is left there");
    PlayFabInterfaces::RequestOnMultiplayerMatchEnd request;
    request.matchType = inType;
    request.sharedGroupID = inCompetition.groupID;
    request.matchHistoryEntry = std::make_shared<PlayFabInterfaces::TrimmedMatchHistory>();
    // The match keeps the IDs of its two clubs in x and y, the home club first. Swapping them
    // would give the win to the other club. The away score isn't set and keeps its initial value.
    request.matchHistoryEntry->homePlayfabID = inMatch->x;
    request.matchHistoryEntry->awayPlayfabID = inMatch->y;
    request.matchHistoryEntry->homeScore = 1;
    Ask(AzureFunction::OnMultiplayerMatchEnd, request);
}

// Plays a match in the highest of the user's online competitions.
void DebugOnlineCompetitionMatch() {
    using Competition = CompetitionsDatabase::Competition;
    // Goes from the highest competition to the lowest and stops at the first that the user has
    // entered and that is set up, even if no match is left in it: a user in both the EliteLeague
    // and the SuperCup plays in the former. Without such a competition nothing happens.
    const LeagueManager& competitions = *Game::instance->leagueManager;
    for (auto [competition, type] : {std::pair(Competition::EliteLeague, MatchType::EliteLeagueMatch),
                                     std::pair(Competition::ChampionsCup, MatchType::ChampionsCupMatch),
                                     std::pair(Competition::SuperCup, MatchType::SuperCupMatch)})
        if (auto entered = competitions.GetCompetition(competition); entered && entered->IsSetup())
            return PlaySharedMatch(type, *entered, entered->GetNextPlayerMatchData());
}

// Plays the next match, even if the user's club isn't in it
void DebugFriendKnockoutMatch() {
    // The loop doesn't stop at the first hit: each unfinished knockout tournament gets a request
    // for its first open match, so a user in two of them sends two. Tournaments without shared
    // data or without a knockout stage are passed over.
    for (const auto& tournament : Game::instance->friendsManager->GetLeagues()) {
        const auto shared = tournament ? tournament->sharedData : nullptr;
        if (!shared || !shared->knockoutData || shared->IsFinished()) continue;
        const auto& matches = shared->knockoutData->matchData;
        auto next = std::ranges::find_if(matches, [](const auto& match) { return !match.IsMatchComplete(); });
        PlaySharedMatch(MatchType::FriendLeagueMatch, *tournament, next == matches.end() ? nullptr : &*next);
    }
}

void UsePremadeStadium() {
    // Find gives null when no stadium is loaded, and the press then does nothing. ShowWeather and
    // LoopAndHideGeo rely on the same check.
    if (auto* stadium = StadiumScene::Find()) stadium->UsePremadeStadium();
}

// Each press hides the next part of the land, to see what it is and how much time it takes to draw.
void LoopAndHideGeo() {
    static size_t staticIndexForGeo = 0;
    auto* stadium = StadiumScene::Find();
    if (!stadium) return;
    Object& land = stadium->surroundings->GetObject();
    for (size_t i = 0; i < land.ChildCount(); i++)
        land.Child(i).SetActive(i != staticIndexForGeo);
    // The index runs up to the number of children and not just to the last one, so that one press
    // in each round shows the whole land. With three parts, the presses hide 0, 1, 2, then
    // nothing, then 0 again. The index is static and thus outlives the stadium it was counted on.
    staticIndexForGeo = staticIndexForGeo < land.ChildCount() ? staticIndexForGeo + 1 : 0;
}

// Loads the picture whose name is in the clipboard
void RetrievePlayfabImage() {
    // The picture may arrive after the user has left the screen. The Ref then turns false and the
    // picture is dropped, where a plain pointer would dangle.
    Ref<UIScreen> screen = UIManager::instance->CurrentScreen();
    App::instance->playfabFileManager->RetrieveImage(Device::Clipboard(), [screen](const Sprite& picture) {
        if (!screen) return;
        // Each press adds a further child to the screen and none is removed here, so pictures
        // loaded one after another lie on top of each other. The anchors at one half put the
        // picture in the middle.
        auto& image = screen->GetObject().AddChild("TestImage").Add<Image>();
        image.SetColour(Colour{1, 1, 1});
        image.SetPicture(picture);
        image.GetRectangle().SetAnchors({0.5f, 0.5f});
        image.GetRectangle().SetSize({512, 512});
    });
}

// Completes the steps up to the one whose number is entered in the menu.
void CompleteCareerRoad() {
    PlayFabInterfaces::RequestCompleteCareerRoadDebug request;
    // The menu has one field for numbers, and its getter is named after dilemmas; here the number
    // is a step of the career road, in LogPosts it is a kind of post.
    request.targetLevelClaimed =
        UIManager::instance->dialogBoxManager->GetDialog<UIMenuDialogBox>()->GetTargetDilemmaID();
    Ask(AzureFunction::RequestCompleteCareerRoadDebug, request);
}

// Invitations from clubs of bots.
void InviteFriends(size_t inCount) {
    for (size_t i = 0; i < inCount; i++) {
        PushNotificationInterfaces::ChallengeFriendNotification invite;
        // Takes the bots from the start of the list, so five invitations come from numbers 0 to 4
        // and have different senders. If the list is shorter than inCount, at() throws
        // std::out_of_range.
        invite.senderPlayfabID = PlayFabInterfaces::BotDesignData::Instance().botIds.at(i);
        invite.targetPlayfabID = Account().clientPlayfabID;
        invite.description = "Friend invite.";
        // Hands the notification straight to the code that handles received ones, with the user as
        // the target, so no push service is needed to see it.
        App::instance->pushNotifications->HandleNotification(ReceivedNotification::Make(invite), true);
    }
}

void ShowWeather(WeatherSetting inWeather, TimeSetting inTime) {
    if (auto* stadium = StadiumScene::Find()) stadium->SetConditions({.weather = inWeather, .time = inTime});
}

void LogSquadSize() {
    // The size of a std::string is a count of bytes, not of letters: in UTF-8 an "é" in a name
    // counts as two. The plain form is measured, without the line breaks and indents of a readable
    // one.
    std::string text = ToJsonText(*BaseGameManager::GetTeam().data->squadUserData, JsonForm::Plain);
    Log::Info(fmt::format("SquadUserData byte length {}", text.size()));
}

void ShowAnyBundle() {
    std::vector<const StoreProduct*> bundles;
    for (const StoreProduct& product : Game::instance->storeManager->GetStoreItems())
        if (product.IsBundle()) bundles.push_back(&product);
    // Without bundles there is nothing to choose from, and an index into the empty list would be
    // invalid. The number of bundles is passed as the upper end of the range, so the code needs
    // that end to be exclusive: of three bundles, the index may be 0 to 2.
    if (!bundles.empty())
        UIManager::instance->dialogBoxManager->GetDialog<UIPurchaseBundleDialogBox>()->Show(
            *bundles[static_cast<size_t>(EngineRandom::Range(0, static_cast<int32_t>(bundles.size())))]);
}

// Hides the interface for a while, so that only the 3D scene is visible.
Routine HideInterface() {
    constexpr double secondsForPictures = 10;
    std::vector<Ref<Canvas>> hidden;
    // Notes just the canvases that are visible now, so that those which were hidden before aren't
    // switched on at the end. One that appears during the ten seconds isn't in the list and stays
    // visible.
    for (Canvas* canvas : Canvas::Shown())
        hidden.emplace_back(*canvas);
    for (auto& canvas : hidden)
        canvas->SetEnabled(false);
    co_await Seconds(secondsForPictures);
    for (auto& canvas : hidden)
        if (canvas) canvas->SetEnabled(true);
}

// Hears the host's input directly, so the keys work without opening the menu. Events of other
// kinds are dropped first, because their text could otherwise be taken for a key: typing "F5"
// should not reload the game.
void PressFunctionKey(const InputEvent& inEvent) {
    if (inEvent.kind != InputEvent::Kind::Key) return;
    if (inEvent.text == "F3") ReturnFreeMemory();
    // The stadium is set up again only if both the manager of the art scenes and a loaded stadium
    // exist; in other places the key does nothing.
    if (inEvent.text == "F4" && ArtSceneManager::instance)
        if (auto* stadium = StadiumScene::Find()) stadium->SetupOwnStadium(nullptr);
    if (inEvent.text == "F5") App::instance->TryReloadGame();
    if (inEvent.text == "F6") Refresh();
}

// Simulates a phone with a notch and a system bar
void SwitchNotch() {
    // Runs after the switch has changed testNotch: on adds 100 to both components, off takes the
    // same 100 away, so two presses restore the former margins. Being relative, it must run once
    // for each change of the flag.
    const glm::ivec2 unsafe(DebugUtility::testNotch ? 100 : -100);
    if (Host* host = Host::Find()) host->SetUnsafe(host->Unsafe() + unsafe);
    // UIManager keeps its own copy of the safe area, which has to be read again after the host has
    // changed.
    UIManager::safeArea = Device::SafeArea();
}

void StopAllAnimators() {
    // Includes hidden objects, so that an animator doesn't start when its part of the screen is
    // shown later. Other screens aren't touched, and nothing here switches the animators on again.
    for (auto& animator :
         UIManager::instance->CurrentScreen()->GetObject().FindAllBelow<Animator>(Hidden::Include))
        animator->SetEnabled(false);
}

}

void ConsoleCommands::AddDeveloperCommands() {
    // A second call would add each button twice and register the key listener again, so it stops
    // here. The check looks at the whole list: a command added elsewhere before the first call
    // would keep this menu from being filled.
    if (!commands.empty()) return;
    // Without a host there are no function keys, but the menu is filled all the same.
    if (Host* host = Host::Find()) host->onInput.ListenAlways(&PressFunctionKey);
    AddHeading("App");
    AddCommand([] { App::instance->TryReloadGame(); }, "Reload");
    AddCommand(&Refresh, "Refresh this screen");
    AddCommand(&StopAllAnimators, "Stop all animators");
    AddCommand(
        [] {
            // The menu is closed first, so that it doesn't cover the display that is switched on
            // next.
            UIManager::instance->dialogBoxManager->GetDialog("UIMenuDialogBox")->Hide();
            FPSDisplay::Toggle();
        },
        "Frames a second");
    AddCommand(&ShowLongestTexts, "Show the longest texts");
    // The one switch here with a callback, since the flag alone doesn't move the margins. Switches
    // and steppers pass no state, so they are offered in all of them.
    AddSwitch(DebugUtility::testNotch, "Remove the notch", "Add a notch", &SwitchNotch);
    AddCommand(&App::OpenAppStore, "Open the app store");
    AddCommand(&AskForReview, "Ask for a review");
    AddCommand([] { App::instance->addressableManager->ClearDownload(); }, "Clear downloads");
    AddCommand([] { Databases::Get().expressionDatabase->TestAllExpressions(); }, "Test all expressions",
               "FrontendState");
    AddCommand(&LogRule, "Log whether the copied rule holds", "FrontendState");
    AddCommand(
        [] {
            Account().OnLogout();
            GoTo(UIManager::Screen::TitleScreen);
        },
        "Log out");
    AddCommand(&BeginAnew, "Delete the career", "FrontendState");
    AddCommand([] { App::instance->addressableManager->DownloadAddressables(nullptr, true); },
               "Download everything");
    // HideInterface is a coroutine and has to be handed to the app, which resumes it after the
    // wait; calling it alone wouldn't bring the interface back.
    AddCommand([] { App::instance->StartRoutine(HideInterface()); }, "Hide everything flat for 10 seconds");
    AddCommand(
        [] {
            App::instance->advertisementManager->RequestAdvert(
                AdvertisementManager::AdPlacementType::DailyVideoRewards, nullptr, -1);
        },
        "An advert", "FrontendState");
    AddCommand([] { App::instance->advertisementManager->IgnoreInterstitialCheck(); },
               "Adverts between matches at once", "FrontendState");
    AddCommand(&LogSquadSize, "Log the squad's size", "FrontendState");
    // No command shows the button again, but the function keys keep working without it.
    AddCommand([] { UIManager::instance->navigation->topBar->debugMenu->GetObject().SetActive(false); },
               "Hide this menu's button");
    AddHeading("Account");
    AddCommand([] { Account().UnlinkFacebookAccount(); }, "Unlink Facebook");
    AddCommand([] { Account().UnlinkAppleAccount(); }, "Unlink Apple");
    AddCommand([] { Account().LinkAccountWithCustomId(); }, "Link this device");
    AddCommand([] { Account().UnlinkCustomIdAccount(); }, "Unlink all devices");
    AddCommand(
        [] {
            Account().UpdateUserName();
            Refresh();
        },
        "The manager's name from Facebook", "FrontendState");
    AddCommand([] { App::instance->playfabFileManager->textureCache->SaveLocalCache(); },
               "Save the picture cache");
    AddCommand(&RetrievePlayfabImage, "Show the copied picture");
    AddCommand([] { InviteFriends(1); }, "A friend's invitation", "FrontendState");
    AddCommand([] { InviteFriends(5); }, "Five friends' invitations", "FrontendState");
    // The bot is looked up when the button is pressed, not when the menu is filled, so the list of
    // bots needn't be loaded at that time.
    AddCommand([] { Game::instance->stadiumManager->SetNewLikeAmount(AnyBot(), [](bool) { Refresh(); }); },
               "Like another club's stadium", "FrontendState");
    AddCommand([] { App::instance->networkManager->InvitePlayerToMatch(MatchType::FriendlyMatch, AnyBot()); },
               "Challenge another club", "FrontendState");
    AddHeading("Screens");
    AddCommand([] { GoTo(UIManager::Screen::MidandPostSeasonScreen); }, "Mid- and post-season review",
               "FrontendState");
    AddCommand([] { GoTo(UIManager::Screen::DebugApperanceScreen); }, "Footballers' looks", "FrontendState");
    AddCommand([] { UIManager::instance->dialogBoxManager->GetDialog("UIDailyLoginRewardWidget")->Show(); },
               "Daily gift", "FrontendState");
    AddCommand([] { UIManager::instance->navigation->particleWidget->TriggerMoney(1000, Currency::Money); },
               "Coins for nothing", "FrontendState");
    AddCommand([] { TweetManager::ShowTweet(TweetManager::Source::StadiumUpgradeFinished, &Refresh); },
               "A post", "FrontendState");
    AddCommand(&LogPosts, "Log posts of the kind below", "FrontendState");
    AddStepper(DebugUtility::starsUnlocked, 1, 5, "Stars on the emblem");
    AddSwitch(GameUtility::localUseGeneratedPersonDataOveride, "Footballers' own faces", "Made-up faces");
    AddHeading("Tutorial");
    AddCommand(
        [] {
            Game::instance->tutorialManager->CompleteTutorial(false);
            Refresh();
        },
        "Complete the tutorial", "FrontendState");
    AddCommand(
        [] {
            Game::instance->tutorialManager->ResetTutorial();
            Refresh();
        },
        "Start the tutorial again", "FrontendState");
    AddCommand(
        [] {
            Game::instance->tutorialManager->ResetSeenScrollingTutorials();
            Game::instance->tutorialManager->ResetSeenOptionalTutorials();
            Refresh();
        },
        "Explain all screens again", "FrontendState");
    AddHeading("Matches");
    AddCommand([] { App::instance->StartRoutine(SkipMatches(5)); }, "Skip 5 matches", "FrontendState");
    AddSwitch(DebugUtility::skipMatches, "Disable Skip Matches", "Enable Skip Matches");
    AddSwitch(DebugUtility::forcePlayHome, "Disable always home", "Always play home");
    AddSwitch(DebugUtility::enableHighlights, "Disable replays", "Enable replays");
    AddSwitch(DebugUtility::forcePenalties, "Disable penalties", "Force penalties");
    AddSwitch(GraphicsQualityManager::use3DPlayers, "Disable 3D Players", "Enable 3D Players");
    AddSwitch(DebugUtility::enableCrowdBars, "Disable crowd bars", "Enable crowd bars");
    // Offered during the simulation of a match alone, and Injure checks again that a match is
    // active. The second argument chooses the user's club or, if false, the opponent.
    AddCommand([] { Injure(PlayerData::Injury::Minor, true); }, "Minor injury", "MatchSimulationState");
    AddCommand([] { Injure(PlayerData::Injury::Major, true); }, "Major injury", "MatchSimulationState");
    AddCommand([] { Injure(PlayerData::Injury::Minor, false); }, "Opponent's minor injury",
               "MatchSimulationState");
    AddCommand([] { Injure(PlayerData::Injury::Major, false); }, "Opponent's major injury",
               "MatchSimulationState");
    AddHeading("Season and cup");
    // The pattern of most commands below: the backend function needs no further data, and the
    // default handler reloads the game to show what the backend has changed.
    AddCommand([] { Ask(AzureFunction::GenerateNextLeagueRoundResult); }, "Result of the next league match",
               "FrontendState");
    AddCommand([] { Ask(AzureFunction::GenerateNextCupMatchResult); }, "Win the next cup match",
               "FrontendState");
    AddCommand([] { Ask(AzureFunction::ResolveCupWinForPlayer); }, "Win the cup", "FrontendState");
    AddCommand([] { Game::instance->leagueManager->SetupOfflineCompetitions(&Refresh); }, "The next cup",
               "FrontendState");
    AddCommand(
        [] {
            Game::instance->leagueManager->EnterCompetition(CompetitionsDatabase::Competition::SuperLeagueCup,
                                                            &Refresh);
        },
        "Enter the super league cup", "FrontendState");
    // "Its" refers to the cup of the command above. Several labels lean on the one before them in
    // this way, so moving such a line changes what its label seems to say.
    AddCommand([] { Ask(AzureFunction::Debug_ProceedSuperLeagueCupFixture); }, "Its next round today",
               "FrontendState");
    AddCommand([] { PlaySuperLeagueCup(true); }, "Win its next match", "FrontendState");
    AddCommand([] { PlaySuperLeagueCup(false); }, "Lose its next match", "FrontendState");
    AddCommand([] { Ask(AzureFunction::CreateAllLeagues); }, "All entered cups begin", "FrontendState");
    AddCommand([] { Ask(AzureFunction::ResolveOnlineCupWinForPlayer); }, "Win the cups among users",
               "FrontendState");
    AddCommand([] { Ask(AzureFunction::ResolveEliteLeagueMatches); }, "Play the matches that are due",
               "FrontendState");
    AddCommand(&DebugOnlineCompetitionMatch, "The next match among users, 1:0", "FrontendState");
    AddCommand(&DebugFriendKnockoutMatch, "The next match of friends' cups, 1:0", "FrontendState");
    AddCommand([] { Ask(AzureFunction::DebugSimulateGeneratedMatches); }, "Make up the results of others",
               "FrontendState");
    AddCommand([] { Ask(AzureFunction::FixSharedGroupMembers); }, "Mend the members of groups",
               "FrontendState");
    AddCommand([] { Ask(AzureFunction::DebugResetCompetitionStatus); }, "Leave all cups", "FrontendState");
    AddCommand([] { Ask(AzureFunction::DebugRequestOnMatchEnd); }, "Win the event's next match",
               "FrontendState");
    AddCommand([] { Ask(AzureFunction::DebugResetCurrentEvent); }, "Back to the event's first match",
               "FrontendState");
    AddCommand([] { Ask(AzureFunction::DebugRestartEvent); }, "Begin the event anew", "FrontendState");
    AddCommand([] { GoToSeasonEnd(false, false, false); }, "To the season's last match", "FrontendState");
    AddCommand([] { GoToSeasonEnd(false, true, false); }, "The same, after wins alone", "FrontendState");
    AddCommand([] { GoToSeasonEnd(false, false, true); }, "The same, after defeats alone", "FrontendState");
    AddCommand([] { GoToSeasonEnd(true, true, false); }, "To the end of the season", "FrontendState");
    AddCommand([] { GoToSeasonEnd(false, false, false, 5); }, "Five seasons on", "FrontendState");
    // Has the same label as the command for the last match of the season further up; here it
    // refers to "Five seasons on", and the last argument makes the difference.
    AddCommand([] { GoToSeasonEnd(false, true, false, 5); }, "The same, after wins alone", "FrontendState");
    AddCommand([] { Ask(AzureFunction::DebugResetLeagueMatchTimer); }, "League rewards begin anew",
               "FrontendState");
    AddHeading("Club");
    AddCommand([] { Give(1'000'000, 500, 0, 0, 0); }, "Money and influence", "FrontendState");
    AddCommand([] { Give(0, 0, 1'000'000, 100, 0); }, "Superstar tokens and bricks", "FrontendState");
    AddCommand([] { Give(0, 0, 0, 0, 100); }, "Tickets", "FrontendState");
    AddCommand([] { AddProPack(&Reload); }, "A Pro pack", "FrontendState");
    AddCommand(&OpenProPack, "Open a Pro pack", "FrontendState");
    AddCommand(&LogPackTiers, "Log what packs hold", "FrontendState");
    AddCommand(&ShowFortunePack, "A Fortune pack for nobody", "FrontendState");
    AddCommand([] { Ask(AzureFunction::RequestAddCareerXPDebug); }, "Experience", "FrontendState");
    AddCommand(&CompleteCareerRoad, "Career road up to the step below", "FrontendState");
    AddCommand([] { GetSquad().DebugAddFootballerCards(); }, "Ten cards of each footballer", "FrontendState");
    AddCommand([] { GetSquad().DebugMaxUpgrade(); }, "All but the last upgrade of each", "FrontendState");
    AddCommand([] { Ask(AzureFunction::ResetVisualIds); }, "Footballers look as at first", "FrontendState");
    AddCommand([] { Ask(AzureFunction::RequestUnlockAllCustomisationItems); }, "All kits and emblems",
               "FrontendState");
    AddCommand([] { Ask(AzureFunction::DebugExpireSuperstarContract); }, "Superstars' contracts end",
               "FrontendState");
    AddCommand([] { Ask(AzureFunction::DebugRequestRefreshTransferList); }, "Other superstars",
               "FrontendState");
    // Wrapped in a lambda because this callback takes no arguments, while Reload expects the
    // answer of a backend function.
    AddCommand([] { Game::instance->teamManager->SetTutorialSquad([] { App::instance->TryReloadGame(); }); },
               "The tutorial's squad", "FrontendState");
    AddCommand([] { Game::instance->teamManager->SetInitialSquad(); }, "The first squad", "FrontendState");
    AddCommand([] { Ask(AzureFunction::DebugLegendPoints); }, "Legend points", "FrontendState");
    AddCommand([] { Ask(AzureFunction::DebugCompleteTraining); }, "Complete all training", "FrontendState");
    AddCommand([] { Ask(AzureFunction::DebugCompleteScouting); }, "Complete the scouting", "FrontendState");
    AddCommand([] { Ask(AzureFunction::DebugRestartScouting); }, "Scout again", "FrontendState");
    AddCommand([] { Ask(AzureFunction::DebugResetPrizeShot); }, "Another prize shot", "FrontendState");
    AddCommand([] { Ask(AzureFunction::DebugSetPrizeShotToDay7); }, "The prize shot's seventh day",
               "FrontendState");
    AddCommand([] { Ask(AzureFunction::DebugCycleDailyLoginCounter); }, "The next daily gift",
               "FrontendState");
    AddCommand(&CompleteObjective, "Complete the week's next objective", "FrontendState");
    AddCommand([] { Ask(AzureFunction::DebugResetWeeklyObjective); }, "Objectives' rewards again",
               "FrontendState");
    AddCommand([] { Ask(AzureFunction::DebugRequestReferPlayer); }, "A friend has come", "FrontendState");
    AddCommand([] { Ask(AzureFunction::DebugRequestResetReferralStatus); }, "Forget who has come",
               "FrontendState");
    AddHeading("Stadium");
    AddCommand([] { Ask(AzureFunction::DebugResetFreeStadiumMoney); }, "Stadium income now", "FrontendState");
    AddCommand([] { ShowWeather(WeatherSetting::Sunny, TimeSetting::Night); }, "Night", "FrontendState");
    AddCommand([] { ShowWeather(WeatherSetting::Sunny, TimeSetting::Midday); }, "Sunny", "FrontendState");
    AddCommand([] { StadiumScene::Find()->SetupOwnStadium(nullptr); }, "Make the stadium anew",
               "FrontendState");
    AddCommand(&UsePremadeStadium, "The stadium of finals", "FrontendState");
    AddCommand(&LoopAndHideGeo, "Hide the next part of the land", "FrontendState");
    AddCommand([] { Game::instance->stadiumManager->SkipAllBuilding(); }, "Finish building", "FrontendState");
    AddCommand([] { StadiumViewScreen::EnterDebugMode(PlayFabInterfaces::BotDesignData::Instance().botIds); },
               "Visit all bots", "FrontendState");
    AddSwitch(StadiumUpgradeScreen::useSequenceCamera, "Stadium from its usual place",
              "Fly round the stadium");
    // These three flags say that a lock is ignored, so on means unlocked, and the first text,
    // shown while the flag is on, offers to lock again.
    AddSwitch(StadiumUpgradeScreen::ignoreUpgradeLevels, "Lock stadium levels", "Unlock stadium levels");
    AddSwitch(StadiumUpgradeScreen::ignoreLocationUnlocks, "Lock landscapes", "Unlock landscapes");
    AddSwitch(StadiumUpgradeScreen::ignorePitchUnlocks, "Lock pitches", "Unlock pitches");
    AddCommand([] { Game::instance->sceneryManager->SetSceneryCarsVisible(false); }, "Hide cars",
               "FrontendState");
    AddCommand([] { Game::instance->sceneryManager->SetSceneryCarsVisible(true); }, "Show cars",
               "FrontendState");
    AddHeading("Store");
    AddCommand([] { Ask(AzureFunction::DebugResetStorePurchases); }, "Forget what was bought",
               "FrontendState");
    AddCommand(&EndBundleOfTheDay, "The bundle of the day ends", "FrontendState");
    AddCommand(&ShowAnyBundle, "Some bundle", "FrontendState");
    AddSwitch(DebugUtility::showAllBundles, "Hide store bundles", "Show all store bundles");
    AddStepper(DebugUtility::dspOverride, 1, 5, "DSP");
    // Counting from 0, this gives 31 values from 0 to 150, and the 31st press is back at 0. DSP
    // runs from 0 to 5 and InstallDay from 0 to 8 in the same way.
    AddStepper(DebugUtility::totalValueOverride, 5, 150, "TotalValue");
    AddStepper(DebugUtility::installDayOverride, 1, 8, "InstallDay");
}
