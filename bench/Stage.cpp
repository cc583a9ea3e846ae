/*
 * Times a scene frame by frame and hands the results to the benchmark state as counters. Each call
 * of `frame` runs one frame, waits for the GPU and appends one `FrameTimes`; the destructor sorts
 * what was gathered and reports it, so a Stage has to end before its benchmark function returns.
 * Generated sheets go into a temporary folder that the engine searches as a resource root, and
 * `framesOf` finds their pictures again by the same naming.
 */
#include "Stage.h"

#include "base/Files.h"
#include "base/Text.h"
#include "engine/Resources.h"
#include "engine/drawing/ImageFile.h"
#include "engine/drawing/Painter.h"
#include "engine/drawing/Pictures.h"
#include "engine/drawing/Texture.h"

#include <GLES3/gl3.h>

#include <algorithm>
#include <chrono>
#include <cmath>

namespace {

/// Soft round blots in rows, so that blending has work to do; two empty points between them.
struct Blots {
    int count, width, height;
    // The smallest square that holds them all: 10 blots get 4 columns and fill 3 rows. Needs
    // `count` initialised first, so it stays below it.
    int columns = static_cast<int>(std::ceil(std::sqrt(count)));

    int left(int i) const { return i % columns * (width + 2); }
    int top(int i) const { return i / columns * (height + 2); }

    std::string png() const {
        Image image(columns * (width + 2), top(count - 1) + height + 2);
        for (int i = 0; i < count; ++i)
            for (int y = 0; y < height; ++y)
                for (int x = 0; x < width; ++x) {
                    // 0 in the middle of the blot and 1 where its ellipse touches the sides of the
                    // frame.
                    const float away = std::hypot(2.0f * x / width - 1, 2.0f * y / height - 1);
                    std::uint8_t* pixel = image.at(left(i) + x, top(i) + y);
                    pixel[0] = static_cast<std::uint8_t>(100 + 150 * i / count);
                    pixel[1] = static_cast<std::uint8_t>(220 * y / height);
                    pixel[2] = 90;
                    // Opaque up to 5/6 of the radius, then fading to nothing at the rim; at 11/12
                    // the alpha is about half.
                    pixel[3] = static_cast<std::uint8_t>(255 * std::clamp(6 - 6 * away, 0.0f, 1.0f));
                }
        return writePng(image);
    }

    std::string frameList(const std::string& name) const {
        std::string frames;
        for (int i = 0; i < count; ++i)
            frames += text::of(i ? "," : "", '"', name, "_", i + 1, R"(.png":{"frame":{"x":)", left(i),
                               R"(,"y":)", top(i), R"(,"w":)", width, R"(,"h":)", height, "}}");
        return R"({"frames":{)" + frames + "}}";
    }
};

}  // namespace

Stage::Stage(benchmark::State& state) : state_(state), runFrame_([this] { own_->frame(); }) {
    // The lambda above reads `own_` only when a frame runs, so it may be made before the engine
    // is.
    own_.emplace();
    engine().resources().addRootInFront(folder_.path());
}

Stage::~Stage() {
    const auto report = [&](const char* name, double share, auto part) {
        std::vector<double> values;
        for (const FrameTimes& times : times_) values.push_back(part(times));
        std::sort(values.begin(), values.end());
        // The index is cut down to a whole one: of 30 frames, 0.5 takes index 14 and 1 takes index
        // 29, the slowest.
        if (!values.empty()) state_.counters[name] = values[std::size_t(share * double(values.size() - 1))];
    };
    report("median", 0.5, [](auto& times) { return times.all(); });
    report("worst", 1, [](auto& times) { return times.all(); });
    report("step", 0.5, [](auto& times) { return times.step; });
    report("prepare", 0.5, [](auto& times) { return times.prepare; });
    report("driver", 0.5, [](auto& times) { return times.driver; });
    // Sorted by its own sums, so this may be another frame than the one behind "worst".
    report("own", 1, [](auto& times) { return times.step + times.prepare; });
    state_.counters["calls"] = calls_ / double(std::max<std::size_t>(1, times_.size()));
    state_.counters["MB"] = double(textureBytes_) / (1 << 20);
}

void Stage::frame() {
    runFrame_();
    const auto drawn = std::chrono::steady_clock::now();
    // Blocks until the GPU has carried out all commands. The wait is added to the driver's share
    // below, so it shows in the median and worst too.
    glFinish();  // without a display nobody waits for the picture
    const std::chrono::duration<double, std::milli> waited = std::chrono::steady_clock::now() - drawn;

    times_.push_back(engine().frameTimes());
    times_.back().driver += waited.count();
    // The benchmarks run with manual time, which the library expects in seconds, while frame times
    // are milliseconds.
    state_.SetIterationTime(times_.back().all() / 1000);
    calls_ += TestEngine::window().painter().figures().calls;
    textureBytes_ = std::max(textureBytes_, Texture::allBytes());
}

void Stage::demand(const char* name, double count, double limit) {
    state_.counters[name] = count;
    // The table takes any label for a failure, so a label must not be used for anything else. A
    // second breach replaces the label of the first.
    if (count > limit) state_.SetLabel(text::of("\"", name, "\" is above ", limit));
}

std::vector<std::string> Stage::makeSheets(const std::string& kind, int sheets, int frames, int width,
                                           int height) {
    const Blots blots{frames, width, height};
    // One picture serves all the sheets; they differ in file name and frame names only.
    const std::string png = blots.png();
    std::vector<std::string> names;
    for (int i = 1; i <= sheets; ++i) {
        const std::string& name = names.emplace_back(text::of(kind, i));
        files::write(folder_ / (name + ".png"), png);
        files::write(folder_ / (name + ".plist"), blots.frameList(name));
    }
    // Has to follow the writing, so that the new files are there when the resources are gathered
    // again.
    engine().resources().rebuild();
    return names;
}

std::vector<Picture> framesOf(const std::string& sheet, int frames) {
    engine().pictures().loadSheet(sheet);
    std::vector<Picture> pictures;
    for (int i = 1; i <= frames; ++i)
        pictures.push_back(engine().pictures().get(text::of("#", sheet, "_", i, ".png")));
    return pictures;
}
