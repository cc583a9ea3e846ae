/*
 * Stacks a title, a rule, an explanation and a clock line, then counts the clock line down with a
 * named timer.
 */
#include "core/ServerClock.h"
#include "core/Timer.h"
#include "core/language/LangManager.h"
#include "core/language/TimeTexts.h"
#include "engine/nodes/Sprite.h"
#include "ui/tips/TipsMessages.h"
#include "ui/tips/TipsPanel.h"

namespace {

/// Until when rewards are doubled.
class DoubleReward : public TipsPanel {
public:
    explicit DoubleReward(const DoubleRewardTips& tips) {
        // The height of the wrapped title decides where the rule goes: a title 20 high moves the
        // position down by 12 + 20 + 3 = 35.
        skip(12 + write(tips.title, QVColor::gold, {10, 12}, 350).size().height + 3);
        drawRule();
        skip(5 + write(tips.way, QVColor::ricewhite, {10, 5}, 350).size().height + 20);
        const Label& heading = write(_TC("remaining_time"), QVColor::darkgold, {10, 0});
        put(std::make_unique<Sprite>("icon_clock.png"), {230, 0});
        Label& time = write(Finished{}, QVColor::green, {255, 0});
        time.setName("time");
        skip(heading.size().height + 10);

        // The label starts empty and gets its text from the ticks. The callback holds a reference
        // to it, so the timer must not outlive the panel.
        gTimer->start(
            timer, {.count = tips.time - getServerTime()}, scope(),
            [&time](const Timer::Tick& tick) { time.setText(Finished{getTimeString(tick.counts)}); });
    }

protected:
    void onNodeEvent(NodeEvent event) override {
        if (event == NodeEvent::Cleanup) gTimer->stop(timer);
    }

private:
    static constexpr const char* timer = "TIPS_TIMER";
};

// The sample ends two days after the start of the tests' clock.
const TipsRow<DoubleReward> row{
    DoubleRewardTips{.title = "word_reward", .way = "word_explain", .time = 1'500'172'800}};

}  // namespace
