#pragma once

#include "base/ByName.h"
#include "engine/drawing/Image.h"

#include <atomic>
#include <memory>
#include <mutex>
#include <string>

struct Cutting;

/// Stand-ins that one game has drawn, for the next ones in the same process. Many games in a row, as tests
/// play them, would otherwise spend most of their time on drawing the same houses.
class DrawnPictures {
public:
    template <class Drawing>
    class Store {
    public:
        /// From any thread. Calls `draw` when nobody has drawn it yet.
        template <class Draw>
        std::shared_ptr<const Drawing> get(const std::string& name, Draw draw) {
            std::unique_lock lock(mutex_);
            if (const auto found = drawings_.find(name); found != drawings_.end()) return found->second;
            lock.unlock();
            auto drawing = std::make_shared<const Drawing>(draw());
            lock.lock();
            return drawings_.try_emplace(name, std::move(drawing)).first->second;
        }

    private:
        std::mutex mutex_;
        ByName<std::shared_ptr<const Drawing>> drawings_;
    };

    Store<Image> pictures;
    Store<Cutting> poses;  ///< the frames of sheets
    /// While nobody looks at pixels, the frames of sheets have their sizes and stay empty.
    std::atomic<bool> areSheetsSeen = true;
};
