/*
 * Celebrates a new record as a chain in which each step starts the next. `showRecord` stores the
 * record and adds the node; entering the tree plays a light, its end brings in the total, and 0.3
 * seconds later the rise appears beside it. When the rise has faded, the closing animation runs,
 * and its end removes the node.
 */
#include "game/hud/views/LordSwordChangeEft.h"

#include "core/language/LangManager.h"
#include "engine/Engine.h"
#include "engine/drawing/Pictures.h"
#include "engine/nodes/Sprite.h"
#include "game/lord/UserLordMgr.h"
#include "ui/effects/AnimationManager.h"
#include "ui/widgets/QVAtlasNum.h"

#include <utility>

namespace {
constexpr int digits = 4;
}

void LordSwordChangeEft::showRecord(Node& parent, std::int64_t sword, float height) {
    const std::int64_t highest = gLordMgr->getLordHistorySword();
    // An equal value is no record: with 500 stored, 500 shows nothing, while 620 is stored and
    // shown as a rise of 120.
    if (sword <= highest) return;
    gLordMgr->setLordHistorySword(sword);
    parent.make<LordSwordChangeEft>(highest, sword - highest)
        .setPosition({engine().screen().width / 2, height});
}

void LordSwordChangeEft::onNodeEvent(NodeEvent event) {
    // `exchange` hands back the old flag, so a second Enter doesn't start the chain again.
    if (event == NodeEvent::Enter && !std::exchange(started_, true)) showLight();
}

void LordSwordChangeEft::showLight() {
    for (const char* sheet : {"history_power_up", "history_power_down"}) engine().pictures().loadSheet(sheet);
    add(gAnimation->getPlayAnimationOnce("history_power_up", {.done = [this] { showChange(); }}));
}

void LordSwordChangeEft::showChange() {
    Node& group = add(std::make_unique<Node>(), 1);
    group.make<Sprite>(_S("power_up_%s.png")).align(anchor::right, {-5, -2});
    auto& total = group.add(createAtlasNum({.cfgId = digits}));
    total.setScale(0.85f);
    total.align(anchor::left, {});
    // `sword_` is the old record, so the sum is the new one: 500 + 120 = 620.
    total.setNum(sword_ + change_, true);
    group.after(0.3f, [this, &group, &total] { addRise(group, total.box().right() + 5); });
}

void LordSwordChangeEft::addRise(Node& group, float left) {
    auto& arrow = group.make<Sprite>("green_arrow_pressed.png");
    arrow.align(anchor::left, {left, 0});
    auto& rise = arrow.add(createAtlasNum({.cfgId = digits, .num = change_}));
    rise.setScale(0.6f);
    rise.align(anchor::left, arrow.size().at(anchor::right));
    rise.run(act::sequence({act::wait(0.5f), act::fadeOut(0.2f)}));
    // The arrow fades in step with its number, then waits 0.3 seconds, so the group goes one
    // second after the rise appeared.
    arrow.run(act::sequence(
        {act::moveBy(0.5f, {0, 30}), act::fadeOut(0.2f), act::wait(0.3f), act::call([this, &group] {
             group.remove();
             finish();
         })}));
}

void LordSwordChangeEft::finish() {
    add(gAnimation->getPlayAnimationOnce("history_power_down", {.done = [this] { remove(); }}));
}
