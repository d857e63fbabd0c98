#include "server/SqliteFile.h"

#include <cerrno>
#include <filesystem>
#include <sqlite3.h>

namespace {

// Long enough for whatever another game stores, and short enough that the user isn't left waiting.
constexpr int waitMilliseconds = 4000;

SqliteError::Kind GetKind(int inResult, int inSystemError) {
    using enum SqliteError::Kind;
    switch (inResult & 0xFF) {
    case SQLITE_FULL:
        return Full;
    case SQLITE_IOERR:
    case SQLITE_CANTOPEN:
        return inSystemError == ENOSPC || inSystemError == EDQUOT || inSystemError == EFBIG ? Full : Unusable;
    case SQLITE_BUSY:
    case SQLITE_LOCKED:
    case SQLITE_READONLY:
    case SQLITE_PERM:
    case SQLITE_AUTH:
    case SQLITE_NOMEM:
        return Unusable;
    default:
        return Damaged;
    }
}

}

std::string_view SqliteFile::Row::Text(int inColumn) const {
    // The order matters: the size is that of the text last asked for.
    auto text = reinterpret_cast<const char*>(sqlite3_column_text(mStatement, inColumn));
    return {text, static_cast<size_t>(sqlite3_column_bytes(mStatement, inColumn))};
}

int64_t SqliteFile::Row::Whole(int inColumn) const { return sqlite3_column_int64(mStatement, inColumn); }

SqliteFile::SqliteFile(const std::string& inPath) {
    try {
        Check(sqlite3_open(inPath.c_str(), &mFile));
        std::error_code failure; // of a file in memory
        std::filesystem::permissions(inPath,
                                     std::filesystem::perms::owner_read | std::filesystem::perms::owner_write,
                                     failure); // it holds the secret behind session tickets
        sqlite3_busy_timeout(mFile, waitMilliseconds);
        // Each change is written to the log beside the file, and then at once to the file too: whichever of
        // them gets lost, the other has it.
        RunAll("PRAGMA journal_mode = WAL; PRAGMA synchronous = FULL; PRAGMA wal_autocheckpoint = 1");
        // Overwrites deleted rows: the repair of a damaged file takes every row that it can find.
        RunAll("PRAGMA secure_delete = ON");
    } catch (...) {
        sqlite3_close(mFile);
        throw;
    }
}

SqliteFile::~SqliteFile() {
    for (auto& [text, statement] : mStatements)
        sqlite3_finalize(statement);
    sqlite3_close(mFile);
}

void SqliteFile::RunAll(const char* inStatements) {
    Check(sqlite3_exec(mFile, inStatements, nullptr, nullptr, nullptr));
}

sqlite3_stmt* SqliteFile::Prepare(std::string_view inStatement) {
    auto known = mStatements.find(inStatement);
    if (known != mStatements.end()) return known->second;
    sqlite3_stmt* statement = nullptr;
    Check(sqlite3_prepare_v3(mFile, inStatement.data(), static_cast<int>(inStatement.size()),
                             SQLITE_PREPARE_PERSISTENT, &statement, nullptr));
    return mStatements[std::string(inStatement)] = statement;
}

// SQLite needn't copy the text, which outlives the step.
void SqliteFile::Bind(sqlite3_stmt* ioStatement, int inPosition, std::string_view inText) {
    Check(sqlite3_bind_text64(ioStatement, inPosition, inText.data() ? inText.data() : "", inText.size(),
                              SQLITE_STATIC, SQLITE_UTF8));
}

void SqliteFile::Bind(sqlite3_stmt* ioStatement, int inPosition, int64_t inNumber) {
    Check(sqlite3_bind_int64(ioStatement, inPosition, inNumber));
}

void SqliteFile::Step(sqlite3_stmt* ioStatement, const Visitor& inVisitor) {
    struct Reset {
        sqlite3_stmt* statement;
        ~Reset() { sqlite3_reset(statement); }
    } reset{ioStatement};
    int result;
    while ((result = sqlite3_step(ioStatement)) == SQLITE_ROW)
        if (inVisitor) inVisitor(Row(ioStatement));
    if (result != SQLITE_DONE) Check(result);
}

void SqliteFile::Check(int inResult) {
    if (inResult == SQLITE_OK) return;
    int systemError = errno; // SQLite doesn't always know it
    if (int known = mFile ? sqlite3_system_errno(mFile) : 0) systemError = known;
    throw SqliteError(GetKind(inResult, systemError), mFile ? sqlite3_errmsg(mFile) : "No memory");
}

// Changes begin "immediate": two processes that both read first and write then would lock each other out.
SqliteFile::Transaction::Transaction(SqliteFile& ioFile, std::string_view inBegin) : mFile(&ioFile) {
    ioFile.Run(inBegin);
}

SqliteFile::Transaction::~Transaction() {
    // After some errors SQLite has already rolled back.
    if (mFile && !sqlite3_get_autocommit(mFile->mFile))
        sqlite3_exec(mFile->mFile, "ROLLBACK", nullptr, nullptr, nullptr);
}

void SqliteFile::Transaction::Commit() {
    mFile->Run("COMMIT");
    mFile = nullptr;
}
