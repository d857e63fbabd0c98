/*
 * Checks how calls of cloud functions are queued, limited, repeated and answered. The fixture's
 * handler notes the name and game time of each call that reaches the backend and then runs a
 * replaceable answer, which returns text or throws. What comes back to the caller lands in two
 * lists, one for results and one for errors. Calls wait in a queue until frames run, so a test
 * first asks, then lets time pass, then counts.
 */
#include "backend/PlayfabFunctionUtilities.h"

#include "backend/AzureFunction.h"
#include "backend/contract/AccountFunctions.h"
#include "tests/backend/BackendFixture.h"

#include <gmock/gmock.h>

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using Priority = PlayfabFunctionUtilities::Priority;

namespace {

class PlayfabFunctionUtilitiesTest : public BackendFixture {
protected:
    PlayfabFunctionUtilitiesTest() {
        // The time is noted before the answer can throw, so failed tries are counted too. The
        // answer is looked up at each call, which lets a test replace it between tries.
        backend.onExecuteFunction = [this](const ExecuteFunctionRequest& request) {
            sent.push_back(request.functionName);
            sentAt.push_back(Clock::GameSeconds());
            return answer();
        };
    }
    // Cuts off the fraction that the length of a frame adds: calls at 2.0 and 3.03 seconds give 1.
    // Fewer than two times give an empty list.
    static std::vector<int> WholeSecondsBetween(const std::vector<double>& inTimes) {
        std::vector<int> seconds;
        for (size_t i = 1; i < inTimes.size(); i++)
            seconds.push_back(static_cast<int>(inTimes[i] - inTimes[i - 1]));
        return seconds;
    }
    // Passes both callbacks, so errors end in the list here and not with the player.
    void Call(AzureFunction inFunction, Priority inPriority = Priority::Normal) {
        PlayfabFunctionUtilities::Execute(
            inFunction,
            [this](const ExecuteFunctionResult& result) { results.push_back(result.functionResult); },
            [this](const PlayFabError& error) { errors.push_back(error); }, inPriority);
    }

    std::function<ExecuteFunctionResult()> answer = [] { return ExecuteFunctionResult{"{}"}; };
    std::vector<std::string> sent;
    std::vector<double> sentAt;
    std::vector<std::string> results;
    std::vector<PlayFabError> errors;
};

}

// The version travels twice: as a postfix of the function's name and, without the underscore, as a
// property of the parameters. A call without a record still sends the version.
TEST_F(PlayfabFunctionUtilitiesTest, SendsTheRecordAndTheVersion) {
    std::vector<std::string> parameters;
    backend.onExecuteFunction = [&](const ExecuteFunctionRequest& request) {
        sent.push_back(request.functionName);
        parameters.push_back(request.functionParameter);
        return ExecuteFunctionResult{"null"};
    };
    PlayfabFunctionUtilities::services.functionPostfix = [] { return "_2024.1.0"; };
    PlayFabInterfaces::RequestSendPushNotification request;
    request.type = PushType::MatchInvite;
    request.header = "Come";
    PlayfabFunctionUtilities::Execute(AzureFunction::SendPushNotification, request, nullptr);
    PlayfabFunctionUtilities::Execute(AzureFunction::OnSeasonStart, nullptr);
    Frames(2);
    EXPECT_THAT(sent, ElementsAre("SendPushNotification_2024.1.0", "OnSeasonStart_2024.1.0"));
    // Enum values go out by name, and fields that weren't set are sent as empty text instead of
    // being left out.
    EXPECT_THAT(parameters, ElementsAre(R"({"type":"MatchInvite","header":"Come","description":"",)"
                                        R"("targetPlayfabID":"","contentJson":"","version":"2024.1.0"})",
                                        R"({"version":"2024.1.0"})"));
}

// Twelve calls against a limit of ten: two stay in the queue until the first ten are more than 15
// seconds old.
TEST_F(PlayfabFunctionUtilitiesTest, TenCallsIn15Seconds) {
    for (int i = 0; i < 12; i++)
        Call(AzureFunction::GetNewsData);
    EXPECT_TRUE(sent.empty());
    Frames(2);
    EXPECT_EQ(sent.size(), 10u);
    EXPECT_THAT(log, Contains(HasSubstr("PlayFab Limit Hit: 22 in the last 15 seconds")));
    // 149 frames of 0.1 seconds make 14.9, just inside the window. The three frames after them
    // bring it to 15.2, and the last two calls go out.
    Frames(149, 0.1);
    EXPECT_EQ(sent.size(), 10u);
    Frames(3, 0.1);
    EXPECT_EQ(sent.size(), 12u);
    auto said = [](const std::string& line) { return line.find("Limit Hit: 12") != line.npos; };
    // The queue is held up for about 150 frames, but the message must not be repeated in each of
    // them.
    EXPECT_EQ(std::ranges::count_if(log, said), 1);
}

