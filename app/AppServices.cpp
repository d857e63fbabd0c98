/*
 * Fills the function tables through which the backend, text, match and interface code call back
 * into the app. SetUpServices installs them all, with the help of SetUpTextServices and
 * SetUpScreenServices, and ClearServices takes them out again. Most entries are small lambdas that
 * look up the current game, team or profile when they are called, so they keep working from one
 * career to the next and can answer without one where they check for it. Many capture the App
 * itself, so they must be cleared before it is destroyed.
 */
#include "analytics/MatchReports.h"
#include "app/AppBootState.h"
#include "app/AppStateManager.h"
#include "backend/AzureFunction.h"
#include "backend/PlayfabAccountManager.h"
#include "backend/PlayfabFunctionUtilities.h"
#include "backend/PlayfabUtilities.h"
#include "backend/SaveData.h"
#include "backend/contract/AccountFunctions.h"
#include "career/App.h"
#include "career/BaseGameManager.h"
#include "career/Game.h"
#include "career/GameStateManager.h"
#include "career/NotificationsManager.h"
#include "career/TutorialManager.h"
#include "club/PlayerVAV.h"
#include "club/Team.h"
#include "data/DebugUtility.h"
#include "data/FeatureToggleDesignData.h"
#include "data/Localisation.h"
#include "economy/CareerXPUserData.h"
#include "economy/FinancesManager.h"
#include "economy/StoreUserData.h"
#include "match/session/MatchManager.h"
#include "net/online/NetworkManager.h"
#include "net/online/ReconnectionManager.h"
#include "platform/base/Log.h"
#include "platform/base/Text.h"
#include "platform/device/ShareSheet.h"
#include "platform/kits/CrashReports.h"
#include "platform/kits/SocialSignIn.h"
#include "platform/scene/Object.h"
#include "platform/ui/Label.h"
#include "platform/ui/SceneTexts.h"
#include "stadium/world/GraphicsQualityManager.h"
#include "stadium/world/StadiumScene.h"
#include "ui/club/SquadScreen.h"
#include "ui/club/UIPlayerProfileDialogBox.h"
#include "ui/club/UITeamData.h"
#include "ui/competitions/friends/UIInviteFriendsToLeagueDialogBox.h"
#include "ui/dialogs/NotificationDialogs.h"
#include "ui/dialogs/UINetworkErrorDialogBox.h"
#include "ui/dialogs/UIPlayfabErrorDialogBox.h"
#include "ui/dialogs/UISignInDialogBox.h"
#include "ui/dialogs/UIStorageDialogBox.h"
#include "ui/economy/StoreScreen.h"
#include "ui/framework/AudioBehaviour.h"
#include "ui/framework/Screens.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UIServices.h"
#include "ui/framework/UISmallInfoDialogBox.h"
#include "ui/shell/home/UIToDoListDialogBox.h"
#include "ui/stadium/StadiumUpgradeScreen.h"

// Functions of the app that are handed to lower layers, which don't know the app.

namespace {

// The first requests may fail before the dialogs are loaded that report it.
Routine OnceThereAreDialogs(std::function<void(UIDialogBoxManager&)> inWork) {
    // Looks again each frame until the dialogs exist, then runs the work once. The work is a
    // parameter taken by value, so the coroutine keeps its own copy while it waits; a reference
    // could outlive what the caller passed.
    while (!UIManager::instance || !UIManager::instance->dialogBoxManager)
        co_await NextFrame();
    inWork(*UIManager::instance->dialogBoxManager);
}

// Reports an event for code that doesn't know the analytics.
void Report(std::string_view inEvent, const std::map<std::string, std::string>& inData) {
    // This one goes to the tracker instead of the event list. Its data must contain "screen",
    // since at() throws if the key is absent.
    if (inEvent == "FtueTracker") return TrevastManager::OnFtueTracker(inData.at("screen"));
    // The name has to match an enumerator of AnalyticsEvent. Any other name is logged as a warning
    // and dropped, so a misspelt event shows up only in the log.
    auto event = ValueOf<TrevastManager::AnalyticsEvent>(inEvent);
    if (!event) return Log::Warning(fmt::format("Nobody is told of {}", inEvent));
    Json::Object values;
    for (const auto& [name, value] : inData)
        values.push_back({name, value});
    TrevastManager::SendAnalyticsEvent(*event, std::move(values));
}

// The entries that reach into Game::instance don't check it, so they may be called only while a
// game exists, as during a match.
MatchServices GetMatchServices() {
    return {
        .isAnyTutorialShowing = [] { return Game::instance->tutorialManager->IsAnyTutorialShowing(); },
        .showInfo = [](const std::string& text) { UISmallInfoDialogBox::Show(text); },
        .onAnyMatchInputs = [] { Game::instance->reconnectionManager->OnAnyMatchInputs(); },
        .sendMatchAnalyticsEvent =
            [](const std::string& event) {
                // Unlike Report, this ignores an unknown name without a warning.
                if (auto kind = ValueOf<TrevastManager::AnalyticsEvent>(event))
                    MatchReports::SendMatchAnalyticsEvent(*kind);
            },
        .sendAnalyticsEvent = &Report,
        .onMatchEnd = [](MatchManager::Result result) { MatchReports::OnMatchEnd(NameOf(result)); },
    };
}

}

