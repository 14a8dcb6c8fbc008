#pragma once
/// A SQLite database with statements that take their values apart from the SQL text.

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

struct sqlite3;

namespace localserver {

using SqlValue = std::variant<std::nullptr_t, int64_t, double, std::string>;

/// One row of a result. A missing column or an empty cell reads as 0 or "".
class SqlRow {
public:
    explicit SqlRow(std::vector<SqlValue> cells) : cells_(std::move(cells)) {}
    int64_t Integer(size_t column) const;
    double Number(size_t column) const;
    std::string Text(size_t column) const;

private:
    std::vector<SqlValue> cells_;
};

class Database {
public:
    /// Opens or creates the file; an empty path keeps everything in memory.
    /// Throws std::runtime_error when the file can't be opened: without its data the server has nothing to serve.
    explicit Database(const std::string& path);

    /// Runs one statement, with a value for each `?`. Throws std::runtime_error on broken SQL or a full disk.
    std::vector<SqlRow> Run(std::string_view sql, const std::vector<SqlValue>& values = {});
    /// Runs several statements without values.
    void RunScript(const std::string& sql);
    int64_t LastId() const;
    /// The number of rows that the last statement changed.
    int ChangedRows() const;
    /// Calls `tell` once the open transaction is committed, and never if that fails. Without an open transaction, calls
    /// it at once.
    void AfterCommit(std::function<void()> tell);

private:
    friend class Transaction;

    struct Close {
        void operator()(sqlite3* handle) const;
    };
    std::unique_ptr<sqlite3, Close> handle_;
    std::vector<std::function<void()>> untold_;
};

/// Undoes all changes made during its life unless `Commit` was called. Other programs can't write to the database
/// meanwhile.
class Transaction {
public:
    explicit Transaction(Database& database) : database_(database) { database_.RunScript("BEGIN IMMEDIATE"); }
    ~Transaction();
    Transaction(const Transaction&) = delete;
    Transaction& operator=(const Transaction&) = delete;
    void Commit();

private:
    Database& database_;
    bool isOpen_ = true;
};

}  // namespace localserver
