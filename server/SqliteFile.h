#pragma once
// One SQLite file. Each change of it is whole or not at all, and on disk when it ends, also if the power
// goes. Other processes may use the same file: who finds it taken waits for up to ten seconds.

#include <cstdint>
#include <functional>
#include <map>
#include <stdexcept>
#include <string>
#include <string_view>

struct sqlite3;
struct sqlite3_stmt;

struct SqliteError : std::runtime_error {
    SqliteError(int inCode, const std::string& inText) : std::runtime_error(inText), code(inCode) {}
    int code;
};

class SqliteFile {
public:
    // The current row of a statement. Texts last until the next one.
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

    // What the work does to the file is one change. If it throws, nothing has happened.
    template <class Work> auto Change(Work inWork) {
        Transaction transaction(*this);
        if constexpr (std::is_void_v<decltype(inWork())>) {
            inWork();
            transaction.Commit();
        } else {
            auto result = inWork();
            transaction.Commit();
            return result;
        }
    }

private:
    class Transaction {
    public:
        explicit Transaction(SqliteFile& ioFile);
        ~Transaction();
        void Commit();

    private:
        SqliteFile* mFile;
    };

    sqlite3_stmt* Prepare(std::string_view inStatement);
    void Bind(sqlite3_stmt* ioStatement, int inPosition, std::string_view inText);
    void Bind(sqlite3_stmt* ioStatement, int inPosition, int64_t inNumber);
    void Step(sqlite3_stmt* ioStatement, const Visitor& inVisitor);
    void Check(int inResult);

    sqlite3* mFile = nullptr;
    std::map<std::string, sqlite3_stmt*, std::less<>> mStatements;
};
