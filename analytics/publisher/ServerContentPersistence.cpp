/*
 * Keeps the named values that answers bring for each user in one map, and writes that map whole to
 * a JSON file after every answer taken in. The constructor fills the map without raising anything.
 * Values reach listeners through OnUserIdChanged, or through Take if the answer concerns the user
 * whose id OnUserIdChanged noted last.
 */
#include "analytics/publisher/ServerContentPersistence.h"

#include "platform/base/Files.h"
#include "platform/base/Log.h"

#include <algorithm>

namespace {

constexpr std::string_view userProperty = "user_property";

std::string SavePath() { return Files::DataFolder() + "/SCP.data"; }

void Warn(std::string_view inText, const Json& inContent) {
    Log::Warning(std::string(inText) + inContent.ToText());
}

}

std::optional<UserProperty> UserProperty::FromJson(const Json& inContent) {
    // Yields null for a missing member as well as for one that isn't text, so both end in the same
    // warnings below.
    auto text = [&](std::string_view name) -> const std::string* {
        const Json* member = inContent.Find(name);
        return member && member->GetKind() == Json::Kind::Text ? &member->Text() : nullptr;
    };
    const std::string* type = text("type");
    const std::string* name = text("name");
    const std::string* value = text("value");
    if (!type)
        Warn("type field missing on Trevast server content: ", inContent);
    else if (*type != userProperty)
        Warn("Unknown Trevast server content type: ", *type);
    else if (!name || !value)
        Warn("Invalid user property content: ", inContent);
    else
        return UserProperty{*name, *value};
    return {};
}

Json UserProperty::ToJson() const {
    return Json::Object{{"type", userProperty}, {"name", name}, {"value", value ? Json(*value) : Json()}};
}

ServerContentPersistence::ServerContentPersistence() {
    auto file = Files::Read(SavePath());
    if (!file) return;
    try {
        // If parsing throws, nothing has been added yet and the map stays empty. A single entry
        // that FromJson rejects is only left out.
        const Json stored = Json::Parse(AsText(*file));
        for (const Json::Member& user : stored.Members())
            for (const Json& content : user.value.Items())
                if (auto property = UserProperty::FromJson(content))
                    mContentsByUserId[user.name].push_back(std::move(*property));
    } catch (const JsonError& error) {
        Log::Warning(std::string("Error deserializing Trevast server contents: ") + error.what());
    }
}

void ServerContentPersistence::Take(const std::string& inUserId, const std::vector<UserProperty>& inContents,
                                    bool isNewSession) {
    std::vector<UserProperty>& stored = mContentsByUserId[inUserId];
    // For a new session all values are emptied first and those in the answer are filled in again,
    // so what is still empty afterwards has been withdrawn. With a=1 and b=2 stored, an answer of
    // a=3 leaves only a=3, and listeners hear of a=3 and then of b without a value.
    if (isNewSession)
        for (UserProperty& property : stored)
            property.value.reset();
    auto tell = [&](const UserProperty& property) {
        if (inUserId == mUserId) onUserProperty(property);
    };
    for (const UserProperty& content : inContents) {
        auto same = std::ranges::find(stored, content.name, &UserProperty::name);
        if (same == stored.end())
            stored.push_back(content);
        else
            same->value = content.value;
        tell(content);
    }
    std::vector<UserProperty> takenBack;
    // Copied out before the erasing, because listeners still need the names, and `stored` no
    // longer refers to anything once the user's entry is gone.
    std::ranges::copy_if(stored, std::back_inserter(takenBack), [](const auto& one) { return !one.value; });
    std::erase_if(stored, [](const UserProperty& property) { return !property.value; });
    if (stored.empty()) mContentsByUserId.erase(inUserId);
    for (const UserProperty& property : takenBack)
        tell(property);
    Save();
}

void ServerContentPersistence::OnUserIdChanged(const std::string& inUserId) {
    mUserId = inUserId;
    auto stored = mContentsByUserId.find(inUserId);
    if (inUserId.empty() || stored == mContentsByUserId.end()) return;
    // Goes through a copy, so a listener may cause a Take that changes the stored list.
    for (const UserProperty& property : std::vector(stored->second))
        onUserProperty(property);
}

void ServerContentPersistence::DeleteAll() { Files::Delete(SavePath()); }

void ServerContentPersistence::Save() const {
    Json::Object users;
    for (const auto& [userId, contents] : mContentsByUserId) {
        Json::Array list;
        for (const UserProperty& property : contents)
            list.push_back(property.ToJson());
        users.push_back({userId, std::move(list)});
    }
    (void)Files::Replace(SavePath(), AsBytes(Json(std::move(users)).ToText()));
}
