// Plays the game by a script, without a display and as fast as it can:
//
//     drive [--data DIR] [--backend FILE] [--size 1080x1920] [--safe 120,70] [--language English] [--watch]
//           [--gallery DIR] SCRIPT
//
// "-" reads the script from the input. --safe: the height in pixels of a notch at the top and of the phone's
// own bar at the bottom. --watch draws each frame, and prints for each start how long frames took. --gallery
// plays the script only for its pictures: each "shot" is saved in DIR, and what "fits" finds is printed
// without ending the script. A text in quotes can be the English one, whatever language the game speaks.
//
// clang-format off
//     wait HomeScreen 20              until this screen or dialog is there, for at most 20 seconds of game time. On the
//                                     way to a screen, a new career founds the club that the game suggests; on the way
//                                     to a match, injured footballers are replaced and the fixture's screen is left
//     press HomeScreen.friendsButton  touches something, named by the class of what is shown and its fields, such as
//                                     MatchScreen.menu.speed[1] or the button in a row of a list:
//                                     MatchHistoryScreen.matches[0].watchMatchbutton
//     press "Play match"              or by the text that it shows
//     double "Scout" 0.3              the same, with a second touch in the same place 0.3 seconds later (default: 0.2),
//                                     whatever is there by then
//     type CreateTeamScreen.nameInput "Harbour Town"
//     drag SquadScreen.cards[3] SquadScreen.bench[0]
//     expect HomeScreen.onlineFriendsLabel "0"   or visible, hidden, locked
//     pass 3h                         lets game time pass: 20 (seconds), 5m, 3h, 2d
//     bake                            bakes the light of the stadium and its land, as in a game that draws each frame
//     land Desert 0.9 7 3             puts the ground into another landscape: its biome, how built-up it is, the seed,
//                                     and optionally the level of all stands; until the next start
//     weather HeavySnow Night         in the stadium, until a match or another screen brings its own
//     shot out/home.png               saves a picture
//     tree out/home.txt               every visible element: name, rectangle, text, file
//     fits                            fails if anything lies outside the screen, under a bar or on something else
//     back                            presses the back key
//     match                           from the home screen straight into a match against a bot
//     match incidents                 the same, with an injury and a red card for the user's club
//     match shootout                  the same, but it begins with the penalties after a draw
//     match cup 12                    like "incidents", with penalties at the end; another number gives another match
//     match shootout stadium          shown in the stadium instead of from above; works with all of these
//     until Corner 0.8                the match goes on until 0.8 seconds of football before a corner
//     injure                          one of the user's footballers is badly hurt in the current match
//     finish                          skips the current match to its end, and goes home
//     home                            to the home screen from anywhere, even if something has to be decided first
//     follow                          does what the tutorial asks for, up to its end
//     follow 5                        the same for five steps, until the next one is shown
//     follow 5 2                      and for two seconds more
//     wander 500 7                    500 random touches on what can be seen; another number gives other touches
//     note goals MatchScreen.score    keeps a text as a note, also for later starts and the other games of the script
//     expect HomeScreen.score $goals  compares with that note; "type" takes notes, too
//     if CareerRoadScreen back        does the command behind it only if this screen, dialog or field is shown
//     repeat 14                       plays the lines up to "end" 14 times
//     fill                            from now on nothing can be stored, as on a full disk;
//     free                            and now it can again. Both apply to later starts too
//     fill 3                          the same for 3 seconds; then the user, if told about it, tries again
//     forgive                         failures that the game copes with don't end the script; after "fill" too
//     tutorial                        before the club is founded: the tutorial leads through the game. Without this a
//                                     career begins as if it had been done
//     tutorial C                      the same, in this variant
//     own IN 500                      sets a balance in the backend, which the game sees at its next start
//     restart                         ends the program and starts it again with the same data
//     restart 8d                      the same, but the user stays away for 8 days
//     kill                            like "restart", but the program ends in the middle of what it does
//     off 8d                          like "kill", and the phone is switched off for 8 days
//     away 10m                        the user uses another app for 10 minutes, and comes back
//     clock forward 3d                the user leaves the game, changes the phone's clock, and comes back;
//     clock back 5h                   later starts keep the changed clock
//     jump league 1 Playoffs 2        restarts the game, with the club in this league and two matches left, after which
//                                     it is sure to be in that zone of the table
//     jump cup 5                      the same, for the cup: its sixth round is today, the final
//     jump event 6                    the same, for the current event: six of its matches are won
//     jump event 2 3                  two are won and three are lost
//     jump road 200                   the same, for the career road: 200 points of experience further on
//     jump news 2                     the same, for the news: the third article is urgent, and not read yet
//     game Ann                        the following commands are for her game. Each game has data of its own; they
//                                     share the backend and a game server, and all go on while one of them does its
//                                     commands. A game that was killed starts again at its next command
//     strangers                       for the whole script: the users are no friends until they add each other
//     open "https://..."              opens a link that another user has sent, as the phone would do it
//     note link clipboard             keeps a link that the game has copied; "open $link" opens it
//     open $link "S_ID" "x"           opens it with one text in it replaced, as a cheat would
//     connection 20 200               loses 20 of a hundred packets, and delays the others by 200 milliseconds there
//                                     and back, from now to the end of the session
//     outage 20                       the game server is away for 20 seconds, and has then forgotten all matches
// clang-format on
//
// Posts, offers and news of an injury may appear after any action. They are closed if the script asks for
// something else.
//
// The script ends with status 1 at the first command that fails, and at an error in the game's log.

