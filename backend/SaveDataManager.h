#pragma once
// Reads files that the backend keeps for a user: finds the file in a list of addresses, downloads it, and
// reads the record in another thread.
//
//     App::instance->saveDataManager->GetEntityFileData<LeagueTeamData>(
//         files, [](std::shared_ptr<LeagueTeamData> data) { ... }, SaveDataManager::LEAGUE_TEAM_DATA_FILE);

#include "data/RecordUtility.h"
#include "platform/base/Bytes.h"
#include "platform/base/Compression.h"
#include "platform/kits/backend/BackendKit.h"

#include <functional>
#include <memory>
#include <string>
#include <vector>

class SaveDataManager {
public:
    static constexpr const char* LEAGUE_TEAM_DATA_FILE = "LeagueTeamsData.sav";

    SaveDataManager();
    ~SaveDataManager();

    // The callback may be empty. It gets null if the file isn't listed, or can't be downloaded or read. After
    // a reload it isn't called.
    template <class T>
    void GetEntityFileData(const BackendKit::Texts& inFiles,
                           std::function<void(std::shared_ptr<T>)> inCallback,
                           const std::string& inFileName) {
        auto result = std::make_shared<std::shared_ptr<T>>();
        GetFile(
            inFiles, inFileName, [result](ByteView file) { *result = Decode<T>(file); },
            [result, inCallback = std::move(inCallback)] {
                if (inCallback) inCallback(*result);
            });
    }

    void OnUpdate();
    void OnReload();

private:
    struct FileRequest;

    // Throws for damaged files.
    template <class T> static std::shared_ptr<T> Decode(ByteView inFile) {
        return GameUtility::Deserialize<T>(TextWithLength(Inflate(inFile)), true);
    }
    // The first function runs in another thread, the second on the main one.
    void GetFile(const BackendKit::Texts& inFiles, const std::string& inFileName,
                 std::function<void(ByteView)> inDecode, std::function<void()> inOnComplete);

    std::vector<std::shared_ptr<FileRequest>> mRequests; // not answered yet, in the order in which they came
};
