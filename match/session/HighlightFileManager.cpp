#include "match/session/HighlightFileManager.h"

#include "app/DebugUtility.h"
#include "platform/base/BackgroundWork.h"
#include "platform/base/Clock.h"
#include "platform/base/ExtensionMethodsUtility.h"
#include "platform/base/Files.h"
#include "platform/base/Log.h"
#include "platform/base/RecordJson.h"

#include <filesystem>

namespace {

// Names come back from the backend with the match's entry: one with a path in it would open other files.
bool IsFileName(const std::string& inName) {
    constexpr std::string_view separators("/\\:\0", 4);
    return !inName.empty() && inName != "." && inName != ".." &&
           inName.find_first_of(separators) == std::string::npos;
}

constexpr size_t mostMatches = 60; // about a month
constexpr const char* historyName = "History.json";

struct MatchHistoryFile {
    HighlightFileManager::History matches;
    RECORD(MatchHistoryFile, matches)
};

std::string GetPath(const std::string& inName) { return HighlightFileManager::GetSavePath() + "/" + inName; }

}

RECORD_TYPE(MatchHistoryFile)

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

const HighlightFileManager::History& HighlightFileManager::GetHistory() {
    if (mHistory) return *mHistory;
    mHistory.emplace();
    if (std::optional<Bytes> bytes = Files::Read(GetPath(historyName))) {
        try {
            if (auto file = FromJsonText<MatchHistoryFile>(AsText(*bytes), JsonForm::Stored))
                mHistory = std::move(file->matches);
            std::erase_if(*mHistory, [](const auto& match) { return !match || !match->homeTeam || !match->awayTeam; });
        } catch (const std::exception& failure) {
            DebugUtility::LogExceptionSilent("Could not read the matches played", failure);
        }
    }
    return *mHistory;
}

void HighlightFileManager::Remember(const MatchHistoryEntry& inMatch) {
    GetHistory();
    mHistory->insert(mHistory->begin(), std::make_shared<MatchHistoryEntry>(inMatch));
    for (; mHistory->size() > mostMatches; mHistory->pop_back())
        if (const std::string& id = mHistory->back()->highlightID; IsFileName(id)) Files::Delete(GetPath(id));
    SaveHistory();
}

void HighlightFileManager::Forget() {
    for (const auto& match : GetHistory())
        if (IsFileName(match->highlightID)) Files::Delete(GetPath(match->highlightID));
    mHistory->clear();
    mHighlightsFileData.clear();
    SaveHistory();
}

void HighlightFileManager::SaveHistory() {
    std::error_code failure; // then the file can't be stored either
    std::filesystem::create_directories(GetSavePath(), failure);
    (void)Files::Replace(GetPath(historyName), AsBytes(ToJsonText(MatchHistoryFile{*mHistory}, JsonForm::Stored)));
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
