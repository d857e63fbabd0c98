/*
 * Stores one item number per kind and signed-in account in the device's Preferences, where a
 * missing entry reads as -1, meaning none.
 */
#include "club/UnseenItem.h"

#include "backend/PlayfabAccountManager.h"
#include "career/App.h"
#include "platform/base/Preferences.h"

std::string UnseenItem::Key() const {
    return mKind + " " + App::instance->playfabAccountManager->clientPlayfabID;
}

int32_t UnseenItem::GetID() const { return Preferences::GetInt(Key(), -1); }
void UnseenItem::Note(int32_t inID) const { Preferences::SetInt(Key(), inID); }
void UnseenItem::Forget() const {
    if (Exists()) Preferences::Delete(Key());
}
