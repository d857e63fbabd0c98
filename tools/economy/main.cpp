// Prints the data for the simulation in this folder: title data as the backend has them, every footballer
// with his overall, and the squad of a new club.

#include "club/FootballerDatabase.h"
#include "club/FootballerUserData.h"
#include "data/CompetitionsDesignData.h"
#include "data/DesignData.h"
#include "data/FreeRewardDesignData.h"
#include "data/GameStartDesignData.h"
#include "data/RewardsDesignData.h"
#include "data/ScoutingDesignData.h"
#include "data/StadiumDesignData.h"
#include "data/StoreDesignData.h"
#include "platform/base/Json.h"
#include "platform/base/RecordJson.h"
#include "server/ClubRecords.h"
#include "server/Rules.h"

#include <cstdio>

using namespace PlayFabInterfaces;

namespace {

// Makes one pair for each type in the pack, in the order of the template arguments: the key is the
// type's own registered name, the value its data from the rules in stored form.
template <class... T> Json::Object TitleDataOf(const Rules& inRules) {
    return {{std::string(T::Type().name), ToJson(inRules.Get<T>(), JsonForm::Stored)}...};
}

Json::Array Footballers(const Rules& inRules) {
    Json::Array footballers;
    for (const FootballerDatabaseEntry& entry : inRules.databases.footballerDatabase->data) {
        // The overall isn't taken from the database entry: a footballer is made from its id first,
        // and GetOverall rates him by the same rules.
        auto footballer = ClubRecords::MakeFootballer(entry.id, 0, inRules);
        // Only the first preferred position is printed, so an entry needs at least one.
        footballers.push_back(Json::Object{{"id", entry.id},
                                           {"packTier", NameOf(entry.packTier)},
                                           {"rarity", NameOf(entry.rarity)},
                                           {"position", NameOf(entry.preferedPosition.front())},
                                           {"overall", ClubRecords::GetOverall(*footballer, inRules)}});
    }
    return footballers;
}

}

// Collects everything in a single JSON object and prints it to the standard output, so that
// another program can read it whole.
int main() {
    Rules rules;
    Json::Object output =
        TitleDataOf<CareerXPDesignData, DesignData, FreeRewardDesignData, GameStartDesignData,
                    ScoutingDesignData, StadiumDesignData, StarLeagueDesignData, StoreDesignData>(rules);
    // Added after the title data, as one more member beside the design types.
    output.push_back({"footballers", Footballers(rules)});
    std::puts(Json(output).ToText().c_str());
}
