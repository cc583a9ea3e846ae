/*
 * Provides what several VIP screens share: binding a drawing function to a number of the player's
 * data, the progress bar with its marks for the levels, and a clock for the remaining VIP time.
 * The ladder and the clock take their state from VipMgr when they draw, and the bindings and the
 * timer decide when that happens.
 */
#include "game/vip/views/VipParts.h"

#include "core/language/LangManager.h"
#include "core/language/TimeTexts.h"
#include "core/player/User.h"
#include "engine/nodes/Sprite.h"
#include "game/vip/VipMgr.h"
#include "game/vip/VipTables.h"
#include "ui/widgets/QVAtlasNum.h"
#include "ui/widgets/QVLabel.h"

#include <algorithm>

// The binding hangs on the owner's scope, so draw may use the owner and its children.
void followPlayer(const Node& owner, const char* name, std::function<void(double)> draw) {
    gUser->getUserInfo().bind(owner.scope(), name, [draw = std::move(draw)](const auto&, const Data& value) {
        draw(value.number());
    });
}

// The filling lies inside a border of 3 on each side: a length of 300 leaves 294 x 18 for it.
ProgressBarOptions vipBarOptions(float length) {
    constexpr float height = 24, border = 3;
    return {.imgBg = "VIP_Bar.png",
            .imgFront = "loading_progress_2_up.png",
            .bgSize = {length, height},
            .frontSize = {length - 2 * border, height - 2 * border},
            .frontAt = {border, border},
            .percent = 0,
            .bolAnimation = true,
            .loadIcon = "VIP_BarLoading.png"};
}

// The marks have a node of their own, so that showMarks can clear them without touching the bar.
VipLadder::VipLadder(float length)
    : bar_(&make<QVProgressBar>(vipBarOptions(length))), marks_(&add(std::make_unique<Node>(), 1)) {
    setSize(bar_->size());
    setAnchor(anchor::left);
    followPlayer(*this, "vip_score", [this](double) { showProgress(); });
    followPlayer(*this, "vip_lv", [this](double) { showMarks(); });
}

void VipLadder::showProgress() {
    const auto share =
        payment_vip_effect::shareOfWay(gVipMgr->getVipLv(), gUser->getUserInfo()["vip_score"].number());
    // Where the next level needs no points there is no share, and the bar keeps what it showed
    // last.
    if (!share) return;
    // The flag is true just for growth over the share shown before, so shown_ must be updated
    // after this call.
    bar_->updateSale(static_cast<float>(*share), *share > shown_);
    shown_ = *share;
}

void VipLadder::showMarks() {
    marks_->removeChildren();
    const int last = payment_vip_effect::getMaxVipLv();
    // Equal steps, to match shareOfWay, which gives each level the same length. A bar 500 wide
    // with 10 as the highest level gets marks at 0, 50 and so on up to 500.
    const float apart = size().width / float(last);
    for (int level = 0; level <= last; ++level) {
        const Vec2 place{apart * float(level), size().height / 2};
        marks_->make<Sprite>("VIP_line.png").setPosition(place);
        marks_->make<Sprite>("VIP_numBg.png").setPosition(place + Vec2{0, 29});
        constexpr int colouredDigits = 5;
        marks_->add(createAtlasNum({.cfgId = colouredDigits, .num = double(level)}))
            .align(anchor::centre, place + Vec2{0, 30});
        const double need = payment_vip_effect::at(level).need_score;
        marks_
            ->add(createLabel({.text = _N(need),
                               .size = std::min(14.0f, apart * 0.28f),
                               .color = QVColor::lightbrown,
                               .align = Align::Centre}))
            .setPosition(place - Vec2{0, 24});
    }
}

void followVipTime(const VipTimeParts& parts) {
    const auto show = [parts] {
        const bool isRunning = gVipMgr->checkVipEnabled();
        // Comes before getVipTimeLeft() is read below, and is skipped when VIP isn't running.
        if (isRunning) gVipMgr->countDown();
        // Without a state label, the time label itself has to say that VIP is inactive.
        const Words idle = parts.state ? Words() : "word_notActivated";
        parts.clock.setVisible(isRunning);
        parts.time.setText(isRunning ? Finished{getTimeString(gVipMgr->getVipTimeLeft())} : idle);
        if (parts.state) parts.state->setText(isRunning ? "word_aA" : "word_notActivated");
    };
    // Draws at once, as the timer's first tick is a second away. The timer belongs to the time
    // label, which the function draws on.
    show();
    parts.time.every(1, show);
}
