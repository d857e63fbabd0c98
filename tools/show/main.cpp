// Draws scene files as they stand, without the game behind them.
//
//     show [--size WxH] [--safe TOP,BOTTOM] [--language German] [--touch X,Y] SCENE...
//
// makes build/pictures/SCENE.png

#include "platform/base/Clock.h"
#include "platform/device/Device.h"
#include "platform/device/Host.h"
#include "platform/scene/World.h"
#include "platform/text/Fonts.h"
#include "platform/ui/Interface.h"
#include "platform/ui/SceneTexts.h"
#include "ui/framework/UIScreen.h"

#include <cstdio>
#include <cstring>

int main(int argc, char** argv) {
    Host::Options options{.size = {1080, 1920}, .isOffscreen = true};
    std::vector<std::string> scenes;
    std::string language = "English";
    glm::vec2 touch{0};
    bool hasTouch = false;
    for (int i = 1; i < argc; i++) {
        if (!std::strcmp(argv[i], "--size") && i + 1 < argc)
            std::sscanf(argv[++i], "%dx%d", &options.size.x, &options.size.y);
        else if (!std::strcmp(argv[i], "--safe") && i + 1 < argc) // what a notch takes, and a phone's own bar
            std::sscanf(argv[++i], "%d,%d", &options.unsafe.x, &options.unsafe.y);
        else if (!std::strcmp(argv[i], "--language") && i + 1 < argc)
            language = argv[++i];
        else if (!std::strcmp(argv[i], "--touch") &&
                 i + 1 < argc) // a finger that stays there, from the top left
            hasTouch = std::sscanf(argv[++i], "%f,%f", &touch.x, &touch.y) == 2;
        else
            scenes.emplace_back(argv[i]);
    }
    SceneTexts::SetSource(SceneTexts::ReadTable(language));
    if (auto known = ValueOf<SystemLanguage>(language))
        Fonts::SetLanguage(std::string(Device::LanguageCode(*known)));
    Clock::StepByHand(DateTime(2026, 1, 1));
    World world;
    Host host(world, options);
    Interface ui(world);
    for (const std::string& name : scenes) {
        try {
            Scene& scene = world.LoadNow(name);
            // A screen stays hidden until it is entered, which only the game does.
            if (auto* screen = scene.Root(0).Find<UIScreen>()) {
                screen->SetCanvasActive(true);
                screen->OnLateUpdate();
            }
            // Anything that slides or fades in has come to rest after this.
            for (int frame = 0; frame < 10; frame++) {
                if (frame == 5 && hasTouch)
                    host.Send({.kind = InputEvent::Kind::PointerDown,
                               .position = {touch.x, static_cast<float>(options.size.y) - touch.y}});
                if (frame == 9) host.SavePicture(name);
                host.drawsEachFrame = false;
                Clock::Pass(0.1);
                world.Step();
            }
            std::printf("build/pictures/%s.png\n", name.c_str());
            world.Unload(scene);
        } catch (const std::exception& error) {
            std::fprintf(stderr, "%s\n", error.what());
            return 1;
        }
    }
    return 0;
}
