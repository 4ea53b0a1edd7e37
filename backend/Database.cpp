#include "Database.h"

#include <fcntl.h>
#include <sqlite3.h>
#include <unistd.h>

#include <filesystem>
#include <stdexcept>
#include <utility>

#include "engine/core/Guard.h"

namespace talvenor::backend {

void Database::Close::operator()(sqlite3* connection) const { sqlite3_close(connection); }
void Database::Close::operator()(sqlite3_stmt* statement) const { sqlite3_finalize(statement); }

Database::Database(const std::string& file) : file_(file) {
    std::filesystem::create_directories(std::filesystem::path(file).parent_path());
    // SQLite would let other users read a new file. Its temporary files get the permissions of this one.
    if (const int fresh = open(file.c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600); fresh >= 0) close(fresh);
    sqlite3* connection = nullptr;
    const int error = sqlite3_open(file.c_str(), &connection);
    connection_.reset(connection);  // also after an error, which it describes
    Check(error);
    constexpr int kPatience = 5000;  // milliseconds, while another program writes
    sqlite3_busy_timeout(connection, kPatience);
    Run("PRAGMA journal_mode = WAL");  // others can read the data meanwhile, for a backup
    Run("PRAGMA synchronous = FULL");  // what was answered is saved, even if the power fails
    for (const std::string table : {"players", "clans", "logins", "boards"})
        Run("CREATE TABLE IF NOT EXISTS " + table + " (id TEXT PRIMARY KEY, value TEXT NOT NULL)");
}
Database::~Database() = default;

std::optional<std::string> Database::Read(std::string_view table, std::string_view id) {
    auto found = Run("SELECT value FROM " + std::string(table) + " WHERE id = ?", {id});
    return found.empty() ? std::nullopt : std::optional(std::move(found[0]));
}

void Database::Write(std::string_view table, std::string_view id, std::string_view value) {
    Run("REPLACE INTO " + std::string(table) + " VALUES (?, ?)", {id, value});
}

std::vector<std::string> Database::Run(std::string_view sql, std::initializer_list<std::string_view> values) {
    auto& statement = statements_[std::string(sql)];
    if (!statement) {
        sqlite3_stmt* fresh = nullptr;
        Check(
            sqlite3_prepare_v2(connection_.get(), sql.data(), static_cast<int>(sql.size()), &fresh, nullptr));
        statement.reset(fresh);
    }
    if (!sqlite3_stmt_readonly(statement.get())) CheckTransaction();
    int place = 0;
    for (const std::string_view value : values)
        sqlite3_bind_text64(statement.get(), ++place, value.data(), value.size(), SQLITE_STATIC, SQLITE_UTF8);
    std::vector<std::string> rows;
    while (sqlite3_step(statement.get()) == SQLITE_ROW) {
        const auto* text = reinterpret_cast<const char*>(sqlite3_column_text(statement.get(), 0));
        rows.emplace_back(text, sqlite3_column_bytes(statement.get(), 0));
    }
    Check(sqlite3_reset(statement.get()));  // returns the error of the last step
    return rows;
}

void Database::Transact(const std::function<void()>& step) {
    CheckTransaction();
    const size_t undos = undos_.size(), actions = actions_.size();
    Run("SAVEPOINT step");
    ++depth_;
    try {
        step();
        Run("RELEASE step");
    } catch (...) {
        --depth_;
        sqlite3_exec(connection_.get(), "ROLLBACK TO step; RELEASE step", nullptr, nullptr, nullptr);
        for (; undos_.size() > undos; undos_.pop_back()) Guarded("taking a change back", undos_.back());
        actions_.resize(actions);
        throw;
    }
    if (--depth_ > 0) return;
    undos_.clear();
    for (const auto& action : std::exchange(actions_, {})) Guarded("what follows from a change", action);
}

void Database::OnUndo(std::function<void()> undo) {
    if (depth_ > 0) undos_.push_back(std::move(undo));
}

void Database::OnSaved(std::function<void()> action) {
    if (depth_ > 0)
        actions_.push_back(std::move(action));
    else
        action();
}

void Database::Check(int error) const {
    if (error) throw std::runtime_error(file_ + ": " + sqlite3_errmsg(connection_.get()));
}

/// A full disk ends a transaction early. What follows must not be saved without the rest.
void Database::CheckTransaction() const {
    if (depth_ > 0 && sqlite3_get_autocommit(connection_.get()))
        throw std::runtime_error(file_ + ": the transaction has failed");
}

}  // namespace talvenor::backend
