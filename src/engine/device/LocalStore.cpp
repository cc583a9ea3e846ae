/*
 * Answers reads from a map in memory and mirrors each write to an SQLite table through a worker.
 * `set` changes the map and queues the row, `flush` queues a copy of the whole table and waits for
 * the queue. Once the constructor has loaded the values, only the worker's jobs touch the table,
 * so it has no lock. Opening tries the file, then its copy, then a new file; if that fails, both
 * are read without writing.
 */
#include "engine/device/LocalStore.h"

#include "base/Log.h"
#include "base/Text.h"
#include "base/Worker.h"

#include <fcntl.h>
#include <sqlite3.h>
#include <sys/stat.h>
#include <unistd.h>

#include <cstdio>
#include <string_view>
#include <utility>

/// The table on the disk. One thread at a time.
class LocalStore::Table {
public:
    using Values = std::unordered_map<std::string, std::string>;

    explicit Table(const std::string& file) : file_(file), copy_(file + ".copy") {}

    Values load() {
        Values values;
        if (!open(values)) {
            // Logged before `readOnly`, which replaces the connection that holds the reason.
            log::error("Local store ", file_, " keeps nothing new: ", reason());
            readOnly(values);
        }
        return values;
    }

    /// All of it lies in the file then, and once more beside it. A store that holds nothing leaves the copy
    /// alone.
    void copy() {
        writeRefused();
        if (!connection_ || file_.empty() || !holdsAny()) return;
        // In WAL mode with `synchronous = NORMAL` a commit may still be lost with the power. The
        // checkpoint brings the log into the file and syncs it.
        run("PRAGMA wal_checkpoint(TRUNCATE)");
        const std::string fresh = copy_ + ".new";
        std::remove(fresh.c_str());
        // `VACUUM INTO` accepts a target that is missing or empty, so the old one is removed and
        // an empty one made with the right permissions. The rename comes last: until then the
        // previous copy stays whole.
        makePrivate(fresh);
        const Statement copying = prepare("VACUUM INTO ?");
        bind(copying, 1, fresh);
        if (copying && sqlite3_step(copying.get()) == SQLITE_DONE)
            std::rename(fresh.c_str(), copy_.c_str());
        else
            log::warn("Local store ", file_, " has no new copy: ", reason());
    }

    void write(const std::string& key, const std::string& value) {
        // Every value passes through `refused_`, where a key has one entry: if 3 is refused and 5
        // follows for the same key, only 5 is written. The error is logged for the first refusal,
        // not again while others wait.
        const bool isFirst = refused_.empty();
        refused_[key] = value;
        writeRefused();
        if (isFirst && !refused_.empty() && connection_)
            log::error("Local store: \"", key, "\" is not written yet: ", reason());
    }

private:
    // `sqlite3_close` refuses while a statement is open, so every `Statement` has to be gone
    // before its connection is reset.
    struct Close {
        void operator()(sqlite3* connection) const { sqlite3_close(connection); }
        void operator()(sqlite3_stmt* statement) const { sqlite3_finalize(statement); }
    };
    using Statement = std::unique_ptr<sqlite3_stmt, Close>;

    /// Reading every row is what finds a damage. The copy takes the place of a file that is damaged or holds
    /// nothing, and an empty one that of a damaged copy.
    bool open(Values& values) {
        int result = read(values);
        // The first round puts the copy in place of the file. The second has no spare: its rename
        // fails, and `read` creates an empty table. Other errors, such as a full or read-only
        // disk, end the loop and leave the file where it is.
        for (const std::string& spare : {copy_, std::string()}) {
            const bool isDamaged =
                result == SQLITE_CORRUPT || result == SQLITE_NOTADB || result == SQLITE_ERROR;
            const bool isLost = result == SQLITE_DONE && values.empty() && access(spare.c_str(), F_OK) == 0;
            if (!isDamaged && !isLost) break;
            log::warn("Local store ", file_, " is put aside: ", isLost ? "it holds nothing" : reason());
            putAside();
            std::rename(spare.c_str(), file_.c_str());
            // A damaged file may have given some rows before it failed; they must not mix with
            // those of the spare.
            values.clear();
            result = read(values);
        }
        return result == SQLITE_DONE;
    }

    /// A disk that was full when the store was opened has no table yet.
    void writeRefused() {
        if (refused_.empty()) return;
        Values known;
        // After a failed opening there is no connection, so each later write or copy tries to open
        // again. The rows read on the way are not used here.
        if (!connection_ && !open(known)) connection_.reset();
        if (!connection_) return;
        const Statement row = prepare("INSERT OR REPLACE INTO entries VALUES (?, ?)");
        while (row && !refused_.empty()) {
            const auto& [key, value] = *refused_.begin();
            bind(row, 1, key);
            bind(row, 2, value);
            // The refused entry stays in the map for the next attempt. `row` has to be reset
            // before it can be bound again.
            if (sqlite3_step(row.get()) != SQLITE_DONE) return;
            sqlite3_reset(row.get());
            refused_.erase(refused_.begin());
        }
    }

