/*
 * Plays the game by script: Command::ReadAll turns lines into commands, and Player::Do looks each
 * one up in a table and runs the method for it. The methods find elements by path, send input to
 * the host and wait with Until, which runs Frame after Frame until a condition holds. Time is
 * measured on the game's Clock, which moves on as Frame or StayAway passes it. Errors in the
 * game's log may come from other threads, so a listener collects them under a mutex, and CheckLog
 * later throws them as a Failure on the thread that runs the script.
 */
#include "tools/drive/Player.h"

#include "app/NewGameState.h"
#include "backend/DynamicLinkManager.h"
#include "backend/PlayfabAccountManager.h"
#include "backend/SaveData.h"
#include "career/App.h"
#include "career/BaseGameManager.h"
#include "career/Game.h"
#include "career/TutorialManager.h"
#include "club/Footballer.h"
#include "club/LegendsUserData.h"
#include "club/PlayerVAV.h"
#include "club/Team.h"
#include "data/DebugUtility.h"
#include "match/session/MatchHistoryEntry.h"
#include "match/session/MatchManager.h"
#include "match/simulation/SimulatedMatch.h"
#include "match/simulation/SimulationManager.h"
#include "net/online/NetworkManager.h"
#include "platform/base/BackgroundWork.h"
#include "platform/base/Clock.h"
#include "platform/base/Files.h"
#include "platform/base/Log.h"
#include "platform/base/RecordJson.h"
#include "platform/base/Text.h"
#include "platform/device/Device.h"
#include "platform/device/Host.h"
#include "platform/scene/World.h"
#include "platform/ui/Button.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Control.h"
#include "platform/ui/Interface.h"
#include "platform/ui/TextInput.h"
#include "server/Store.h"
#include "stadium/world/GraphicsQualityManager.h"
#include "stadium/world/StadiumScene.h"
#include "stadium/world/Surroundings.h"
#include "stadium/world/WeatherController.h"
#include "stadium/world/light/BrackwellEnvironmentProbe.h"
#include "stadium/world/light/RuntimeLightmapper.h"
#include "tools/drive/Elements.h"
#include "tools/drive/FrameWatch.h"
#include "tools/drive/Newcomer.h"
#include "tools/drive/ScreenFaults.h"
#include "tools/match/NewCareer.h"
#include "tools/match/RunningMatch.h"
#include "ui/club/CreateTeamScreen.h"
#include "ui/competitions/FixtureScreen.h"
#include "ui/competitions/PlayoffsScreen.h"
#include "ui/dialogs/UIStorageDialogBox.h"
#include "ui/framework/Screens.h"
#include "ui/framework/UIBottomBar.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UILayout.h"
#include "ui/framework/UINavigation.h"
#include "ui/framework/UIScreen.h"
#include "ui/match/MatchScreen.h"
#include "ui/match/UIMatchScreenPenaltyPanel.h"

#include <csignal>
#include <filesystem>
#include <fmt/format.h>
#include <fstream>
#include <random>
#include <sstream>
#include <sys/resource.h>
#include <thread>

namespace {

constexpr double patience = 5; // game seconds that something may take to appear
// Measured on the steady clock of the machine, as game time doesn't move while Frame waits for
// other threads.
constexpr auto longestWork = std::chrono::seconds(60);

// Creates missing folders and empties a file that is already there.
std::ofstream OpenFile(const std::string& inPath) {
    auto folder = std::filesystem::path(inPath).parent_path();
    if (!folder.empty()) std::filesystem::create_directories(folder);
    return std::ofstream(inPath);
}

// Used while a gallery is made: faults are printed with the script's line and the current view,
// and the run goes on instead of failing.
void TellFaults(const Command& inCommand, const std::vector<std::string>& inFaults) {
    for (const std::string& fault : inFaults)
        fmt::print("{}: {}: {}\n", inCommand.line, Elements::View().Name(), fault);
}

std::string NotePath(const std::string& inName) { return Player::notesFolder + "/" + inName; }

// The text of a word, or of the note that it names.
Command::Word ReadNote(const Command::Word& inWord) {
    // A quoted word is meant literally, even if it begins with a dollar sign. What comes from a
    // note is marked as quoted in turn, so Expect compares it as a text even if the note happens
    // to say "hidden".
    if (inWord.isQuoted || !inWord.text.starts_with('$')) return inWord;
    auto note = Files::Read(NotePath(inWord.text.substr(1)));
    if (!note) throw Failure("there is no note " + inWord.text);
    return {std::string(note->begin(), note->end()), true};
}

bool IsShown(const std::string& inName) {
    // A name with a dot is the path of an element. Without one it is a screen, by the name of its
    // object or its type, or the type of a dialog.
    if (inName.find('.') != inName.npos) {
        std::string ignored;
        const Object* object = Elements::Find(inName, false, ignored);
        return object && Elements::IsVisible(*object);
    }
    const UIManager* manager = UIManager::instance.Find();
    const UIScreen* screen = manager ? manager->CurrentScreen() : nullptr;
    if (screen && (screen->GetObject().Name() == inName || screen->DynamicType().name == inName)) return true;
    if (!manager || !manager->dialogBoxManager) return false;
    for (auto& dialog : manager->dialogBoxManager->Dialogs())
        if (dialog && dialog->IsShown() && dialog->DynamicType().name == inName) return true;
    return false;
}

// All visible controls, even covered ones. Only the button that confirms leaving the game is left out.
std::vector<Ref<Control>> FindControls() {
    std::vector<Ref<Control>> controls;
    std::string ignored;
    // Stays null unless the game asks whether to leave it, and then no control is left out.
    const Object* yes = Newcomer::IsAskedToQuit()
                            ? Elements::Find("UIConfirmDialogBox.confirmButton", false, ignored)
                            : nullptr;
    for (const Canvas* canvas : Canvas::Shown())
        for (auto& control : canvas->GetObject().FindAllBelow<Control>())
            if (Elements::IsVisible(control->GetObject()) && &control->GetObject() != yes)
                controls.push_back(control);
    return controls;
}

}

