/*
 * Fills a leaderboard row from one entry of the board and opens the manager's profile on a click.
 * Setup stores the entry's ID first, because IsOwn compares it with the signed-in user's ID and so
 * decides the row's style, name and badge. The user's own row takes its name and looks from the
 * local team data, other rows from the entry.
 */
#include "ui/competitions/UILeaderBoardEntry.h"

#include "app/App.h"
#include "app/BaseGameManager.h"
#include "app/NumberFormat.h"
#include "app/SaveData.h"
#include "app/UISetters.h"
#include "backend/PlayfabAccountManager.h"
#include "backend/contract/AccountFunctions.h"
#include "club/Team.h"
#include "club/TeamLooksDatabases.h"
#include "club/TeamUserData.h"
#include "data/Databases.h"
#include "data/Localisation.h"
#include "platform/base/RecordJson.h"
#include "platform/scene/Object.h"
#include "ui/club/PlayerFlag.h"
#include "ui/club/UIFlags.h"
#include "ui/club/UIPlayerProfileDialogBox.h"
#include "ui/club/UITeamEmblemWidget.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UIManager.h"

COMPONENT_TYPE(UILeaderBoardEntry)

using GameUtility::SetActive;
using GameUtility::SetTextOptional;

namespace {

constexpr int32_t unknownClubText = 10001476;

}

// The handler reads the members on the click, so a row that is set up again opens the profile of
// the club it shows then.
void UILeaderBoardEntry::Created() {
    GameUtility::AddOnClickListener(viewManagerButton, [this] {
        auto* profile = UIManager::instance->dialogBoxManager->GetDialog<UIPlayerProfileDialogBox>();
        if (profile) profile->Open(mEntryID, mTeamName);
    });
}

bool UILeaderBoardEntry::IsOwn() const {
    return mEntryID == App::instance->playfabAccountManager->clientPlayfabID;
}

void UILeaderBoardEntry::Setup(const PlayerLeaderboardEntry& inData) {
    mEntryID = inData.playfabID;
    if (auto* backing = GetObject().Find<Image>(); backing && !playerRowStyle.empty()) {
        // Kept before the first change of style, so that a row reused for another club gets the
        // scene's style back.
        if (mRowStyle.empty()) mRowStyle = backing->Style();
        backing->SetStyle(IsOwn() ? playerRowStyle : mRowStyle);
    }
    // Positions count from 0, so position 2 lights the third-place containers and is shown as 3.
    SetActive(firstPlaceContainers, inData.position == 0);
    SetActive(secondPlaceContainers, inData.position == 1);
    SetActive(thirdPlaceContainers, inData.position == 2);
    SetTextOptional(positionLabel, std::to_string(inData.position + 1));
    mTeamName = IsOwn() ? BaseGameManager::GetTeam().data->teamUserData->name : inData.displayName;
    if (mTeamName.empty()) mTeamName = Localisation::Localise(unknownClubText);
    GameUtility::SetName(nameLabel, mTeamName);
    SetTextOptional(valueLabel, GameUtility::ConvertToNumberWithCommas(inData.statValue));
    GameUtility::SetSpriteOptional(flag,
                                   GetCountryFlag(inData.profile).value_or(UIFlags::Instance().GetFlag(CountryCode::GB)));
    const auto& looks = BaseGameManager::GetTeam().data->teamCustomisationUserData;
    if (IsOwn() && emblem && looks) return emblem->Setup(*looks, false, true, 0);
    SetupEmblem(inData.profile ? inData.profile->avatarUrl : "");
}

// The address of a user's picture is his club's badge.
void UILeaderBoardEntry::SetupEmblem(const std::string& inAvatar) {
    if (!emblem) return;
    // The address need not hold a badge, and reading it may throw. Such a row ends at SetUnknown,
    // like one whose badge names an unknown design.
    try {
        auto badge = FromJsonText<PlayFabInterfaces::URLBadgeData>(inAvatar, JsonForm::Plain);
        const auto* design = badge ? Databases::Get().teamEmblemDatabase->GetEntry(badge->emblemID) : nullptr;
        if (design) return emblem->SetupWidget(*design, Databases::Get().teamKitDatabase->GetEntry(badge->kitID));
    } catch (const std::exception&) {
        // He has none.
    }
    emblem->SetUnknown();
}
