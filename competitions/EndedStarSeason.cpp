/*
 * Keeps one finished star season as plain JSON under a single preference key, so keeping another
 * replaces it.
 */
#include "competitions/EndedStarSeason.h"

#include "backend/PlayfabAccountManager.h"
#include "career/App.h"
#include "club/PlayerUserData.h"
#include "data/RecordUtility.h"
#include "platform/base/Preferences.h"

RECORD_TYPE(EndedStarSeason)

namespace {

constexpr const char* key = "EndedStarSeason";

}

std::optional<EndedStarSeason> EndedStarSeason::Load() {
    if (!Preferences::Exists(key)) return std::nullopt;
    auto kept = GameUtility::Deserialize<EndedStarSeason>(Preferences::GetText(key), false);
    // Several accounts may use one device: a season of another PlayFab id is not shown, nor one
    // without stats.
    if (!kept || !kept->stats || kept->playfabID != App::instance->playfabAccountManager->clientPlayfabID)
        return std::nullopt;
    return *kept;
}

void EndedStarSeason::Keep() const { Preferences::SetText(key, ToJsonText(*this, JsonForm::Plain)); }
void EndedStarSeason::Forget() { Preferences::Delete(key); }