// Splits each line into words and already resolves the lines that steer the script: "game" marks
// the commands after it, "strangers" sets a flag for the whole run, and "repeat" and "end" are
// unrolled into copies. None of these four reaches Do. Line numbers count from 1 and include empty
// lines, so messages point to the right place.
std::vector<Command> Command::ReadAll(std::istream& inScript) {
    std::vector<Command> commands;
    std::string game;
    size_t repeated = 0; // the first line of those that are to be repeated
    int count = 1;
    std::string line;
    for (int number = 1; std::getline(inScript, line); number++) {
        Command command{number, {}};
        // A # starts a comment only between words. Inside quotes, or in the middle of a word, it
        // is part of the text.
        for (size_t i = 0; i < line.size() && line[i] != '#';) {
            if (std::isspace(static_cast<unsigned char>(line[i]))) {
                i++;
                continue;
            }
            bool isQuoted = line[i] == '"';
            // The flag counts as 0 or 1 and so steps over the opening quote. In the line press
            // "Play now", the quote is at 6, the word begins at 7 and the closing quote is at 15,
            // so reading goes on at 16. Without a closing quote the word reaches to the end of the
            // line.
            size_t begin = i + isQuoted;
            size_t end = std::min(line.find_first_of(isQuoted ? "\"" : " \t\r", begin), line.size());
            command.words.push_back({line.substr(begin, end - begin), isQuoted});
            i = end + isQuoted;
        }
        if (command.words.empty()) continue;
        if (command.Name() == "game") {
            game = command.At(1);
            continue;
        }
        if (command.Name() == "strangers") {
            Player::areStrangers = true;
            continue;
        }
        command.game = game;
        if (command.Name() == "repeat") {
            repeated = commands.size();
            count = std::stoi(command.At(1));
        } else if (command.Name() == "end") {
            // The lines are copied first, because a vector must not insert from a range of its
            // own. They are already in the list once, so "repeat 3" adds two copies, and "repeat
            // 0" leaves the one. There is a single start and a single count, so a repeat inside
            // another takes the place of the outer one.
            std::vector<Command> lines(commands.begin() + static_cast<ptrdiff_t>(repeated), commands.end());
            for (; count > 1; count--)
                commands.insert(commands.end(), lines.begin(), lines.end());
        } else {
            commands.push_back(std::move(command));
        }
    }
    return commands;
}

std::string Command::Text() const {
    std::string text;
    for (const Word& word : words)
        text += (text.empty() ? "" : " ") + (word.isQuoted ? '"' + word.text + '"' : word.text);
    return text;
}

// Some methods call this just for its check and drop the result: after At(2) has returned,
// words[1] and words[2] may be indexed directly.
const std::string& Command::At(size_t inIndex) const {
    if (inIndex >= words.size()) throw Failure(fmt::format("'{}' wants {} words after it", Name(), inIndex));
    return words[inIndex].text;
}

double Command::SecondsAt(size_t inIndex) const {
    const std::string& text = At(inIndex);
    size_t end = 0;
    // Stays negative if the text doesn't begin with a number, and so leads to the failure below.
    double value = -1;
    try {
        value = std::stod(text, &end);
    } catch (const std::exception&) {
    }
    std::string unit = text.substr(std::min(end, text.size()));
    // A factor of 0 marks an unknown unit. "1.5m" gives 1.5 and the unit m, so 90 seconds; "0" is
    // allowed, since its factor is 1.
    double seconds = unit.empty() || unit == "s" ? 1
                     : unit == "m"               ? 60
                     : unit == "h"               ? 3600
                     : unit == "d"               ? 86400
                                                 : 0;
    if (value < 0 || seconds == 0) throw Failure("\"" + text + "\" is no time such as 20, 5m, 3h or 2d");
    return value * seconds;
}

Player::Player(World& inWorld, Host& inHost) : mWorld(inWorld), mHost(inHost) {
    mHost.drawsEachFrame = false;
    NewGameState::tutorialOn = false;
    ScreenFaults::NotePlaces();
    // The listener only notes errors. Throwing from here would run through whatever code of the
    // game has just written to the log, perhaps on another thread.
    mListener = Log::AddListener([this](Log::Kind kind, const std::string& text, const std::string&) {
        if (kind == Log::Kind::Information || kind == Log::Kind::Warning) return;
        std::lock_guard lock(mMutex);
        mErrors.push_back(text);
    });
}

// The listener holds a pointer to this player, so it must go before the player does.
Player::~Player() { Log::RemoveListener(mListener); }

void Player::CheckLog() {
    std::lock_guard lock(mMutex);
    // Once the script has said "forgive" or "fill", exceptions that the game has caught and logged
    // are dropped. Other errors still count.
    if (mForgives)
        std::erase_if(mErrors, [](const std::string& error) {
            return error.find(DebugUtility::HANDLED_EXCEPTION) != error.npos;
        });
    if (mErrors.empty()) return;
    std::string errors;
    // The exchange empties the list, so an error is reported once and doesn't fail later commands
    // as well.
    for (const std::string& error : std::exchange(mErrors, {}))
        errors += "\n    " + error;
    throw Failure("errors in the game's log:" + errors);
}

