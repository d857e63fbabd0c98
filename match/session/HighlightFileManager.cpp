/*
 * Keeps recordings of matches as single files in one folder, next to a JSON list of the matches
 * played. Save hands a recording to a writer thread, while the list is written by the calling
 * thread; both go through Store. What can't be written waits in mUnsaved, where GetHighlight and
 * HasHighlight still find it and OnUpdate retries it. The writer shares that map with the other
 * methods, so mUnsavedMutex guards it; the history and the recordings already read have no lock
 * and must stay off the writer thread.
 */
#include "match/session/HighlightFileManager.h"

#include "data/DebugUtility.h"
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
    // The length is given because the null character is one of the four: without it the view would
    // end before it, and a name with a null inside could be cut short when it is used as a path.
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

std::vector<std::filesystem::directory_entry> FindSaved() {
    // With an error code, a missing folder gives an empty list instead of an exception.
    std::error_code problem; // the folder is made with the first match
    std::vector<std::filesystem::directory_entry> found;
    // The history lies in the same folder but is left out, so it neither counts as a saved match
    // nor goes when those are deleted. Collecting the files first also means that nobody deletes
    // from a folder while walking through it.
    for (const auto& file : std::filesystem::directory_iterator(HighlightFileManager::GetSavePath(), problem))
        if (file.path().filename() != historyName) found.push_back(file);
    return found;
}

}

RECORD_TYPE(MatchHistoryFile)

HighlightFileManager::~HighlightFileManager() {
    // The writer uses this object's members, and destroying a thread that is still joinable would
    // end the program.
    if (mWriter.joinable()) mWriter.join();
}

std::string HighlightFileManager::GetSavePath() { return Files::DataFolder() + "/HighlightSaveFiles"; }

uint64_t HighlightFileManager::GetSavedBytes() {
    uint64_t bytes = 0;
    for (const auto& file : FindSaved()) {
        std::error_code problem; // it is being replaced
        // On failure the size is the largest possible number, so it must not be added.
        uint64_t size = file.file_size(problem);
        if (!problem) bytes += size;
    }
    return bytes;
}

void HighlightFileManager::DeleteSaved() {
    std::error_code problem; // what is still there shows in the size
    for (const auto& file : FindSaved())
        std::filesystem::remove(file.path(), problem);
}

std::string HighlightFileManager::MakeName(int32_t inSeed, const std::string& inHomeName,
                                           const std::string& inAwayName) {
    using ExtensionMethodsUtility::GetUniqueIntFromString;
    // The clubs go in as numbers, so a name with a slash in it can't spoil the path. The time
    // keeps two matches with the same seed and clubs apart.
    return fmt::format("{} - {} V {} {}.sav", inSeed, GetUniqueIntFromString(inHomeName),
                       GetUniqueIntFromString(inAwayName), Clock::DeviceUtcNow().FileTime());
}

std::shared_ptr<const HighlightFileManager::HighlightFileData>
HighlightFileManager::GetHighlight(const std::string& inHighlightID) {
    // A recording in memory needs no check of its name, since it got there by passing the one
    // below.
    for (const auto& file : mHighlightsFileData)
        if (file->highlightID == inHighlightID) return file;
    if (!IsFileName(inHighlightID)) return nullptr;
    bool isShipped = inHighlightID == tutorialMatchID;
    std::optional<Bytes> bytes = Files::Read(isShipped ? tutorialMatchFile : GetPath(inHighlightID));
    // The lock lasts through the assignment too, so the writer can't remove the entry between the
    // test and the copy.
    if (std::scoped_lock lock(mUnsavedMutex); !bytes && mUnsaved.contains(inHighlightID))
        bytes = mUnsaved[inHighlightID];
    if (!bytes) return nullptr;
    try {
        // Only a recording that could be read is kept; after a failure the next call tries the
        // file again.
        return mHighlightsFileData.emplace_back(std::make_shared<HighlightFileData>(
            HighlightFileData{inHighlightID, MatchRecord::FromBytes(*bytes)}));
    } catch (const std::exception& failure) {
        DebugUtility::LogExceptionSilent("Could not read " + inHighlightID, failure);
        return nullptr;
    }
}

const HighlightFileManager::History& HighlightFileManager::GetHistory() {
    if (mHistory) return *mHistory;
    // Set before reading, so that a missing or damaged file leaves an empty history and isn't read
    // again with each call.
    mHistory.emplace();
    if (std::optional<Bytes> bytes = Files::Read(GetPath(historyName))) {
        try {
            if (auto file = FromJsonText<MatchHistoryFile>(AsText(*bytes), JsonForm::Stored))
                mHistory = std::move(file->matches);
            // The other methods use both teams of an entry without a check, so incomplete ones
            // must go here.
            std::erase_if(*mHistory,
                          [](const auto& match) { return !match || !match->homeTeam || !match->awayTeam; });
        } catch (const std::exception& failure) {
            DebugUtility::LogExceptionSilent("Could not read the matches played", failure);
            (void)Files::PutAside(GetPath(historyName)); // the next match would overwrite it
        }
    }
    return *mHistory;
}

