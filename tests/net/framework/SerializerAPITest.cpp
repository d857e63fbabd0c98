/*
 * Pins down the exact bytes of two message formats and the input they refuse. SerializerAPI starts
 * with a count of missing values and their places, then writes the fields, a derived class's
 * before its base's; it throws on failure. NetShared::Serializer has no such list at the front and
 * reports failure through its result. Compare checks writing and reading against a table of bytes,
 * Refuse that reading throws. A change to an expected table is a change to what the other end has
 * to understand.
 */
#include "net/framework/SerializerAPI.h"

#include "net/framework/Serializer.h"
#include "net/framework/VAVException.h"
#include "net/framework/WireTexts.h"
#include "tests/LogLines.h"
#include "tests/net/framework/Hex.h"

#include <gtest/gtest.h>

namespace {

// Far doesn't fit into a signed 16-bit number and is there to be refused; the others are written
// as two bytes.
ENUM(Check, None, LobbyReady, MatchIntroReady, HalfTimeStart, HalfTimeReady, MatchComplete, Far = 40000)

// The text may be missing. A derived class's own fields come first.
struct Message {
    std::optional<std::string> message;
    RECORD(Message, message)
};
struct ReadyCheck : Message {
    Check readyFor = Check::None;
    DERIVED_RECORD(ReadyCheck, Message, readyFor)
};
struct Order {
    Check type = Check::None;
    Bytes payload;
    RECORD(Order, type, payload)
};
struct Orders : Message {
    std::vector<Order> orders;
    DERIVED_RECORD(Orders, Message, orders)
};
struct Plain {
    bool yes = false;
    int8_t i8 = 0;
    uint8_t u8 = 0;
    int16_t i16 = 0;
    uint16_t u16 = 0;
    int32_t i32 = 0;
    uint32_t u32 = 0;
    int64_t i64 = 0;
    uint64_t u64 = 0;
    float f = 0;
    double d = 0;
    DateTime date;
    std::string text;
    RECORD(Plain, yes, i8, u8, i16, u16, i32, u32, i64, u64, f, d, date, text)
};
struct Lists {
    std::vector<int16_t> numbers;
    std::vector<std::shared_ptr<std::string>> texts;
    std::map<std::string, int32_t> map;
    std::shared_ptr<Order> order;
    std::array<float, 1> array{};
    RECORD(Lists, numbers, texts, map, order, array)
};
// Each link holds nothing but the next, so a link that isn't missing takes no bytes. Four zero
// bytes, nothing missing, would thus describe an endless chain.
struct Chain {
    std::shared_ptr<Chain> next;
    RECORD(Chain, next)
};
struct ListInList {
    std::vector<std::vector<int32_t>> lists = {{1}};
    RECORD(ListInList, lists)
};
struct Letters {
    SerializerCharsetISO_8859_1 narrow;
    std::vector<SerializerChar> units;
    RECORD(Letters, narrow, units)
};
struct Simple : Message {
    Check check = Check::None;
    SerializerChar letter;
    std::vector<int16_t> numbers;
    std::shared_ptr<Simple> next;
    DERIVED_RECORD(Simple, Message, check, letter, numbers, next)
};
RECORD_TYPE(Letters)
RECORD_TYPE(Simple)
RECORD_TYPE(Message)
RECORD_TYPE(ReadyCheck)
RECORD_TYPE(Order)
RECORD_TYPE(Orders)
RECORD_TYPE(Plain)
RECORD_TYPE(Lists)
RECORD_TYPE(Chain)
RECORD_TYPE(ListInList)

// Expects the record to be written as these bytes, and a record read from them to be written the same way.
template <class T> void Compare(const T& inRecord, std::string_view inBytes) {
    auto written = [](const T& record) {
        Bytes bytes;
        SerializerAPI::Serialize(record, bytes);
        return ToHex(bytes);
    };
    // The expected text goes through FromHex and back so that bars and spacing don't matter.
    EXPECT_EQ(written(inRecord), ToHex(FromHex(inBytes)));
    T read = inRecord; // every field is replaced
    SerializerAPI::Deserialize(read, FromHex(inBytes));
    EXPECT_EQ(written(read), ToHex(FromHex(inBytes)));
}

template <class T> void Refuse(std::string_view inBytes) {
    T record;
    EXPECT_THROW(SerializerAPI::Deserialize(record, FromHex(inBytes)), VAVException) << inBytes;
}

}