// Runs one command and then checks the log, so an error is blamed on the command during which it
// came up. A condition that doesn't hold, or an expect that is passed over, returns earlier and
// leaves errors in the list for the next check.
void Player::Do(const Command& inCommand) {
    if (inCommand.Name() == "if") {
        // Looks just once and doesn't wait: what isn't shown at this moment makes the rest of the
        // line be skipped.
        if (!IsShown(inCommand.At(1))) return;
        Command rest = inCommand;
        // Cuts off "if" and the name, so "if HomeScreen back" becomes "back". As the rest goes
        // through Do again, several conditions may follow one another.
        rest.words.erase(rest.words.begin(), rest.words.begin() + 2);
        return rest.words.empty() ? void() : Do(rest);
    }
    // A gallery only collects pictures and faults, so a text that differs must not stop it.
    if (!galleryFolder.empty() && inCommand.Name() == "expect") return;
    static const std::map<std::string_view, void (Player::*)(const Command&)> commands = {
        {"wait", &Player::Wait},
        {"press", &Player::Press},
        {"double", &Player::PressTwice},
        {"type", &Player::Type},
        {"drag", &Player::Drag},
        {"expect", &Player::Expect},
        {"pass", &Player::Pass},
        {"shot", &Player::Shoot},
        {"bake", &Player::Bake},
        {"land", &Player::MoveLand},
        {"weather", &Player::ChangeWeather},
        {"tree", &Player::WriteTree},
        {"back", &Player::Back},
        {"match", &Player::StartMatch},
        {"until", &Player::LetPlay},
        {"injure", &Player::Injure},
        {"finish", &Player::FinishMatch},
        {"home", &Player::GoHome},
        {"follow", &Player::FollowTutorial},
        {"note", &Player::Note},
        {"wander", &Player::Wander},
        {"fits", &Player::CheckFit},
        {"fill", &Player::Fill},
        {"free", &Player::Free},
        {"forgive", &Player::Forgive},
        {"tutorial", &Player::LeadThroughTutorial},
        {"connection", &Player::Disturb},
        {"open", &Player::OpenLink},
        {"own", &Player::Own},
        {"away", &Player::StayAway},
    };
    auto found = commands.find(inCommand.Name());
    if (found == commands.end()) {
        std::string known;
        for (auto& [name, work] : commands)
            known += std::string(name) + ", ";
        // The words added here are handled outside this table; game and strangers, for one, are
        // taken out by ReadAll.
        throw Failure("there is no such command; known are " + known +
                      "game, strangers, if, restart, kill, off, clock and jump");
    }
    (this->*found->second)(inCommand);
    CheckLog();
}

void Player::Frame(double inSeconds) {
    // The clock stands still while other threads work, so that every machine gets the same pictures.
    auto start = std::chrono::steady_clock::now();
    while (BackgroundWork::IsUnderWay()) {
        if (std::chrono::steady_clock::now() - start > longestWork)
            throw Failure("work off the main thread does not end");
        std::this_thread::sleep_for(std::chrono::microseconds(50));
    }
    // Called before this game's own step, with the same span of time, so that whatever runs beside
    // it keeps pace.
    if (beforeFrame) beforeFrame(inSeconds);
    Clock::Pass(inSeconds);
    if (frameWatch)
        frameWatch->Step(mWorld);
    else
        mWorld.Step();
    // The time stays set after it has passed, so EndShortage runs again on later frames and also
    // closes a storage dialog that opens only then.
    if (mRoomAt && Clock::RealSeconds() > *mRoomAt) EndShortage();
}

// If the game says that the disk is full, the player tries again.
void Player::EndShortage() {
    FillDisk(false);
    const UIManager* ui = UIManager::instance.Find();
    if (!ui || !ui->dialogBoxManager) return;
    for (auto& dialog : ui->dialogBoxManager->Dialogs())
        if (dialog && dialog->IsShown() && dynamic_cast<UIStorageDialogBox*>(dialog.Find()))
            return dialog->OnCloseButton();
}

// Tests the condition before the first frame, so something that already holds costs no time. Gives
// false when the time is over or the game has quit, and throws if a frame leaves an error in the
// log. With a condition that is never true it serves as a plain pause.
bool Player::Until(double inSeconds, const std::function<bool()>& inHolds) {
    for (double end = Clock::RealSeconds() + inSeconds; !inHolds();) {
        if (Clock::RealSeconds() > end || mHost.HasQuit()) return false;
        Frame();
        CheckLog();
    }
    return true;
}

bool Player::Until(double inSeconds, std::string_view inWanted, const std::function<bool()>& inHolds) {
    // Only after a moment, as an animation may hide it too.
    constexpr double interrupted = 1;
    double begin = Clock::RealSeconds();
    return Until(inSeconds, [&] {
        if (inHolds()) return true;
        // The notice is accepted on the way, unless the script itself is after something in that
        // dialog.
        if (!inWanted.starts_with("UIPrivacyPolicyDialogBox")) NewCareer::AcceptNotice();
        if (Clock::RealSeconds() > begin + interrupted) PassInterruption(inWanted);
        return false;
    });
}

// Dialogs and posts may appear after any action. Like a player, this closes them if something else is wanted.
void Player::PassInterruption(std::string_view inWanted) {
    UIManager* ui = UIManager::instance.Find();
    // The storage dialog is left alone here: Press and EndShortage deal with it, and a script may
    // want to see it.
    if (!ui || !ui->dialogBoxManager || !ui->IsIdle() || IsShown("UIStorageDialogBox")) return;
    for (std::string_view name :
         {"UIPurchaseBundleDialogBox", "UIVipDialogBox", "UIInjuredFootballerDialogBox", "UIBackupSaveDialog",
          "UIFriendsReferralDialogBox"}) {
        // The wanted thing is often a path such as "UIVipDialogBox.closeButton", so its beginning
        // tells whether this dialog is the one that the script is after.
        if (inWanted.starts_with(name)) continue;
        for (auto& dialog : ui->dialogBoxManager->Dialogs())
            if (dialog && dialog->IsShown() && dialog->DynamicType().name == name)
                return dialog->OnCloseButton();
    }
    if (!inWanted.starts_with("TweetScreen") && IsShown("TweetScreen")) ui->OnContinueButton();
}

// A new career begins with founding a club. Scripts that wait for a later screen take the suggested club.
void Player::FoundClub() {
    // Called on each frame of a wait, so it does nothing until the screen is there, idle, usable
    // and free of dialogs.
    auto* screen =
        dynamic_cast<CreateTeamScreen*>(UIManager::instance ? UIManager::instance->CurrentScreen() : nullptr);
    if (screen && UIManager::instance->IsIdle() && screen->continueButton->CanBeUsed() &&
        !UIManager::instance->dialogBoxManager->IsShowingAnyDialog(false))
        screen->continueButton->Click();
}

