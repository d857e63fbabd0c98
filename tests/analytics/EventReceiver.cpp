/*
 * Plays the receiving end of the analytics connection for the tests. OnRequest stores raw requests
 * under mLock, together with the answer to give. Nothing is judged there: TakeRequests later moves
 * the stored requests out, sorts them by path into logs, health counters and packages, and has
 * each package checked against the table of event types. Since the getters for contents and Forget
 * are what call TakeRequests, a bad package fails the test at such a call and not at the moment it
 * arrives.
 */
#include "tests/analytics/EventReceiver.h"

#include "platform/base/Bytes.h"
#include "platform/base/Text.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <cstdlib>
#include <fmt/format.h>

namespace {

// The members of each type of event: the kind of value, "!" if it is required, and a text's maximum length.
struct EventType {
    std::string_view name;
    // Pieces are separated by spaces. "result:text!256" is a required text of at most 256
    // characters, "country:text10" an optional one of at most 10, and a text without digits has no
    // limit.
    std::string_view members;
};
// Names are compared exactly, upper case included. Neighbouring string literals are joined by the
// compiler, so a line that is continued has to end with a space, or two members would run together
// into one.
constexpr EventType eventTypes[] = {
    {"card_pack_opening",
     "result:text!256 type:text!256 video_watched_after_opening:flag video_watched_at_start:flag"},
    {"client_init",
     "advertising_tracking_enabled:flag bundle_id:text client_game_version:text client_module_version:text "
     "device_architecture:text device_display_height:number device_display_width:number device_id:text "
     "device_language:text device_name:text device_nr_cores:whole device_ram:whole device_type:text "
     "game_version:text256 os_version:text timezone:text vendor_id:text"},
    {"client_init_extended", "notification_id:text256 notifications_enabled:flag"},
    {"competition_end", "level_id:text!256 max_progression:text!256"},
    {"daily_footballer_deal", "footballer_id:whole!"},
    {"external_id_update", "id:text!256 type:text!50"},
    {"free_deal", ""},
    {"friend_referal_accepted", "via_referal:flag!"},
    {"FTUE_tracker", "metadata:text!10000"},
    {"init", "ab_test_name:text256 country:text10 game_version:text256 login_type:text!50 platform:text "
             "variant:text256"},
    {"league_end", "level_id:text!256 rank:whole!"},
    {"match", "duration:whole! half_time_team_talk:texts home_away:text256 level:text!256 level_id:text!256 "
              "match_id:text!256 match_number:whole! metadata:text10000 opposition_playing_eleven:texts "
              "playing_eleven:texts playing_eleven_fitness_end:texts playing_eleven_fitness_start:texts "
              "result:text256 type:text!256"},
    {"match_formation", "formation:text256 is_start:flag match_id:text!256"},
    {"match_goals", "match_id:text!256 user:flag!"},
    {"match_mentality", "is_start:flag! match_id:text!256 mentality:text!256 mentality_id:text!256"},
    {"match_play_style", "is_start:flag! match_id:text!256 play_style:text!256"},
    {"notification_interacted", "notification_id:text!256"},
    {"notification_sent", "category:text!256 notification_id:text!256"},
    {"notifications_enabled", "enable_type:text!256 enabled:flag!"},
    {"player_release", "player_id:whole!"},
    {"player_scouting", "player_id:whole!"},
    {"player_training", "player_id:whole!"},
    {"player_upgrade", "player_id:whole!"},
    {"privacy_policy_consent", "click_result:text50 context:text!256 step:text!50"},
    {"prize_shot", "prize_shot_type:text!256 reward_type:text!256 reward_value:text!1000"},
    {"session", "session_length:whole!"},
    {"special_offers", "type:text!256"},
    {"stadium", "cladding_id:number! hidden:flag level:number! name:text!256 piece_type:text!256 "
                "roof_id:number seating_id:number! stadium_type:text!256 style:number!"},
    {"tutorial_steps", "step_name:text!256 step_number:whole!"},
    {"video_deal", "video_id:text! video_sequence:whole"},
    {"video_ad_funnel",
     "request_id:text! mediator:text! step:text! ad_unit_id:text! tech_version:text! placement_name:text "
     "failure_reason:text network:text"},
    {"virtual_currency_earning", "currency_amount:number! currency_name:text!256 hc_balance:whole! "
                                 "product_family:text!256 product_id:text!256 sc_balance:whole!"},
    {"virtual_currency_purchase", "currency_amount:whole! currency_name:text!50 hc_balance:whole! "
                                  "product_family:text!256 product_id:text!256 sc_balance:whole!"},
};

// Kinds are recognised by how they start, because "!" and a length may follow. A failed ASSERT
// leaves just this function; CheckEvent then goes on with its next member.
void CheckValue(const Json& inValue, std::string_view inKind) {
    using Kind = Json::Kind;
    // Has to come before "text", which "texts" starts with too; the other way round, a list would
    // be checked as a single text.
    if (inKind.starts_with("texts")) {
        ASSERT_EQ(inValue.GetKind(), Kind::Array);
        for (const Json& item : inValue.Items())
            EXPECT_EQ(item.GetKind(), Kind::Text);
    } else if (inKind.starts_with("text")) {
        ASSERT_EQ(inValue.GetKind(), Kind::Text);
        size_t digits = inKind.find_first_of("0123456789");
        if (digits != inKind.npos) {
            // strtoul stops at the first character that is no digit. That works because inKind
            // reaches to the end of a std::string, whose closing null ends the number: in
            // "text!256" digits is 5 and 256 is read.
            EXPECT_LE(Text::Length(inValue.Text()), std::strtoul(inKind.data() + digits, nullptr, 10));
        }
    } else if (inKind.starts_with("flag")) {
        EXPECT_EQ(inValue.GetKind(), Kind::Bool);
    } else {
        // A "whole" has to be an Int, while a "number" may be either, since a value such as 3 is
        // written without a fraction.
        EXPECT_TRUE(inValue.GetKind() == Kind::Int ||
                    (inKind.starts_with("number") && inValue.GetKind() == Kind::Double));
    }
}

// Checks both ways: the table's members against the event, then the event's members against the
// table. inSent is the package's own timestamp, in the same unit as the event's.
void CheckEvent(const std::string& inType, const Json& inEvent, int64_t inSent) {
    SCOPED_TRACE(inType + inEvent.ToText());
    auto type = std::ranges::find(eventTypes, inType, &EventType::name);
    // Has to be an ASSERT: the next lines read through type, which would point past the table for
    // an unknown event.
    ASSERT_NE(type, std::end(eventTypes));
    // Each event carries these two besides its own members, so they are known from the start and
    // not listed in the table.
    std::vector<std::string> known = {"timestamp", "event_age"};
    for (const std::string& member : Text::Split(type->members, " ", Text::Pieces::NotEmpty)) {
        // For "level:text!256" colon is 5, which gives the name "level" and the kind "text!256".
        size_t colon = member.find(':');
        known.push_back(member.substr(0, colon));
        SCOPED_TRACE(member);
        if (const Json* value = inEvent.Find(known.back()))
            CheckValue(*value, std::string_view(member).substr(colon + 1));
        else
            EXPECT_EQ(member.find('!'), member.npos) << "is missing";
    }
    // A member that the table doesn't list is a fault as well, so a new field in an event needs an
    // entry there.
    for (const Json::Member& member : inEvent.Members())
        EXPECT_TRUE(std::ranges::count(known, member.name)) << member.name;
    // Both are whole milliseconds.
    int64_t age = inEvent.Find("event_age")->Whole(), created = inEvent.Find("timestamp")->Whole();
    // An event created at 2000 and sent at 5000 may have an age of 2999 to 3001. If the clock was
    // set back and the event seems to come from the future, its age has to be 0, give or take the
    // same millisecond.
    EXPECT_NEAR(static_cast<double>(age), static_cast<double>(std::max<int64_t>(inSent - created, 0)), 1);
}

// Uses EXPECT throughout, as ASSERT can't be used in a function that returns a value. The package
// is therefore returned, and kept, even if a check has failed.
Json CheckPackage(std::string_view inHead, std::string_view inBody) {
    auto expectHeader = [&](std::string_view name, std::string_view value) {
        // The line ends on both sides make sure that a whole header matches and not part of a
        // longer one. For the last header this needs the line end that TakeRequests leaves in the
        // head.
        std::string line = fmt::format("\r\n{}: {}\r\n", name, value);
        EXPECT_NE(inHead.find(line), inHead.npos) << line << " in " << inHead;
    };
    expectHeader("Accept", "application/json");
    expectHeader("Content-Type", "text/plain; charset=utf-8");
    expectHeader("apikey", EventReceiver::apiKey);
    // Computed over the body exactly as it arrived; formatting the parsed package again could
    // change bytes and with them the checksum.
    expectHeader("checksum", Base64(HmacSha1(AsBytes(EventReceiver::hmacKey), AsBytes(inBody))));
    EXPECT_TRUE(std::ranges::all_of(inBody, [](char letter) { return letter >= ' ' && letter <= '~'; }));

    Json package = Json::Parse(inBody);
    const Json& globals = *package.Find("global_parameters");
    int64_t sent = globals.Find("timestamp")->Whole();
    for (const char* name : {"version", "user_id", "session_id"})
        EXPECT_EQ(globals.Find(name)->GetKind(), Json::Kind::Text) << name;
    // Counts over all types together: 12 sessions and 9 matches would be 21 events and one too
    // many.
    size_t count = 0;
    for (const Json::Member& type : package.Find("events")->Members())
        for (const Json& event : type.value.Items()) {
            CheckEvent(type.name, event, sent);
            count++;
        }
    EXPECT_GE(count, 1);
    EXPECT_LE(count, 20);
    return package;
}

}

