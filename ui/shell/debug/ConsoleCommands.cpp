/*
 * Turns logged errors into an error dialog. Warnings, information and texts marked as handled are
 * dropped; the rest is passed to the main thread, which shows the dialog at once or starts a
 * routine that waits until the UI is idle.
 */
#include "ui/shell/debug/ConsoleCommands.h"

#include "career/App.h"
#include "data/DebugUtility.h"
#include "platform/base/MainThread.h"
#include "ui/dialogs/UIPlayfabErrorDialogBox.h"
#include "ui/framework/UIManager.h"

namespace {

bool IsReadyToShowErrors() {
    return UIManager::instance && UIManager::instance->IsIdle() && UIManager::instance->dialogBoxManager;
}

// The texts are taken by value because the routine outlives the call that starts it.
Routine ShowOnceReady(std::string inCondition, std::string inStackTrace) {
    while (!IsReadyToShowErrors())
        co_await NextFrame();
    co_await NextFrame();
    UIPlayfabErrorDialogBox::Show(inCondition, inStackTrace);
}

}

void ConsoleCommands::UnhandledExceptionTrapper(Log::Kind inKind, const std::string& inCondition,
                                                const std::string& inStackTrace) {
    if (inKind == Log::Kind::Warning || inKind == Log::Kind::Information) return;
    auto isHandled = [](const std::string& text) {
        return text.find(DebugUtility::HANDLED_EXCEPTION) != std::string::npos;
    };
    // The marker may stand in either text, so both are searched.
    if (isHandled(inCondition) || isHandled(inStackTrace)) return;
    MainThread::Later([inCondition, inStackTrace] {
        // The app may have gone between the logging and this later call.
        if (!App::instance) return;
        if (IsReadyToShowErrors())
            UIPlayfabErrorDialogBox::Show(inCondition, inStackTrace);
        else
            App::instance->StartRoutine(ShowOnceReady(inCondition, inStackTrace));
    });
}
