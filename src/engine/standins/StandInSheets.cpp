/*
 * Gathers missing sheets, turns each into loose pictures and packs them all into one atlas. Calls
 * of `add` fill the list of jobs and must end before the first `draw`, which counts finished jobs
 * against its length.
 */
#include "engine/standins/StandInSheets.h"

#include "engine/Resources.h"
#include "engine/drawing/ImageFile.h"
#include "engine/drawing/PictureLoader.h"
#include "engine/standins/StandIns.h"

#include <algorithm>
#include <iterator>

bool StandInSheets::add(const std::string& file) {
    Job job;
    for (auto& frames : standIns_.contentOf(file.substr(0, file.rfind('.')))) {
        std::string path = frames.size() == 1 ? resources_.find(frames[0]).value_or("") : "";
        if (!path.empty() || standIns_.lists(frames[0]))
            job.runs.push_back({std::move(frames), std::move(path)});
    }
    if (job.runs.empty()) return false;
    files_.push_back(file);
    jobs_.push_back(std::move(job));
    return true;
}

void StandInSheets::draw(std::size_t sheet) {
    std::vector<LoosePicture>& drawn = jobs_[sheet].drawn;
    for (const Run& run : jobs_[sheet].runs) {
        // A delivered picture that fails to load leaves the image empty, so its run is drawn like
        // the others.
        if (Image image = run.path.empty() ? Image() : loadPicture({run.path, ""}).image) {
            const Size size{float(image.width), float(image.height)};
            drawn.push_back({run.frames, std::make_shared<Cutting>(image), size});
        } else {
            std::ranges::move(standIns_.drawPoses(run.frames), std::back_inserter(drawn));
        }
    }
    // Each call fills its own job. The atomic count lets only the last one go on, when no other
    // still writes.
    if (++finished_ < jobs_.size()) return;

    std::vector<LoosePicture> all;
    for (Job& job : jobs_) std::ranges::move(job.drawn, std::back_inserter(all));
    atlas_ = packAtlas(std::move(all), longestImageSide);
}
