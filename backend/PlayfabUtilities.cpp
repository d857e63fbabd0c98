#include "backend/PlayfabUtilities.h"

#include "app/DebugUtility.h"
#include "platform/kits/backend/BackendError.h"

void PlayfabUtilities::OnErrorCallback(const PlayFabError& inError) {
    DebugUtility::LogExceptionSilent(NameOf(inError.code) + " : " + inError.Report());
}
