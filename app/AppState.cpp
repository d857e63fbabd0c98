/*
 * Records each app state on entry, in the log and in the crash reports' metadata.
 */
#include "app/AppState.h"

#include "platform/base/ClassName.h"
#include "platform/base/Log.h"
#include "platform/kits/CrashReports.h"

void AppState::OnEnter() {
    std::string name = ClassNameOf(*this);
    Log::Info("Entered  App state " + name);
    CrashReports::metadata["App State"] = name;
}