#include "app/StartGame.h"
#include "data/Localisation.h"
#include "platform/base/BackgroundWork.h"
#include "platform/base/Clock.h"
#include "platform/base/Files.h"
#include "platform/base/Log.h"
#include "platform/base/Preferences.h"
#include "platform/device/Host.h"
#include "platform/scene/World.h"
#include "platform/ui/Interface.h"
#include "server/EmbeddedBackend.h"
#include "server/game/BackendGameServer.h"
#include "tools/drive/Elements.h"
#include "tools/drive/FrameWatch.h"
#include "tools/drive/Jump.h"
#include "tools/drive/Player.h"
#include "tools/drive/SharedRun.h"

#include <algorithm>
#include <cstdio>
#include <cstring>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <map>
#include <set>
#include <sys/wait.h>
#include <unistd.h>

namespace {

struct Options {
    std::string data;    // by default a temporary folder
    std::string backend; // by default a file among the data
    Host::Options host{.title = "drive", .size = {1080, 1920}, .isOffscreen = true};
    std::string language;   // by default the one stored in the data, or English
    bool isWatched = false; // whether its frames are drawn and measured
    std::string script;
};

bool IsLanguage(std::string_view inName) {
    return std::ranges::any_of(Localisation::supportedLanguages,
                               [&](SystemLanguage each) { return NameOf(each) == inName; });
}

std::optional<Options> Read(int inCount, char** inWords) {
    Options options;
    for (int i = 1; i < inCount; i++) {
        std::string_view word = inWords[i];
        const char* value = i + 1 < inCount ? inWords[i + 1] : nullptr;
        if (word == "--data" && value)
            options.data = inWords[++i];
        else if (word == "--backend" && value)
            options.backend = inWords[++i];
        else if (word == "--language" && value && IsLanguage(value))
            options.language = inWords[++i];
        else if (word == "--gallery" && value)
            Player::galleryFolder = inWords[++i];
        else if (word == "--watch")
            options.isWatched = true;
        else if (word == "--size" && value &&
                 std::sscanf(value, "%dx%d", &options.host.size.x, &options.host.size.y) == 2)
            i++;
        else if (word == "--safe" && value &&
                 std::sscanf(value, "%d,%d", &options.host.unsafe.x, &options.host.unsafe.y) == 2)
            i++;
        else if (options.script.empty() && (word == "-" || !word.starts_with("-")))
            options.script = word;
        else
            return std::nullopt;
    }
    return options.script.empty() ? std::nullopt : std::optional(options);
}

constexpr int gameServer = SharedRun::mostPlayers - 1;
const DateTime beginning(2026, 1, 1, 12);

// New careers begin with the variant of the tutorial that the script asks for.
class DriveBackend : public EmbeddedBackend {
public:
    using EmbeddedBackend::EmbeddedBackend;

