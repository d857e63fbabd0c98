#pragma once
// The title data and databases that the backend works with, in a copy of its own.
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

    // A record of title data. Fields that TitleData.json leaves out have the defaults of the record's class.
    template <class T> const T& Get() const { return *static_cast<const T*>(GetRecord(T::Type())); }

    // The store's title data. Each weekend the same price buys more of one currency, the next weekend more of
    // the other.
    PlayFabInterfaces::StoreDesignData GetStore(DateTime inNow) const;

    // The text that the game is sent for a key, such as "DesignData_2024.1.0". Empty for an unknown key.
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