// The order of asking is the reverse of the order of importance. The first ten places go to the
// high call and nine normal ones, which leaves one normal call and the low one for the next
// window.
TEST_F(PlayfabFunctionUtilitiesTest, HighGoesAtOnceLowWaits) {
    Call(AzureFunction::GetLegendsUserData, Priority::Low);
    for (int i = 0; i < 10; i++)
        Call(AzureFunction::GetNewsData);
    Call(AzureFunction::GetScoutingUserData, Priority::High);
    Frames(2);
    ASSERT_EQ(sent.size(), 10u);
    EXPECT_EQ(sent.front(), "GetScoutingUserData");
    // Longer than the window of 15 seconds, so there is room again.
    Wait(16);
    ASSERT_EQ(sent.size(), 12u);
    EXPECT_THAT(std::vector(sent.end() - 2, sent.end()), ElementsAre("GetNewsData", "GetLegendsUserData"));
}

// The pause grows by a second after each failure. Ten pauses from 1 to 10 seconds add up to 55, so
// 70 seconds are enough for all 11 tries, and the caller hears of the error once, after the last.
TEST_F(PlayfabFunctionUtilitiesTest, AsksAgainAfterFailuresThatPass) {
    answer = []() -> ExecuteFunctionResult { throw PlayFabError{PlayFabErrorCode::ServiceUnavailable}; };
    Call(AzureFunction::OnMatchEnd);
    Frames(3);
    EXPECT_TRUE(PlayfabFunctionUtilities::noConnection);
    Wait(70);
    EXPECT_THAT(WholeSecondsBetween(sentAt), ElementsAre(1, 2, 3, 4, 5, 6, 7, 8, 9, 10));
    ASSERT_EQ(errors.size(), 1u);
    EXPECT_EQ(errors[0].code, PlayFabErrorCode::ServiceUnavailable);

    answer = []() -> ExecuteFunctionResult { throw PlayFabError{PlayFabErrorCode::NotAuthenticated}; };
    Call(AzureFunction::OnMatchEnd);
    Wait(30);
    // The 11 tries from before and a single new one: this error wouldn't go away by asking again.
    EXPECT_EQ(sent.size(), 12u);
    EXPECT_EQ(errors.size(), 2u);
    // A refusal is still an answer from the backend, so the connection counts as restored.
    EXPECT_FALSE(PlayfabFunctionUtilities::noConnection);
}

TEST_F(PlayfabFunctionUtilitiesTest, ErrorsInsideAnswers) {
    using enum PlayFabErrorCode;
    // A call can succeed and still carry an error in its text. It counts as one if the answer has
    // an errorMessage property at the top or isn't JSON; the same word as a value, or inside a
    // name, doesn't. Without a known code the error is taken for ServiceUnavailable and so is
    // tried 11 times.
    const struct {
        const char* what;
        const char* answer;
        PlayFabErrorCode code; // Success: no error
        int tries;
        const char* message = "";
    } cases[] = {
        {"a plain answer", R"({"success":true})", Success, 1},
        {"a club of that name", R"({"teamUserData":{"name":"errorMessage"}})", Success, 1},
        {"an invitation that was refused", R"({"error":"errorMessage","newEntryIndex":-1})", Success, 1},
        {"a named code", R"({"errorMessage":"ConcurrentEditError"})", ConcurrentEditError, 11,
         "ConcurrentEditError"},
        {"without a code", R"({"errorMessage":"Oh"})", ServiceUnavailable, 11, "Oh"},
        {"a code by number", R"({"code":401,"error":1074,"errorMessage":"Who?"})", NotAuthenticated, 1,
         "Who?"},
        {"no JSON", "errorMessage: out of order", ServiceUnavailable, 11, "errorMessage: out of order"},
    };
    for (auto& test : cases) {
        SCOPED_TRACE(test.what);
        sent.clear();
        errors.clear();
        results.clear();
        answer = [&] { return ExecuteFunctionResult{test.answer}; };
        Call(AzureFunction::OnMatchEnd);
        // Has to outlast the 55 seconds of pauses, or tries of this case would be counted in the
        // next.
        Wait(70);
        EXPECT_EQ(sent.size(), static_cast<size_t>(test.tries));
        EXPECT_EQ(results.size(), test.code == Success ? 1u : 0u);
        ASSERT_EQ(errors.size(), test.code == Success ? 0u : 1u);
        if (errors.empty()) continue;
        EXPECT_EQ(errors[0].code, test.code);
        EXPECT_EQ(errors[0].message, test.message);
    }

    // The message is empty, but its presence makes this an error. The number in "error" gives the
    // code, while "code" and "status" fill the HTTP fields. The report has a line for each detail,
    // so two under one name give two lines.
    answer = [] {
        return ExecuteFunctionResult{
            R"({"code":403,"status":"Forbidden","error":1074,"errorMessage":"","errorDetails":{"Name":["short","rude"]}})"};
    };
    errors.clear();
    Call(AzureFunction::OnMatchEnd);
    Frames(3);
    ASSERT_EQ(errors.size(), 1u);
    EXPECT_EQ(errors[0].httpCode, 403);
    EXPECT_EQ(errors[0].httpStatus, "Forbidden");
    EXPECT_EQ(errors[0].Report(), "\nName: short\nName: rude");
}

