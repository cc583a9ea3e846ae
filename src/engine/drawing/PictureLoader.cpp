/*
 * Decodes pictures on worker threads and runs their callbacks on the thread that calls `deliver`.
 * `add` spreads the jobs over the workers in turn; a finished one joins the queue under the mutex,
 * in order of completion. `seal` limits how many of them the next `deliver` may take, and `finish`
 * puts the queue in the order of asking.
 */
#include "engine/drawing/PictureLoader.h"

#include "base/Clock.h"
#include "base/Files.h"
#include "base/Guard.h"
#include "base/Log.h"
#include "engine/drawing/ImageFile.h"
#include "engine/drawing/Texture.h"

#include <algorithm>
#include <optional>
#include <thread>
#include <utility>

namespace {

/// So long may a frame send pictures to the graphics chip. The last one may take it beyond.
constexpr double secondsPerFrame = 0.005;

/// Decoding is what a loading screen waits for. Two cores are left to the frame loop and the rest.
const std::size_t threads = std::max(std::thread::hardware_concurrency(), 5u) - 2;

}  // namespace

LoadedPicture loadPicture(const PictureFiles& paths) {
    ImageResult read = readImage(files::read(paths.picture).value_or(""));
    if (!read) log::warn(paths.picture, ": ", read.error);
    LoadedPicture loaded{std::move(read.image), {}};
    if (!loaded.image || paths.frameList.empty()) return loaded;
    const std::string list = files::read(paths.frameList).value_or("");
    loaded.sheet = readSheet(list, loaded.image.width, loaded.image.height);
    for (const std::string& fault : loaded.sheet.faults) log::warn(paths.frameList, ": ", fault);
    return loaded;
}

PictureLoader::~PictureLoader() { ending_ = true; }

void PictureLoader::add(Work work, Ready ready) {
    // One worker starts per call until there are enough: 6 with 8 cores, 3 with 4 cores or an
    // unknown number (0).
    if (workers_.size() < threads) workers_.push_back(std::make_unique<Worker>());
    const std::size_t number = asked_++;
    workers_[number % workers_.size()]->add(
        [this, number, work = std::move(work), ready = std::move(ready)]() mutable {
            // Jobs that begin after the destructor has started do nothing, so ending doesn't wait
            // for them to decode.
            if (ending_) return;
            LoadedPicture picture = work();
            premultiply(picture.image);
            const std::lock_guard lock(mutex_);
            results_.push_back({number, std::move(picture), std::move(ready)});
        });
}

void PictureLoader::seal() {
    const std::lock_guard lock(mutex_);
    // New results join at the back, so a count from the front is enough to tell old from new.
    sealed_ = results_.size();
}

void PictureLoader::deliver(const Clock& clock) {
    const double end = clock.steady() + secondsPerFrame;
    // The limit holds for one delivery; without another `seal` the next takes all.
    std::size_t left = std::exchange(sealed_, all);
    const auto take = [&]() -> std::optional<Result> {
        const std::lock_guard lock(mutex_);
        if (results_.empty() || left-- == 0) return std::nullopt;
        Result result = std::move(results_.front());
        results_.pop_front();
        return result;
    };
    // `take` gives the lock back before the callback runs, so a slow callback doesn't hold up the
    // workers.
    while (clock.steady() < end) {
        const auto result = take();
        if (!result) return;
        guarded("picture", [&] { result->ready(result->picture); });
    }
}

void PictureLoader::finish() {
    for (const auto& worker : workers_) worker->finish();
    const std::lock_guard lock(mutex_);
    std::ranges::sort(results_, {}, &Result::number);
}
