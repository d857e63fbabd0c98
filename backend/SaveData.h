#pragma once
// The records of one club, as the backend stores them. Any of them may be missing.

#include "backend/PlayfabData.h"

#include <map>
#include <memory>
#include <string>
#include <string_view>

struct VIPLeagueUserData;
struct LeagueUserData;
struct SuperLeagueCupUserData;
struct ClientVersionUserData;
struct TeamUserData;
struct TeamCustomisationUserData;
struct FinancesUserData;
struct SquadUserData;
struct CareerXPUserData;
struct FootballerPackUserData;
struct GameStateUserData;
struct StoreUserData;
struct TutorialUserData;
struct FreeRewardUserData;
struct SponsorUserData;
struct TrainingUserData;
struct StadiumUserData;
struct PlayerUserData;
struct ScoutingUserData;
struct NewsUserData;
struct EventsUserData;
struct SuperstarTransferUserData;
struct LegendsUserData;
struct FriendsUserData;

struct SaveData : PlayfabData {
    std::shared_ptr<VIPLeagueUserData> vipLeagueUserData;
    std::shared_ptr<LeagueUserData> leagueUserData;
    std::shared_ptr<SuperLeagueCupUserData> superLeagueCupUserData;
    std::shared_ptr<ClientVersionUserData> versionData;
    std::shared_ptr<TeamUserData> teamUserData;
    std::shared_ptr<TeamCustomisationUserData> teamCustomisationUserData;
    std::shared_ptr<FinancesUserData> financesUserData;
    std::shared_ptr<SquadUserData> squadUserData;
    std::shared_ptr<CareerXPUserData> careerXPUserData;
    std::shared_ptr<FootballerPackUserData> footballerPackUserData;
    std::shared_ptr<GameStateUserData> gameStateUserData;
    std::shared_ptr<StoreUserData> storeUserData;
    std::shared_ptr<TutorialUserData> tutorialUserData;
    std::shared_ptr<FreeRewardUserData> freeRewardUserData;
    std::shared_ptr<SponsorUserData> sponsorUserData;
    std::shared_ptr<TrainingUserData> trainingUserData;
    std::shared_ptr<StadiumUserData> stadiumUserData;
    std::shared_ptr<PlayerUserData> playerUserData;
    std::shared_ptr<ScoutingUserData> scoutingUserData;
    std::shared_ptr<NewsUserData> newsUserData;
    std::shared_ptr<EventsUserData> eventsUserData;
    std::shared_ptr<SuperstarTransferUserData> superstarTransferUserData;
    std::shared_ptr<LegendsUserData> legendsUserData;
    std::shared_ptr<FriendsUserData> friendsUserData;
    DERIVED_RECORD(SaveData, PlayfabData)

    // From JSON texts by class name. Records that are missing or can't be read become null.
    void Parse(const std::map<std::string, std::string>& inTexts);
    // Creates or completes the records that every club needs.
    void Validate();

    // Whether the club is a bot's. Determined before its records are completed, because a bot is recognised
    // by missing ones. Not set until then.
    std::optional<bool> isBot;

    static std::vector<Field>& LateFields();
    using Completion = void (*)(SaveData&);
    static std::map<std::string_view, Completion>& Completions();
};

// Makes a field part of JSON, Parse and Validate: one line in the .cpp of its record class, after
// RECORD_TYPE. If the class has "static void Validate(SaveData& ioData)", that completes or creates its
// record.
#define SAVE_DATA_FIELD(Name)                                                                                \
    LATE_FIELD(SaveData, Name)                                                                               \
    [[maybe_unused]] static const bool Name##IsCompleted =                                                   \
        SaveDataDetail::AddCompletion<decltype(SaveData::Name)::element_type>(#Name);

namespace SaveDataDetail {

template <class T> bool AddCompletion(std::string_view inField) {
    if constexpr (requires(SaveData & data) { T::Validate(data); })
        SaveData::Completions()[inField] = [](SaveData& data) { T::Validate(data); };
    return true;
}

}
