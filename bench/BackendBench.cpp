/*
 * Measures the embedded backend on a database file: one squad swap, the same two records written
 * straight to a table, and a whole login. A first login creates the career and three setup calls
 * fill it, and only then can the swaps run. Answers arrive through callbacks, so both helpers run
 * MainThread::Run before they read what the callback left.
 */
#include "bench/Bench.h"

#include "backend/AzureFunction.h"
#include "backend/TitleDataManager.h"
#include "backend/contract/SquadFunctions.h"
#include "platform/base/MainThread.h"
#include "platform/base/RecordJson.h"
#include "server/EmbeddedBackend.h"

#include <filesystem>
#include <fmt/format.h>

using namespace PlayFabInterfaces;

namespace {

constexpr int32_t captain = 397, substitute = 380, captainsSlot = 2;

// The records that a squad change writes.
constexpr const char* changed[] = {"SquadUserData", "TeamUserData"};

}

BENCH(backend) {
    // On a real disk, like careers: the time that it takes to store something is a part of the figure.
    std::string path = std::filesystem::current_path() / "build" / fmt::format("bench-{}.db", getpid());
    // SQLite may keep -wal and -shm files beside a database, so all three names are removed, both
    // before the run and after it.
    auto removeFiles = [&] {
        for (const char* ending : {"", "-wal", "-shm"})
            std::filesystem::remove(path + ending);
    };
    removeFiles();
    {
        // BackendKit takes over ownership, and the reference stays behind for direct calls. It
        // must not be used after BackendKit::Set(nullptr) below.
        auto owned = std::make_unique<EmbeddedBackend>(path);
        EmbeddedBackend& backend = *owned;
        BackendKit::Set(std::move(owned));
        LoginResult career;
        LoginRequest login{.credential = "bench",
                           .createAccount = true,
                           .titleDataKeys = TitleDataManager::GetAllTitleDataKeys()};
        auto logIn = [&] {
            backend.Login(
                login, [&](const LoginResult& result) { career = result; }, nullptr);
            MainThread::Run();
            return career.userData.size();
        };
        auto call = [&](AzureFunction function, const std::string& request) {
            // Zero stands for a refusal, whether no answer came or an empty one did. Without this
            // check a refused call would be timed as if it had worked.
            size_t answerSize = 0;
            backend.ExecuteFunction(
                {.functionName = NameOf(function), .functionParameter = request},
                [&](const ExecuteFunctionResult& result) { answerSize = result.functionResult.size(); },
                nullptr);
            MainThread::Run();
            if (answerSize == 0) throw std::runtime_error("The backend refuses " + NameOf(function));
            return answerSize;
        };
        logIn();
        call(AzureFunction::RequestNewGameUserDataSetup, "{}");
        call(AzureFunction::RequestSetupCareerLeague, "{}");
        call(AzureFunction::RequestSetupCareerCup, "{}");

        // In turn: the captain goes to the bench, and comes back.
        std::string requests[2];
        // Request 0 holds {397, -1} and {380, 2}, request 1 holds {397, 2} and {380, -1}. Each
        // undoes the other, so they can be repeated as often as Measure likes, provided that they
        // alternate.
        for (int i = 0; i < 2; i++) {
            RequestSwapPlayer request;
            request.swaps = {{captain, i == 0 ? -1 : captainsSlot}, {substitute, i == 0 ? captainsSlot : -1}};
            requests[i] = ToJsonText(request, JsonForm::Stored);
        }
        size_t next = 0;
        // The counter lives outside the lambda, so the turns carry on from one round of Measure to
        // the next.
        double callTime =
            Bench::Measure([&] { return call(AzureFunction::RequestSwapPlayer, requests[next++ % 2]); });
        Bench::Print("backend.call_us", callTime / 1e3, "us");

        // Fetches the records as the swaps left them, so that the bare writes below store texts of
        // real length.
        logIn();
        SqliteFile file(path);
        file.RunAll("CREATE TABLE bench (name TEXT PRIMARY KEY, text TEXT)");
        // Both rows go into one Change, and replacing by name keeps the table at two rows however
        // often this runs.
        double bareTime = Bench::Measure([&] {
            file.Change([&] {
                for (const char* name : changed)
                    file.Run("INSERT OR REPLACE INTO bench VALUES (?, ?)", name, career.userData[name]);
            });
            return 0;
        });
        Bench::Print("backend.sqlite_us", bareTime / 1e3, "us");
        Bench::Print("backend.login_ms", Bench::Measure(logIn) / 1e6, "ms");
        BackendKit::Set(nullptr);
    }
    // Comes after the block, so that the SqliteFile on the same path is closed before its files
    // are removed.
    removeFiles();
}