// An answer that arrives after a reload belongs to a game state that is gone, so it is dropped.
// Calls made after the reload are answered as usual.
TEST_F(PlayfabFunctionUtilitiesTest, AReloadDropsWhatWasAskedBefore) {
    bool isReloading = false;
    int reloads = 0;
    PlayfabFunctionUtilities::services.isReloading = [&] { return isReloading; };
    PlayfabFunctionUtilities::services.reloadCount = [&] { return reloads; };
    // The three steps of a reload: the flag, the count that tells old calls from new ones, and the
    // emptied queue.
    auto reload = [&] {
        isReloading = true;
        reloads++;
        PlayfabFunctionUtilities::ClearRequests();
    };

    Call(AzureFunction::GetNewsData);
    Frames(1); // sent, but not answered
    Call(AzureFunction::GetNewsData);
    reload(); // the second call is never sent
    Frames(1);
    isReloading = false;
    Frames(2);
    EXPECT_EQ(sent.size(), 1u);
    EXPECT_TRUE(results.empty());
    EXPECT_THAT(log, Contains(HasSubstr("Ignoring callback as the game reloaded.")));

    Call(AzureFunction::GetNewsData);
    Frames(2);
    EXPECT_EQ(results.size(), 1u);

    // Errors still reach the caller.
    answer = []() -> ExecuteFunctionResult { throw PlayFabError{PlayFabErrorCode::NotAuthenticated}; };
    Call(AzureFunction::GetNewsData);
    Frames(1);
    // The call is already on its way, so emptying the queue doesn't stop it, and its error arrives
    // in the next frame.
    reload();
    Frames(1);
    EXPECT_EQ(errors.size(), 1u);
}

TEST_F(PlayfabFunctionUtilitiesTest, ThePlayerIsToldOfWhatNobodyDealsWith) {
    answer = []() -> ExecuteFunctionResult {
        throw PlayFabError{PlayFabErrorCode::NotAuthenticated, "Who?"};
    };
    // No callback for errors is given, so the error is shown to the player and logged.
    PlayfabFunctionUtilities::Execute(AzureFunction::GetNewsData, nullptr);
    Frames(2);
    EXPECT_THAT(shownErrors, ElementsAre(PlayFabErrorCode::NotAuthenticated));
    EXPECT_THAT(log, Contains(HasSubstr("[handled] NotAuthenticated : Who?")));
}

// Profiles have a retry of their own: even InvalidAccount is asked again, after 1, 2 and 3
// seconds. Two failures therefore mean three requests; with nine, the fourth request is the last
// and the error goes to the caller.
TEST_F(PlayfabFunctionUtilitiesTest, AsksForAProfileFourTimes) {
    std::vector<double> askedAt;
    size_t failures = 2;
    backend.onGetPlayerProfile = [&](const GetPlayerProfileRequest& request) -> PlayerProfileModel {
        askedAt.push_back(Clock::GameSeconds());
        // The request at hand is already in the list, so with two failures the third one succeeds.
        if (askedAt.size() <= failures) throw PlayFabError{PlayFabErrorCode::InvalidAccount};
        return {.playfabID = request.playfabID};
    };
    std::string found;
    auto ask = [&] {
        askedAt.clear();
        PlayfabFunctionUtilities::GetPlayerProfile(
            {.playfabID = "AB"}, [&](const PlayerProfileModel& profile) { found = profile.playfabID; },
            [&](const PlayFabError& error) { errors.push_back(error); });
        Wait(10);
    };
    ask();
    EXPECT_EQ(found, "AB");
    EXPECT_THAT(WholeSecondsBetween(askedAt), ElementsAre(1, 2));
    EXPECT_TRUE(errors.empty());
    failures = 9;
    ask();
    EXPECT_THAT(WholeSecondsBetween(askedAt), ElementsAre(1, 2, 3));
    EXPECT_EQ(errors.size(), 1u);
}
