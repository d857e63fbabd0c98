/*
 * Sends real requests to a local server and checks answers, failures and addresses that are served
 * inside the program. Http::Send returns at once; the work goes on in the background and the
 * handler is called from MainThread::Run. Ask ties this together by running the main thread's
 * queue until the answer has come and no work is left.
 */
#include "platform/base/BackgroundWork.h"
#include "platform/base/Http.h"
#include "platform/base/MainThread.h"
#include "tests/LocalServer.h"

#include <gtest/gtest.h>

#include <chrono>
#include <thread>

namespace {

// Answers each request with its own text; "/503" with that status, "/silent" never.
struct Server : LocalServer {
    Server()
        : LocalServer([](const std::string& request) {
              // The request comes back as the body, so tests can look at the exact text that was
              // sent.
              if (request.find("/silent") != std::string::npos) return Answer{0, "", 300};
              return Answer{request.find("/503") != std::string::npos ? 503 : 200, request};
          }) {}
};

// Sends and lets frames pass until the answer is there.
Http::Answer Ask(Http::Request inRequest) {
    std::optional<Http::Answer> answer;
    Http::Send(std::move(inRequest), [&](const Http::Answer& inAnswer) { answer = inAnswer; });
    EXPECT_FALSE(answer) << "answered inside the call";
    auto end = std::chrono::steady_clock::now() + std::chrono::seconds(20);
    // Waits for the background work as well as the answer, so that nothing from one request runs
    // on into the next. The time limit keeps a lost answer from hanging the test; value() then
    // throws.
    while ((!answer || BackgroundWork::IsUnderWay()) && std::chrono::steady_clock::now() < end) {
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
        MainThread::Run();
    }
    EXPECT_FALSE(BackgroundWork::IsUnderWay());
    return answer.value();
}

}

TEST(HttpThreadTest, GetsAndPosts) {
    Server server;
    // The empty second field means no body, which makes it a GET. With a body it becomes a POST.
    Http::Answer got = Ask({server.Address("/club"), {}, {"X-Authorization: ticket"}});
    EXPECT_EQ(got.status, 200);
    EXPECT_EQ(got.error, "");
    std::string text(AsText(got.body));
    EXPECT_TRUE(text.starts_with("GET /club HTTP/1.1\r\n")) << text;
    EXPECT_NE(text.find("X-Authorization: ticket\r\n"), std::string::npos) << text;

    // The zero in the middle shows that the body goes by its length and isn't cut like a C string.
    Bytes body = {'a', 0, 'b'};
    Http::Answer posted = Ask({server.Address("/events"), body, {"Content-Type: text/plain"}});
    EXPECT_TRUE(AsText(posted.body).starts_with("POST /events HTTP/1.1\r\n"));
    EXPECT_TRUE(AsText(posted.body).ends_with(AsText(body)));
}

TEST(HttpThreadTest, TellsFailuresApart) {
    Server server;
    // The server that gives this address is a temporary and gone after the statement, so the
    // address leads nowhere.
    std::string closed;
    { closed = Server().Address("/"); }

    Http::Answer busy = Ask({server.Address("/503")});
    EXPECT_EQ(busy.status, 503);
    EXPECT_EQ(busy.error, "The server answered with status 503");

    Http::Request silent{server.Address("/silent")};
    silent.timeoutSeconds = 0.1f;
    // A request may go without a handler. It still counts as work under way, and the first Ask
    // below waits for it too.
    Http::Send(silent, nullptr);
    EXPECT_TRUE(BackgroundWork::IsUnderWay());
    // None of these gets an HTTP answer, so the status stays 0 and only the error tells of the
    // failure: a timeout, a closed port, two texts that are no address, and a scheme other than
    // HTTP.
    for (const Http::Request& request :
         {silent, {closed}, {R"({"emblemID":1})"}, {""}, {"file:///etc/hostname"}}) {
        Http::Answer answer = Ask(request);
        EXPECT_EQ(answer.status, 0) << request.address;
        EXPECT_NE(answer.error, "") << request.address;
    }
}

TEST(HttpThreadTest, AnswersSomeAddressesItself) {
    // Applies to addresses that begin with this text. The answer still arrives later, as Ask
    // checks, and a 503 gets the same error text as one from a real server.
    Http::AnswerHere("https://files.local/", [](const Http::Request& inRequest) {
        return Http::Answer{inRequest.body ? 200 : 503, "", inRequest.body.value_or(Bytes())};
    });
    EXPECT_EQ(Ask({"https://files.local/a", Bytes{1}}).body, Bytes{1});
    EXPECT_EQ(Ask({"https://files.local/a"}).error, "The server answered with status 503");
    // The registration is shared by the whole program, so it is taken back here.
    Http::AnswerHere("https://files.local/", nullptr);
}
