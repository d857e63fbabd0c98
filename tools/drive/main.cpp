// Plays the game by a script, without a display and as fast as it can:
//
//     drive [--data DIR] [--backend FILE] [--size 1080x1920] [--safe 120,70] [--language English] SCRIPT
//
// "-" reads the script from the input. --safe: the pixels that a notch takes above, and the phone's own bar
// below.
//
// clang-format off
//     wait HomeScreen 20              until this screen or dialog is there, at most 20 game seconds; on the way to
//                                     a screen the club of a new career is founded as the game suggests, and on
//                                     the way to a match its fixture is left, with others for who is injured
//     press HomeScreen.friendsButton  a class that is shown and its fields, deeper: MatchScreen.menu.speed[1]
//     press "Play match"              or the text that is shown
//     type CreateTeamScreen.nameInput "Harbour Town"
//     drag SquadScreen.cards[3] SquadScreen.bench[0]
//     expect HomeScreen.onlineFriendsLabel "0"   or visible, hidden, locked
//     pass 3h                         game time: 20, 5m, 3h, 2d
//     shot out/home.png
//     tree out/home.txt               every visible element: name, rectangle, text, file
//     fits                            nothing lies outside the screen, under a bar or on something else
//     back
//     match                           from the home screen into a match against some bot, without the way there
//     match incidents                 the same, with an injury and a red card for the user's club
//     match shootout                  the same, but it begins with the penalties after a draw
//     wander 500 7                    500 touches on whatever can be seen; another number, another way
//     note goals MatchScreen.score    keeps a text, also for the next start:
//     expect HomeScreen.score $goals
//     if CareerRoadScreen back        the command behind it, only where this screen or dialog is shown
//     repeat 14                       plays the lines up to "end" so many times
//     fill                            from now on nothing can be stored, as on a full disk;
//     free                            and now it can again. Both hold for the next starts too
//     fill 3                          for some seconds, after which whoever is told of it tries again
//     forgive                         failures that the game copes with don't end the script; after "fill" too
//     tutorial                        before the club is founded: the tutorial leads through the game. Without this
//                                     a career begins as if it had been done
//     restart                         ends the program and starts it again with the same data
//     restart 8d                      the same, but the player stays away so long
//     kill                            the same, but it ends in the middle of what it does
// clang-format on
//
// Posts, offers and the word of an injury may come after any action: where a script asks for something else,
// they are closed on the way.
//
// It stops at the first command that fails, and at an error in the game's log, with status 1.

#include "app/StartGame.h"
#include "data/Localisation.h"
#include "platform/base/Clock.h"
#include "platform/base/Files.h"
#include "platform/base/Log.h"
#include "platform/base/Preferences.h"
#include "platform/device/Host.h"
#include "platform/scene/World.h"
#include "platform/ui/Interface.h"
#include "server/EmbeddedBackend.h"
#include "tools/drive/Elements.h"
#include "tools/drive/Player.h"

#include <cstdio>
#include <cstring>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <sys/mman.h>
#include <sys/wait.h>
#include <unistd.h>

namespace {

struct Options {
    std::string data;    // by default a folder of its own that goes with it
    std::string backend; // by default a file among the data
    Host::Options host{.title = "drive", .size = {1080, 1920}, .isOffscreen = true};
    std::string language; // else the one of the data, or English
    std::string script;
};

std::optional<Options> Read(int inCount, char** inWords) {
    Options options;
    for (int i = 1; i < inCount; i++) {
        std::string_view word = inWords[i];
        const char* value = i + 1 < inCount ? inWords[i + 1] : nullptr;
        if (word == "--data" && value)
            options.data = inWords[++i];
        else if (word == "--backend" && value)
            options.backend = inWords[++i];
        else if (word == "--language" && value)
            options.language = inWords[++i];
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

// From one start of the game to its end, with which the commands end too. The time goes on in the next.
int Play(const Options& inOptions, std::span<const Command> inCommands, DateTime& ioNow) {
    const Command* current = nullptr;
    try {
        Files::SetDataFolder(inOptions.data);
        if (!inOptions.language.empty() || !Preferences::Exists("Language"))
            Preferences::SetText("Language", inOptions.language.empty() ? "English" : inOptions.language);
        Clock::StepByHand(ioNow);
        using Users = EmbeddedBackend::Users;
        BackendKit::Set(inOptions.backend.empty() ? std::make_unique<EmbeddedBackend>(
                                                        inOptions.data + "/backend.db", Users::OneDevice)
                                                  : std::make_unique<EmbeddedBackend>(inOptions.backend));
        World world;
        Host host(world, inOptions.host);
        Interface ui(world);
        Player player(world, host);
        StartGame(host);
        for (const Command& command : inCommands) {
            current = &command;
            if (command.Name() == "kill") {
                ioNow = Clock::DeviceUtcNow();
                _exit(0);
            }
            if (command.Name() != "restart") player.Do(command);
        }
        player.Quit();
    } catch (const std::exception& failure) {
        std::string where = inOptions.script;
        if (current) where += fmt::format(":{}: {}", current->line, current->Text());
        std::fprintf(stderr, "%s: %s\n", where.c_str(), failure.what());
        return 1;
    }
    ioNow = Clock::DeviceUtcNow();
    return 0;
}

int PlayAll(Options inOptions, const std::vector<Command>& inCommands) {
    // Each start is a process of its own: nothing of the last one is left but its files.
    void* memory = mmap(nullptr, sizeof(DateTime), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
    DateTime& now = *new (memory) DateTime(2026, 1, 1, 12);
    auto endsGame = [](const Command& command) {
        return command.Name() == "restart" || command.Name() == "kill";
    };
    for (auto begin = inCommands.begin(); begin != inCommands.end();) {
        auto end = std::find_if(begin, inCommands.end(), endsGame);
        if (end != inCommands.end()) ++end;
        std::fflush(nullptr);
        pid_t game = fork();
        if (game == 0) std::exit(Play(inOptions, std::span(begin, end), now));
        int status = 0;
        waitpid(game, &status, 0);
        if (WIFSIGNALED(status)) std::fprintf(stderr, "%s: the game crashed\n", inOptions.script.c_str());
        if (status != 0) return 1;
        if (const Command& last = end[-1]; last.Name() == "restart" && last.words.size() > 1)
            now = now + TimeSpan::Seconds(last.SecondsAt(1));
        inOptions.language.clear(); // the player may have chosen another one
        for (; begin != end; ++begin)
            if ((begin->Name() == "fill" && begin->words.size() == 1) || begin->Name() == "free")
                Player::FillDisk(begin->Name() == "fill");
    }
    return 0;
}

}

int main(int argc, char** argv) {
    auto options = Read(argc, argv);
    if (!options) {
        std::fputs("Usage: drive [--data DIR] [--backend FILE] [--size WxH] [--safe TOP,BOTTOM] "
                   "[--language English] SCRIPT\n",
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
    bool isOwnFolder = options->data.empty();
    std::string folder = std::filesystem::temp_directory_path() / "drive-XXXXXX";
    if (isOwnFolder) options->data = mkdtemp(folder.data());
    int result = PlayAll(*options, commands);
    if (isOwnFolder) std::filesystem::remove_all(options->data);
    return result;
}