void App::SetUpServices() {
    // The reload state is handed over as functions, not values, because it changes while the app
    // runs and each request has to see the current one.
    PlayfabFunctionUtilities::services = {
        .host = *this,
        .functionPostfix = [this] { return AzureFunctionPostfix(); },
        .isReloading = [this] { return mIsReloading; },
        .reloadCount = [this] { return mReloadCount; },
    };
    // These can be called before the interface has loaded, so each one goes through
    // OnceThereAreDialogs. They capture the error or problem by value, because the dialog may open
    // many frames after the call has returned.
    PlayfabUtilities::services = {
        .showError =
            [this](const PlayFabError& error) {
                StartRoutine(OnceThereAreDialogs(
                    [error](UIDialogBoxManager&) { UIPlayfabErrorDialogBox::Show(error); }));
            },
        .showNoConnectionError =
            [this] {
                StartRoutine(OnceThereAreDialogs([](UIDialogBoxManager& dialogs) {
                    dialogs.GetDialog<UINetworkErrorDialogBox>()->ShowNoConnectionError();
                }));
            },
        .showStorageProblem =
            [this](StorageProblem problem) {
                StartRoutine(OnceThereAreDialogs([problem](UIDialogBoxManager& dialogs) {
                    dialogs.GetDialog<UIStorageDialogBox>()->Show(problem);
                }));
            },
    };
    ShareSheet::onCopied = [] {
        constexpr int32_t copiedText = 10023245;
        UISmallInfoDialogBox::Show(Localisation::Localise(copiedText));
    };
    // Reports the storage as full and passes on the caller's retry, so the interrupted sharing can
    // be taken up again.
    ShareSheet::onNoRoom = [](auto tryAgain) {
        PlayfabUtilities::WaitForStorage({.storage = StorageProblem::Full}, tryAgain);
    };
    // The arguments arrive as references, but the routine may run after this call has ended. The
    // inner [=] therefore copies the service, the user and the callback.
    SocialSignIn::ask = [this](const auto& service, const auto& user, const auto& onAnswer) {
        StartRoutine(OnceThereAreDialogs([=](UIDialogBoxManager& dialogs) {
            dialogs.GetDialog<UISignInDialogBox>()->Show(service, user, onAnswer);
        }));
    };
    SocialSignIn::tellOfFailure = [this](const auto& service) {
        StartRoutine(OnceThereAreDialogs([service](UIDialogBoxManager&) {
            constexpr int32_t signInFailedText = 10001309;
            UISmallInfoDialogBox::Show(service + ": " + Localisation::Localise(signInFailedText));
        }));
    };
    SetUpTextServices();
    SetUpScreenServices();
    MatchManager::services = GetMatchServices();
}

// Undoes SetUpServices, so an entry added there needs its counterpart here. Some entries are
// replaced by functions that do nothing, so a late call to them has no effect; the others are left
// empty.
void App::ClearServices() {
    PlayfabFunctionUtilities::services = {};
    PlayfabUtilities::services = {};
    Localisation::services = {};
    SceneTexts::SetSource(nullptr);
    uiServices = {};
    MatchManager::services = {};
    SocialSignIn::ask = nullptr;
    SocialSignIn::tellOfFailure = [](auto&) {};
    ShareSheet::onCopied = [] {};
    ShareSheet::onNoRoom = [](auto) {};
}

