#pragma once

#include "base/Worker.h"
#include "engine/Image.h"
#include "engine/Sheet.h"

#include <atomic>
#include <deque>
#include <functional>
#include <memory>
#include <mutex>
#include <string>
#include <vector>

class StandIns;

/// The files of a picture; a path is empty when there is no such file.
struct PictureFiles {
    std::string name;  ///< a bare file name: a stand-in is drawn from it
    std::string picture;
    std::string frameList;
};

/// Ready to become a texture.
struct LoadedPicture {
    Image image;
    Sheet sheet;
};

/// Reads and decodes pictures, at once or beside the frame loop.
class PictureLoader {
public:
    explicit PictureLoader(const StandIns& standIns) : standIns_(standIns) {}
    ~PictureLoader();

    /// A damaged picture is logged and replaced by its stand-in, which has no frames.
    LoadedPicture load(const PictureFiles& files) const;

    using Work = std::function<LoadedPicture()>;
    using Ready = std::function<void(const LoadedPicture&)>;
    /// The work is done by a thread, the result handed over by `deliver`.
    void doBeside(Work work, Ready ready);
    /// Hands over what is ready. After a large picture the rest waits for the next frame.
    void deliver();
    /// Waits until all is ready.
    void finish();

private:
    struct Result {
        LoadedPicture picture;
        Ready ready;
    };

    const StandIns& standIns_;
    std::atomic<bool> ending_ = false;
    std::mutex mutex_;
    std::deque<Result> results_;
    std::size_t next_ = 0;
    std::vector<std::unique_ptr<Worker>> workers_;  ///< last: they end before what they write to
};
