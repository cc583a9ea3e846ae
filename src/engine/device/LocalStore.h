#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <unordered_map>

class Worker;

/// Texts and whole numbers that stay on the device, by key. All values lie in memory, so nobody waits for the
/// disk; a thread of its own commits every write, in order. What a full disk refuses is tried again with the
/// next write, and at the end.
class LocalStore {
public:
    /// The copy that `flush` makes takes the place of a file that is missing, empty or damaged; that one is
    /// put aside as "<file>.damaged". Where nothing can be written, they are read all the same. Without a
    /// name nothing is kept.
    explicit LocalStore(const std::string& file);
    ~LocalStore();  ///< waits like `flush`, and tries once more what was refused

    /// A number reads as text too, and a text of digits as a number.
    std::optional<std::string> text(const std::string& key) const;
    std::optional<std::int64_t> whole(const std::string& key) const;

    void set(const std::string& key, std::string text);
    void set(const std::string& key, std::int64_t number);

    /// Returns when all writes so far are on the disk, twice. For the end, and for each frame in the
    /// background: without new writes it costs nothing.
    void flush();

private:
    class Table;

    std::unordered_map<std::string, std::string> values_;
    bool isCopied_ = false;
    std::unique_ptr<Table> table_;
    std::unique_ptr<Worker> writer_;
};