    void ExecuteFunction(ExecuteFunctionRequest inRequest, OnResult<ExecuteFunctionResult> inOnResult,
                         OnError inOnError) override {
        auto change = [inOnResult](ExecuteFunctionResult result) {
            constexpr std::string_view field = R"("tutorialVersion":)";
            std::string& text = result.functionResult;
            if (Player::tutorialVersion)
                for (size_t at = text.find(field); at != text.npos; at = text.find(field, at)) {
                    at += field.size();
                    text.replace(at, text.find_first_of(",}", at) - at,
                                 std::to_string(Number(*Player::tutorialVersion)));
                }
            if (inOnResult) inOnResult(result);
        };
        EmbeddedBackend::ExecuteFunction(std::move(inRequest), change, std::move(inOnError));
    }
};

void SetUpDevice(const Options& inOptions) {
    Files::SetDataFolder(inOptions.data);
    if (!inOptions.language.empty() || !Preferences::Exists("Language"))
        Preferences::SetText("Language", inOptions.language.empty() ? "English" : inOptions.language);
    // All machines draw in the same quality, unless frames are measured: then the game chooses it.
    if (!inOptions.isWatched && !Preferences::Exists("HasRunBenchmarkerPref")) {
        Preferences::SetInt("HasRunBenchmarkerPref", 1);
        Preferences::SetInt("GraphicsQuality", 4);
    }
}

std::unique_ptr<EmbeddedBackend> OpenBackend(const Options& inOptions) {
    using Users = EmbeddedBackend::Users;
    const std::string ownFile = inOptions.data + "/backend.db";
    if (inOptions.backend.empty()) return std::make_unique<DriveBackend>(ownFile, Users::OneDevice);
    Users users = Player::areStrangers ? Users::Strangers : Users::Several;
    auto backend = std::make_unique<DriveBackend>(inOptions.backend, users);
    if (inOptions.backend != ownFile && Files::Exists(ownFile)) backend->SetFormerBackend(ownFile);
    return backend;
}

// Runs one game from a start to its end. It carries out its own commands when it is their turn.
int Play(const Options& inOptions, std::span<const Command> inCommands, const std::string& inGame,
         const std::map<std::string, int>& inPlayers, SharedRun& ioRun) {
    const int own = inPlayers.at(inGame);
    const Command* current = nullptr;
    try {
        SetUpDevice(inOptions);
        SharedRun::DeviceClock& clock = ioRun.clocks[own];
        const double now = ioRun.Enter(own);
        Clock::StepByHand(beginning + TimeSpan::Seconds(now + clock.secondsAhead),
                          Clock::Uptime{getppid() * int64_t{1'000'000} + clock.start,
                                        TimeSpan::Seconds(now - clock.switchedOnAt)});
        BackendKit::Set(OpenBackend(inOptions));
        World world;
        Host host(world, inOptions.host);
        Interface ui(world);
        Player player(world, host);
        FrameWatch watch;
        if (inOptions.isWatched) player.frameWatch = &watch, host.drawsEachFrame = true;
        player.beforeFrame = [&](double seconds) {
            // The last frame of a command can be extremely short, which would hold the others up.
            if (current) ioRun.frameSeconds = std::max(seconds, 1 / 60.0);
            ioRun.Step(own, seconds);
        };
        StartGame(host);
        for (size_t next; (next = ioRun.nextCommand) < inCommands.size();) {
            const Command& command = inCommands[next];
            if (host.HasQuit()) { // a touch has ended it: it starts again when it is needed
                ioRun.Leave(own);
                return 0;
            }
            if (command.game != inGame) {
                if (ioRun.hasFailed) return 1;
                // The time that a program needs to start doesn't count for the game.
                if (ioRun.IsIn(inPlayers.at(command.game)))
                    player.Idle(ioRun.frameSeconds);
                else
                    usleep(200);
                continue;
            }
            current = &command;
            bool isJump = command.Name() == "jump";
            bool isOff = command.Name() == "off";
            bool isEnd = command.Name() == "kill" || command.Name() == "restart" || isOff || isJump;
            if (command.Name() == "clock")
                clock.secondsAhead = clock.secondsAhead + player.SetClock(command);
            else if (command.Name() == "outage")
                ioRun.serverBackAt = ioRun.GetTime(own) + command.SecondsAt(1);
            else if (!isEnd)
                player.Do(command);
            if (command.Name() == "home" && host.HasQuit()) continue; // goes on with the next start
            if (command.Name() == "restart" || isJump) player.Quit();
            if (isJump)
                Jump(inOptions.backend.empty() ? inOptions.data + "/backend.db" : inOptions.backend, command);
            if (isEnd) ioRun.Leave(own);
            if (isEnd && inOptions.isWatched) watch.Print();
            if (isEnd && !isJump && command.words.size() > 1) ioRun.Skip(command.SecondsAt(1));
            if (isOff) {
                clock.switchedOnAt = ioRun.GetLastTime();
                clock.start++;
            }
            ioRun.nextCommand++;
            if (command.Name() == "kill" || isOff) _exit(0);
            if (isEnd) return 0;
            current = nullptr;
        }
        player.Quit();
        ioRun.Leave(own);
        if (inOptions.isWatched) watch.Print();
    } catch (const std::exception& failure) {
        std::string where = inOptions.script;
        if (current) where += fmt::format(":{}: {}", current->line, current->Text());
        if (!ioRun.hasFailed.exchange(true)) std::fprintf(stderr, "%s: %s\n", where.c_str(), failure.what());
        return 1;
    }
    return 0;
}

// Runs the game server as long as any game runs.
int Serve(const std::string& inBackend, size_t inEnd, SharedRun& ioRun) {
    static SharedRun& run = ioRun;
    try {
        std::string error; // such as two games that have played different matches
        Log::AddListener([&](Log::Kind kind, const std::string& text, const std::string&) {
            if (kind != Log::Kind::Information && kind != Log::Kind::Warning) error = text;
        });
        std::optional<BackendGameServer> server;
        auto open = [&](uint16_t port) {
            server.emplace(inBackend,
                           SocketSettings{.localEndPoint = {EndPoint::loopback, port},
                                          .hasReaderThread = false,
                                          .bufferBytes = 1 << 20,
                                          .sendBurst = 0},
                           [] { return static_cast<int64_t>(run.GetTime(gameServer) * 1000); });
        };
        open(0);
        const uint16_t port = server->GetPort();
        run.Enter(gameServer);
        while (run.nextCommand < inEnd || !run.IsEmptyBut(gameServer)) {
            if (run.IsEmptyBut(gameServer)) {
                usleep(200); // a game is starting
                continue;
            }
            run.Step(gameServer, run.frameSeconds);
            Clock::StepByHand(beginning + TimeSpan::Seconds(run.GetTime(gameServer)));
            bool isAway = run.GetTime(gameServer) < run.serverBackAt;
            if (isAway)
                server.reset();
            else if (!server)
                open(port);
            else
                server->Update();
            while (BackgroundWork::IsUnderWay()) // a match is played again
                usleep(200);
            if (!error.empty()) throw Failure(error);
        }
        return 0;
    } catch (const std::exception& failure) {
        if (!run.hasFailed.exchange(true)) std::fprintf(stderr, "The game server: %s\n", failure.what());
        return 1;
    }
}

// A disk that was filled stays so for the next starts.
bool IsDiskFull(std::span<const Command> inDone, const std::string& inGame) {
    bool isFull = false;
    for (const Command& command : inDone)
        if (command.game == inGame)
            isFull = (isFull && command.Name() != "free") ||
                     (command.Name() == "fill" && command.words.size() == 1);
    return isFull;
}

int PlayAll(const Options& inOptions, const std::vector<Command>& inCommands) {
    SharedRun& run = SharedRun::Create();
    std::map<std::string, int> players; // by game
    for (const Command& command : inCommands)
        players.emplace(command.game, static_cast<int>(players.size()));
    bool isOnline = !players.contains("");
    Options options = inOptions;
    Player::notesFolder = options.data + "/notes";
    if (isOnline && options.backend.empty()) options.backend = options.data + "/backend.db";

    // Each start is a process of its own: nothing of the last one is left but its files.
    std::map<pid_t, std::string> running;
    auto start = [&](const std::string& name, const std::function<int()>& program) {
        std::fflush(nullptr);
        pid_t process = fork();
        if (process == 0) std::exit(program());
        running[process] = name;
    };
    if (isOnline) start("the game server", [&] { return Serve(options.backend, inCommands.size(), run); });
    while (isOnline && !run.IsIn(gameServer) && !run.hasFailed)
        usleep(200); // until games can find it
    std::set<std::string> started;
    while (!run.hasFailed || !running.empty()) {
        size_t next = run.nextCommand;
        if (next == inCommands.size() && running.empty()) break;
        bool isNeeded = next < inCommands.size() && !run.hasFailed &&
                        std::ranges::none_of(
                            running, [&](const auto& each) { return each.second == inCommands[next].game; });
        if (isNeeded) {
            std::string game = inCommands[next].game;
            Options own = options;
            if (isOnline) own.data += "/" + game;
            // Later starts keep the language, which the player may have changed.
            if (!started.insert(game).second) own.language.clear();
            start(game, [&] {
                Player::FillDisk(IsDiskFull(std::span(inCommands).first(next), game));
                return Play(own, inCommands, game, players, run);
            });
        }
        int status = 0;
        pid_t ended = waitpid(-1, &status, isOnline ? WNOHANG : 0);
        if (ended == 0) usleep(2000);
        if (ended <= 0) continue;
        if (WIFSIGNALED(status) && !run.hasFailed.exchange(true))
            std::fprintf(stderr, "%s: the game crashed\n", inOptions.script.c_str());
        running.erase(ended);
    }
    return run.hasFailed ? 1 : 0;
}

}

