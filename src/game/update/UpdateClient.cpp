/*
 * Fetches texts, file lists and files from the update server and hands the outcome to the caller's
 * callback, as long as the caller's scope is alive. All requests pass through the private fetch,
 * which retries and at last answers with an empty optional. Lists and files then go to a
 * background task, which leaves its result in a shared object; the callback reads it once the task
 * is done. The tasks get copies of what they need and don't touch the client.
 */
#include "game/update/UpdateClient.h"

#include "base/Background.h"
#include "base/Clock.h"
#include "base/Inflate.h"
#include "base/Json.h"
#include "base/Log.h"
#include "base/Text.h"
#include "engine/Engine.h"
#include "engine/Resources.h"

#include <memory>

namespace {

// The first try counts: after attempts 1, 2 and 3 the request has failed.
constexpr int attempts = 3;

// Seconds without a byte. The game goes on while the version file is late; for a list the start may wait, and
// the server has just answered.
constexpr double versionPatience = 60, listPatience = 10;
// 32 MiB, the limit for a list once it is inflated.
constexpr std::size_t largestList = 32u << 20;

struct ReadList {
    UpdateFault fault = UpdateFault::None;
    WantedFiles wanted;
};

// Each step has its own fault, so that the caller can tell a damaged archive from an unreadable
// list. Room is checked only for packages, and too little of it counts as a Write fault before
// anything is fetched.
ReadList read(const FileList& list, const std::string& packed, const UpdateFolders& folders,
              const std::stop_token& ends) {
    const auto json = inflated(packed, largestList);
    if (!json) return {UpdateFault::Inflate, {}};
    const auto files = readFileList(*json);
    if (!files) return {UpdateFault::Content, {}};
    const WantedFiles wanted = findWanted(list, *files, folders, ends);
    const bool fits = !list.isPackage() || hasRoomFor(wanted, folders);
    return {fits ? UpdateFault::None : UpdateFault::Write, wanted};
}

}  // namespace

UpdateClient::UpdateClient(std::string server, UpdateFolders folders)
    : server_(std::move(server)), folders_(std::move(folders)), downloader_(engine().machine().network) {
    const Data names = readJson(engine().resources().read("protocol/update.json").value_or("")).data;
    versionFile_ = names["versionFile"].text();
    listSuffix_ = names["listSuffix"].text();
}

void UpdateClient::fetchVersion(const Scope& owner, TextTaker done) {
    const Clock& clock = engine().clock();
    // The clock readings make the address change with time, so a cached copy of the version file
    // doesn't answer for the current one.
    fetchText(owner, text::of(versionFile_, "?v=", static_cast<std::int64_t>(clock.now()), clock.steady()),
              std::move(done), versionPatience);
}

void UpdateClient::fetchText(const Scope& owner, const std::string& path, TextTaker done, double patience) {
    // Whether the owner still lives is asked when the answer comes, not when the request is made.
    const auto answer = [alive = owner.watch(), done = std::move(done)](const auto& text) {
        if (alive) done(text);
    };
    fetch(path, answer, patience);
}

void UpdateClient::fetchList(const Scope& owner, const FileList& list,
                             std::function<void(UpdateFault, const WantedFiles&)> done) {
    const auto result = std::make_shared<ReadList>();
    const auto answer = [alive = owner.watch(), result, done = std::move(done)] {
        if (alive) done(result->fault, result->wanted);
    };
    const auto arrived = [this, list, result, answer](const std::optional<std::string>& packed) {
        // Stands as the result if nothing came; otherwise the background task overwrites it.
        result->fault = UpdateFault::Download;
        if (!packed) return answer();
        const auto work = [result, list, packed, folders = folders_, ends = end_.get_token()] {
            *result = read(list, *packed, folders, ends);
        };
        engine().background().run(scope_, work, answer);
    };
    fetch(list.hash + listSuffix_, arrived, listPatience);
}

void UpdateClient::fetchFile(const Scope& owner, const WantedFile& file,
                             std::function<void(UpdateFault)> done, Progress progress) {
    const auto fault = std::make_shared<UpdateFault>(UpdateFault::Download);
    const auto answer = [alive = owner.watch(), fault, done = std::move(done)] {
        if (alive) done(*fault);
    };
    const auto stored = [this, file, fault, answer](const std::optional<std::string>& served) {
        if (!served) return answer();
        const auto work = [fault, file, served] { *fault = store(file, *served); };
        engine().background().run(scope_, work, answer);
    };
    // Encoding also turns the slashes of the path into "%2F", and these are put back: "res/a
    // b.png" becomes "res%2Fa%20b.png" and then "res/a%20b.png".
    const std::string path = text::replaced(text::percentEncoded(file.origin), "%2F", "/");
    // With the digest in the query, a file with new contents has a new address.
    fetch(text::of(path, "?v=", file.md5), stored, Downloader::usualPatience, std::move(progress));
}

void UpdateClient::fetch(const std::string& path, TextTaker done, double patience, Progress progress,
                         int attempt) {
    // Captures copies, as it runs after this call has returned and must pass everything on to the
    // next attempt.
    const auto failed = [=, this](const DownloadError& error) {
        log::warn(path, ": ", error.text, ", attempt ", attempt);
        attempt < attempts ? fetch(path, done, patience, progress, attempt + 1) : done({});
    };
    downloader_.fetch(scope_, server_ + path, {.done = done, .failed = failed, .progress = progress}, {},
                      patience);
}
