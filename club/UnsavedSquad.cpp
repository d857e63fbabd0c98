/*
 * Keeps squad changes in the preferences of this device until they are stored. There is one entry
 * for the whole device, so Keep overwrites whatever another account left there.
 */
#include "club/UnsavedSquad.h"

#include "backend/PlayfabAccountManager.h"
#include "career/App.h"
#include "data/RecordUtility.h"
#include "platform/base/Preferences.h"

RECORD_TYPE(UnsavedSquad)
RECORD_TYPE(UnsavedSquad::Tactics)
RECORD_TYPE(SquadManager::SwapPlayerData)

namespace {

const std::string key = "UnsavedSquad";

}

std::optional<UnsavedSquad> UnsavedSquad::Load() {
    if (!Preferences::Exists(key)) return std::nullopt;
    auto kept = GameUtility::Deserialize<UnsavedSquad>(Preferences::GetText(key), false);
    // Unreadable text and changes of another account count as nothing kept; the entry itself
    // stays.
    if (!kept || kept->playfabID != App::instance->playfabAccountManager->clientPlayfabID)
        return std::nullopt;
    return *kept;
}

void UnsavedSquad::Keep() const { Preferences::SetText(key, ToJsonText(*this, JsonForm::Plain)); }

void UnsavedSquad::Forget() {
    if (Preferences::Exists(key)) Preferences::Delete(key);
}
