// The game's program.
//
//     gorvane [--size WxH]

#include "app/StartGame.h"
#include "platform/base/Log.h"
#include "platform/device/Host.h"
#include "platform/scene/World.h"

#include <cstdio>
#include <cstring>

namespace {

// False if the words cannot be understood.
bool Read(int inCount, char** inWords, Host::Options& outOptions) {
    for (int i = 1; i < inCount; i += 2) {
        if (i + 1 == inCount) return false;
        const char* value = inWords[i + 1];
        if (!std::strcmp(inWords[i], "--size")) {
            glm::ivec2& size = outOptions.size;
            if (std::sscanf(value, "%dx%d", &size.x, &size.y) != 2 || size.x < 1 || size.y < 1) return false;
        } else {
            return false;
        }
    }
    return true;
}

}

int main(int argc, char** argv) {
    Host::Options options{.title = "Gorvane"};
    if (!Read(argc, argv, options)) {
        std::fputs("Usage: gorvane [--size WxH]\n", stderr);
        return 2;
    }
    try {
        World world;
        Host host(world, options);
        StartGame(host);
        host.Run();
    } catch (const std::exception& exception) {
        Log::Exception(exception);
        return 1;
    }
}
