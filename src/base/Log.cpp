/*
 * Sends log lines two ways. write() builds the text and hands it through raw() to a Writer, whose
 * worker does the console and file output; warnings and errors also go into Troubles, where they
 * wait until deliver() tells the listeners. Both objects are made at first use and never freed, so
 * they can be reached before and after `main` alike.
 */
#include "base/Log.h"

#include "base/Files.h"
#include "base/LogFile.h"
#include "base/Signal.h"
#include "base/Worker.h"

#include <atomic>
#include <cstdio>
#include <cstdlib>
#include <exception>
#include <memory>
#include <mutex>
#include <utility>
#include <vector>

namespace {

/// Takes lines from any thread and writes them on one of its own.
class Writer {
public:
    void add(log::Target target, std::string line) {
        line += '\n';
        worker_.add([this, target, line = std::move(line)] { write(target, line); });
    }

    // Opening and closing are queued like the lines, so file_ needs no lock. An empty path closes
    // the file; after a failed opening there is no file, and lines go on to the console alone.
    void setFile(const std::string& path) {
        worker_.add([this, path] {
            file_.reset(path.empty() ? nullptr : std::fopen(path.c_str(), "ab"));
            if (!path.empty() && !file_) write(log::Target::Console, "write log to file failed\n");
        });
    }

    void flush() { worker_.finish(); }

private:
    struct Close {
        void operator()(std::FILE* file) const { std::fclose(file); }
    };

    void write(log::Target target, const std::string& line) {
        if (target != log::Target::File) std::fwrite(line.data(), 1, line.size(), stderr);
        if (target == log::Target::Console || !file_) return;
        std::fwrite(line.data(), 1, line.size(), file_.get());
        std::fflush(file_.get());
    }

    std::unique_ptr<std::FILE, Close> file_;  // the worker's alone
    Worker worker_;
};

/// Never destroyed: even what ends after `main` may write a line.
Writer& writer() {
    // No destructor waits for the worker, so the first call registers a flush for the exit;
    // otherwise lines still queued when `main` returns could be lost.
    static Writer* const writer = [] {
        std::atexit(log::flush);
        return new Writer;
    }();
    return *writer;
}

/// Warnings and errors on their way to the frame loop.
class Troubles {
public:
    void add(log::Line line) {
        const std::lock_guard lock(mutex_);
        // Lines are kept only while someone listens, and once 1000 wait further ones are dropped;
        // raw() has had them already.
        if (isHeard_ && waiting_.size() < most) waiting_.push_back(std::move(line));
    }

    void connect(const Scope& owner, std::function<void(const log::Line&)> listener) {
        const std::lock_guard lock(mutex_);
        // What still waits was meant for listeners that have ended since; a new one starts with an
        // empty list.
        if (!heard_.hasListeners()) waiting_.clear();
        heard_.connect(owner, std::move(listener));
        isHeard_ = true;
    }

    void deliver() {
        std::vector<log::Line> lines;
        {
            const std::lock_guard lock(mutex_);
            // add() runs on any thread and mustn't touch heard_, so it reads this copy of the
            // answer instead.
            isHeard_ = heard_.hasListeners();
            lines.swap(waiting_);
        }
        // The lock has ended before the listeners run: one that logs a warning comes back into
        // add(), which would block on mutex_. Its line waits for the next call.
        for (const auto& line : lines) tell(line);
    }

private:
    /// An error in here is no trouble to be told: that would never end.
    void tell(const log::Line& line) const {
        try {
            heard_(line);
        } catch (const std::exception& error) {
            log::raw(log::Target::Both, text::of("ERROR listener of the log: ", error.what()));
        }
    }

    static constexpr std::size_t most = 1000;
    std::mutex mutex_;
    std::vector<log::Line> waiting_;
    bool isHeard_ = false;
    Signal<const log::Line&> heard_;  // touched by the frame loop only
};

Troubles& troubles() {
    static Troubles* const troubles = new Troubles;
    return *troubles;
}

std::atomic<bool (*)(const log::Line&)> consoleFilter;

// `/home/me/src/base/Log.cpp` at 12 becomes `base/Log.cpp#Line:12`; a path with neither folder
// stays whole.
std::string placeOf(const std::source_location& where) {
    std::string_view file = where.file_name();
    for (const std::string_view folder : {"/src/", "/tests/"})
        if (const auto found = file.rfind(folder); found != std::string_view::npos)
            file.remove_prefix(found + folder.size());
    return text::of(file, "#Line:", where.line());
}

}  // namespace

void filterConsole(bool (*passes)(const log::Line&)) { consoleFilter = passes; }

void log::raw(Target target, std::string line) { writer().add(target, std::move(line)); }

void log::write(Level level, Start start, const std::string& rest) {
    static constexpr std::string_view marks[] = {"", "WARNING ", "ERROR "};
    Line line{level, std::move(start.text += rest), placeOf(start.place)};
#ifdef NDEBUG
    const std::string prefix;
#else
    const std::string prefix = "[" + line.place + "]";
#endif
    const auto passes = consoleFilter.load();
    raw(!passes || passes(line) ? Target::Both : Target::File,
        text::of(prefix, marks[static_cast<int>(level)], line.text));
    if (level != Level::Info) troubles().add(std::move(line));
}

void log::openFile(const std::string& writableFolder) {
    // fopen() makes no folders, so this comes before the worker opens the file. The name is
    // settled in this call, so a run past midnight keeps writing to the same file.
    files::makeFolder(writableFolder + "/debug/");
    writer().setFile(todaysLogFile(writableFolder));
}

void log::closeFile() { writer().setFile({}); }
void log::flush() { writer().flush(); }

void log::onError(const Scope& owner, std::function<void(const Line&)> listener, Level least) {
    troubles().connect(owner, [least, listener = std::move(listener)](const Line& line) {
        if (line.level >= least) listener(line);
    });
}
void log::deliver() { troubles().deliver(); }
