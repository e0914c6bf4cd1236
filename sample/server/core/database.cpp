/*
 * Keeps rows of kind, key and JSON in SQLite. The methods that read and write rows hand a fixed
 * SQL text and its values to Connection::Run, which prepares the statement once, then binds,
 * steps, resets and checks it. All calls share one connection, so a Begin takes in every write
 * until Commit or RollBack, and a second Begin before that fails.
 */
#include "sample/server/core/database.h"

#include <sqlite3.h>

namespace Server {

namespace {

constexpr int MillisecondsToWaitForLock = 5000;

// With the write-ahead log a commit outlives the program without waiting for the disk.
constexpr const char* SetUp = "PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL;"
                              "CREATE TABLE IF NOT EXISTS records (kind TEXT, key TEXT, json TEXT, UNIQUE (kind, key))";

std::string TextOf(sqlite3_stmt* statement, int column)
{
    const auto* bytes = static_cast<const char*>(sqlite3_column_blob(statement, column));
    return {bytes, static_cast<std::size_t>(sqlite3_column_bytes(statement, column))};
}

} // namespace

struct Database::Connection {
    ~Connection()
    {
        // SQLite refuses to close a connection that still has statements, so they go first.
        for (const auto& [sql, statement] : statements)
            sqlite3_finalize(statement);
        sqlite3_close(handle);
    }

    void Check(int result) const
    {
        // SQLITE_DONE is how a statement that ran to its end reports success. Run uses up each
        // SQLITE_ROW itself, so none arrives here.
        if (result != SQLITE_OK && result != SQLITE_DONE)
            throw std::runtime_error(fmt::format("the world's database: {}", sqlite3_errstr(result)));
    }

    // A statement that gives rows selects key and JSON.
    std::vector<Row> Run(std::string_view sql, std::initializer_list<std::string_view> values = {})
    {
        // The map keeps a view of the SQL and not a copy, so the text must outlive the connection,
        // as literals do. The reference lets the prepare call fill the map's own entry.
        sqlite3_stmt*& statement = statements[sql];
        if (!statement)
            Check(sqlite3_prepare_v2(handle, sql.data(), static_cast<int>(sql.size()), &statement, nullptr));
        // Places count from 1. The values are bound without a copy and must last until the
        // stepping is over. An empty view may hold a null pointer, which SQLite would bind as
        // NULL, and NULL equals no key.
        for (int place = 0; const std::string_view value : values)
            Check(sqlite3_bind_text64(statement, ++place, value.empty() ? "" : value.data(), value.size(), SQLITE_STATIC,
                                      SQLITE_UTF8));

        std::vector<Row> rows;
        int result = 0;
        while ((result = sqlite3_step(statement)) == SQLITE_ROW)
            rows.push_back({TextOf(statement, 0), TextOf(statement, 1)});
        // Comes before the check, so that a statement that failed is also ready for its next use
        // and holds no lock when Check throws.
        sqlite3_reset(statement);
        Check(result);
        return rows;
    }

    sqlite3* handle = nullptr;
    std::map<std::string_view, sqlite3_stmt*> statements;
};

Database::Database(const std::string& file) : connection(std::make_unique<Connection>())
{
    connection->Check(sqlite3_open(file.c_str(), &connection->handle));
    // Set before the tables are, because changing the journal mode may have to wait for another
    // program's lock.
    sqlite3_busy_timeout(connection->handle, MillisecondsToWaitForLock);
    connection->Check(sqlite3_exec(connection->handle, SetUp, nullptr, nullptr, nullptr));
}

Database::~Database() = default;

void Database::Begin()
{
    // IMMEDIATE takes the write lock at once. Otherwise two programs could both read, and one
    // would fail only at its first write.
    connection->Run("BEGIN IMMEDIATE");
}

void Database::Commit()
{
    connection->Run("COMMIT");
}

void Database::RollBack() noexcept
{
    // SQLite ends a transaction by itself after some errors, such as a full disk. Autocommit is
    // then on again, and a ROLLBACK would fail.
    if (!sqlite3_get_autocommit(connection->handle))
        sqlite3_exec(connection->handle, "ROLLBACK", nullptr, nullptr, nullptr);
}

std::optional<std::string> Database::Read(std::string_view kind, std::string_view key)
{
    auto rows = connection->Run("SELECT key, json FROM records WHERE kind = ? AND key = ?", {kind, key});
    return rows.empty() ? std::nullopt : std::optional(std::move(rows.front().json));
}

std::vector<Database::Row> Database::ReadAll(std::string_view kind)
{
    return connection->Run("SELECT key, json FROM records WHERE kind = ? ORDER BY rowid", {kind});
}

void Database::Write(std::string_view kind, std::string_view key, std::string_view json)
{
    // The update keeps the row's rowid, so a row that is written again keeps its place in ReadAll.
    connection->Run("INSERT INTO records VALUES (?, ?, ?) ON CONFLICT DO UPDATE SET json = excluded.json", {kind, key, json});
}

void Database::Erase(std::string_view kind, std::string_view key)
{
    connection->Run("DELETE FROM records WHERE kind = ? AND key = ?", {kind, key});
}

void Database::SetDiskIsFull(bool isFull)
{
    // SQLite never sets the limit below the present size, so 1 means no further page. VACUUM first
    // gives up the free pages, which could still be filled. It cannot run inside a transaction.
    const char* limit = isFull ? "VACUUM; PRAGMA max_page_count = 1" : "PRAGMA max_page_count = 1073741823";
    connection->Check(sqlite3_exec(connection->handle, limit, nullptr, nullptr, nullptr));
}

void Database::CopyFrom(const Database& other)
{
    // The result is null if the copy cannot start. A step of -1 copies all pages at once and ends
    // with SQLITE_DONE.
    sqlite3_backup* copying = sqlite3_backup_init(connection->handle, "main", other.connection->handle, "main");
    connection->Check(copying ? sqlite3_backup_step(copying, -1) : SQLITE_ERROR);
    connection->Check(sqlite3_backup_finish(copying));
}

} // namespace Server
