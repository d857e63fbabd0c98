/*
 * Declares the records for renaming the club or its manager and for choosing emblem, kits,
 * cosmetics and chat messages. Name changes return team data and a finance result, while choices
 * of looks return the customisation data. Selecting a kit and buying one are separate requests,
 * and only the purchase brings finances back.
 */
#pragma once
// The club's name, manager and looks.

#include "backend/RequestBase.h"
#include "backend/SaveData.h"
#include "club/Nationality.h"

namespace PlayFabInterfaces {

struct RequestSetNewTeamName : RequestBase {
    std::string newTeamName;
    // A placeholder country, not a "none" value; set it even when only the name changes.
    Nationality::Country newNationality = Nationality::Country::Afghanistan;
    // Marks a rename made during the tutorial. It is false by default, so the tutorial has to set
    // it.
    bool tutorialChange = false;
    DERIVED_RECORD(RequestSetNewTeamName, RequestBase, newTeamName, newNationality, tutorialChange)
};

struct SetNewTeamNameResult {
    std::shared_ptr<TeamUserData> teamUserData;
    std::shared_ptr<FinanceModifyResult> financeResult;
    std::shared_ptr<StadiumUserData> stadiumUserData; // a new club's ground is named after it
    RECORD(SetNewTeamNameResult, teamUserData, financeResult, stadiumUserData)
};

struct RequestSetNewManagerName : RequestBase {
    std::string newManagerFirstName;
    std::string newManagerSecondName;
    // Starts as Afghanistan like newNationality above, so an unset country looks like a real one.
    Nationality::Country newCountry = Nationality::Country::Afghanistan;
    DERIVED_RECORD(RequestSetNewManagerName, RequestBase, newManagerFirstName, newManagerSecondName,
                   newCountry)
};

// Like the result for the team name but without a stadium, as the ground isn't named after the
// manager.
struct SetNewManagerNameResult {
    std::shared_ptr<TeamUserData> teamUserData;
    std::shared_ptr<FinanceModifyResult> financeResult;
    RECORD(SetNewManagerNameResult, teamUserData, financeResult)
};

struct RequestSetNewEmblemSelection : RequestBase {
    int32_t selectedEmblemID = 0;
    DERIVED_RECORD(RequestSetNewEmblemSelection, RequestBase, selectedEmblemID)
};

struct SetNewEmblemSelectionResult {
    std::shared_ptr<TeamCustomisationUserData> teamCustomisationUserData;
    RECORD(SetNewEmblemSelectionResult, teamCustomisationUserData)
};

// Sends the home and the away kit together. To change just one, fill in the current ID of the
// other, or it goes out as 0.
struct RequestSetNewKitSelection : RequestBase {
    int32_t selectedKitID = 0;
    int32_t selectedAwayKitID = 0;
    DERIVED_RECORD(RequestSetNewKitSelection, RequestBase, selectedKitID, selectedAwayKitID)
};

struct SetNewKitSelectionResult {
    std::shared_ptr<TeamCustomisationUserData> teamCustomisationUserData;
    RECORD(SetNewKitSelectionResult, teamCustomisationUserData)
};

struct RequestPurchaseKit : RequestBase {
    int32_t selectedKitID = 0;
    // Says which of the two kits the single ID is for; the default false means the away kit.
    bool isHome = false;
    DERIVED_RECORD(RequestPurchaseKit, RequestBase, selectedKitID, isHome)
};

struct PurchaseKitResult {
    std::shared_ptr<TeamCustomisationUserData> teamCustomisationUserData;
    std::shared_ptr<FinanceModifyResult> financesResult;
    RECORD(PurchaseKitResult, teamCustomisationUserData, financesResult)
};

struct RequestSelectCosmetics : RequestBase {
    // The list goes out as a whole, with no field to say whether an entry is being added or
    // removed.
    std::vector<int32_t> cosmeticsIDs;
    DERIVED_RECORD(RequestSelectCosmetics, RequestBase, cosmeticsIDs)
};

struct RequestSelectChatMessages : RequestBase {
    // IDs of messages, not their text.
    std::vector<int32_t> chatMessageIDs;
    DERIVED_RECORD(RequestSelectChatMessages, RequestBase, chatMessageIDs)
};

struct UnlockAllCustomisationItemsResult {
    // Returns the full customisation record, not the list of items that were unlocked.
    std::shared_ptr<TeamCustomisationUserData> teamCustomisationUserData;
    RECORD(UnlockAllCustomisationItemsResult, teamCustomisationUserData)
};

// The backend knows these too. This version of the game doesn't send or read them.

struct RequestUpdateTeamUserData : RequestBase {
    // Sends a whole team record up, where the other requests name single changes.
    std::shared_ptr<TeamUserData> userData;
    DERIVED_RECORD(RequestUpdateTeamUserData, RequestBase, userData)
};

using RequestUnlockAllCustomisationItems = RequestBase;

}