// Moves on from the screen before a match, in steps spread over several calls: first injured
// starters are replaced, then the swaps are carried out, and a later call that finds no local
// changes presses the button. Wait and FollowTutorial call it again and again for that reason.
void Player::LeaveFixture() {
    UIManager* ui = UIManager::instance.Find();
    if (!ui || !ui->IsIdle()) return;
    auto* fixture = dynamic_cast<FixtureScreen*>(ui->CurrentScreen());
    if (!fixture && !dynamic_cast<PlayoffsScreen*>(ui->CurrentScreen())) return;
    using enum SquadManager::SquadList;
    SquadManager& squad = Game::instance->player->team->squadManager;
    auto isFit = [](const auto& footballer) {
        return footballer->GetUserData()->fitness != FootballerFitness::Injured;
    };
    // On the playoffs screen fixture is null, so the loop is passed over and no one is swapped.
    for (int32_t slot = 0; fixture && slot < 11; slot++) {
        auto out = squad.GetStartingEleven(slot);
        if (!out || isFit(out)) continue;
        // The first substitute who isn't injured comes in, whatever his position. If there is
        // none, the method returns without pressing the button.
        auto in = std::ranges::find_if(squad.GetSubFootballers(), isFit);
        if (in == squad.GetSubFootballers().end()) return;
        // Copied out of the list, as the swap may change the list that the iterator points into.
        auto substitute = *in;
        squad.SwapPlayers(substitute, Substitutes, substitute->GetUserData()->fPosID, out, StartingEleven,
                          slot);
    }
    // The screen is refreshed once the swaps are done, so the button has to wait for another call.
    if (squad.HasLocalChanges()) {
        squad.ExecuteDirtySwaps([] { UIManager::instance->RefreshCurrentScreen(true); });
        return;
    }
    if (Button& goOn = *ui->navigation->bottomBar->buttonContinue; goOn.CanBeUsed()) goOn.Click();
}

void Player::Wait(const Command& inCommand) {
    const std::string& name = inCommand.At(1);
    double seconds = inCommand.words.size() > 2 ? inCommand.SecondsAt(2) : 20;
    // Whoever waits for a later screen wants the club founded on the way. Waiting for
    // CreateTeamScreen itself must not click it away.
    bool isElsewhere = name.ends_with("Screen") && name != NameOf(UIManager::Screen::CreateTeamScreen);
    if (!Until(seconds, name, [&] {
            if (isElsewhere) FoundClub();
            // A match can't begin before the screen ahead of it has been left, so waiting for one
            // also presses on there.
            if (name == "MatchScreen" || name == "MatchLoadingScreen") LeaveFixture();
            return IsShown(name);
        }))
        throw Failure(fmt::format("{} did not come; {}", name, Elements::DescribeScreen()));
    Frame(); // until it is drawn
}

// Waits until a finger could really press the element and gives its middle. The conditions are
// tried in order on each frame, and why keeps the one that failed last, so the failure names the
// obstacle that was left.
glm::vec2 Player::Reach(const Command::Word& inPath) {
    std::string why;
    Object* object = nullptr;
    auto canBeTouched = [&] {
        object = Elements::Find(inPath.text, inPath.isQuoted, why);
        if (!object) return false;
        why = "it is hidden";
        if (!Elements::IsVisible(*object)) return false;
        // Comes before the checks for touches and covers, since an element further down in a list
        // can only pass them once it has been scrolled into view.
        Elements::ScrollTo(*object);
        const auto* control = object->Find<Control>();
        why = "it is locked";
        if (control && !control->CanBeUsed()) return false;
        why = "it takes no touch yet"; // no hand would be that quick
        if (!Interface::Get().GetPointers().TakesTouch(*object, Elements::MiddleOf(*object))) return false;
        why = Elements::FindCover(*object);
        return why.empty();
    };
    if (!Until(patience, inPath.text, canBeTouched)) throw Failure(why);
    return Elements::MiddleOf(*object);
}

// Each event gets a frame of its own, so a touch goes down in one frame and up in the next, as
// from a hand.
void Player::Send(InputEvent::Kind inKind, glm::vec2 inPosition) {
    mHost.Send({.kind = inKind, .position = inPosition});
    Frame();
}

void Player::Tap(glm::vec2 inPosition) {
    Send(InputEvent::Kind::PointerDown, inPosition);
    Send(InputEvent::Kind::PointerUp, inPosition);
}

void Player::Press(const Command& inCommand) {
    // A draw may have to be decided before a match can be left.
    auto isShootOut = [] {
        const auto* match = UIManager::instance ? UIManager::instance->GetScreen<MatchScreen>() : nullptr;
        return match && match->ActivePanel() == MatchScreen::Panel::Penalties &&
               !match->penaltyPanel->resultsContainer->IsActive();
    };
    // During a shoot-out the button is first waited for, up to 240 game seconds, and pressed once
    // here. Eight seconds later the loop below presses it again to leave the match. If the
    // shoot-out takes longer, the press is tried all the same.
    if (inCommand.At(1) == "MatchScreen.navigationWidget.confirmButton" && isShootOut()) {
        constexpr double longest = 240, untilFullTime = 8;
        Until(longest, [&] { return !isShootOut(); });
        Frame();
        Tap(Reach(inCommand.words[1]));
        Until(untilFullTime, [] { return false; });
    }
    // The dialog about a full disk may appear right under the finger. Then the touch has pressed nothing, and
    // is repeated once the player has read the dialog.
    for (bool isLost = true; isLost;) {
        glm::vec2 position = Reach(inCommand.words[1]);
        // Tells a dialog that was already open, where the press may be meant for the dialog
        // itself, from one that came up with the touch. Only the second case repeats the press,
        // and Reach then waits until nothing covers the element any more.
        bool wasTold = IsShown("UIStorageDialogBox");
        Tap(position);
        isLost = !wasTold && IsShown("UIStorageDialogBox");
    }
}

void Player::PressTwice(const Command& inCommand) {
    glm::vec2 position = Reach(inCommand.words[1]);
    Tap(position);
    // The place isn't looked up again, so the second touch lands on the same spot even if the
    // first one has opened something over it. Without a time the two are 0.2 seconds apart.
    Until(inCommand.words.size() > 2 ? inCommand.SecondsAt(2) : 0.2, [] { return false; });
    Tap(position);
}