    int read(Values& values) {
        // Comes before SQLite opens the file, because its companions take over the permissions of
        // the file.
        makePrivate(file_);
        connect(file_, SQLITE_OPEN_READWRITE | SQLITE_OPEN_CREATE);
        sqlite3_busy_timeout(connection_.get(), 2000);
        for (const char* command :
             {"PRAGMA journal_mode = WAL", "PRAGMA synchronous = NORMAL",
              "CREATE TABLE IF NOT EXISTS entries (key TEXT PRIMARY KEY, value TEXT) WITHOUT ROWID"})
            if (const int result = run(command)) return result;
        // `SQLITE_DONE` is the success of the whole method; a command that fails returns its own
        // code earlier.
        return readRows(values);
    }

    /// A full disk and a folder that nobody may write to still tell what they hold.
    void readOnly(Values& values) {
        for (const std::string& file : {file_, copy_}) {
            // `immutable=1` lets SQLite read without locks or companion files, which a folder
            // closed to writing needs. The name is encoded because a "?" in it would begin the
            // parameters; the slashes are put back.
            connect("file:" + text::replaced(text::percentEncoded(file), "%2F", "/") + "?immutable=1",
                    SQLITE_OPEN_READONLY | SQLITE_OPEN_URI);
            Values found;
            const int result = readRows(found);
            connection_.reset();
            if (found.empty()) continue;
            // Rows from a file that broke off halfway are kept for now, and replaced if the copy
            // has any.
            values = std::move(found);
            if (result == SQLITE_DONE) return;
        }
    }

    bool holdsAny() const {
        const Statement row = prepare("SELECT 1 FROM entries LIMIT 1");
        return row && sqlite3_step(row.get()) == SQLITE_ROW;
    }

    int readRows(Values& values) {
        const Statement rows = prepare("SELECT key, value FROM entries");
        int result = rows ? SQLITE_ROW : sqlite3_errcode(connection_.get());
        while (rows && (result = sqlite3_step(rows.get())) == SQLITE_ROW)
            values[column(rows, 0)] = column(rows, 1);
        return result;
    }

    /// The file and what SQLite puts beside it are readable by their owner only.
    static void makePrivate(const std::string& file) {
        // The mode counts only for a new file, so `fchmod` sets it for an existing one too.
        // Without `O_TRUNC` the contents stay. An empty name fails here, and SQLite then opens a
        // temporary database for it.
        const int made = ::open(file.c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600);
        if (made < 0) return;
        fchmod(made, 0600);
        ::close(made);
    }

    void connect(const std::string& file, int flags) {
        sqlite3* connection = nullptr;
        // Even a failed opening usually gives a connection, and `reason` reads the error from it.
        sqlite3_open_v2(file.c_str(), &connection, flags, nullptr);
        connection_.reset(connection);
    }

    int run(const char* command) const {
        return sqlite3_exec(connection_.get(), command, nullptr, nullptr, nullptr);
    }
    const char* reason() const { return sqlite3_errmsg(connection_.get()); }

    void putAside() {
        connection_.reset();
        std::rename(file_.c_str(), (file_ + ".damaged").c_str());
        // A log left behind could be replayed into the file that takes this name next.
        for (const char* companion : {"-wal", "-shm"}) std::remove((file_ + companion).c_str());
    }

    Statement prepare(std::string_view sql) const {
        sqlite3_stmt* statement = nullptr;
        sqlite3_prepare_v2(connection_.get(), sql.data(), static_cast<int>(sql.size()), &statement, nullptr);
        return Statement(statement);
    }
    // `SQLITE_STATIC` makes no copy: the text has to stay alive and unchanged until the step is
    // done.
    static void bind(const Statement& statement, int place, const std::string& text) {
        sqlite3_bind_text64(statement.get(), place, text.data(), text.size(), SQLITE_STATIC, SQLITE_UTF8);
    }
    static std::string column(const Statement& row, int place) {
        const auto* text = reinterpret_cast<const char*>(sqlite3_column_text(row.get(), place));
        return text ? std::string(text, sqlite3_column_bytes(row.get(), place)) : std::string();
    }

    const std::string file_, copy_;
    std::unique_ptr<sqlite3, Close> connection_;
    Values refused_;  ///< by the disk
};

LocalStore::LocalStore(const std::string& file)
    : table_(std::make_unique<Table>(file)), writer_(std::make_unique<Worker>()) {
    values_ = table_->load();
}

LocalStore::~LocalStore() {
    // Without this, `flush` would return at once when nothing new was set, though refused rows may
    // still wait. The writer is declared after the table and so is destroyed before it.
    isCopied_ = false;
    flush();
}

std::optional<std::string> LocalStore::text(const std::string& key) const {
    const auto found = values_.find(key);
    return found == values_.end() ? std::nullopt : std::optional(found->second);
}

std::optional<std::int64_t> LocalStore::whole(const std::string& key) const {
    const auto found = values_.find(key);
    return found == values_.end() ? std::nullopt : text::toWhole(found->second);
}

void LocalStore::set(const std::string& key, std::string text) {
    const std::string& value = values_[key] = std::move(text);
    isCopied_ = false;
    // The job holds its own copies of key and value, so the worker never reads `values_`.
    writer_->add([this, key, value] { table_->write(key, value); });
}

void LocalStore::set(const std::string& key, std::int64_t number) { set(key, std::to_string(number)); }

void LocalStore::flush() {
    // Marked before the copy is made: one that fails is tried again after the next `set` or in the
    // destructor.
    if (std::exchange(isCopied_, true)) return;
    writer_->add([this] { table_->copy(); });
    writer_->finish();
}
