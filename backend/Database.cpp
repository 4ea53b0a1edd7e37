#include "Database.h"

#include <sqlite3.h>

#include <filesystem>
#include <stdexcept>
#include <utility>

#include "engine/core/Guard.h"
#include "engine/core/Log.h"
#include "engine/io/Files.h"

namespace talvenor::backend {

namespace fs = std::filesystem;

constexpr int kPatience = 2000;  // milliseconds, while another program uses the file

/// Returns whether a file has all tables, and neither they nor the JSON in them have faults. Throws if it
/// can't be read now but may be whole, such as while another program uses it.
static bool IsWhole(const std::string& file) {
    constexpr const char* kCheck =
        "SELECT integrity_check = 'ok' AND NOT EXISTS (SELECT * FROM"
        " (SELECT value FROM players UNION ALL SELECT value FROM clans UNION ALL SELECT value FROM boards)"
        " WHERE NOT json_valid(value)) FROM pragma_integrity_check";
    bool isWhole = false;
    const auto keep = [](void* result, int, char** values, char**) {
        *static_cast<bool*>(result) = std::string_view(values[0]) == "1";
        return 0;
    };
    sqlite3* connection = nullptr;
    sqlite3_open(file.c_str(), &connection);
    sqlite3_busy_timeout(connection, kPatience);
    const int error = sqlite3_exec(connection, kCheck, keep, &isWhole, nullptr);
    const std::string reason = sqlite3_errmsg(connection);
    sqlite3_close(connection);
    for (const int damage : {SQLITE_OK, SQLITE_ERROR, SQLITE_CORRUPT, SQLITE_NOTADB, SQLITE_IOERR})
        if (error == damage) return isWhole;
    throw std::runtime_error(file + ": " + reason);
}

/// Copies the file at each start. If the disk has damaged it since, the last copy takes its place.
static void BackUp(const std::string& file) {
    const std::string backup = file + ".backup";
    if (fs::exists(file) && IsWhole(file)) {
        Guarded("the backup of the records", [&] { Files::Write(backup, Files::Read(file).value()); });
    } else if (fs::exists(backup) && IsWhole(backup)) {
        LogError("{} is damaged or missing, and is replaced with its copy from the last start", file);
        if (fs::exists(file)) fs::rename(file, file + ".damaged");
        fs::remove(file + "-journal");  // or else SQLite would mix the two
        Files::Write(file, Files::Read(backup).value());
    }
}

void Database::Close::operator()(sqlite3* connection) const { sqlite3_close(connection); }
void Database::Close::operator()(sqlite3_stmt* statement) const { sqlite3_finalize(statement); }

Database::Database(const std::string& file) : file_(file) {
    fs::create_directories(fs::path(file).parent_path());
    BackUp(file);
    sqlite3* connection = nullptr;
    const int error = sqlite3_open(file.c_str(), &connection);
    connection_.reset(connection);  // also after an error, which it describes
    Check(error);
    sqlite3_busy_timeout(connection, kPatience);
    // Records are always in the file itself, and not in one beside it, because people copy and replace it.
    Run("PRAGMA journal_mode = PERSIST");
    Run("PRAGMA temp_store = MEMORY");  // or else a full /var/tmp would stop long changes
    Run("PRAGMA synchronous = FULL");   // what was answered is saved, even if the power fails
    for (const std::string table : {"players", "clans", "logins", "boards"})
        Run("CREATE TABLE IF NOT EXISTS " + table + " (id TEXT PRIMARY KEY, value TEXT NOT NULL)");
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
    Run("REPLACE INTO " + std::string(table) + " VALUES (?, ?)", {id, value});
}

void Database::Delete(std::string_view table, std::string_view id) {
    Run("DELETE FROM " + std::string(table) + " WHERE id = ?", {id});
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