void Player::Type(const Command& inCommand) {
    inCommand.At(2);
    // Read before anything is touched, so that a missing note fails without having changed the
    // selection.
    const std::string text = ReadNote(inCommand.words[2]).text;
    Tap(Reach(inCommand.words[1]));
    std::string why;
    Object* object = Elements::Find(inCommand.At(1), inCommand.words[1].isQuoted, why);
    auto* input = object ? object->Find<TextInput>() : nullptr;
    // The touch must have selected the field, or the keys that follow would go elsewhere.
    if (!input || !input->IsSelected()) throw Failure("nothing can be written there");
    // Clears the old text like a user: to its end, then one backspace for each unit that
    // Text::Length counts. The new text and Return follow, and a single frame takes in all of it.
    mHost.Send({.kind = InputEvent::Kind::Key, .key = InputEvent::EditKey::End});
    for (size_t i = 0; i < Text::Length(input->Text()); i++)
        mHost.Send({.kind = InputEvent::Kind::Key, .key = InputEvent::EditKey::Backspace});
    mHost.Send({.kind = InputEvent::Kind::Text, .text = text});
    mHost.Send({.kind = InputEvent::Kind::Key, .key = InputEvent::EditKey::Return});
    Frame();
}

void Player::Drag(const Command& inCommand) {
    inCommand.At(2);
    constexpr int steps = 10;
    glm::vec2 from = Reach(inCommand.words[1]);
    std::string why;
    // The target only has to exist; it may be hidden or covered. Its place is read after Reach, as
    // that may have scrolled the view.
    Object* target = Elements::Find(inCommand.At(2), inCommand.words[2].isQuoted, why);
    if (!target) throw Failure(why);
    glm::vec2 to = Elements::MiddleOf(*target);
    Send(InputEvent::Kind::PointerDown, from);
    // Ten moves with a frame each make a movement that the game can follow. From 0 to 100 they go
    // to 10, 20 and so on up to 100, where the finger is lifted.
    for (int i = 1; i <= steps; i++)
        Send(InputEvent::Kind::PointerMove, from + (to - from) * (static_cast<float>(i) / steps));
    Send(InputEvent::Kind::PointerUp, to);
}

void Player::Note(const Command& inCommand) {
    inCommand.At(2);
    const Command::Word& path = inCommand.words[2];
    // Without quotes the word means the clipboard of the device; in quotes it is looked for on the
    // screen like other texts.
    if (path.text == "clipboard" && !path.isQuoted) {
        OpenFile(NotePath(inCommand.At(1))) << Device::Clipboard();
        return;
    }
    std::string why;
    const Object* object = nullptr;
    auto isSeen = [&] {
        object = Elements::Find(path.text, path.isQuoted, why);
        return object && Elements::IsVisible(*object);
    };
    // Uses the Until that closes no dialogs, so that noting a text doesn't change the screen.
    if (!Until(patience, isSeen)) throw Failure(object ? "it is hidden" : why);
    OpenFile(NotePath(inCommand.At(1))) << Elements::TextOf(*object);
}

// Waits until the element is in the wanted state, as it may still be about to change. The variable
// seen is set anew on each try, so the failure tells what was there at the end.
void Player::Expect(const Command& inCommand) {
    inCommand.At(2);
    const Command::Word& path = inCommand.words[1];
    const Command::Word wanted = ReadNote(inCommand.words[2]);
    std::string seen;
    auto holds = [&] {
        std::string why;
        const Object* object = Elements::Find(path.text, path.isQuoted, why);
        bool isVisible = object && Elements::IsVisible(*object);
        if (!wanted.isQuoted && wanted.text == "hidden") {
            seen = "it is visible";
            // An element that doesn't exist counts as hidden too.
            return !isVisible;
        }
        seen = object ? "it is hidden" : why;
        if (!isVisible) return false;
        if (wanted.isQuoted) {
            std::string text = Elements::TextOf(*object);
            seen = "it shows \"" + text + "\"";
            return text == wanted.text;
        }
        if (wanted.text == "visible") return true;
        // Thrown from within the condition, so a misspelt word ends the wait at once. It shows
        // only when the element is visible, since the test above returns before that.
        if (wanted.text != "locked") throw Failure("expect knows \"a text\", visible, hidden and locked");
        const auto* control = object->Find<Control>();
        seen = "it can be used";
        return control && !control->CanBeUsed();
    };
    if (!Until(patience, path.text, holds)) throw Failure(seen);
}

void Player::Pass(const Command& inCommand) {
    double seconds = inCommand.SecondsAt(1);
    // The longest frame that all clocks count in full.
    double frame = seconds > 60 ? 1 / 3.0 : 1 / 30.0;
    for (; seconds > 0; seconds -= frame) {
        // The last frame takes only what is left, so the sum is the time asked for. Two minutes
        // need about 360 frames of a third of a second, where the short ones would be 3600.
        Frame(std::min(frame, seconds));
        CheckLog();
    }
}

void Player::Shoot(const Command& inCommand) {
    std::string path = inCommand.At(1);
    if (!path.ends_with(".png")) path += ".png";
    if (!galleryFolder.empty()) {
        // In a gallery the folder of the script is dropped and the view's name put in front, so
        // "some/folder/a.png" becomes the view, a space and "a.png" in the gallery's folder.
        path = fmt::format("{}/{} {}", galleryFolder, Elements::View().Name(),
                           std::filesystem::path(path).filename().string());
        TellFaults(inCommand, ScreenFaults::FindInTexts());
    }
    // Only makes sure that the folder exists; the picture itself comes from the host.
    OpenFile(path);
    mHost.SavePicture(path);
    FrameWatch* watch = std::exchange(frameWatch, nullptr); // a picture is no part of the game's work
    Frame();
    frameWatch = watch;
}

// Bakes the light of the land. Otherwise only a game that draws each frame does so.
void Player::Bake(const Command&) {
    auto* stadium = ArtSceneManager::instance->GetScene<StadiumScene>();
    if (!stadium || !stadium->GetObject().IsActive()) throw Failure("the stadium isn't seen here");
    Until(patience, [&] { return stadium->IsReady(); });
    // Works without frames in between, so the game's time stands still. The environment is
    // advanced only when the light has nothing left to do, as the second call is reached only
    // after the first gives false.
    while (stadium->surroundings->light->Advance() || stadium->weatherController->environment->Advance()) {
    }
}

