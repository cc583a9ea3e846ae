// What an avatar does beside walking: vanishing into light, the banner of a lord who finds his way, and the
// taking of the lost sword.

#include "core/language/LangManager.h"
#include "engine/Engine.h"
#include "engine/drawing/Pictures.h"
#include "engine/nodes/Sprite.h"
#include "game/camelot/avatars/ActorAnimationManager.h"
#include "game/camelot/avatars/AvatarLook.h"
#include "game/camelot/avatars/views/CamelotActor.h"
#include "game/lord/LordInfo.h"
#include "ui/effects/AnimationManager.h"
#include "ui/scenes/SceneMgr.h"

#include <utility>

using namespace avatar;

namespace {

constexpr float secondsADot = 0.3f;
// Where the feet are in the pictures of 200 x 260.
constexpr Vec2 feetOfLord{0.5f, 30 / 260.0f}, feetInLight{0.5f, 110 / 260.0f};

/// The beginning of the names of the three steps. A sword without steps is taken like the first of its race.
std::string stepsOf(int sword) {
    const auto named = [](int id) { return text::of("lord_take_sword_", id, "_ac"); };
    return named(animationTable.find(named(sword) + "1") ? sword : fallbackOf(ActorKind::Weapon, sword));
}

/// Once the sheet is there: an effect that plays once on the actor.
void playOnce(Node& actor, int order, const std::string& name, float rate, std::function<void()> done,
              float opacity = 255) {
    engine().pictures().load(actor.scope(), {name + ".plist"}, [=, &actor](int, int) {
        auto& effect = actor.add(gAnimation->getPlayAnimationOnce(name, {.rate = rate, .done = done}), order);
        effect.setAnchor(order == Z_UI ? feetOfLord : feetInLight);
        effect.setName(name);
        effect.setOpacity(opacity);
    });
}

}  // namespace

void CamelotActor::showTransferEffect(std::function<void()> done) {
    stopWalk();
    changeState(STATE_STAND);
    playOnce(*this, Z_TRANSFER_EFF, "transfer_down", 0.1f, {});
    playOnce(*this, Z_TRANSFER_EFF, "transfer_up", 0.1f, std::move(done));
}

void CamelotActor::bolShowFindPath(bool shown) {
    if (shown == bool(findPathLabel_)) return;
    if (!shown) return std::exchange(findPathLabel_, {})->remove();
    BaseScene& scene = gSceneMgr->getScene();
    auto& banner = scene.add(std::make_unique<Node>(), SceneMgr::TOP_LEVEL_1);
    banner.setName("findPath");
    banner.setPosition(engine().screen().at(anchor::centre) + Vec2{-120, 200});
    auto& words = banner.make<Sprite>(text::of("find_way_", gLanguage->getNowLang(), ".png"));
    words.setPosition({124, 15});
    engine().pictures().load(banner.scope(), {"find_way_point.plist"}, [&banner, &words](int, int) {
        auto& dots = banner.add(gAnimation->getPlayingAnimation("find_way_point", secondsADot));
        dots.align(anchor::left, {135 + words.size().width / 2, 8});
    });
    findPathLabel_ = banner;
}

/// He bends down to it, pulls for three seconds, and holds it up. The sword may vanish meanwhile.
void CamelotActor::takeLostSword(LostSword* sword, std::function<void()> done) {
    if (!mIsPlayer_ || std::exchange(mIsOnTakeSword_, true)) return;
    constexpr float pulling = 3;
    const Weak<LostSword> lost(sword);
    const std::string name = stepsOf(getLordInfo().weapon);
    setDirection(DIR_WEST_SOUTH);
    figure_.showPerson(false);

    const auto end = [this, done = std::move(done)] {
        figure_.showPerson(true);
        mIsOnTakeSword_ = false;
        change({.weapon = static_cast<int>(lordInfo()["weapon"].whole())});
        if (done) done();
    };
    const auto raise = [this, lost, name, end] {
        if (lost) {
            lost->showShake(false);
            lost->showSword(false);
            lost->showCharge(false);
        }
        after(0.05f, [lost] {
            if (lost) lost->showTakeEft();
        });
        playOnce(*this, Z_UI, name + "3", 0.05f, end, layerOpacity());
    };
    const auto pull = [this, lost, name, raise] {
        if (lost) lost->showShake(true);
        auto& effect = add(gAnimation->getPlayingAnimation(name + "2", 0.03f), Z_UI);
        effect.setAnchor(feetOfLord);
        effect.setName(name + "2");
        effect.setOpacity(layerOpacity());
        after(pulling, [&effect, raise] {
            effect.remove();
            raise();
        });
    };
    after(0.5f, [lost] {
        if (lost) lost->showCharge(true);
    });
    engine().pictures().load(scope(), {name + "2.plist"}, [this, name, pull](int, int) {
        playOnce(*this, Z_UI, name + "1", 0.05f, pull, layerOpacity());
    });
}
