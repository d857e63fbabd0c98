#pragma once
// The matches played on this device that can be watched again, each in a file of its own.

#include "match/session/MatchHistoryEntry.h"
#include "match/session/MatchRecord.h"

#include <atomic>
#include <map>
#include <mutex>
#include <thread>

class HighlightFileManager {
public:
    struct HighlightFileData {
        std::string highlightID; // the file's name
        MatchRecord saveData;
    };

    // The match with which every career begins comes with the game.
    static constexpr const char* tutorialMatchID = "TutorialMatch.sav";
    static constexpr const char* tutorialMatchFile = "content/Data/TutorialMatch.sav";

    ~HighlightFileManager();

    static std::string GetSavePath(); // of the folder
    // How much space the saved matches take, and a way to delete them. Their results stay.
    static uint64_t GetSavedBytes();
    static void DeleteSaved();

    // A new file name for a match, made of its seed, its clubs and the current time.
    static std::string MakeName(int32_t inSeed, const std::string& inHomeName, const std::string& inAwayName);

    // Null for a file that is missing, damaged or too old. Once read it stays in memory.
    std::shared_ptr<const HighlightFileData> GetHighlight(const std::string& inHighlightID);

    // What is remembered of the last matches, the newest first.
    using History = std::vector<std::shared_ptr<MatchHistoryEntry>>;
    const History& GetHistory();
    void Remember(const MatchHistoryEntry& inMatch);
    void Rename(const std::string& inFormerID, const std::string& inID); // of a club that changes its account
    bool HasHighlight(const std::string& inHighlightID) const; // though it may be too old to be read
    // Deletes the matches of one account, when its career or the account itself is deleted. Others have
    // played on this device, too.
    void Forget(const std::string& inPlayfabID);

    // Writes on a thread of its own. While another match is being written this one is left out.
    void Save(const std::string& inHighlightID, MatchRecord inMatch);
    // Tries again to store what there was no room for.
    void OnUpdate();

private:
    void SaveHistory();
    void Store(const std::string& inName, Bytes inContent); // on any thread

    std::optional<History> mHistory; // once it has been read
    std::vector<std::shared_ptr<const HighlightFileData>> mHighlightsFileData;
    mutable std::mutex mUnsavedMutex;
    std::map<std::string, Bytes> mUnsaved; // by file name
    double mNextTry = 0;                   // seconds
    std::atomic<bool> mIsSaving = false;
    std::thread mWriter;
};