// Only the running game is changed, not the backend.
void Player::MoveLand(const Command& inCommand) {
    // The words are the biome, the urban value, the seed and, if wanted, a number for
    // MakePlainStadium, whose sections then replace those of the own stadium. All of it is written
    // into the club's data before the scene is set up from it.
    auto biome = ValueOf<Biome>(inCommand.At(1));
    if (!biome) throw Failure("no biome is called " + inCommand.At(1));
    StadiumUserData& own = *BaseGameManager::GetTeam().data->stadiumUserData;
    own.biome = *biome;
    own.urbanValue = std::stof(inCommand.At(2));
    own.seed = std::stoi(inCommand.At(3));
    if (inCommand.words.size() > 4)
        own.sectionData = StadiumScene::MakePlainStadium(std::stoi(inCommand.At(4))).sectionData;
    auto& stadium = *ArtSceneManager::instance->GetScene<StadiumScene>();
    stadium.SetupOwnStadium(nullptr);
    stadium.SetCamera(StadiumScene::CameraType::HomeScreenCamera);
}

void Player::ChangeWeather(const Command& inCommand) {
    auto weather = ValueOf<WeatherSetting>(inCommand.At(1));
    auto time = ValueOf<TimeSetting>(inCommand.At(2));
    if (!weather || !time) throw Failure("there is no such weather or time of day");
    ArtSceneManager::instance->GetScene<StadiumScene>()->SetConditions({.weather = *weather, .time = *time});
}

void Player::WriteTree(const Command& inCommand) { OpenFile(inCommand.At(1)) << Elements::DescribeTree(); }

void Player::CheckFit(const Command& inCommand) {
    std::vector<std::string> faults = ScreenFaults::FindInGame();
    if (!galleryFolder.empty()) return TellFaults(inCommand, faults);
    if (!faults.empty()) throw Failure("on this screen:\n    " + Text::Join(faults, "\n    "));
}

void Player::Back(const Command&) {
    mHost.Send({.kind = InputEvent::Kind::Back});
    Frame();
}

// Touches controls at random, both fast and slowly.
void Player::Wander(const Command& inCommand) {
    const int touches = std::stoi(inCommand.At(1));
    // With the same seed the same numbers are drawn, 1 being the default, so a failure can be
    // tried again.
    std::mt19937 random(inCommand.words.size() > 2 ? std::stoul(inCommand.At(2)) : 1);
    auto pick = [&](size_t count) { return random() % count; };
    std::vector<std::string> last;
    try {
        for (int i = 0; i < touches && !mHost.HasQuit(); i++) { // a way back may end the game
            auto controls = FindControls();
            // About one turn in twenty goes back, and so does each turn on which nothing can be
            // touched. Without this the walk could get stuck on an empty screen.
            if (controls.empty() || pick(20) == 0) {
                last.push_back("back");
                mHost.Send({.kind = InputEvent::Kind::Back});
                Frame();
            } else {
                const Object& object = controls[pick(controls.size())]->GetObject();
                // Noted before the touch, because the object may be gone afterwards.
                last.push_back(GameUtility::GetPath(object));
                Tap(Elements::MiddleOf(object));
            }
            // Two times out of three, 0 to 4 frames pass, so that touches fall into running
            // animations. Otherwise it is 0 to 59, which often lets them end.
            for (size_t frames = pick(3) ? pick(5) : pick(60); frames > 0 && !mHost.HasQuit(); frames--)
                Frame();
            CheckLog();
        }
    } catch (const std::exception& failure) {
        std::string way;
        // The last ten steps are enough to see how the failure came about; with 25 steps the list
        // starts at index 15.
        for (size_t i = last.size() > 10 ? last.size() - 10 : 0; i < last.size(); i++)
            way += "\n    " + last[i];
        throw Failure(fmt::format("{}\n  after {} touches; the last were{}\n  {}", failure.what(),
                                  last.size(), way, Elements::DescribeScreen()));
    }
}

void Player::Quit() {
    mHost.Send({.kind = InputEvent::Kind::Pause});
    mHost.Send({.kind = InputEvent::Kind::Quit});
    // Until tests the condition before it asks the host itself, so a game that has ended gives
    // true here and not the false of a broken-off wait.
    if (!Until(20, [this] { return mHost.HasQuit(); })) throw Failure("the game does not end");
    CheckLog();
}

void Player::StartMatch(const Command& inCommand) {
    std::string kind = inCommand.words.size() > 1 ? inCommand.At(1) : "";
    // The last word decides, whatever stands before it. For a bare "match" that is the command's
    // own name, so the 3D players are off.
    GraphicsQualityManager::use3DPlayers =
        inCommand.At(static_cast<int>(inCommand.words.size()) - 1) == "stadium";
    // A word that isn't one of the three gives a plain match. For a cup the number after it takes
    // the place of the default seed.
    RunningMatch::Start(kind == "shootout"    ? RunningMatch::Kind::ShootOut
                        : kind == "incidents" ? RunningMatch::Kind::Incidents
                        : kind == "cup"       ? RunningMatch::Kind::Cup
                                              : RunningMatch::Kind::Plain,
                        kind == "cup" ? std::stoi(inCommand.At(2)) : RunningMatch::defaultSeed);
}

void Player::LetPlay(const Command& inCommand) {
    constexpr float secondsPerMinute = 4.5f; // of football
    constexpr double longest = 300;
    const MatchManager& match = *Game::instance->matchManager;
    const std::string& name = inCommand.At(1);
    // Turns the lead from seconds of play into minutes of football: 9 seconds are 2 minutes.
    float ahead = static_cast<float>(inCommand.SecondsAt(2)) / secondsPerMinute;
    std::optional<Fix> time;
    bool isNear = Until(longest, [&] {
        const SimulatedMatch& simulated = match.GetSimulationManager().GetMatch();
        float start = match.GetCurrentTime() + ahead;
        // Searches from the current minute plus the lead, so that the full lead remains before the
        // event. The first match is kept in time, and the search is repeated on each frame until
        // there is one, since the simulation may still get new events.
        for (int i = simulated.FindEvent(Fix::FromFloat(start)); !time && i < simulated.events.Size(); i++)
            if (NameOf(simulated.events[i].matchEvent) == name) time = simulated.events[i].timeStamp;
        return time && start >= time->ToFloat();
    });
    if (!isNear) throw Failure("there is no " + name + " in this match");
}

