#include "platform/device/SecureStorage.h"

#include "platform/base/Files.h"
#include "platform/base/Json.h"
#include "platform/base/RecordJson.h"

#include <map>
#include <utility>

namespace SecureStorage {
namespace {

using Texts = std::map<std::string, std::string>;

bool hasLoss = false;

std::string Path() { return Files::DataFolder() + "/secrets.json"; }

Texts Load() {
    Texts texts;
    try {
        if (auto file = Files::Read(Path()))
            FromJsonText(AsText(*file), ValueTypeOf<Texts>, &texts, JsonForm::Plain);
    } catch (const std::exception&) {
        texts.clear(); // the player signs in again
        hasLoss = true;
        Files::PutAside(Path());
    }
    return texts;
}

void Store(const Texts& inTexts) {
    // A failure is in the log; the player signs in again at the next start.
    (void)Files::Replace(Path(), AsBytes(ToJson(ValueTypeOf<Texts>, &inTexts, JsonForm::Plain).ToText()));
}

}

std::string GetText(const std::string& inName, const std::string& inDefault) {
    Texts texts = Load();
    auto text = texts.find(inName);
    return text != texts.end() ? text->second : inDefault;
}

void SetText(const std::string& inName, const std::string& inValue) {
    Texts texts = Load();
    texts[inName] = inValue;
    Store(texts);
}

void Delete(const std::string& inName) {
    Texts texts = Load();
    if (texts.erase(inName)) Store(texts);
}

bool TakeLoss() { return std::exchange(hasLoss, false); }

}
