/*
 * Drives the download of a packed file into a record, with answers to "test:" addresses taken from
 * a map in the fixture. A request gets on while the main thread's queue runs and OnUpdate is
 * called, so Run does both in turns until the expected number of answers is in. The tests check
 * which files yield a record and which yield null, and that a reload silences a request however
 * far it has come.
 */
#include "backend/SaveDataManager.h"

#include "backend/UserDataManager.h"
#include "platform/base/Http.h"
#include "platform/base/MainThread.h"
#include "tests/LogLines.h"

#include <chrono>
#include <gtest/gtest.h>
#include <thread>

namespace {

class SaveDataManagerTest : public testing::Test {
protected:
    using Record = NoticeVersionUserData;

    SaveDataManagerTest() {
        Http::AnswerHere("test:", [this](const Http::Request& request) {
            // Cuts off the 5 characters of "test:", so "test:a" looks up "a". A name that isn't in
            // the map is answered with 404.
            auto file = files.find(request.address.substr(5));
            return file != files.end() ? Http::Answer{200, "", file->second} : Http::Answer{404, "", {}};
        });
    }
    // The handler uses this fixture, so it has to be removed before the fixture is gone.
    ~SaveDataManagerTest() override { Http::AnswerHere("test:", nullptr); }

    void Ask(const std::string& inName) {
        manager.GetEntityFileData<Record>(
            {{"a", "test:a"}, {"b", "test:b"}, {"lost", "test:lost"}},
            [this](auto record) { answers.push_back(record ? record->privacyVersion : -1); }, inName);
    }
    void Run(size_t inAnswers) {
        // Gives up after 2000 turns of at least a millisecond each, so a missing answer fails the
        // test instead of hanging it. The sleep leaves time for work on other threads.
        for (int i = 0; i < 2000 && answers.size() < inAnswers; i++) {
            MainThread::Run();
            manager.OnUpdate();
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
    }
    // Packs a text the way the manager reads it: the length goes in front, and the whole is
    // compressed last.
    static Bytes File(std::string_view inText) {
        Bytes text = WithLength(inText);
        text.push_back('?'); // anything after the text is ignored
        return Deflate(text);
    }

    LogLines log;
    std::map<std::string, Bytes> files;
    SaveDataManager manager;
    std::vector<int32_t> answers; // -1: no record
};

}

TEST_F(SaveDataManagerTest, AFileIsARecordOrNone) {
    struct Case {
        const char* what;
        const char* name;
        Bytes file;
        int32_t answer;
        size_t logged;
    };
    Bytes cut = File(R"({"privacyVersion":3})");
    cut.resize(cut.size() / 2);
    const Case cases[] = {
        {"a record", "a", File(R"({"privacyVersion":3})"), 3, 0},
        {"not in the listing", "other", {}, -1, 0},
        {"empty", "a", {}, -1, 0},
        {"cut off", "a", cut, -1, 0},
        {"shorter than it says", "a", Deflate(Bytes{200, 1, '{', '}'}), -1, 0},
        {"no JSON", "a", File("{"), -1, 2},
        {"does not come", "lost", {}, -1, 2},
    };
    for (const Case& test : cases) {
        answers.clear();
        log.clear();
        // Just "a" is ever served, so "lost" is in the listing but its download fails.
        files = {{"a", test.file}};
        Ask(test.name);
        // The callback must wait for a later turn even when the name isn't listed and nothing
        // needs downloading.
        EXPECT_TRUE(answers.empty()) << test.what << ": not within the call";
        Run(1);
        EXPECT_EQ(answers, std::vector{test.answer}) << test.what;
        EXPECT_EQ(log.size(), test.logged) << test.what;
    }
}

TEST_F(SaveDataManagerTest, AReloadDropsWhatIsUnderWay) {
    files = {{"a", File(R"({"privacyVersion":1})")}, {"b", File(R"({"privacyVersion":2})")}};
    // Reloads at four points: right after asking, then after the queue has run and one, two or
    // three updates have followed.
    for (int steps = 0; steps < 4; steps++) {
        Ask("a");
        for (int i = 0; i < steps; i++) {
            if (i == 0) MainThread::Run();
            manager.OnUpdate();
        }
        // An answer to "a" that came before the reload is allowed and forgotten here. One that
        // comes later would put a 1 into the list and fail the comparison with {2}.
        answers.clear();
        manager.OnReload();
        Ask("b");
        Run(1);
        EXPECT_EQ(answers, std::vector{2}) << steps;
    }
}