void App::SetUpTextServices() {
    SceneTexts::SetSource([](std::string_view id) -> std::optional<std::string> {
        // Scene texts may use a bare number as a short form. "123" is looked up as the frontend
        // prefix followed by 123, while an ID with any other character, such as "a123", is looked
        // up as it stands. An empty ID passes as a number too, and becomes the prefix alone.
        bool isNumber = id.find_first_not_of("0123456789") == id.npos;
        std::string fullID = (isNumber ? std::string(Localisation::frontendPrefix) : "") + std::string(id);
        // An unknown ID gives no text at all, so the caller can tell it from a text that was
        // found.
        if (!Localisation::HasID(fullID)) return std::nullopt;
        return Localisation::Localise(fullID);
    });
    // Labels that are already on the screen look up their texts again when the language changes.
    mLanguageChange = Localisation::OnLanguageChange.Listen(Label::FindTextsAnew);
    Localisation::services.sendLanguageTag = [](const std::string& tag, const std::string& systemLanguage) {
        PlayFabInterfaces::RequestSetLanguageTag request;
        request.languageTag = tag;
        request.systemLanguage = systemLanguage;
        PlayfabFunctionUtilities::Execute(AzureFunction::UpdateLanguageTag, request,
                                          &PlayfabUtilities::OnResultCallback);
    };
    Localisation::services.sendCountryTag = [](const std::string& tag) {
        PlayFabInterfaces::RequestSetCountryTag request;
        request.countryTag = tag;
        // Sent before the club's name, because that request founds the club in this country.
        PlayfabFunctionUtilities::Execute(AzureFunction::UpdateCountryTag, request,
                                          &PlayfabUtilities::OnResultCallback, nullptr,
                                          PlayfabFunctionUtilities::Priority::High);
    };
    // Callers get a reference to the tags themselves and may change them, so there has to be a
    // profile. If none has been received yet, an empty one is created, and from then on
    // playerProfile counts as present even though its other fields are unset. Don't keep the
    // reference, because it ends when the profile is replaced.
    Localisation::services.profileTags = [this]() -> std::vector<std::string>& {
        auto& profile = playfabAccountManager->playerProfile;
        return (profile ? *profile : profile.emplace()).tags;
    };
}

