#include "base/Log.h"

#include "base/Files.h"
#include "base/Signal.h"

#include <condition_variable>
#include <cstdio>
#include <cstdlib>
#include <ctime>
#include <memory>
#include <mutex>
#include <thread>
#include <utility>
#include <vector>

namespace {

/// Takes lines from any thread and writes them on one of its own.
class Writer {
public:
    Writer() {
        std::thread([this] { run(); }).detach();
    }

    void add(log::Target target, std::string line) {
        line += '\n';
        const std::lock_guard lock(mutex_);
        waiting_.push_back({target, std::move(line)});
        wake_.notify_one();
    }

    void flush() {
        std::unique_lock lock(mutex_);
        idle_.wait(lock, [this] { return waiting_.empty() && !busy_; });
    }

    void setFile(const std::string& path) {
        File file(path.empty() ? nullptr : std::fopen(path.c_str(), "ab"));
        if (!path.empty() && !file) add(log::Target::Console, "write log to file failed");
        std::unique_lock lock(mutex_);
        idle_.wait(lock, [this] { return waiting_.empty() && !busy_; });
        file_ = std::move(file);
    }

private:
    struct Line {
        log::Target target;
        std::string text;
    };
    struct Close {
        void operator()(std::FILE* file) const { std::fclose(file); }
    };
    using File = std::unique_ptr<std::FILE, Close>;

    void run() {
        std::unique_lock lock(mutex_);
        for (;;) {
            wake_.wait(lock, [this] { return !waiting_.empty(); });
            const auto lines = std::exchange(waiting_, {});
            busy_ = true;
            lock.unlock();
            for (const Line& line : lines) write(line);
            if (file_) std::fflush(file_.get());
            lock.lock();
            busy_ = false;
            idle_.notify_all();
        }
    }

    void write(const Line& line) {
        if (line.target != log::Target::File) std::fwrite(line.text.data(), 1, line.text.size(), stderr);
        if (line.target != log::Target::Console && file_)
            std::fwrite(line.text.data(), 1, line.text.size(), file_.get());
    }

    std::mutex mutex_;
    std::condition_variable wake_;
    std::condition_variable idle_;
    std::vector<Line> waiting_;
    bool busy_ = false;
    File file_;
};

/// Never destroyed: even what ends after `main` may write a line.
Writer& writer() {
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
        if (isHeard_ && waiting_.size() < most) waiting_.push_back(std::move(line));
    }

    void connect(const Scope& owner, std::function<void(const log::Line&)> listener) {
        const std::lock_guard lock(mutex_);
        if (!heard_.hasListeners()) waiting_.clear();
        heard_.connect(owner, std::move(listener));
        isHeard_ = true;
    }

    void deliver() {
        std::vector<log::Line> lines;
        {
            const std::lock_guard lock(mutex_);
            isHeard_ = heard_.hasListeners();
            lines.swap(waiting_);
        }
        for (const auto& line : lines) heard_(line);
    }

private:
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

std::string placeOf(const std::source_location& where) {
    std::string_view file = where.file_name();
    for (const std::string_view folder : {"/src/", "/tests/"})
        if (const auto found = file.rfind(folder); found != std::string_view::npos)
            file.remove_prefix(found + folder.size());
    return text::of(file, "#Line:", where.line());
}

std::string dayFileName() {
    const std::time_t now = std::time(nullptr);
    std::tm day{};
    localtime_r(&now, &day);
    char name[32];
    std::strftime(name, sizeof name, "%m_%d_%y.txt", &day);
    return name;
}

}  // namespace

void log::raw(Target target, std::string line) { writer().add(target, std::move(line)); }

void log::write(Level level, Start start, const std::string& rest) {
    static constexpr std::string_view marks[] = {"", "WARNING ", "ERROR "};
    Line line{level, std::move(start.text += rest), placeOf(start.place)};
#ifdef NDEBUG
    const std::string prefix;
#else
    const std::string prefix = "[" + line.place + "]";
#endif
    raw(Target::Both, text::of(prefix, marks[static_cast<int>(level)], line.text));
    if (level != Level::Info) troubles().add(std::move(line));
}

void log::openFile(const std::string& writableFolder) {
    const std::string folder = writableFolder + "/debug/";
    files::makeFolder(folder);
    writer().setFile(folder + dayFileName());
}

void log::closeFile() { writer().setFile({}); }
void log::flush() { writer().flush(); }

void log::onError(const Scope& owner, std::function<void(const Line&)> listener, Level least) {
    troubles().connect(owner, [least, listener = std::move(listener)](const Line& line) {
        if (line.level >= least) listener(line);
    });
}
void log::deliver() { troubles().deliver(); }
