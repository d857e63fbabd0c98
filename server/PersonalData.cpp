#include "server/PersonalData.h"

#include "platform/base/Log.h"
#include "platform/kits/Letters.h"
#include "server/Bots.h"
#include "server/Career.h"

#include <charconv>
#include <functional>

namespace {

constexpr const char* deletions = ".Deletions"; // accounts, with the time at which they are deleted

// If the letter can't be written, the whole request fails: the user would wait for the letter in vain.
void Write(const Career& inCareer, const std::string& inSubject, const Json& inContent) {
    if (!Letters::Write(inSubject + " " + inCareer.account.id + ".json", inContent.ToText()))
        throw PlayFabError{.message = "A letter can't be written", .storage = StorageProblem::Blocked};
}

}

void PersonalData::Send(Career& ioCareer) { Write(ioCareer, "Your data", ioCareer.GetEverything()); }

void PersonalData::RequestDeletion(Career& ioCareer) {
    const std::string& id = ioCareer.account.id;
    // Asking again doesn't restart the waiting time.
    if (ioCareer.GetGroupRecord(deletions, id)) return;
    DateTime end = ioCareer.now + timeToThink;
    ioCareer.SetGroupRecord(deletions, id, std::to_string(end.ticks));
    Write(ioCareer, "Your deletion",
          Json::Object{{"account", id}, {"deletedAfter", end.ToText("yyyy-MM-dd HH:mm")}});
}

void PersonalData::WithdrawDeletion(Career& ioCareer) {
    ioCareer.DeleteGroupRecord(deletions, ioCareer.account.id);
}

void PersonalData::DeleteDue(Store& ioStore, const Bots& inBots, DateTime inNow) {
    for (const auto& [id, text] : ioStore.GetGroupRecords(deletions)) {
        int64_t end = 0;
        std::from_chars(text.data(), text.data() + text.size(), end);
        if (inNow.ticks < end) continue;
        const auto& bots = inBots.GetAllIDs();
        ioStore.DeleteAccount(id, bots.at(std::hash<std::string>()(id) % bots.size()));
        Log::Info("The backend has deleted an account, as its owner wished");
    }
}