void App::SetUpScreenServices() {
    uiServices.reloadCount = [this] { return mReloadCount; };
    uiServices.sendAnalyticsEvent = &Report;
    uiServices.trackFirstVisit = &TrevastManager::OnFtueTracker;
    uiServices.onBackButton = [this] { appStateManager->OnBackButton(); };
    uiServices.onContinueButton = [this] { appStateManager->OnContinueButton(); };
    uiServices.onRefreshButton = [this] { appStateManager->OnRefreshButton(); };
    // Interface code names sounds by text. The name must be an enumerator of Sound, because
    // value() throws for any other. The lambdas below capture this helper by copy, since it is a
    // local that is gone when they run.
    auto soundByName = [](std::string_view name) { return ValueOf<AudioManager::Sound>(name).value(); };
    uiServices.playSound = [=](std::string_view name) { AudioManager::Get().Play(soundByName(name)); };
    uiServices.stopSound = [=](std::string_view name) { AudioManager::Get().Stop(soundByName(name)); };
    uiServices.isSoundPlaying = [=](std::string_view name) {
        // A sound may have no behaviour to ask, and then it counts as not playing.
        AudioBehaviour* sound = AudioManager::Get().GetSound(soundByName(name));
        return sound && sound->IsPlaying();
    };
    uiServices.isBooting = [this] { return appStateManager->CurrentState<AppBootState>() != nullptr; };
    // Checked link by link, because this may be asked without a career or without a match.
    uiServices.isShowingReplay = [] {
        return Game::instance && Game::instance->matchManager &&
               Game::instance->matchManager->matchHighlightManager.IsPlayingReplay();
    };
    uiServices.isNotchTested = [] { return DebugUtility::testNotch; };

    uiServices.isGameActive = [] { return Game::IsActive(); };
    // Empty both without a game and in a game that hasn't entered its first state yet.
    uiServices.gameState = []() -> std::optional<GameState::State> {
        if (!Game::instance || !Game::instance->gameStateManager->CurrentState()) return std::nullopt;
        return Game::instance->gameStateManager->GetState();
    };
    uiServices.isPlayingOnlineMatch = [this] { return networkManager->IsPlayingOnlineMatch(); };
    // Career XP isn't kept with the finances but in the team's data, so it takes a path of its
    // own. Without a game, a team or that data the balance is 0. The return type is deduced, so
    // every return here has to yield the same type.
    uiServices.balance = [](Currency currency) {
        if (!Game::instance) return 0;
        if (currency != Currency::CareerXP) return Game::instance->financesManager->GetBalance(currency);
        const Team* team = Game::instance->player->GetTeam();
        return team && team->data && team->data->careerXPUserData
                   ? team->data->careerXPUserData->GetProgress().xp
                   : 0;
    };
    // The XP needed for the current step, with 0 if there is no data. A negative value is raised
    // to 0: 250 stays 250, and -1 becomes 0.
    uiServices.careerXPOfStep = [] {
        const Team* team = Game::instance ? Game::instance->player->GetTeam() : nullptr;
        const auto* road = team && team->data ? team->data->careerXPUserData.get() : nullptr;
        return road ? std::max(road->GetProgress().needed, 0) : 0;
    };
    // Read at each call, because the ID can change with the login.
    uiServices.ownPlayfabID = [this] { return playfabAccountManager->clientPlayfabID; };
    uiServices.tutorialOpponentID = [] { return PlayfabAccountManager::tutorialLeagueAwayTeamID; };

    // A cached picture is returned at once and the callback isn't used. Otherwise the result is
    // null, the picture is requested, and the callback is left with the cache. The sprite belongs
    // to the cache, so the caller must not delete it.
    uiServices.profilePicture = [this](const auto& id, const auto& address, auto callback) -> const Sprite* {
        FacebookProfilePictureCache& pictures = playfabAccountManager->facebookProfilePictureCache;
        if (pictures.Contains(id)) return &pictures.GetProfilePicture(id);
        pictures.RequestSprite(id, address, std::move(callback));
        return nullptr;
    };

    uiServices.isAnyTaskAvailable = &UIToDoListDialogBoxEntry::IsAnyTaskAvailable;
    uiServices.refreshNotifications = [](UIScreen& screen) {
        if (Game::IsActive() && Game::instance->player->GetTeam())
            Game::instance->notificationsManager->RefreshNotifications(&screen, nullptr);
    };

    uiServices.showOwnTeam = [](Object& view) {
        // In the colours of its home kit, even after an away match.
        if (auto* team = view.Find<UITeamData>()) team->Setup(BaseGameManager::GetTeam(), true);
    };
    uiServices.openPlayerProfile = [this] {
        if (!Game::IsActive()) return;
        // The profile shows the stored club, so unsaved changes are sent first.
        auto* squad = UIManager::instance->GetScreen<SquadScreen>();
        // Hands over this same function as the callback, so that it can run again after the sync.
        // As long as the squad screen answers true, nothing is opened.
        if (squad && UIManager::instance->CurrentScreen() == squad &&
            squad->SyncingUserData(uiServices.openPlayerProfile))
            return;
        if (auto* dialog = UIManager::instance->dialogBoxManager->GetDialog<UIPlayerProfileDialogBox>())
            dialog->Open(playfabAccountManager->clientPlayfabID, BaseGameManager::GetTeam().GetName());
    };
    uiServices.openFriends = [] {
        UIPushNotificationsFriendsDialogBox::AskFirst([] {
            using Switches = PlayFabInterfaces::FeatureToggleDesignData;
            // The switch is read when the user taps, not at setup, so it follows the design data
            // as it is then.
            if (Switches::Instance().IsFeatureActive(Switches::Features::FriendsLeagues))
                return UIManager::instance->ChangeScreen(UIManager::Screen::FriendsScreen, true);
            // Without tournaments a friend can still be challenged.
            UIManager::instance->dialogBoxManager->GetDialog<UIInviteFriendsToLeagueDialogBox>()->Show(
                UIInviteFriendsToLeagueDialogBox::Mode::ChallengeToMatch);
        });
    };
    // Any currency but Money leads to the Influence page, Career XP included.
    uiServices.openStore = [](Currency currency) {
        StoreScreen::Open(currency == Currency::Money ? StoreScreen::Mode::Money
                                                      : StoreScreen::Mode::Influence);
    };
    // Has to be set before the screen opens. Opening any other tab clears the flag again, so it
    // doesn't linger until a later visit.
    uiServices.beforeTabOpens = [](UIManager::Screen screen) {
        StadiumUpgradeScreen::doAutoCashPopUp = screen == UIManager::Screen::StadiumUpgradeScreen;
    };
    uiServices.afterTabOpened = [](UIScreen& screen) {
        if (auto* store = dynamic_cast<StoreScreen*>(&screen)) store->SetBottomBarState(true);
    };
    // Hidden hides whatever scene is shown. The other values switch to the stadium and set the
    // grey on or off each time, so a grey left from before doesn't remain.
    uiServices.showStadium = [](UIServices::Art art) {
        if (!ArtSceneManager::instance) return;
        if (art == UIServices::Art::Hidden) return ArtSceneManager::instance->HideScene();
        if (auto* stadium = ArtSceneManager::instance->ChangeScene<StadiumScene>())
            stadium->ToggleGreyscale(art == UIServices::Art::Grey);
    };
    // Changes only a stadium that already exists, and unlike showStadium it doesn't bring one up.
    uiServices.endStadiumGreyscale = [] {
        auto* stadium = StadiumScene::Find();
        if (stadium) stadium->ToggleGreyscale(false);
    };
    // Builds a function that puts one yes-or-no question to the tutorial manager, given as a
    // pointer to a member, or gives a fixed answer if no career is active. The unary * binds
    // tighter than .*, so the manager is dereferenced before the member is called. The copy made
    // by [=] matters, because both parameters are gone when the function runs.
    auto askTutorial = [](bool (TutorialManager::*question)() const, bool withoutCareer) {
        return
            [=] { return Game::IsActive() ? (*Game::instance->tutorialManager.*question)() : withoutCareer; };
    };
    uiServices.tutorialScene = [] {
        return std::string(TutorialGameData::NameOf(TutorialManager::GetTutorialVersion()));
    };
    uiServices.hasParticles = [this] { return qualityManager->UseUIParticles(); };
    // Without a career no tutorial is showing or active, but the main one counts as finished, so
    // screens outside a career aren't held back by it.
    uiServices.isTutorialShowing = askTutorial(&TutorialManager::IsAnyTutorialShowing, false);
    uiServices.isTutorialActive = askTutorial(&TutorialManager::IsTutorialActive, false);
    uiServices.isMainTutorialFinished = askTutorial(&TutorialManager::IsMainTutorialFinished, true);
    // Can't use askTutorial, because this question takes arguments. Without a career the answer is
    // true, as for the main tutorial.
    uiServices.isPastCupTutorial = [] {
        return !Game::IsActive() || Game::instance->tutorialManager->IsPastTutorialStep(
                                        TutorialManager::cupTutorialStep, TutorialManager::mainTutorialFlow);
    };
    uiServices.onTutorialScreenChange = [] {
        if (Game::IsActive()) Game::instance->tutorialManager->OnScreenChange();
    };
    // Collects what is known at the moment of the call. Before the profile has arrived or a career
    // is active, the fields concerned keep their defaults.
    uiServices.supportProfile = [this] {
        UIServices::SupportProfile support{.playerId = playfabAccountManager->clientPlayfabID,
                                           .appVersion = PlayfabUtilities::GetVersion()};
        if (const auto& profile = playfabAccountManager->playerProfile) {
            // Takes the first code that isn't empty, in lower case: from "", "GB" and "FR" it
            // picks "gb". If all are empty, the country stays unset.
            auto known =
                std::ranges::find_if(profile->countryCodes, [](auto& code) { return !code.empty(); });
            if (known != profile->countryCodes.end()) support.country = Text::Lower(*known);
            // PlayFab counts this total in whole cents despite the field's name, so it needs no
            // conversion: 499 stands for 4.99 dollars.
            support.lifetimeSpendCents = profile->totalValueToDateInUSD;
        }
        if (Game::IsActive()) {
            const auto& store = BaseGameManager::GetTeam().data->storeUserData;
            support.isVip = store && store->isVIPpassActive;
        }
        return support;
    };
    // Writing a key again replaces its value. The map is shared with AppState::OnEnter, which uses
    // the key "App State", so screens should choose other names.
    uiServices.setCrashData = [](std::string_view key, std::string_view value) {
        CrashReports::metadata[std::string(key)] = value;
    };
}