void EventReceiver::AnswerWith(LocalServer::Answer inAnswer) {
    std::lock_guard guard(mLock);
    mAnswer = std::move(inAnswer);
}

// Called for each request by mServer, on its thread. The answer is copied while the lock is still
// held, so AnswerWith can't change it halfway.
LocalServer::Answer EventReceiver::OnRequest(const std::string& inRequest) {
    std::lock_guard guard(mLock);
    mRequestCount++;
    // Any status from 200 to 299 counts as taken, so 204 keeps the request, while 0, 400 or 503
    // just raises the count.
    if (mAnswer.status / 100 == 2) mRequests.push_back(inRequest);
    return mAnswer;
}

int EventReceiver::RequestCount() {
    std::lock_guard guard(mLock);
    return mRequestCount;
}

void EventReceiver::TakeRequests() {
    std::vector<std::string> requests;
    {
        // Held for the swap alone, so that the server can go on answering while the requests are
        // parsed and checked.
        std::lock_guard guard(mLock);
        requests.swap(mRequests);
    }
    for (const std::string& request : requests) {
        size_t end = request.find("\r\n\r\n");
        // If the blank line is found at 100, the head is the first 102 bytes, with the last
        // header's line end, and the body starts at 104.
        std::string_view head(request.data(), end + 2), body = std::string_view(request).substr(end + 4);
        // The space after the path keeps longer paths from matching. Whatever has neither path is
        // taken for a package and has to pass its checks.
        if (head.starts_with("POST /v2/track "))
            mLogs.emplace_back(body);
        else if (head.starts_with("POST /client_metrics "))
            mHealthCounters.emplace_back(body);
        else
            mPackages.push_back(CheckPackage(head, body));
    }
}

// The reference is to the member itself, which later calls extend and Forget empties, so don't
// hold on to its elements across such calls.
const std::vector<Json>& EventReceiver::Packages() {
    TakeRequests();
    return mPackages;
}

std::vector<std::string> EventReceiver::Events() {
    std::vector<std::string> events;
    for (const Json& package : Packages())
        for (const Json::Member& type : package.Find("events")->Members())
            for (const Json& event : type.value.Items()) {
                Json::Object members = event.Members();
                // Relies on the timestamp and the age being the first two members.
                // {"timestamp":7,"event_age":0,"session_length":12} becomes
                // session{"session_length":12}.
                members.erase(members.begin(), members.begin() + 2);
                events.push_back(type.name + Json(std::move(members)).ToText());
            }
    return events;
}

std::vector<std::string> EventReceiver::Logs() {
    TakeRequests();
    return mLogs;
}

std::vector<std::string> EventReceiver::HealthCounters() {
    TakeRequests();
    return mHealthCounters;
}

void EventReceiver::Forget() {
    // Requests that are still waiting are taken first, so they are checked as well and don't turn
    // up after the clearing. The answer and the request count stay as they are.
    TakeRequests();
    mPackages.clear();
    mLogs.clear();
    mHealthCounters.clear();
}
