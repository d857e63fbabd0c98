#include "match/session/HighlightFileManager.h"

#include "app/DebugUtility.h"
#include "platform/base/BackgroundWork.h"
#include "platform/base/Clock.h"
#include "platform/base/ExtensionMethodsUtility.h"
#include "platform/base/Files.h"
#include "platform/base/Log.h"

#include <filesystem>

namespace {

// Names come back from the backend with the match's entry: one with a path in it would open other files.
bool IsFileName(const std::string& inName) {
    constexpr std::string_view separators("/\\:\0", 4);
    return !inName.empty() && inName != "." && inName != ".." &&
           inName.find_first_of(separators) == std::string::npos;
}

std::string GetPath(const std::string& inName) { return HighlightFileManager::GetSavePath() + "/" + inName; }

}

HighlightFileManager::~HighlightFileManager() {
    if (mWriter.joinable()) mWriter.join();
}

std::string HighlightFileManager::GetSavePath() { return Files::DataFolder() + "/HighlightSaveFiles"; }

std::string HighlightFileManager::MakeName(int32_t inSeed, const std::string& inHomeName,
                                           const std::string& inAwayName) {
    using ExtensionMethodsUtility::GetUniqueIntFromString;
    return fmt::format("{} - {} V {} {}.sav", inSeed, GetUniqueIntFromString(inHomeName),
                       GetUniqueIntFromString(inAwayName), Clock::DeviceUtcNow().FileTime());
}

std::shared_ptr<const HighlightFileManager::HighlightFileData>
HighlightFileManager::GetHighlight(const std::string& inHighlightID) {
    for (const auto& file : mHighlightsFileData)
        if (file->highlightID == inHighlightID) return file;
    if (!IsFileName(inHighlightID)) return nullptr;
    bool isShipped = inHighlightID == tutorialMatchID;
    std::optional<Bytes> bytes = Files::Read(isShipped ? tutorialMatchFile : GetPath(inHighlightID));
    if (!bytes) return nullptr;
    try {
        return mHighlightsFileData.emplace_back(std::make_shared<HighlightFileData>(
            HighlightFileData{inHighlightID, MatchRecord::FromBytes(*bytes)}));
    } catch (const std::exception& failure) {
        DebugUtility::LogExceptionSilent("Could not read " + inHighlightID, failure);
        return nullptr;
    }
}

void HighlightFileManager::Save(const std::string& inHighlightID, MatchRecord inMatch) {
    if (mIsSaving.exchange(true)) return;
    if (mWriter.joinable()) mWriter.join();
    auto write = [this, work = BackgroundWork()](const std::string& id, const MatchRecord& match) {
        try {
            std::filesystem::create_directories(GetSavePath());
            // Without room for it there is no replay, and the match counts all the same.
            (void)Files::Replace(GetPath(id), match.ToBytes());
        } catch (const std::exception& failure) {
            DebugUtility::LogExceptionSilent("Could not store " + id, failure);
        }
        mIsSaving = false;
    };
    mWriter = std::thread(write, inHighlightID, std::move(inMatch));
}
