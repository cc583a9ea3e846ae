#include "core/language/LangManager.h"
#include "core/language/TimeTexts.h"
#include "engine/nodes/Sprite.h"
#include "game/city/CityMgr.h"
#include "ui/tips/TipsMessages.h"
#include "ui/tips/TipsPanel.h"

namespace {

/// How long the second build queue is the player's.
class BuildQueueTipsLayout : public TipsPanel {
public:
    explicit BuildQueueTipsLayout(const BuildQueueTips&) {
        write(_TC("word_validityPeriod"), QVColor::ricewhite, {5, 10});
        put(std::make_unique<Sprite>("icon_clock.png"), {5, 60}, anchor::leftBottom);
        time_ = &put(createLabel({.color = QVColor::green}), {25, 57}, anchor::leftBottom);
        showTime();
        every(1, [this] { showTime(); });
        const Rect used = body_->boxWithChildren();
        setWidth(used.width + 50);
        skip(used.height + 20);
    }

private:
    void showTime() { time_->setText(Finished{getTimeString(gCityMgr->queues.getQueueFinishTime())}); }

    Label* time_;
};

const TipsRow<BuildQueueTipsLayout> row{BuildQueueTips{}};

}  // namespace