TEST(SerializerAPITest, WritesEachKindOfFieldAsGiven) {
    ReadyCheck ready;
    ready.readyFor = Check::LobbyReady;
    // One value is missing, and it is number 2: numbers start at 1, and readyFor comes before the
    // base's message.
    Compare(ready, "01 00 00 00 | 02 00 | 01 00");
    ready.readyFor = Check::MatchComplete;
    ready.message = "ok";
    Compare(ready, "00 00 00 00 | 05 00 | 02 00 00 00 6F 6B");
    // An empty text is not a missing one: it is written with length 0 and isn't in the list.
    ready.message = "";
    Compare(ready, "00 00 00 00 | 05 00 | 00 00 00 00");

    Orders orders;
    orders.orders = {{Check::MatchIntroReady, {0xAA, 0xBB, 0xCC}}};
    // The list is value 1, its order 2, the type 3, the payload as a whole 4, and so the missing
    // message is 5. With no orders, as below, it is 2.
    Compare(orders, "01 00 00 00 | 05 00 | 01 00 00 00 | 02 00 | 03 00 00 00 AA BB CC");
    Compare(Orders(), "01 00 00 00 | 02 00 | 00 00 00 00");

    // Numbers are written with the lowest byte first, and a text's length counts UTF-8 bytes: one
    // letter here, but length 2.
    Compare(
        Plain{true, -2, 200, -2, 0xFFFE, -2, 0xFFFF'FFFE, -2, 1, 1, -2, DateTime(258), "é"},
        "00 00 00 00 | 01 | FE | C8 | FE FF | FE FF | FE FF FF FF | FE FF FF FF | FE FF FF FF FF FF FF FF |"
        "01 00 00 00 00 00 00 00 | 00 00 80 3F | 00 00 00 00 00 00 00 C0 | 01 00 02 01 00 00 00 00 00 00 |"
        "02 00 00 00 C3 A9");
    // Values 1 to 3 are the list of numbers and its elements, 4 the list of texts, 5 to 7 its elements, 8 to
    // 12 the map with its pairs, 13 the order.
    Compare(Lists{{1, 2},
                  {nullptr, std::make_shared<std::string>("x"), nullptr},
                  {{"a", 1}, {"b", 2}},
                  nullptr,
                  {1}},
            "03 00 00 00 | 05 00 07 00 0D 00 | 02 00 00 00 01 00 02 00 | 03 00 00 00 | 01 00 00 00 78 |"
            "02 00 00 00 01 00 00 00 61 01 00 00 00 01 00 00 00 62 02 00 00 00 | 01 00 00 00 00 00 80 3F");
}

TEST(SerializerAPITest, ListsMapsAndValuesStandAlone) {
    auto pass = []<class T>(const T& value, size_t size) {
        Bytes bytes;
        SerializerAPI::Serialize(value, bytes);
        EXPECT_EQ(bytes.size(), size);
        T copy{};
        SerializerAPI::Deserialize(copy, bytes);
        EXPECT_EQ(copy, value);
    };
    pass(int32_t(7), 8); // the first 4 bytes count the missing values
    pass(std::string("goal"), 12);
    pass(std::vector<int32_t>{1, 2, 3}, 20);
    // 4 for the missing values, 4 for the count of pairs, then 4 + 4 + 1 for the first pair and 4
    // + 4 + 0 for the second: 25.
    pass(std::map<int32_t, std::string>{{1, "a"}, {2, ""}}, 25);
}

TEST(SerializerAPITest, RefusesWhatNobodyCanHaveWritten) {
    Refuse<Message>("");
    Refuse<Message>("FF FF FF FF");                      // missing values: a negative number
    Refuse<Message>("FF FF FF 7F 01 00");                // more missing values than there are bytes
    Refuse<Message>("00 00 00 00 | 05 00 00 00 6F");     // a text longer than the rest
    Refuse<Message>("00 00 00 00 | FF FF FF FF");        // a text of negative length
    Refuse<Lists>("00 00 00 00 | FF FF FF 7F 01 00");    // two thousand million numbers
    Refuse<Lists>("00 00 00 00 | 00 00 00 80 01 00");    // a negative count of numbers
    Refuse<Lists>("00 00 00 00 | 03 00 00 00 01 00 02"); // cut off
    Refuse<Plain>("01 00 00 00 | 01 00 | 00 00");        // a number can't be missing
    Refuse<Lists>(
        "00 00 00 00 | 00 00 00 00 | 00 00 00 00 | 02 00 00 00 | 00 00 00 00 01 00 00 00 | 00 00 00 00 01"
        "00 00 00"); // the same key twice
    Refuse<Lists>(
        "01 00 00 00 | 04 00 | 00 00 00 00 | 00 00 00 00 | 00 00 00 00 | 02 00 00 00 00 00 80 3F 00 00 80"
        "3F");                    // more than the array holds
    Refuse<Chain>("00 00 00 00"); // a chain without an end

    Bytes bytes;
    ReadyCheck ready;
    ready.readyFor = Check::Far;
    EXPECT_THROW(SerializerAPI::Serialize(ready, bytes), VAVException);
    EXPECT_THROW(SerializerAPI::Serialize(ListInList(), bytes), VAVException);
}

TEST(SerializerAPITest, NarrowTextsAndSingleLetters) {
    // The same letter is one byte, E9, in the narrow text and two, C3 A9, as a single letter. The
    // count before the units is of letters, 3, though they fill six bytes.
    Compare(Letters{{"né"}, {{'a'}, {0xE9}, {0x20AC}}},
            "00 00 00 00 | 02 00 00 00 6E E9 | 03 00 00 00 61 C3 A9 E2 82 AC");
    Bytes bytes;
    SerializerAPI::Serialize(Letters{{"€"}, {}}, bytes);
    // A letter the narrow charset lacks becomes a question mark, 3F, and isn't refused. Half a
    // surrogate pair, below, is.
    EXPECT_EQ(ToHex(bytes), ToHex(FromHex("00 00 00 00 | 01 00 00 00 3F | 00 00 00 00")));
    EXPECT_THROW(SerializerAPI::Serialize(Letters{{}, {{0xD800}}}, bytes), VAVException);
    Refuse<Letters>("00 00 00 00 | 00 00 00 00 | 01 00 00 00 E2 82");       // cut off
    Refuse<Letters>("00 00 00 00 | 00 00 00 00 | 01 00 00 00 F0 9F 98 80"); // needs two UTF-16 units
}

TEST(SerializerAPITest, TheSimpleForm) {
    LogLines lines;
    Simple simple;
    simple.message = "ok";
    simple.check = Check::LobbyReady;
    simple.letter.unit = 0xE9;
    simple.numbers = {7};
    // The null next is the lone 01, and the base's message comes last.
    const char* bytes = "00 | 01 00 | C3 A9 | 01 00 00 00 00 00 07 00 | 01 | 02 00 00 00 6F 6B";
    auto written = NetShared::Serializer::Serialize(simple);
    ASSERT_TRUE(written);
    EXPECT_EQ(ToHex(*written), ToHex(FromHex(bytes)));
    Simple read;
    EXPECT_TRUE(NetShared::Serializer::Deserialize(read, *written));
    EXPECT_EQ(NetShared::Serializer::Serialize(read), written);

    // Half a record is never passed off as a whole one.
    for (size_t size = 0; size < written->size(); size++)
        EXPECT_FALSE(NetShared::Serializer::Deserialize(read, ByteView(*written).first(size))) << size;
    // Drops what was logged so far, so that the count below covers the failed write alone.
    lines.clear();
    // This form can't leave out a text: writing fails without throwing, and the log names the
    // record and the field.
    simple.message.reset();
    EXPECT_FALSE(NetShared::Serializer::Serialize(simple));
    ASSERT_EQ(lines.size(), 2u);
    EXPECT_TRUE(lines[0].starts_with("Error: Error Serializing Field - Message.message")) << lines[0];
}
