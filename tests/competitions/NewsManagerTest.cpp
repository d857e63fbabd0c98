/*
 * Checks that articles appear once the question of their picture is settled, and that reading one
 * is reported a single time. The fixture itself answers addresses that begin with "news:" and
 * counts the requests for each. ParseResult takes the record, the main thread is run until the
 * pictures have come or been given up, and then the list is examined. Reading goes the other way,
 * from ReadNews to a call of the backend.
 */
#include "competitions/NewsManager.h"

#include "competitions/MediaDatabases.h"
#include "platform/base/Http.h"
#include "platform/base/MainThread.h"
#include "platform/draw/Picture.h"
#include "tests/club/ClubFixture.h"

namespace {

class NewsManagerTest : public ClubTest {
protected:
    NewsManagerTest() {
        MakeTeam({});
        auto icons = std::make_shared<NewsIconDatabase>();
        icons->banners = {"shipped"};
        app.databases->newsIconDatabase.Set(icons);
        // An error without a status stands for a lost connection and is tried again, while a 404
        // is final. "news:late" fails twice and delivers at the third request, "news:dead" never
        // does. The body is a real PNG of one pixel, so that it can be decoded.
        Http::AnswerHere("news:", [this](const Http::Request& request) {
            int tries = ++asked[request.address];
            if (request.address == "news:missing") return Http::Answer{.status = 404, .error = "Not found"};
            if (request.address == "news:dead" || tries < 3) return Http::Answer{.error = "No connection"};
            return Http::Answer{.status = 200, .body = EncodePng({1, 1, {0xFF0000FF}})};
        });
    }
    // The handler holds this, so it has to be removed before the fixture is gone.
    ~NewsManagerTest() override { Http::AnswerHere("news:", nullptr); }

    std::map<std::string, int> asked;
};

TEST_F(NewsManagerTest, AnArticleComesWithItsPicture) {
    auto record = std::make_shared<NewsUserData>();
    auto add = [&](const char* id, const char* banner, const char* address) {
        NewsDataEntry& entry = record->news.emplace_back();
        entry.newsID = id;
        entry.banner = banner;
        entry.imageURL = address;
    };
    add("plain", "", "");
    add("shipped", "shipped", "news:late"); // the picture ships with the game, so the address isn't needed
    add("late", "", "news:late");
    add("missing", "", "news:missing");
    add("dead", "", "news:dead");

    NewsManager& news = *game.newsManager;
    news.ParseResult(record);
    EXPECT_EQ(news.GetNews().size(), 2u) << "the others wait for their pictures";
    // Twenty turns leave room for the longest case, the six tries of "news:dead".
    for (int i = 0; i < 20; i++)
        MainThread::Run();
    ASSERT_EQ(news.GetNews().size(), 5u);
    // An article whose picture can't be had still appears, with an empty picture name.
    const struct {
        const char *id, *picture;
    } cases[] = {{"plain", ""}, {"shipped", "shipped"}, {"late", "news late"}, {"missing", ""}, {"dead", ""}};
    for (auto& [id, picture] : cases)
        EXPECT_EQ(news.Find(id)->image.Name(), picture) << id;
    EXPECT_EQ(asked["news:late"], 3);
    EXPECT_EQ(asked["news:missing"], 1);
    EXPECT_EQ(asked["news:dead"], 6);
}

TEST_F(NewsManagerTest, WhatHasBeenReadIsNotNewAgainTomorrow) {
    std::string told;
    backend.onExecuteFunction = [&](const ExecuteFunctionRequest& inRequest) {
        // Names and parameters of the calls are joined in one string, so a second report, or any
        // other call, would spoil the comparison at the end.
        told += inRequest.functionName + inRequest.functionParameter;
        return ExecuteFunctionResult{"{}"};
    };
    auto record = std::make_shared<NewsUserData>();
    NewsDataEntry& entry = record->news.emplace_back();
    entry.newsID = "plain";
    entry.isNew = true;
    game.newsManager->ParseResult(record);
    for (int i = 0; i < 2; i++)
        game.newsManager->ReadNews("plain");
    Frames(2);
    EXPECT_EQ(game.newsManager->GetLatestNewsCount(), 0);
    EXPECT_EQ(told, R"(RequestReadNews{"newsID":"plain","version":"2024.1.0"})");
}

}
