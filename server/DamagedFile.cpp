#include "server/DamagedFile.h"

#include "platform/base/Files.h"

#include <algorithm>
#include <map>
#include <optional>

// The layout is that of SQLite's documentation, "Database File Format"; all numbers are big-endian.

namespace DamagedFile {
namespace {

constexpr size_t pageSize = 4096; // the usual one

uint64_t ReadNumber(ByteView inBytes, size_t inOffset, size_t inSize) {
    if (inOffset + inSize > inBytes.size()) return 0;
    uint64_t number = 0;
    for (uint8_t byte : inBytes.subspan(inOffset, inSize))
        number = number << 8 | byte;
    return number;
}

// Seven bits a byte, the highest first; the top bit says that another follows. The ninth byte holds eight.
// Empty if the bytes end before the number does.
std::optional<uint64_t> ReadVarint(ByteView inBytes, size_t& ioOffset) {
    uint64_t number = 0;
    for (int i = 0; i < 9 && ioOffset < inBytes.size(); i++) {
        uint8_t byte = inBytes[ioOffset++];
        if (i == 8) return number << 8 | byte;
        number = number << 7 | (byte & 0x7F);
        if (!(byte & 0x80)) return number;
    }
    return std::nullopt;
}

// False for types that our tables don't use.
bool ReadValue(ByteView inBytes, uint64_t inType, size_t& ioOffset, Value& outValue) {
    constexpr size_t sizes[] = {0, 1, 2, 3, 4, 6, 8};
    if (inType == 0) return true;
    if (inType == 8 || inType == 9) {
        outValue.emplace<int64_t>(inType - 8);
        return true;
    }
    bool isText = inType >= 13 && inType % 2 == 1;
    if (!isText && inType >= std::size(sizes)) return false;
    size_t size = isText ? (inType - 13) / 2 : sizes[inType];
    if (ioOffset > inBytes.size() || size > inBytes.size() - ioOffset) return false;
    if (isText) {
        outValue.emplace<std::string>(AsText(inBytes.subspan(ioOffset, size)));
    } else {
        size_t unused = 64 - 8 * size;
        auto bits = static_cast<int64_t>(ReadNumber(inBytes, ioOffset, size) << unused);
        outValue.emplace<int64_t>(bits >> unused);
    }
    ioOffset += size;
    return true;
}

std::optional<Row> ReadRow(ByteView inRecord) {
    size_t typeOffset = 0;
    auto headSize = ReadVarint(inRecord, typeOffset);
    if (!headSize || *headSize > inRecord.size()) return std::nullopt;
    Row row;
    size_t valueOffset = *headSize;
    while (typeOffset < *headSize) {
        auto type = ReadVarint(inRecord, typeOffset);
        if (!type || !ReadValue(inRecord, *type, valueOffset, row.emplace_back())) return std::nullopt;
    }
    return row.empty() ? std::nullopt : std::optional(std::move(row));
}

class Pages {
public:
    explicit Pages(const std::string& inPath)
        : mFile(Files::Read(inPath).value_or(Bytes())), mLog(Files::Read(inPath + "-wal").value_or(Bytes())) {
        ReadLog();
    }

    std::vector<Row> ReadRows() const {
        std::vector<Row> rows;
        size_t count = mFile.size() / pageSize;
        for (size_t number = 1; number <= count; number++)
            AddRows(number, rows);
        for (auto& [number, page] : mNewer)
            if (number > count) AddRows(number, rows);
        return rows;
    }

private:
    // Pages count from 1. Empty if the page is missing.
    ByteView Get(size_t inNumber) const {
        if (auto newer = mNewer.find(inNumber); newer != mNewer.end()) return newer->second;
        if (inNumber == 0 || inNumber > mFile.size() / pageSize) return {};
        return ByteView(mFile).subspan((inNumber - 1) * pageSize, pageSize);
    }

    void AddRows(size_t inNumber, std::vector<Row>& outRows) const {
        enum Type : uint8_t { IndexNode = 2, IndexLeaf = 10, TableLeaf = 13 };
        ByteView page = Get(inNumber);
        if (page.empty()) return;
        size_t head = inNumber == 1 ? 100 : 0;
        uint8_t type = page[head];
        if (type != IndexNode && type != IndexLeaf && type != TableLeaf) return;
        size_t count = ReadNumber(page, head + 3, 2);
        size_t pointers = head + (type == IndexNode ? 12 : 8);
        for (size_t i = 0; i < count; i++) {
            size_t offset = ReadNumber(page, pointers + 2 * i, 2);
            if (offset == 0) continue;
            if (type == IndexNode) offset += 4; // skips the number of the page below
            auto record = ReadCell(page, offset, type == TableLeaf);
            auto row = record ? ReadRow(*record) : std::nullopt;
            if (row) outRows.push_back(std::move(*row));
        }
    }

    // Reads what has been changed since the file was last written. Frames after the last complete change
    // don't count.
    void ReadLog() {
        constexpr size_t logHead = 32, frameHead = 24;
        std::map<size_t, ByteView> change;
        for (size_t at = logHead; at + frameHead + pageSize <= mLog.size(); at += frameHead + pageSize) {
            if (ReadNumber(mLog, at + 8, 8) != ReadNumber(mLog, 16, 8)) return; // left from an older log
            change[ReadNumber(mLog, at, 4)] = ByteView(mLog).subspan(at + frameHead, pageSize);
            if (ReadNumber(mLog, at + 4, 4) == 0) continue;
            for (auto& [number, page] : change)
                mNewer[number] = page;
            change.clear();
        }
    }

    // A long record begins in its cell and goes on in pages of its own, each of which names the next.
    std::optional<Bytes> ReadCell(ByteView inPage, size_t inOffset, bool inIsTable) const {
        auto size = ReadVarint(inPage, inOffset);
        if (!size || *size > mFile.size() + mLog.size()) return std::nullopt;
        if (inIsTable && !ReadVarint(inPage, inOffset)) return std::nullopt; // the row's number
        size_t most = inIsTable ? pageSize - 35 : (pageSize - 12) * 64 / 255 - 23;
        size_t least = (pageSize - 12) * 32 / 255 - 23;
        size_t here = *size;
        if (here > most) {
            here = least + (*size - least) % (pageSize - 4);
            if (here > most) here = least;
        }
        if (inOffset + here > inPage.size()) return std::nullopt;
        ByteView part = inPage.subspan(inOffset, here);
        Bytes record(part.begin(), part.end());
        uint64_t next = here < *size ? ReadNumber(inPage, inOffset + here, 4) : 0;
        while (record.size() < *size) {
            ByteView page = Get(next);
            if (page.empty()) return std::nullopt;
            part = page.subspan(4, std::min(pageSize - 4, *size - record.size()));
            record.insert(record.end(), part.begin(), part.end());
            next = ReadNumber(page, 0, 4);
        }
        return record;
    }

    Bytes mFile, mLog;
    std::map<size_t, ByteView> mNewer; // pages of the log
};

}

std::vector<Row> ReadRows(const std::string& inPath) { return Pages(inPath).ReadRows(); }

}
