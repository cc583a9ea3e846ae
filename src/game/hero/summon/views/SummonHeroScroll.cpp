/*
 * Builds a scroll with one hero's name, quality, class and story, and animates its opening. The
 * page hangs in a clip box whose lower edge always moves together with the lower reel, so the
 * whole unrolling comes down to one height that runs from 320 to 20. When the roll has ended, the
 * caller's callback runs first, and then the stars are added in a chain in which each star starts
 * the next.
 */
#include "game/hero/summon/views/SummonHeroScroll.h"

#include "base/Text.h"
#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/ClipBox.h"
#include "engine/nodes/Sprite.h"
#include "game/hero/HeroTable.h"
#include "ui/effects/AnimationManager.h"
#include "ui/lists/QVScrollList.h"
#include "ui/widgets/QVLabel.h"

#include <algorithm>
#include <cmath>

namespace {

/// Heights of the lower reel on the scroll.
constexpr float rolledUp = 320, unrolled = 20;
/// The stars come from beyond the scroll's upper right corner.
constexpr float headroom = 160;

}  // namespace

// The members are built in the order the class declares them, so the window exists before the page
// is put into it. The lower reel is a child of the scroll and not of the window, so the clip
// doesn't cut it. A hero whose row has 0 stars still gets one.
SummonHeroScroll::SummonHeroScroll(const std::string& id)
    : window_(make<ClipBox>(Rect{})),
      page_(window_.add(Layout::load("summonHeroScroll.layout"))),
      lowerReel_(make<Sprite>("reel_down.png")),
      stars_(std::max(1, heroes[id].star)) {
    const HeroRow& row = heroes[id];
    page_.part<Label>("heroName").setText(_T("hero_name_" + id));
    auto& quality = page_.part<Label>("quality");
    quality.setText(_T(text::of("hero_qualityH_", row.quality)));
    quality.setColor(hero::getColorByQuality(row.quality));
    page_.part<Label>("class").setText(_T("word_" + row.type));

    Node& board = page_.part("story");
    auto& list = board.make<QVScrollList>(ScrollListOptions{.viewSize = board.size()});
    // `description()` finds the list by this name.
    list.setName("description");
    list.addBindNode("story", createLabel({.text = _T("hero_hDescribe_" + id),
                                           .color = QVColor::white,
                                           .box = {board.size().width - 2, 0}}));
    list.layout();
    list.setPosition({0, board.size().height});
    showDownTo(rolledUp);
}

Node& SummonHeroScroll::description() const { return page_.part("description"); }

void SummonHeroScroll::showDownTo(float y) {
    const Size whole = page_.size();
    // The height shrinks by the same y at which the area starts, so the upper edge stays where it
    // is. With a page 500 high, y = 320 gives a height of 340 and y = 20 gives 640, and both end
    // at 660.
    window_.setArea({-headroom, y, whole.width + 2 * headroom, whole.height + headroom - y});
    lowerReel_.setPosition({whole.width / 2, y});
}

void SummonHeroScroll::unroll(std::function<void()> done) {
    const auto roll = [this](Node&, float share) { showDownTo(std::lerp(rolledUp, unrolled, share)); };
    run(act::sequence(
        {act::progress(1, roll), act::call(std::move(done)), act::call([this] { addStar(0); })}));
}

/// Each star lands and sparkles before the next one starts.
void SummonHeroScroll::addStar(int index) {
    if (index == stars_) return;
    const auto place = static_cast<float>(index);
    auto& star = page_.make<Sprite>("starAnimation_1.png");
    star.setName(text::of("star", index + 1));
    star.setPosition({400 + 20 * place, 600});
    // The row is centred on x = 200 for every count: three stars land at 160, 200 and 240, two at
    // 180 and 220.
    star.run(act::sequence({act::moveTo(0.08f, {180 + (place + 1 - float(stars_) / 2) * 40, 360}),
                            act::play(gAnimation->getAnimation("starAnimation")),
                            act::call([this, index] { addStar(index + 1); })}));
}
