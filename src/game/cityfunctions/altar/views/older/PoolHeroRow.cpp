/*
 * Shows a hero's level and experience and turns touches into calls of pour_. A press starts a
 * timer in touched, each tick of it pours through hold, and a release before the first tick counts
 * as a tap. The row does not raise the level after a pour: its owner calls showLevel with the new
 * one. letGo resets the timer, isHeld_ and poured_ together, before a new press and at the end of
 * one.
 */
#include "game/cityfunctions/altar/views/older/PoolHeroRow.h"

#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "game/city/CityMgr.h"
#include "game/hero/HeroTable.h"
#include "ui/effects/AnimationManager.h"
#include "ui/icons/QVIcons.h"
#include "ui/prompts/Prompts.h"
#include "ui/widgets/ExpBar.h"
#include "ui/widgets/QVProgressBar.h"

#include <algorithm>

PoolHeroRow::PoolHeroRow(std::string id, const HeroLevel& level, Pour pour)
    : id_(std::move(id)), pour_(std::move(pour)), page_(add(Layout::load("expPoolHero.layout"))) {
    setName(id_);
    setSize(page_.size());
    page_.part<Label>("name").setText(Words::key(heroes[id_].name));
    page_.part<Sprite>("expIcon").setPicture(expIconImage());
    page_.part("portrait").add(createIcon(HeroIconData{.id = id_}, {.skipEvent = true}));
    // Set before showLevel, which would otherwise compare with an unset level and could celebrate
    // the one the hero already has.
    level_ = level;
    showLevel(level);
    onTouch([this](const Touch& touch) { return touched(touch); });
}

Vec2 PoolHeroRow::portraitOnScreen() const { return page_.part("portrait").screenPosition(); }

void PoolHeroRow::flash() {
    constexpr float half = 0.15f;
    page_.part("flash").run(act::sequence({act::fadeIn(half), act::fadeOut(half)}));
}

void PoolHeroRow::showLevel(const HeroLevel& level) {
    const bool isTop = level.lv >= hero_exp::getHeroMaxLv();
    const std::int64_t start = hero_exp::getNeedExp(level.lv);
    // The bar covers only the way from this level to the next. If they need 100 and 250, an
    // experience of 160 shows as 60 of 150, which is 0.4. At the top there is no next level to ask
    // for, so the bar is full.
    const std::int64_t span = isTop ? start : hero_exp::getNeedExp(level.lv + 1) - start;
    const std::int64_t gained = isTop ? span : std::clamp<std::int64_t>(level.exp - start, 0, span);
    page_.part<Label>("level").setText(Finished{_T("Lv_tips").text + std::to_string(level.lv)});
    auto& bar = page_.part<QVProgressBar>("bar");
    // A span of 0 counts as full, which also avoids dividing by zero.
    bar.updateSale(span > 0 ? float(gained) / float(span) : 1);
    bar.text().setText(Finished{_N(double(gained)).text + "/" + _N(double(span)).text});
    // Must come before level_ is overwritten, since the old level tells whether this is a rise.
    if (level.lv > level_.lv) celebrateLevel();
    level_ = level;
}

void PoolHeroRow::celebrateLevel() {
    constexpr float pop = 0.2f, stay = 1, rise = 0.5f;
    page_.part("portrait").add(gAnimation->getPlayAnimationOnce("uniting_hero_border", {}));
    auto& gain = page_.part<Label>("gain");
    gain.setText(Finished{_T("Lv_tips").text + " + 1"});
    gain.setVisible(true);
    gain.setScale(0.2f);
    // The last step puts the label back where it stood before it rose by 20, so that the next
    // celebration does not start higher up.
    gain.run(act::sequence({act::scaleTo(pop, 1), act::wait(stay), act::moveBy(rise, {0, 20}), act::hide(),
                            act::place(gain.position())}));
}

TouchAnswer PoolHeroRow::touched(const Touch& touch) {
    constexpr float tolerance = 10, firstStep = 0.5f;
    if (touch.phase == TouchPhase::Began) {
        // A hero at the highest level takes no experience, so no timer starts and the touch is not
        // claimed.
        if (level_.lv >= hero_exp::getHeroMaxLv()) {
            showMsg("exp_tips1");
            return TouchAnswer::Look;
        }
        letGo();
        finger_ = touch.id;
        holding_ = every(firstStep, [this] { hold(); });
        return TouchAnswer::Claim;
    }
    const bool isNear = length(touch.point - touch.start) <= tolerance;
    // Other fingers, and touches whose timer is already gone, change nothing. Neither does a
    // slight move: 6 across and 8 up is a length of 10 and keeps the hold, while 8 and 8 is about
    // 11.3 and ends it.
    if (touch.id != finger_ || !holding_ || (touch.phase == TouchPhase::Moved && isNear))
        return TouchAnswer::Claim;
    // Worked out before letGo, which clears isHeld_. A release after a hold would otherwise pour
    // once more.
    const bool isTap = touch.phase == TouchPhase::Ended && isNear && !isHeld_;
    letGo();
    if (isTap && gCityMgr->expPool.produce() <= 0)
        showMsg("practice_lackOfExp");
    else if (isTap)
        pour_(*this);
    return TouchAnswer::Claim;
}

/// The answer to the step before may still be under way, so what it takes is no longer counted on.
void PoolHeroRow::hold() {
    isHeld_ = true;
    // With 500 in the pool and 300 taken by the last step, 200 are left and the hold goes on. Had
    // that step taken all 500, it would end here.
    if (gCityMgr->expPool.produce() - poured_ <= 0) {
        cancel(holding_);
        return showMsg("practice_lackOfExp");
    }
    poured_ = pour_(*this);
}

void PoolHeroRow::letGo() {
    // The timer's id is zeroed along with the cancelling, and touched reads that zero as no press
    // under way.
    cancel(std::exchange(holding_, 0));
    isHeld_ = false;
    poured_ = 0;
}
