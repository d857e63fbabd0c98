#include "platform/base/Guid.h"

#include <random>

std::string MakeGuid() {
    std::random_device random;
    std::string guid = "xxxxxxxx-xxxx-4xxx-yxxx-xxxxxxxxxxxx";
    for (char& digit : guid) {
        if (digit == 'x') digit = "0123456789abcdef"[random() % 16];
        if (digit == 'y') digit = "89ab"[random() % 4];
    }
    return guid;
}
