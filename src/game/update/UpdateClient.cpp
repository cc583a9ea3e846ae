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

constexpr int attempts = 3;
constexpr float versionPatience = 5;  ///< seconds
constexpr std::size_t largestList = 32u << 20;

struct ReadList {
    UpdateFault fault = UpdateFault::None;
    WantedFiles wanted;
};

ReadList read(const FileList& list, const std::string& packed, const UpdateFolders& folders) {
    const auto json = inflated(packed, largestList);
    if (!json) return {UpdateFault::Inflate, {}};
    const auto files = readFileList(*json);
    if (!files) return {UpdateFault::Content, {}};
    return {UpdateFault::None, findWanted(list, *files, folders)};
}

}  // namespace

UpdateClient::UpdateClient(std::string server, UpdateFolders folders, int atOnce)
    : server_(std::move(server)),
      folders_(std::move(folders)),
      downloader_(engine().machine().network, atOnce) {
    const Data names = readJson(engine().resources().read("protocol/update.json").value_or("")).data;
    versionFile_ = names["versionFile"].text();
    listSuffix_ = names["listSuffix"].text();
}

void UpdateClient::fetchVersion(const Scope& owner,
                                std::function<void(const std::optional<std::string>& text)> done) {
    const auto answer = [this, isWanted = owner.watch(),
                         done = std::move(done)](const std::optional<std::string>& text) {
        version_.end();  // the file or the end of the patience, whichever comes first
        if (isWanted) done(text);
    };
    const Clock& clock = engine().clock();
    fetchText(version_, text::of(versionFile_, "?v=", static_cast<std::int64_t>(clock.now()), clock.steady()),
              answer);
    engine().after(version_, versionPatience, [answer] { answer({}); });
}

void UpdateClient::fetchText(const Scope& owner, const std::string& path,
                             std::function<void(const std::optional<std::string>& text)> done) {
    fetch(path, [alive = owner.watch(), done = std::move(done)](const std::optional<std::string>& text) {
        if (alive) done(text);
    });
}

void UpdateClient::fetchList(const Scope& owner, const FileList& list,
                             std::function<void(UpdateFault, const WantedFiles&)> done) {
    const auto result = std::make_shared<ReadList>();
    const auto answer = [alive = owner.watch(), result, done = std::move(done)] {
        if (alive) done(result->fault, result->wanted);
    };
    fetch(list.hash + listSuffix_, [this, list, result, answer](const std::optional<std::string>& packed) {
        result->fault = UpdateFault::Download;
        if (!packed) return answer();
        const auto work = [result, list, packed, folders = folders_] {
            *result = read(list, *packed, folders);
        };
        engine().background().run(scope_, work, answer);
    });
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
    const std::string path = text::replaced(text::percentEncoded(file.origin), "%2F", "/");
    fetch(text::of(path, "?v=", file.md5), stored, std::move(progress));
}

void UpdateClient::fetch(const std::string& path, Fetched done, Progress progress, int attempt) {
    const auto failed = [this, path, done, progress, attempt](const DownloadError& error) {
        log::warn(path, ": ", error.text, ", attempt ", attempt);
        attempt < attempts ? fetch(path, done, progress, attempt + 1) : done({});
    };
    downloader_.fetch(scope_, server_ + path, {.done = done, .failed = failed, .progress = progress});
}
