#pragma once
// One SQLite file. Each change is made completely or not at all, and is on disk when it ends, even if the
// power fails. Other processes may use the same file: one that finds it locked waits for some seconds.

#include <cstdint>
#include <functional>
#include <map>
#include <stdexcept>
#include <string>
#include <string_view>

struct sqlite3;
struct sqlite3_stmt;

struct SqliteError : std::runtime_error {
    // Damaged: the file's content. Full: the disk that it is on. Unusable: another process keeps it locked,
    // or it can't be written.
    enum class Kind { Damaged, Full, Unusable };

    SqliteError(Kind inKind, const std::string& inText) : std::runtime_error(inText), kind(inKind) {}
    Kind kind;
};

class SqliteFile {
public:
    // The current row of a statement. Texts are valid until the next row.
    class Row {
    public:
        explicit Row(sqlite3_stmt* inStatement) : mStatement(inStatement) {}
        std::string_view Text(int inColumn) const;
        int64_t Whole(int inColumn) const;

    private:
        sqlite3_stmt* mStatement;
    };
    using Visitor = std::function<void(const Row&)>;

    // Makes the file if there is none.
    explicit SqliteFile(const std::string& inPath);
    ~SqliteFile();
    SqliteFile(const SqliteFile&) = delete;
    SqliteFile& operator=(const SqliteFile&) = delete;

    // A statement with a text or a whole number for each of its question marks. It is prepared once.
    template <class... Values> void Run(std::string_view inStatement, const Values&... inValues) {
        Query(nullptr, inStatement, inValues...);
    }
    template <class... Values>
    void Query(const Visitor& inVisitor, std::string_view inStatement, const Values&... inValues) {
        sqlite3_stmt* statement = Prepare(inStatement);
        int position = 0;
        (Bind(statement, ++position, inValues), ...);
        Step(statement, inVisitor);
    }
    // Several statements without values.
    void RunAll(const char* inStatements);

    // All that the work does to the file becomes one change. If it throws, nothing has changed.
    template <class Work> auto Change(Work inWork) { return DoWhole("BEGIN IMMEDIATE", std::move(inWork)); }
    // The work sees a single state of the file, even if others change it meanwhile. It needs neither disk
    // space nor a lock.
    template <class Work> auto Read(Work inWork) { return DoWhole("BEGIN", std::move(inWork)); }

private:
    class Transaction {
    public:
        Transaction(SqliteFile& ioFile, std::string_view inBegin);
        ~Transaction();
        void Commit();

    private:
        SqliteFile* mFile;
    };

    template <class Work> auto DoWhole(std::string_view inBegin, Work inWork) {
        Transaction transaction(*this, inBegin);
        if constexpr (std::is_void_v<decltype(inWork())>) {
            inWork();
            transaction.Commit();
        } else {
            auto result = inWork();
            transaction.Commit();
            return result;
        }
    }

    sqlite3_stmt* Prepare(std::string_view inStatement);
    void Bind(sqlite3_stmt* ioStatement, int inPosition, std::string_view inText);
    void Bind(sqlite3_stmt* ioStatement, int inPosition, int64_t inNumber);
    void Step(sqlite3_stmt* ioStatement, const Visitor& inVisitor);
    void Check(int inResult);

    sqlite3* mFile = nullptr;
    std::map<std::string, sqlite3_stmt*, std::less<>> mStatements;
};