int main(int argc, char** argv) {
    auto options = Read(argc, argv);
    if (!options) {
        std::fputs("Usage: drive [--data DIR] [--backend FILE] [--size WxH] [--safe TOP,BOTTOM] "
                   "[--language English] [--watch] [--gallery DIR] SCRIPT\n",
                   stderr);
        return 2;
    }
    std::ifstream file(options->script);
    bool isInput = options->script == "-";
    if (!isInput && !file) {
        std::fprintf(stderr, "There is no script %s\n", options->script.c_str());
        return 2;
    }
    std::vector<Command> commands = Command::ReadAll(isInput ? std::cin : file);
    auto isNobodys = [](const Command& command) { return command.game.empty(); };
    if (!commands.empty() && isNobodys(commands.front()) && !std::ranges::all_of(commands, isNobodys)) {
        std::fprintf(stderr, "%s:%d: %s: no game has been named yet\n", options->script.c_str(),
                     commands.front().line, commands.front().Text().c_str());
        return 2;
    }
    bool isOwnFolder = options->data.empty();
    std::string folder = std::filesystem::temp_directory_path() / "drive-XXXXXX";
    if (isOwnFolder) options->data = mkdtemp(folder.data());
    std::filesystem::create_directories(options->data);
    int result = PlayAll(*options, commands);
    if (isOwnFolder) std::filesystem::remove_all(options->data);
    return result;
}
