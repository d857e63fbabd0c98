#pragma once
// What the backend goes by: title data and databases, in a copy of its own.
//
//     rules.Get<PlayFabInterfaces::DesignData>().recoverFitnessCost
//     rules.databases.leaguesDatabase->data

#include "competitions/NewsUserData.h"
#include "data/Databases.h"
#include "data/StoreDesignData.h"
#include "data/TitleData.h"
#include "platform/base/DateTime.h"
#include "server/ClubRecords.h"
#include "server/Shop.h"

#include <map>
#include <optional>
#include <string>

struct Rules {
    Rules();

    // A record of title data. What TitleData.json doesn't say is as the record's class has it.
    template <class T> const T& Get() const { return *static_cast<const T*>(GetRecord(T::Type())); }

    // At the weekend there is more of one of the currencies for the same price, a week later of the other.
    PlayFabInterfaces::StoreDesignData GetStore(DateTime inNow) const;

    // The text that the game is sent for a key, such as "DesignData_2024.1.0". None if nobody knows it.
    std::optional<std::string> GetTitleData(std::string_view inKey, DateTime inNow) const;

    mutable Databases databases;
    std::vector<InventedClub> clubs;
    std::vector<CatalogueEntry> catalogue; // of the store
    std::vector<NewsDataEntry> news;       // for everybody

private:
    const void* GetRecord(const RecordType& inType) const;

    std::map<std::string, std::string, std::less<>> mTexts; // by class name
    mutable std::map<const RecordType*, std::shared_ptr<void>> mRecords;
};
