#pragma once

#include "base/Worker.h"
#include "engine/drawing/Image.h"
#include "engine/drawing/Sheet.h"

#include <atomic>
#include <deque>
#include <functional>
#include <limits>
#include <memory>
#include <mutex>
#include <string>
#include <vector>

class Clock;

/// The files of a picture; the frame list's path is empty when there is none.
struct PictureFiles {
    std::string picture;
    std::string frameList;
};

/// Ready to become a texture.
struct LoadedPicture {
    Image image;  ///< empty when the file is damaged, which the log tells
    Sheet sheet;
};

LoadedPicture loadPicture(const PictureFiles& files);

/// Reads, decodes and draws pictures beside the frame loop.
class PictureLoader {
public:
    ~PictureLoader();

    using Work = std::function<LoadedPicture()>;
    using Ready = std::function<void(const LoadedPicture&)>;
    /// The work is done by a thread, the result handed over by `deliver`.
    void add(Work work, Ready ready);
    /// What gets ready from now on misses the next delivery.
    void seal();
    /// Hands over what is ready. Once that has taken a few milliseconds, the rest waits for the next frame.
    void deliver(const Clock& clock);
    /// Waits until all is ready, and puts it in the order in which it was asked for.
    void finish();

private:
    static constexpr std::size_t all = std::numeric_limits<std::size_t>::max();

    struct Result {
        std::size_t number;
        LoadedPicture picture;
        Ready ready;
    };

    std::atomic<bool> ending_ = false;
    std::mutex mutex_;
    std::deque<Result> results_;
    std::size_t sealed_ = all;  ///< so many of them go with the next delivery
    std::size_t asked_ = 0;
    std::vector<std::unique_ptr<Worker>> workers_;  ///< last: they end before what they write to
};
