#include "Database.h"

#include <sqlite3.h>

#include <filesystem>
#include <stdexcept>
#include <utility>

#include "DatabaseFiles.h"
#include "engine/core/Guard.h"

namespace talvenor::backend {

namespace fs = std::filesystem;

constexpr const char* kParts[] = {"main.", "copy."};  // what is written goes to both

void Database::Close::operator()(sqlite3* connection) const { sqlite3_close(connection); }
void Database::Close::operator()(sqlite3_stmt* statement) const { sqlite3_finalize(statement); }

Database::Database(const std::string& file) : file_(file) {
    fs::create_directories(fs::path(file).parent_path());
    const std::string copy = fs::path(file).replace_extension("copy.db").string();
    PrepareDatabase(file, copy);
    sqlite3* connection = nullptr;
    const int error = sqlite3_open(file.c_str(), &connection);
    connection_.reset(connection);  // also after an error, which it describes
    Check(error);
    constexpr int kPatience = 2000;  // milliseconds, while another program uses the file
    sqlite3_busy_timeout(connection, kPatience);
    Run("ATTACH ? AS copy", {copy});
    // Records are always in the file itself, and not in one beside it, because people copy and replace it.
    Run("PRAGMA journal_mode = PERSIST");
    Run("PRAGMA temp_store = MEMORY");      // or else a full /var/tmp would stop long changes
    Run("PRAGMA main.synchronous = FULL");  // what was answered is saved, even if the power fails
    Run("PRAGMA copy.synchronous = OFF");   // the copy is made anew at the next start
    for (const std::string table : {"players", "clans", "logins", "boards"})
        for (const std::string part : kParts)
            Run("CREATE TABLE IF NOT EXISTS " + part + table + " (id TEXT PRIMARY KEY, value TEXT NOT NULL)");
}
Database::~Database() = default;

std::optional<std::string> Database::Read(std::string_view table, std::string_view id) {
    auto found = Run("SELECT value FROM " + std::string(table) + " WHERE id = ?", {id});
    return found.empty() ? std::nullopt : std::optional(std::move(found[0]));
}

std::vector<std::string> Database::Ids(std::string_view table) {
    return Run("SELECT id FROM " + std::string(table));
}

void Database::Write(std::string_view table, std::string_view id, std::string_view value) {
    for (const std::string part : kParts)
        Run("REPLACE INTO " + part + std::string(table) + " VALUES (?, ?)", {id, value});
}

void Database::Delete(std::string_view table, std::string_view id) {
    for (const std::string part : kParts)
        Run("DELETE FROM " + part + std::string(table) + " WHERE id = ?", {id});
}

std::vector<std::string> Database::Run(std::string_view sql, std::initializer_list<std::string_view> values) {
    auto& statement = statements_[std::string(sql)];
    if (!statement) {
        sqlite3_stmt* fresh = nullptr;
        Check(
            sqlite3_prepare_v2(connection_.get(), sql.data(), static_cast<int>(sql.size()), &fresh, nullptr));
        statement.reset(fresh);
    }
    const bool isWriting = !sqlite3_stmt_readonly(statement.get());
    if (isWriting) CheckTransaction();
    int place = 0;
    for (const std::string_view value : values)
        sqlite3_bind_text64(statement.get(), ++place, value.data(), value.size(), SQLITE_STATIC, SQLITE_UTF8);
    std::vector<std::string> rows;
    while (sqlite3_step(statement.get()) == SQLITE_ROW) {
        const auto* text = reinterpret_cast<const char*>(sqlite3_column_text(statement.get(), 0));
        rows.emplace_back(text, sqlite3_column_bytes(statement.get(), 0));
    }
    try {
        Check(sqlite3_reset(statement.get()));  // returns the error of the last step
    } catch (...) {
        // After some errors, also of a query, SQLite has taken the whole transaction back.
        const bool isTakenBack = sqlite3_get_autocommit(connection_.get());
        if (depth_ > 0 && (isWriting || isTakenBack)) failure_ = std::current_exception();
        throw;
    }
    return rows;
}

void Database::Transact(const std::function<void()>& step) {
    CheckTransaction();
    const size_t undos = undos_.size(), actions = actions_.size();
    const bool isOutermost = depth_ == 0;
    Run(isOutermost ? "BEGIN IMMEDIATE" : "SAVEPOINT step");  // the former waits for other programs
    ++depth_;
    try {
        step();
        CheckTransaction();
        Run(isOutermost ? "COMMIT" : "RELEASE step");
    } catch (...) {
        --depth_;
        sqlite3_exec(connection_.get(), isOutermost ? "ROLLBACK" : "ROLLBACK TO step; RELEASE step", nullptr,
                     nullptr, nullptr);
        if (isOutermost) failure_ = nullptr;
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

void Database::CheckTransaction() const {
    if (failure_) std::rethrow_exception(failure_);
}

}  // namespace talvenor::backend
