// The game's program.
//
//     gorvane [--data DIR] [--backend FILE] [--size WxH] [LINK]
//
// The backend's file lies in the data folder. Games that are given the same one play each other, and start a
// game server for that. A link is one that another user has sent.

#include "app/StartGame.h"
#include "backend/DynamicLinkManager.h"
#include "platform/base/Clock.h"
#include "platform/base/Files.h"
#include "platform/base/Log.h"
#include "platform/device/Host.h"
#include "platform/draw/Picture.h"
#include "platform/scene/World.h"
#include "platform/ui/Interface.h"
#include "platform/ui/Sprite.h"
#include "server/EmbeddedBackend.h"
#include "tools/gorvane/OwnGameServer.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UIScreen.h"

#include <GLES3/gl3.h>
#include <SDL.h>
#include <cstdio>

namespace {

struct Options {
    std::string dataFolder;
    std::string backendFile;
    Host::Options host{.title = "Gorvane"};
    std::string link;
};

std::string UsualDataFolder() {
    std::unique_ptr<char, void (*)(void*)> folder(SDL_GetPrefPath("", "gorvane"), SDL_free);
    if (!folder) throw std::runtime_error("There is no place for the game's files; name one with --data");
    return std::string(folder.get(), std::string_view(folder.get()).find_last_not_of('/') + 1);
}

// Null if the arguments can't be understood.
std::optional<Options> Read(std::span<char*> inWords) {
    Options options;
    if (!inWords.empty()) options.link = DynamicLinkManager::FindLink(inWords.back());
    if (!options.link.empty()) inWords = inWords.first(inWords.size() - 1);
    for (size_t i = 0; i < inWords.size(); i += 2) {
        if (i + 1 == inWords.size()) return std::nullopt;
        std::string_view name = inWords[i];
        const char* value = inWords[i + 1];
        glm::ivec2& size = options.host.size;
        if (name == "--data" && *value)
            options.dataFolder = value;
        else if (name == "--backend" && *value)
            options.backendFile = value;
        else if (name != "--size" || std::sscanf(value, "%dx%d", &size.x, &size.y) != 2 || size.x < 1 ||
                 size.y < 1)
            return std::nullopt;
    }
    return options;
}

// The screen and the dialogs over it; empty while there is none.
std::string NameWhatIsShown() {
    const UIManager* ui = UIManager::instance.Find();
    if (!ui || !ui->CurrentScreen()) return "";
    std::string name = ui->CurrentScreen()->GetObject().Name();
    if (ui->dialogBoxManager)
        for (auto& dialog : ui->dialogBoxManager->Dialogs())
            if (dialog && dialog->IsShown()) name += "-" + dialog->GetObject().Name();
    return name;
}

// Without a display, saves what the player would see to build/pictures/, each time that it has come to rest.
void SavePictures(World& inWorld, Host& inHost) {
    inWorld.AddToFrame(World::Phase::End, [&inHost, name = std::string(), restAt = 0.0]() mutable {
        // Nothing limits the frames: they would pile up in the driver, and have to be drawn before the end.
        glFinish();
        std::string shown = NameWhatIsShown();
        if (shown.empty()) return;
        if (name != shown) {
            name = shown;
            restAt = Clock::RealSeconds() + 0.5;
        } else if (restAt > 0 && Clock::RealSeconds() > restAt) {
            inHost.SavePicture(name);
            restAt = 0;
        }
    });
}

}

int main(int inCount, char** inWords) {
    auto options = Read(std::span(inWords, static_cast<size_t>(inCount)).subspan(1));
    if (!options) {
        std::fputs("Usage: gorvane [--data DIR] [--backend FILE] [--size WxH] [LINK]\n", stderr);
        return 2;
    }
    try {
        Files::SetDataFolder(options->dataFolder.empty() ? UsualDataFolder() : options->dataFolder);
        std::optional<OwnGameServer> gameServer;
        if (!options->backendFile.empty()) gameServer.emplace(options->backendFile);
        using Users = EmbeddedBackend::Users;
        const std::string ownFile = Files::DataFolder() + "/backend.db";
        auto backend = options->backendFile.empty()
                           ? std::make_unique<EmbeddedBackend>(ownFile, Users::OneDevice)
                           : std::make_unique<EmbeddedBackend>(options->backendFile);
        if (!options->backendFile.empty() && Files::Exists(ownFile)) backend->SetFormerBackend(ownFile);
        BackendKit::Set(std::move(backend));
        World world;
        Host host(world, options->host);
        Interface ui(world);
        if (host.IsOffscreen())
            SavePictures(world, host);
        else
            host.SetIcon(LoadPicture(Sprite("pictures/badge").Path(), {128, 128}));
        if (gameServer) {
            gameServer->WaitUntilReady();
            world.AddToFrame(World::Phase::End, [&] { gameServer->Update(); });
        }
        if (!options->link.empty()) DynamicLinkManager::OnDynamicLink(options->link);
        StartGame(host);
        host.Run();
    } catch (const std::exception& exception) {
        Log::Exception(exception);
        return 1;
    }
}
