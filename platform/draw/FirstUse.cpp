#include "platform/draw/FirstUse.h"

#include "platform/base/Log.h"

#include <utility>
#include <vector>

namespace FirstUse {
namespace {

std::vector<std::function<void()>>& Listed() {
    static std::vector<std::function<void()>> listed;
    return listed;
}

}

bool List(std::function<void()> inDraw) {
    Listed().push_back(std::move(inDraw));
    return true;
}

bool DrawNext() {
    if (Listed().empty()) return false;
    auto draw = std::move(Listed().back());
    Listed().pop_back();
    try {
        draw();
    } catch (const std::exception& exception) {
        Log::Exception(exception); // whoever needs it will tell the player
    }
    return true;
}

}
