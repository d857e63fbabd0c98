#include "platform/device/SecureStorage.h"

#include "platform/base/Files.h"
#include "platform/base/Json.h"
#include "platform/base/RecordJson.h"

#include <map>
#include <optional>
#include <utility>

namespace SecureStorage {
namespace {

using Texts = std::map<std::string, std::string>;

bool hasLoss = false;
std::optional<Texts> unstored; // couldn't be stored; they still hold for this run

std::string Path() { return Files::DataFolder() + "/secrets.json"; }

Texts Load() {
    if (unstored) return *unstored;
    Texts texts;
    try {
        if (auto file = Files::Read(Path()))
            FromJsonText(AsText(*file), ValueTypeOf<Texts>, &texts, JsonForm::Plain);
    } catch (const std::exception&) {
        texts.clear(); // the user signs in again
        hasLoss = true;
        Files::PutAside(Path());
    }
    return texts;
}

// Failures are logged by Files.
void Store(const Texts& inTexts) {
    std::string text = ToJson(ValueTypeOf<Texts>, &inTexts, JsonForm::Plain).ToText();
    bool isStored = Files::Replace(Path(), AsBytes(text));
    unstored = isStored ? std::nullopt : std::optional(inTexts);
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
    if (!texts.erase(inName)) return;
    Store(texts);
    // A user who has signed out stays signed out, even if the other secrets are lost with the file.
    if (unstored) Files::Delete(Path());
}

void StoreAgain() {
    if (unstored) Store(Texts(*unstored));
}

bool TakeLoss() { return std::exchange(hasLoss, false); }

}
