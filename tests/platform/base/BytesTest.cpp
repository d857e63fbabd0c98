/*
 * Checks the byte helpers: length-prefixed texts, digests, compression and reading from a zip
 * archive. Most cases go there and back, then damage the bytes and expect an exception instead of
 * a partial result. Empty input is treated differently by the helpers: inflating it throws, while
 * looking for a zip entry in it finds none.
 */
#include "platform/base/Bytes.h"

#include "platform/base/Compression.h"
#include "platform/base/Files.h"

#include <gtest/gtest.h>

#include <zip.h>

TEST(BytesTest, TextsWithTheirLength) {
    // The lengths sit on both sides of the limits where the prefix grows. Each prefix byte carries
    // 7 bits, so 127 takes one byte, 128 two, 16,384 three, and 3,000,000, being over 2^21, four.
    for (size_t length : {0, 1, 127, 128, 16'383, 16'384, 3'000'000}) {
        std::string text(length, 'x');
        Bytes bytes = WithLength(text);
        EXPECT_EQ(bytes.size(), length + (length < 128 ? 1 : length < 16'384 ? 2 : length < 1 << 21 ? 3 : 4));
        EXPECT_EQ(TextWithLength(bytes), text);
        bytes.push_back('?'); // ignored
        EXPECT_EQ(TextWithLength(bytes), text);
        // Takes off the '?' and one byte more: the end of the text or, for length 0, the prefix
        // itself.
        bytes.resize(bytes.size() - 2);
        EXPECT_THROW(TextWithLength(bytes), std::runtime_error) << length;
    }
    // With the top bit set in each byte, the length never comes to an end.
    EXPECT_THROW(TextWithLength(Bytes(10, 0xFF)), std::runtime_error);
}

TEST(BytesTest, Digests) {
    EXPECT_EQ(Md5Text({}), "D41D8CD98F00B204E9800998ECF8427E");
    EXPECT_EQ(Base64(HmacSha1(AsBytes("00000000-0000-0000-0000-000000000000"), AsBytes("{}"))),
              "QN98rzto5S0yzuBxEDVm8gdcSW8=");
    EXPECT_EQ(Base64(AsBytes("a")), "YQ==");
}

TEST(BytesTest, DeflateAndBack) {
    Bytes noise(100'000);
    for (size_t i = 0; i < noise.size(); i++)
        noise[i] = static_cast<uint8_t>(i * i >> 7);
    for (const Bytes& bytes : {Bytes(), Bytes{1}, noise, Bytes(5'000'000, 7)}) {
        Bytes deflated = Deflate(bytes);
        EXPECT_EQ(Inflate(deflated), bytes);
        deflated.pop_back();
        EXPECT_THROW(Inflate(deflated), std::runtime_error);
    }
    EXPECT_EQ(Deflate(AsBytes("a")), (Bytes{0x4B, 0x04, 0x00})); // no header, no checksum
    EXPECT_THROW(Inflate({}), std::runtime_error);
    EXPECT_THROW(Inflate(Deflate(Bytes(largestInflated + 1))), std::runtime_error);
}

TEST(BytesTest, TheFirstFileOfAZipArchive) {
    std::string path = Files::DataFolder() + "/pictures.zip";
    // The archive keeps pointers to the added buffers and reads them in zip_close. The names are
    // literals, so they live long enough.
    zip_t* archive = zip_open(path.c_str(), ZIP_CREATE, nullptr);
    for (const char* name : {"first", "second"})
        zip_file_add(archive, name, zip_source_buffer(archive, name, strlen(name), 0), 0);
    ASSERT_EQ(zip_close(archive), 0);

    Bytes bytes = *Files::Read(path);
    EXPECT_EQ(AsText(*FirstZipEntry(bytes)), "first");
    bytes.resize(bytes.size() / 2);
    EXPECT_THROW(FirstZipEntry(bytes), std::runtime_error);
    EXPECT_EQ(FirstZipEntry({}), std::nullopt);
    // An end record without entries before it: a whole archive that is merely empty, so no
    // exception.
    Bytes empty = {'P', 'K', 5, 6};
    empty.resize(22);
    EXPECT_EQ(FirstZipEntry(empty), std::nullopt);
}