void Player::Injure(const Command&) {
    MatchManager& match = *Game::instance->matchManager;
    int team = match.GetTeamID(match.GetPlayerTeam());
    // Game seconds in which an ordered injury must show up in the match history, before the next
    // one is ordered. Only major injuries of the player's own team count.
    constexpr double effect = 5;
    auto isHurt = [&] {
        auto events =
            match.GetCurrentMatchHistoryData()->GetMatchHistoryEvents(MatchEvent::MajorInjury, team);
        return !events.empty();
    };
    // Not every attempt hurts somebody.
    do
        match.AddOrder(match.GetSimulationManager().ForceMatchInjuries(PlayerData::Injury::Major, team));
    while (!Until(effect, isHurt));
}

void Player::FinishMatch(const Command&) {
    std::istringstream skip(R"(press MatchScreen.menuWidget.openButton
        press MatchScreen.menuWidget.skipToEndButton
        press UIConfirmDialogBox.confirmButton
        pass 6
        press MatchScreen.navigationWidget.confirmButton)");
    // Going through Do gives each of these steps the same waits and the same check of the log as a
    // line of a script.
    for (const Command& command : Command::ReadAll(skip))
        Do(command);
    // Report, table, posts and prizes
    constexpr double longest = 120;
    // Naming the home screen as wanted lets Until close the dialogs and posts that come up on the
    // way. The condition itself presses the button that leads on whenever it can be used.
    bool isHome = Until(longest, "HomeScreen", [] {
        UIManager& ui = *UIManager::instance;
        if (!ui.IsIdle() || ui.dialogBoxManager->IsShowingAnyDialog(false)) return false;
        if (IsShown("HomeScreen")) return true;
        if (Button& goOn = *ui.navigation->bottomBar->buttonContinue; goOn.CanBeUsed()) goOn.Click();
        return false;
    });
    if (!isHome) throw Failure("it doesn't lead home; " + Elements::DescribeScreen());
}

// Gets home like a player who is lost: by buttons that lead on, the back key, and anything else there is.
void Player::GoHome(const Command&) {
    constexpr double longest = 900, longEnough = 3, secondsBetweenTouches = 0.7;
    std::mt19937 random(1);
    // The variable away is the last moment at which the player wasn't at home. Home counts only
    // after three seconds in a row, and anything that comes up in between starts them anew.
    double begun = Clock::RealSeconds(), away = begun;
    // The pause stands in the loop's last part so that each continue passes through it as well,
    // and time goes on while nothing can be touched.
    for (int touches = 0;; Until(secondsBetweenTouches, [] { return false; })) {
        if (mHost.HasQuit()) return;
        double now = Clock::RealSeconds();
        if (now > begun + longest) {
            Shoot({0, {{"shot"}, {"build/pictures/lost.png"}}, ""});
            throw Failure("no way leads home; build/pictures/lost.png shows it; " +
                          Elements::DescribeScreen());
        }
        UIManager* ui = UIManager::instance.Find();
        bool isWaited = IsShown("UILoadingDialogBox") && !IsShown("UISignInDialogBox"); // it needs an answer
        bool canTouch = ui && ui->IsIdle() && ui->dialogBoxManager && !isWaited;
        bool isHome = canTouch && IsShown("HomeScreen") && !ui->dialogBoxManager->IsShowingAnyDialog(false);
        if (!isHome) away = now;
        if (now > away + longEnough) return; // an interrupted match would start from there
        if (!canTouch || isHome) continue;
        auto place = Newcomer::FindWayHome();
        // Against another user the player can only wait for the end, and opening anything may delay it.
        bool isWaiting = IsShown("MatchScreen") && App::instance->networkManager->IsPlayingOnlineMatch();
        // Two touches of three take the button that leads on, if there is one. The count has
        // already gone up when the next line reads it, so the third turn touches a random control,
        // the sixth goes back, and so on by turns. Such detours free the player from a button that
        // leads in circles.
        if (touches++ % 3 < 2 && place)
            Tap(*place);
        else if (isWaiting || touches % 2 == 0)
            mHost.Send({.kind = InputEvent::Kind::Back});
        else if (auto controls = FindControls(); !controls.empty())
            Tap(Elements::MiddleOf(controls[random() % controls.size()]->GetObject()));
    }
}

// Follows the tutorial to its last step, and fails if it ends before that.
void Player::FollowTutorial(const Command& inCommand) {
    constexpr double longestStep = 240, longestDoubt = 10, secondsInMatch = 3, secondsBetweenTouches = 0.4;
    int steps = inCommand.words.size() > 1 ? std::stoi(inCommand.At(1)) : std::numeric_limits<int>::max();
    double more = inCommand.words.size() > 2 ? inCommand.SecondsAt(2) : 0;
    // The result isn't looked at: if no game has begun by then, the loop below runs into its own
    // limit.
    Until(longestStep, [] { return Game::IsActive(); });
    // A tutorial that is already finished is no failure, as the loop then doesn't run at all.
    bool isWhole = Newcomer::IsDone();
    int32_t last = 0;
    std::optional<double> end;
    double now = Clock::RealSeconds(), begun = now, touched = now, enteredMatch = now;
    for (; !Newcomer::IsDone(); now = Clock::RealSeconds()) {
        if (int32_t shown = Newcomer::StepThatShows(); shown != 0 && shown != last) {
            // The count is tested before it goes down: "follow 2" goes through two steps and sets
            // the end when the third shows. The second word adds time to that, in which the third
            // step is still followed.
            if (steps-- == 0) end = now + more;
            last = shown;
            // Each new step starts the limit anew, so it applies to a single step and not to the
            // whole tutorial.
            begun = now;
        }
        if (end && now >= *end) return;
        if (now > begun + longestStep)
            throw Failure(fmt::format("nothing leads on from step {} to {}; {}", last,
                                      Game::instance->tutorialManager->NextTutorialId(),
                                      Elements::DescribeScreen()));
        // Set on each turn, so that after the loop it tells whether the last step seen was the one
        // that ends the tutorial.
        isWhole = last == TutorialManager::freeToExploreTutorialStep;
        // Moves along as long as no match is being watched. The match is therefore skipped only
        // after three seconds without a step of the tutorial, as one may still appear.
        if (!Newcomer::IsWatchingMatch()) enteredMatch = now;
        if (auto touch = Newcomer::FindNextTouch()) {
            Tap(*touch);
            touched = now;
        } else if (Newcomer::IsAtPrizeShot()) {
            Back(inCommand);
        } else if (now > enteredMatch + secondsInMatch) {
            try {
                FinishMatch(inCommand);
            } catch (const Failure&) {
                Back(inCommand); // something else that was opened lies over the menu
            }
            // Read anew, since finishing the match has taken a good deal of time and now is out of
            // date.
            touched = Clock::RealSeconds();
        } else {
            PassInterruption("HomeScreen");
            LeaveFixture();
            // Goes back only if for ten seconds no button has led on. The variable touched isn't
            // set here, so going back is repeated on the next turns until there is something to
            // touch again.
            if (now > touched + longestDoubt && Newcomer::IsElsewhere()) Back(inCommand);
        }
        Until(secondsBetweenTouches, [] { return false; });
    }
    if (!isWhole) throw Failure(fmt::format("the tutorial has ended behind step {}", last));
}

