#pragma once

#include "base/ByName.h"
#include "engine/drawing/Image.h"

#include <memory>
#include <mutex>
#include <string>

/// Stand-ins that one game has drawn, for the next ones in the same process. Many games in a row, as tests
/// play them, would otherwise spend most of their time on drawing the same houses.
class DrawnPictures {
public:
    /// From any thread. Nothing when nobody has drawn it yet.
    std::shared_ptr<const Image> find(const std::string& name) const {
        const std::lock_guard lock(mutex_);
        const auto found = images_.find(name);
        return found == images_.end() ? nullptr : found->second;
    }
    void keep(const std::string& name, const Image& image) {
        const std::lock_guard lock(mutex_);
        images_.try_emplace(name, std::make_shared<const Image>(image));
    }

private:
    mutable std::mutex mutex_;
    ByName<std::shared_ptr<const Image>> images_;
};
