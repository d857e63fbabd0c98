#include "platform/base/ExtensionMethodsUtility.h"

#include "platform/base/Text.h"

namespace ExtensionMethodsUtility {

int32_t GetUniqueIntFromString(std::string_view inText) {
    int32_t sum = 0;
    int32_t length = 0;
    Text::EachUnit(inText, [&](char16_t unit) {
        sum += unit;
        length++;
    });
    return length > 1 ? sum % (length - 1) : sum;
}

}
