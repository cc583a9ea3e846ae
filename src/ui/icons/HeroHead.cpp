/*
 * Stacks a hero's backing, portrait and frame, and gives derived icons one method for each mark on
 * top: rank, level and stars. The constructor makes the fixed layers and an empty row for the
 * stars; the badge and the level plate appear when first needed. The methods can be called again
 * and then replace what they drew. A negative number or an unknown rank leaves the mark as it was.
 */
#include "ui/icons/HeroHead.h"

#include "core/language/LangManager.h"
#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Sprite.h"
#include "ui/icons/MilitaryRank.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>

static constexpr Size levelPlate{45, 19};  // wider for a level that needs it

HeroHead::HeroHead(const IconOptions& options, float portraitScale, HeroStars stars)
    : IconLayout(options), stars_(stars) {
    const float side = options.size;
    make<NineSlice>("new_scale9_90_fillet_texture.png", Size{side - 6, side - 6}).setPosition(middle());
    portrait_ = &make<Sprite>("DEF_80_80.png");
    portrait_->setPosition(middle());
    portrait_->setScale(portraitScale * zoom);
    icon = portrait_;
    iconBg = &add(createButton({.images = "hero_frame_color1.png"}), 1);
    iconBg->setPosition(middle());
    // The frame reaches beyond the icon: at size 80 the scale is 90 / 80 = 1.125.
    iconBg->setScale((side + 10) / 80);
    starRow_ = &add(std::make_unique<Node>(), marksOrder);
    starRow_->setCascade(true, false);
}

void HeroHead::showMilitaryRank(int rank) {
    const auto look = militaryLookOf(rank);
    if (!look) return;
    iconBg->setImage(PushButton::State::Normal, look->frame);
    if (badge_) badge_->remove();
    // Cleared before the return below, since a rank without a badge would otherwise leave the
    // pointer on a removed node.
    badge_ = nullptr;
    if (look->badge.empty()) return;
    badge_ = &add(std::make_unique<Sprite>(look->badge), marksOrder);
    badge_->align(anchor::rightTop, {size().width - 1, size().height - 1});
    badge_->setCascade(true, false);
    badge_->make<Sprite>(look->number).setPosition(badge_->size().at(anchor::centre));
}

void HeroHead::showLevel(int number) {
    if (number < 0) return;
    if (!level) {
        auto& plate = add(std::make_unique<NineSlice>("lv_up_down.png", levelPlate), marksOrder);
        plate.align(anchor::left, {2, size().height - 12});
        plate.setCascade(true, false);
        level = &plate.add(
            createLabel({.size = QVFont::qv_18, .color = QVColor::ricewhite, .outline = QVColor::black}));
        level->setPosition({5, plate.size().height / 2});
    }
    level->setText(Finished{text::of(_T("Lv_tips"), number)});
    Node& plate = *level->parent();
    // Measured after the text is set. A label ending at 30 keeps the plate at 45; one ending at 50
    // widens it to 52.
    plate.setSize({std::max(levelPlate.width, level->box().right() + 2), levelPlate.height});
}

void HeroHead::showStars(int count) {
    if (count < 0) return;
    count = std::min(count, mostHeroStars);
    starRow_->removeChildren();
    // Centres the row. With 3 stars of size 13 on an icon of 80 it starts at (80 - 39 + 13) / 2 =
    // 27, so the stars stand at 27, 40 and 53.
    const float start = (size().width - float(count) * stars_.size + stars_.size) / 2;
    for (int i = 0; i < count; ++i) {
        auto& star = starRow_->make<Sprite>("star_small_light.png");
        star.setScale(stars_.scale);
        star.setPosition(Vec2{start + float(i) * stars_.size, 10} + stars_.shift);
    }
}
