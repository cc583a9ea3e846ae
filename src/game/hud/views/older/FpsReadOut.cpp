/*
 * Shows the frame rate and three memory figures while the debug setting is on. Each frame adds to
 * a running count that is turned into text every tenth frame, and the memory figures are asked for
 * at once and then every ten seconds.
 */
#include "game/hud/views/older/FpsReadOut.h"

#include "base/Text.h"
#include "core/SystemSetting.h"
#include "engine/Engine.h"
#include "engine/device/Phone.h"
#include "ui/widgets/QVLabel.h"

#include <cmath>

namespace {

std::unique_ptr<Label> createFigure() {
    return createLabel({.text = Finished{"0"}, .size = QVFont::qv_14, .color = QVColor::ricewhite});
}

}  // namespace

FpsReadOut::FpsReadOut() : rate_(add(createFigure())), memory_(add(createFigure())) {
    constexpr float memoryInterval = 10;
    rate_.setName("fps");
    memory_.setPosition({110, 0});
    gSystemSetting->bind<bool>(setting::debugShowView, scope(), [this](bool on) { setVisible(on); });
    every(0, [this] { countFrame(engine().frameLength()); });
    showMemory();
    every(memoryInterval, [this] { showMemory(); });
}

void FpsReadOut::countFrame(float seconds) {
    constexpr int framesPerFigure = 10;
    elapsed_ += seconds;
    if (++frames_ % framesPerFigure == 0 && elapsed_ > 0) {
        // Counted in tenths to show one decimal: 20 frames in 0.35 seconds give 571, shown as
        // 57.1.
        const long tenths = std::lround(10 * float(frames_) / elapsed_);
        rate_.setText(Finished{text::of(tenths / 10, '.', tenths % 10)});
    }
    // Starting afresh after a second lets the figure follow the present rate and not a long
    // average.
    if (elapsed_ <= 1) return;
    frames_ = 0;
    elapsed_ = 0;
}

void FpsReadOut::showMemory() {
    engine().machine().phone.memoryFigures(scope(), [this](int first, int second, int third) {
        memory_.setText(Finished{text::of(first, "    ", second, "    ", third)});
    });
}
