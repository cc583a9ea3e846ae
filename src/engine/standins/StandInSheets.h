#pragma once

#include "engine/drawing/Atlas.h"

#include <atomic>
#include <string>
#include <vector>

class Resources;
class StandIns;

/// Missing sheets that were asked for together. They are drawn side by side and share their pages.
class StandInSheets {
public:
    StandInSheets(const StandIns& standIns, const Resources& resources)
        : standIns_(standIns), resources_(resources) {}

    /// False for a sheet of which nothing can be drawn. `file` is a bare name: "blue_MS1.png".
    bool add(const std::string& file);
    const std::vector<std::string>& files() const { return files_; }

    /// From any thread, once for each of the files. Who draws the last one also packs them.
    void draw(std::size_t sheet);
    /// After all are drawn.
    Atlas takeAtlas() { return std::move(atlas_); }

private:
    struct Run {
        std::vector<std::string> frames;
        std::string path;  ///< of a single picture that was delivered outside the sheet
    };
    struct Job {
        std::vector<Run> runs;
        std::vector<LoosePicture> drawn;
    };

    const StandIns& standIns_;
    const Resources& resources_;
    std::vector<std::string> files_;
    std::vector<Job> jobs_;
    std::atomic<std::size_t> finished_ = 0;
    Atlas atlas_;
};