void Player::FillDisk(bool inIsFull) {
    std::signal(SIGXFSZ, SIG_IGN); // so that writing only fails, and doesn't end the program
    rlimit sizes{};
    getrlimit(RLIMIT_FSIZE, &sizes);
    // Simulates a full disk by allowing files no size at all. Only the soft limit changes, because
    // a process without special rights can't raise the hard one again. The limit holds for the
    // whole process, so notes and pictures of the script can't be written meanwhile either.
    sizes.rlim_cur = inIsFull ? 0 : sizes.rlim_max;
    setrlimit(RLIMIT_FSIZE, &sizes);
}

void Player::Fill(const Command& inCommand) {
    // Failed writes make the game log exceptions that it has handled, and those are expected from
    // here on. Nothing here turns this off again, not even Free.
    mForgives = true;
    if (inCommand.words.size() > 1) mRoomAt = Clock::RealSeconds() + inCommand.SecondsAt(1);
    FillDisk(true);
}
// Unlike EndShortage, this leaves an open storage dialog for the script to close.
void Player::Free(const Command&) { FillDisk(false); }
void Player::Forgive(const Command&) { mForgives = true; }

void Player::LeadThroughTutorial(const Command& inCommand) {
    NewGameState::tutorialOn = true;
    // Without a word the variant stays as it was, and only the tutorial itself is turned on.
    if (inCommand.words.size() < 2) return;
    tutorialVersion = ValueOf<TutorialVersion>(inCommand.At(1));
    if (!tutorialVersion) throw Failure("the tutorial has the variants A, B and C");
}

void Player::Disturb(const Command& inCommand) {
    // Nobody is connected, or the game is only starting.
    if (!App::instance || !App::instance->networkManager->IsInSession()) return;
    LatencySimulator& simulator = App::instance->networkManager->GetSocket().GetLatencySimulator();
    // The second word is the delay there and back, of which each way gets half: 100 gives 50. The
    // first is the loss in percent, so 5 becomes 0.05.
    int oneWay = std::stoi(inCommand.At(2)) / 2;
    simulator.Setup(LatencySimulator::Mode::Both, oneWay, oneWay);
    simulator.SetLoss(std::stoi(inCommand.At(1)) / 100.0);
}

// Moves the device's clock while the game is paused, like a user who leaves it for the settings.
// Gives the seconds with their sign: "back 2h" is -7200, and with another word than "back" the
// clock goes forward.
double Player::SetClock(const Command& inCommand) {
    double seconds = inCommand.SecondsAt(2) * (inCommand.At(1) == "back" ? -1 : 1);
    mHost.Send({.kind = InputEvent::Kind::Pause});
    Frame();
    Clock::SetDeviceClock(Clock::DeviceUtcNow() + TimeSpan::Seconds(seconds));
    mHost.Send({.kind = InputEvent::Kind::Resume});
    Frame();
    CheckLog();
    return seconds;
}

void Player::StayAway(const Command& inCommand) {
    double seconds = inCommand.SecondsAt(1);
    mHost.Send({.kind = InputEvent::Kind::Pause});
    Frame();
    // The other games go on meanwhile.
    const double step = std::max(1 / 30.0, seconds / 100'000);
    for (double left = seconds; beforeFrame && left > 0; left -= step)
        beforeFrame(std::min(left, step));
    // For this game the time passes in one go and without frames, as it is paused.
    Clock::Pass(seconds);
    mHost.Send({.kind = InputEvent::Kind::Resume});
    Frame();
}

void Player::OpenLink(const Command& inCommand) {
    inCommand.At(1);
    std::string text = ReadNote(inCommand.words[1]).text, link = DynamicLinkManager::FindLink(text);
    // The text may be a whole message with a link in it. If none is found, the text itself is
    // taken as the link.
    if (link.empty()) link = text;
    // Two more words replace a part of the link, so that a script can try an altered one.
    if (inCommand.words.size() > 3) link = Text::Replace(link, inCommand.At(2), inCommand.At(3));
    DynamicLinkManager::OnDynamicLink(link);
}

// Writes to the backend's store directly and not through the game's interface. The amount replaces
// the old one and isn't added to it.
void Player::Own(const Command& inCommand) {
    const std::string &id = App::instance->playfabAccountManager->clientPlayfabID,
                      &currency = inCommand.At(1);
    int32_t amount = std::stoi(inCommand.At(2));
    Store store(Files::DataFolder() + "/backend.db");
    store.Open();
    if (currency != "LP") return store.SetBalance(id, currency, amount);
    // Legend points lie in a record.
    std::string_view name = LegendsUserData::Type().name;
    // The whole record is read, changed in one field and written back, so the rest of it is kept.
    // Without a record value() throws, so none is made up here.
    auto legends = FromJsonText<LegendsUserData>(store.GetRecord(id, name).value(), JsonForm::Stored);
    legends->legendPoints = amount;
    store.SetRecord(id, name, ToJsonText(*legends, JsonForm::Stored));
}
