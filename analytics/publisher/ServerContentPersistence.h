#pragma once
// What the receiver of events tells of a user: values with a name. They are kept for each user id, also
// between runs, and told to whoever listens.

#include "platform/base/Event.h"
#include "platform/base/Json.h"

#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

struct UserProperty {
    // None for other kinds of content, and for damaged ones.
    static std::optional<UserProperty> FromJson(const Json& inContent);
    Json ToJson() const;

    std::string name;
    std::optional<std::string> value; // none once the receiver has taken it back
};

class ServerContentPersistence {
public:
    ServerContentPersistence(); // reads the file

    // The contents of an answer. Those that it leaves out are taken back if it answers a new session.
    void Take(const std::string& inUserId, const std::vector<UserProperty>& inContents, bool isNewSession);
    // Told again to who listens.
    void OnUserIdChanged(const std::string& inUserId);
    static void DeleteAll(); // on disk, before it is read again

    Event<const UserProperty&> onUserProperty; // of the current user

private:
    void Save() const;

    std::string mUserId;
    std::map<std::string, std::vector<UserProperty>> mContentsByUserId;
};
