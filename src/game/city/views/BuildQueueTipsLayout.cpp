/*
 * Shows a tip with a clock and a countdown to the moment when the second build queue runs out.
 */
#include "core/ServerClock.h"
#include "core/language/LangManager.h"
#include "engine/nodes/Sprite.h"
#include "game/city/CityMgr.h"
#include "ui/tips/TipsMessages.h"
#include "ui/tips/TipsPanel.h"
#include "ui/widgets/CountDown.h"

namespace {

/// How long the second build queue is the player's.
class BuildQueueTipsLayout : public TipsPanel {
public:
    explicit BuildQueueTipsLayout(const BuildQueueTips&) {
        write(_TC("word_validityPeriod"), QVColor::ricewhite, {5, 10});
        put(std::make_unique<Sprite>("icon_clock.png"), {5, 60}, anchor::leftBottom);
        // getQueueFinishTime() is a span, so the server's present time is added to get the moment
        // the countdown needs.
        countDownTo(put(createLabel({.color = QVColor::green}), {25, 57}, anchor::leftBottom),
                    getServerTime() + gCityMgr->queues.getQueueFinishTime());
        // Measured after everything is placed, since the tip takes its size from it.
        const Rect used = body_->boxWithChildren();
        setWidth(used.width + 50);
        skip(used.height + 20);
    }
};

const TipsRow<BuildQueueTipsLayout> row{BuildQueueTips{}};

}  // namespace
