/*
 * Keeps named values in memory as the members of one JSON object and writes the whole object to
 * disk after a change. Every public call goes through Load, which reads the file on first use and
 * hands out the one shared State. Getters look up a value together with its kind, setters meet in
 * Set, and both Set and Delete end in Store if there is something to write.
 */
#include "platform/base/Preferences.h"

#include "platform/base/Files.h"
#include "platform/base/Json.h"

#include <algorithm>

namespace Preferences {
namespace {

std::string Path() { return Files::DataFolder() + "/preferences.json"; }

struct State {
    std::string path; // of the file that the values come from
    Json::Object values;
    bool isStored = true;

    auto Find(const std::string& inName) {
        return std::find_if(values.begin(), values.end(),
                            [&](const auto& value) { return value.name == inName; });
    }
};

State& Load() {
    static State state;
    // The path is compared on each call, so a changed data folder makes the values load afresh. If
    // no file can be read, they start out empty.
    if (state.path == Path()) return state;
    state = {Path(), {}};
    if (auto file = Files::Read(state.path)) {
        try {
            state.values = Json::Parse(AsText(*file)).Members();
        } catch (const JsonError&) {
            Files::PutAside(state.path);
        }
    }
    return state;
}

// A failure is logged. The value still holds for this run, and the next change tries to store it again.
void Store(State& ioState) {
    ioState.isStored = Files::Replace(ioState.path, AsBytes(Json(ioState.values).ToText()));
}

// The pointer leads into the shared values, so it holds only until the next Set or Delete.
const Json* Find(const std::string& inName, Json::Kind inKind) {
    State& state = Load();
    auto found = state.Find(inName);
    return found != state.values.end() && found->value.GetKind() == inKind ? &found->value : nullptr;
}

void Set(const std::string& inName, Json inValue) {
    State& state = Load();
    auto found = state.Find(inName);
    // An equal value is written again only if the last write failed: setting 5 over a stored 5
    // returns without touching the disk. A value of another kind replaces the old one.
    if (found == state.values.end())
        state.values.push_back({inName, std::move(inValue)});
    else if (found->value != inValue)
        found->value = std::move(inValue);
    else if (state.isStored)
        return;
    Store(state);
}

}

int32_t GetInt(const std::string& inName, int32_t inDefault) {
    const Json* value = Find(inName, Json::Kind::Int);
    return value ? static_cast<int32_t>(value->Whole()) : inDefault;
}
std::string GetText(const std::string& inName, const std::string& inDefault) {
    const Json* value = Find(inName, Json::Kind::Text);
    return value ? value->Text() : inDefault;
}

void SetInt(const std::string& inName, int32_t inValue) { Set(inName, inValue); }
void SetText(const std::string& inName, const std::string& inValue) { Set(inName, inValue); }

bool Exists(const std::string& inName) {
    State& state = Load();
    return state.Find(inName) != state.values.end();
}

void Delete(const std::string& inName) {
    State& state = Load();
    auto found = state.Find(inName);
    if (found == state.values.end()) return;
    state.values.erase(found);
    Store(state);
}

}