void HighlightFileManager::Remember(const MatchHistoryEntry& inMatch) {
    GetHistory();
    mHistory->insert(mHistory->begin(), std::make_shared<MatchHistoryEntry>(inMatch));
    // The oldest entries are at the back. Each takes its recording with it, and is removed only
    // after the loop's body, as id refers to a string inside it.
    for (; mHistory->size() > mostMatches; mHistory->pop_back())
        if (const std::string& id = mHistory->back()->highlightID; IsFileName(id)) Files::Delete(GetPath(id));
    SaveHistory();
}

void HighlightFileManager::Rename(const std::string& inFormerID, const std::string& inID) {
    GetHistory();
    for (const auto& match : *mHistory)
        for (auto* team : {match->homeTeam.get(), match->awayTeam.get()})
            if (team->playfabID == inFormerID) team->playfabID = inID;
    SaveHistory();
}

bool HighlightFileManager::HasHighlight(const std::string& inHighlightID) const {
    std::scoped_lock lock(mUnsavedMutex);
    return mUnsaved.contains(inHighlightID) ||
           (IsFileName(inHighlightID) && Files::Exists(GetPath(inHighlightID)));
}

void HighlightFileManager::Forget(const std::string& inPlayfabID) {
    GetHistory();
    // The account alone isn't enough: the team must also be marked as the player's.
    auto isOwn = [&](const MatchHistoryEntry::TeamData& team) {
        return team.isPlayerTeam && team.playfabID == inPlayfabID;
    };
    std::erase_if(*mHistory, [&](const auto& match) {
        if (!isOwn(*match->homeTeam) && !isOwn(*match->awayTeam)) return false;
        if (IsFileName(match->highlightID)) Files::Delete(GetPath(match->highlightID));
        std::scoped_lock lock(mUnsavedMutex);
        mUnsaved.erase(match->highlightID);
        return true;
    });
    // Drops all recordings in memory, not just those of this account; the others are read again
    // when needed. Whoever still holds one keeps it alive through the shared pointer.
    mHighlightsFileData.clear();
    SaveHistory();
}

void HighlightFileManager::SaveHistory() {
    std::string text = ToJsonText(MatchHistoryFile{*mHistory}, JsonForm::Stored);
    Store(historyName, Bytes(text.begin(), text.end()));
}

void HighlightFileManager::Store(const std::string& inName, Bytes inContent) {
    std::error_code failure; // then the file can't be stored either
    std::filesystem::create_directories(GetSavePath(), failure);
    bool isStored = Files::Replace(GetPath(inName), inContent);
    std::scoped_lock lock(mUnsavedMutex);
    // A success also removes what an earlier failure left under this name, or OnUpdate would later
    // put the older content over the new.
    if (isStored)
        mUnsaved.erase(inName);
    else
        mUnsaved[inName] = std::move(inContent);
}

void HighlightFileManager::OnUpdate() {
    constexpr double secondsBetween = 10;
    if (Clock::RealSeconds() < mNextTry) return;
    mNextTry = Clock::RealSeconds() + secondsBetween;
    std::scoped_lock lock(mUnsavedMutex);
    if (mUnsaved.empty()) return;
    std::error_code failure; // then it is tried again
    std::filesystem::create_directories(GetSavePath(), failure);
    // Entries that fail again stay for the next round, ten seconds later. The lock is held while
    // writing, so a Store on the writer thread waits to update the map.
    std::erase_if(mUnsaved,
                  [](const auto& file) { return Files::Replace(GetPath(file.first), file.second); });
}

void HighlightFileManager::Save(const std::string& inHighlightID, MatchRecord inMatch) {
    // Sets the flag and tests its former value in one step, so two calls can't both start a
    // writer.
    if (mIsSaving.exchange(true)) return;
    // The former writer has cleared the flag as its last step, so this hardly waits. It is needed
    // all the same: assigning to a joinable thread would end the program.
    if (mWriter.joinable()) mWriter.join();
    auto write = [this, work = BackgroundWork()](const std::string& id, const MatchRecord& match) {
        // An exception that left the thread would end the program. Caught here, it also lets the
        // flag be cleared, without which no later match would be saved.
        try {
            Store(id, match.ToBytes());
        } catch (const std::exception& failure) {
            DebugUtility::LogExceptionSilent("Could not store " + id, failure);
        }
        mIsSaving = false;
    };
    mWriter = std::thread(write, inHighlightID, std::move(inMatch));
}
