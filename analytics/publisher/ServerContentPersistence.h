#pragma once
// Named values that the receiver of events sends back about a user. They are stored by user id, also between
// runs, and passed on by onUserProperty.

#include "platform/base/Event.h"
#include "platform/base/Json.h"

#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

struct UserProperty {
    // Empty for other kinds of content, and for damaged content.
    static std::optional<UserProperty> FromJson(const Json& inContent);
    Json ToJson() const;

    std::string name;
    std::optional<std::string> value; // empty once the receiver has withdrawn it
};

class ServerContentPersistence {
public:
    ServerContentPersistence(); // reads the file

    // Takes over the contents of an answer. If that is to a new session, values missing in it are withdrawn.
    void Take(const std::string& inUserId, const std::vector<UserProperty>& inContents, bool isNewSession);
    // Raises onUserProperty for the values stored for this user.
    void OnUserIdChanged(const std::string& inUserId);
    static void DeleteAll(); // deletes the file; a running instance keeps its values

    Event<const UserProperty&> onUserProperty; // of the current user

private:
    void Save() const;

    std::string mUserId;
    std::map<std::string, std::vector<UserProperty>> mContentsByUserId;
};
