/*
 * Plays the rewards of a victory on a fixed timetable. The constructor starts the stars at once
 * and sets timers for the heroes and, after heroesTime(), for the items. duration() adds up the
 * same constants, so callers can wait for the end; whoever changes a delay in one of the show
 * methods must keep these sums in step. addPlaces() gives heroes and items centred rows of empty
 * nodes, which the icons then move or stamp into.
 */
#include "game/stage/result/views/VictoryPanel.h"

#include "base/Text.h"
#include "engine/Engine.h"
#include "engine/drawing/Pictures.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Burst.h"
#include "engine/nodes/Sprite.h"
#include "ui/effects/AnimationManager.h"
#include "ui/icons/QVIcons.h"

#include <algorithm>

namespace {

constexpr const char* starEffect = "dungeon_win_star";
constexpr float starScales[] = {1, 0.6f, 0.6f};
constexpr float iconSide = ICON_SIZE::S70_70, iconGap = 10;
constexpr float heroFrameSide = iconSide + 10;  ///< a hero's frame reaches beyond his icon

// --- Seconds
constexpr float starFrame = 0.05f, starStep = 4 * starFrame;
constexpr float heroesStart = 0.5f, heroStep = 0.08f, heroesRest = 0.2f;
constexpr float itemStep = 0.3f, stampTime = 0.15f;

/// Each hero slides faster than the one before; `index` counts from 0.
float slideTime(std::size_t index) { return std::max(0.0f, 0.3f - 0.041f * float(index)); }

/// Makes the places of a row of icons in the middle of an area. A row that is too long is drawn smaller.
std::vector<Node*> addPlaces(Node& area, std::size_t count, float side) {
    // Each place has half a gap on either side. With a side of 80 the pitch is 90, and three
    // places lie at -90, 0 and 90 around the centre.
    const float pitch = side + iconGap;
    const float length = float(count) * pitch;
    Node& row = area.make<Node>();
    row.setPosition(area.size().at(anchor::centre));
    // The whole row shrinks, gaps included: a length of 270 in an area 180 wide is drawn at two
    // thirds. Shorter rows are never enlarged.
    if (length > area.size().width) row.setScale(area.size().width / length);
    // The row owns these nodes; the pointers only let the caller reach them by index.
    std::vector<Node*> places;
    for (std::size_t index = 0; index < count; ++index) {
        places.push_back(&row.make<Node>());
        places.back()->setPosition({(float(index) + 0.5f) * pitch - length / 2, 0});
    }
    return places;
}

void sparkle(Node& place, int sparks) {
    place.make<Burst>(
        BurstOptions{.image = "star_small_light.png", .count = sparks, .seconds = 0.7f, .speed = 220});
}

}  // namespace

VictoryPanel::VictoryPanel(int stars, std::vector<HeroGain> heroes, std::vector<DropItems::Item> items)
    : page_(add(Layout::load("battleVictory.layout"))), heroes_(std::move(heroes)), items_(std::move(items)) {
    page_.part("rays").run(act::forever(act::rotateBy(30, 360)));
    for (const char* part : {"rewardCaption", "itemLight"}) page_.part(part).setVisible(!items_.empty());
    // The layout's places and the scales end at three stars. A count of 0 or less shows none.
    showStars(std::min(stars, int(std::size(starScales))));
    after(heroesStart, [this] { showHeroes(); });
    after(heroesStart + heroesTime(), [this] { showItems(); });
}

// Three heroes and two items take 0.5 + 0.658 + 0.6 = 1.758 seconds.
float VictoryPanel::duration() const { return heroesStart + heroesTime() + itemStep * float(items_.size()); }

float VictoryPanel::heroesTime() const {
    // Without this, size() - 1 would wrap around, and an empty row would still wait out
    // `heroesRest`.
    if (heroes_.empty()) return 0;
    // The last hero is also the last to arrive, since each starts 0.08 later but slides at most
    // 0.041 shorter. For three heroes this is 0.218 + 0.24 + 0.2 = 0.658 seconds. From the ninth
    // on the slide takes no time.
    return slideTime(heroes_.size() - 1) + heroStep * float(heroes_.size()) + heroesRest;
}

void VictoryPanel::showStars(int count) {
    engine().pictures().loadSheet(starEffect);
    for (int index = 0; index < count; ++index) {
        Node& place = page_.part(text::of("star", index + 1));
        // The stars start at 0, 0.2 and 0.4 seconds, each when the one before has played for
        // `starStep`.
        const float start = starStep * float(index);
        auto& star = place.add(gAnimation->getPlayAnimationOnce(
                                   starEffect, {.rate = starFrame, .remove = false, .delay = start}),
                               1);
        star.setName("star");
        // A star shrinks to its final scale and sparkles once its effect has had its time. The
        // third does so from 0.6 to 0.65 seconds, when the heroes have already begun to come.
        star.run(act::sequence({act::wait(start + starStep), act::scaleTo(starFrame, starScales[index]),
                                act::call([&place] { sparkle(place, 16); })}));
    }
}

void VictoryPanel::showHeroes() {
    const auto places = addPlaces(page_.part("heroes"), heroes_.size(), heroFrameSide);
    for (std::size_t index = 0; index < heroes_.size(); ++index) {
        const HeroGain& hero = heroes_[index];
        // The level-up effect is put off by heroesTime(), so that it waits until the whole row has
        // arrived.
        auto& icon =
            places[index]->add(createIcon(HeroExpIconData{.id = hero.id,
                                                          .lv = hero.lv,
                                                          .star = hero.star,
                                                          .military_lv = hero.military_lv.value_or(-1),
                                                          .exp_rate = hero.exp_rate,
                                                          .exp_obtain = hero.exp_obtain,
                                                          .lv_up_num = hero.lv_up_num},
                                          {.size = iconSide, .lv_up_eft_dly = heroesTime()}));
        icon.setName("hero_" + hero.id);
        // Each icon waits three quarters of a screen to the right of its place, then slides to the
        // place's origin.
        icon.align(anchor::centre, {0.75f * engine().screen().width, 0});
        icon.run(act::sequence({act::wait(heroStep * float(index + 1)), act::moveTo(slideTime(index), {})}));
    }
}

void VictoryPanel::showItems() {
    const auto places = addPlaces(page_.part("items"), items_.size(), iconSide);
    for (std::size_t index = 0; index < items_.size(); ++index) {
        const DropItems::Item& item = items_[index];
        Node& place = *places[index];
        const float start = itemStep * float(index);
        auto& icon =
            place.add(createIcon({.id = item.id, .num = item.num}, {.size = iconSide, .tips = ShowTips{}}));
        icon.setName("item_" + item.id);
        icon.align(anchor::centre, {});
        icon.showStampEft(stampTime, start);
        // Hidden until its turn, or all items would be seen while the first is stamped. The action
        // below shows it at `start`, the delay the stamp got as well.
        icon.setVisible(false);
        icon.run(act::sequence({act::wait(start), act::show(), act::wait(stampTime),
                                act::call([&place] { sparkle(place, 8); })}));
    }
}
