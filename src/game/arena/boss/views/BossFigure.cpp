/*
 * Puts a boss among the lords on a map, with a health bar above him and the harm of each hit
 * rising from his body. The bar is no child of the figure but its neighbour in the layer, so that
 * it can have a drawing order of its own. The figure therefore has to hide and remove it itself,
 * and tests bar_ before using it.
 */
#include "game/arena/boss/views/BossFigure.h"

#include "core/language/LangManager.h"
#include "engine/Engine.h"
#include "engine/drawing/Pictures.h"
#include "engine/nodes/Sprite.h"
#include "engine/widgets/Bar.h"
#include "game/arena/boss/WorldBossTables.h"
#include "game/formation/views/StandingFigure.h"
#include "ui/effects/AnimationManager.h"
#include "ui/widgets/QVLabel.h"

#include <limits>

namespace {

constexpr Color hitColor{236, 186, 74};
constexpr Size area{200, 286};  ///< twice as tall as a lord
constexpr float scaleOfPicture = 4.5f;
// Measured in the units of the boss node, after scaleOfPicture has been applied, since a node's
// own scale doesn't change its position.
constexpr float feetInPicture = 84;  ///< below its middle
constexpr float barOverMiddle = 150;

}  // namespace

BossFigure& BossFigure::enterMap(Node& layer, const std::string& bossId, Vec2 place) {
    auto& boss = layer.make<BossFigure>(bossId);
    boss.setPosition(place);
    // The highest possible order keeps the bar over whoever walks in the same layer.
    auto& ground =
        layer.add(std::make_unique<Sprite>("worldBossBloodBg.png"), std::numeric_limits<int>::max());
    // The bar ends up 286 / 2 + 150 = 293 above the feet.
    ground.setPosition(place + Vec2{0, area.height / 2 + barOverMiddle});
    auto& health = ground.make<Bar>("worldBossBlood.png");
    health.setName("health");
    health.align(anchor::centre, ground.size().at(anchor::centre));
    boss.bar_ = ground;
    return boss;
}

BossFigure::BossFigure(const std::string& bossId) {
    setName("boss_" + bossId);
    // The origin is between the feet, so the area reaches from -100 to 100 across and from 0 to
    // 286 upwards.
    setHitArea({-area.width / 2, 0, area.width, area.height});
    const std::string hero = worldBossRules::heroOf(bossId);
    if (hero.empty()) {
        make<Sprite>("default_hero.png").align(anchor::bottom, {});
        return;
    }
    auto& figure = make<StandingFigure>("front", "");
    figure.setScale(scaleOfPicture);
    figure.setPosition({0, feetInPicture});
    figure.show(hero);
}

void BossFigure::onNodeEvent(NodeEvent event) {
    // Without this the bar would stay in the layer after the boss has gone.
    if (event == NodeEvent::Cleanup && bar_) bar_->remove();
}

void BossFigure::show(bool isThere, float health) {
    setVisible(isThere);
    if (!bar_) return;
    bar_->setVisible(isThere);
    // The child is found by the name that enterMap() gave it; if it were no Bar, the cast would
    // throw.
    dynamic_cast<Bar&>(*bar_->child("health")).setShare(health);
}

/// Like his bar, over all who stand in front of him.
void BossFigure::showHit(const std::string& name, std::int64_t harm) {
    constexpr float seconds = 1, way = 100, shrunk = 0.2f;
    if (!bar_) return;
    // Going back down by barOverMiddle leads from the bar to the middle of the body: 293 - 150 =
    // 143, half of the height of 286.
    const Vec2 body = bar_->size().at(anchor::centre) - Vec2{0, barOverMiddle};
    auto& text = bar_->add(createLabel({.text = _T("WB_tips22", name, harm),
                                        .size = QVFont::qv_30,
                                        .color = hitColor,
                                        .outline = Color{0, 0, 0},
                                        .align = Align::Centre}),
                           2);
    text.setPosition(body);
    // The three changes run at once for a second, then the label removes itself; otherwise labels
    // would pile up on the bar with each hit.
    text.run(act::sequence({act::together({act::moveBy(seconds, {0, way}), act::scaleTo(seconds, shrunk),
                                           act::fadeOut(seconds)}),
                            act::remove()}));
    // The loading is bound to the bar's scope because the callback uses bar_ without a test. The
    // order 1 puts the blow beneath the text, which has 2.
    engine().pictures().load(bar_->scope(), {"WorldBossAttacked.plist"}, [this, body](int, int) {
        auto& blow = bar_->add(gAnimation->getPlayAnimationOnce("WorldBossAttacked", {}), 1);
        blow.setPosition(body);
        blow.setRotation(360 * float(random_.share()));
    });
}
