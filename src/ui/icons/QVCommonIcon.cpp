/*
 * Builds an icon from its options in one pass, either as a hero or as a thing, and then adds what
 * both share: count, light and plus sign. Positions are fixed numbers for a ground of 80 x 80. The
 * setters work on the nodes made here, and some of these are optional: a thing without an icon has
 * no picture, and a hero without a level has no level label.
 */
#include "ui/icons/QVCommonIcon.h"

#include "core/language/LangManager.h"
#include "engine/drawing/Shader.h"
#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Sprite.h"
#include "ui/icons/HeroHead.h"
#include "ui/icons/MilitaryRank.h"
#include "ui/widgets/QVLabel.h"

#include <algorithm>

namespace {

constexpr int abovePicture = 1;

Finished levelText(int level) { return {text::of(_T("Lv_tips"), level)}; }

}  // namespace

QVCommonIcon::QVCommonIcon(const CommonIconOptions& options) : options_(options) {
    setCascade(true, false);
    // Either branch must set `ground_`, as everything below is attached to it.
    if (options_.hero)
        createHero(*options_.hero);
    else
        createThing();
    ground_->setCascade(true, false);

    // The red for "0" is decided once, here; setIconNum() changes the text alone.
    count_ = &ground_->add(createLabel({.color = options_.num == "0" ? QVColor::red : QVColor::ricewhite,
                                        .align = Align::Right}),
                           abovePicture);
    count_->align(anchor::rightBottom, {80, 0});
    setIconNum(options_.num);
    light_ = &ground_->add(std::make_unique<Sprite>("item_frame_light.png"), abovePicture);
    light_->setPosition({40, 40});
    light_->setVisible(false);
    if (options_.heroAdd)
        ground_->add(std::make_unique<Sprite>("hero_green_add_normal.png"), abovePicture)
            .align(anchor::leftBottom, {20, 20});
    // Comes last because the size is taken from the children, including those that stick out of
    // the ground. Later changes don't update it.
    setSize(boxWithChildren().size());
}

void QVCommonIcon::createHero(const CommonIconOptions::Hero& hero) {
    ground_ = &make<Node>();
    addPicture(1);
    if (hero.lv) {
        auto& badge = ground_->add(std::make_unique<Sprite>("lv_up_down.png"), abovePicture);
        badge.align(anchor::leftBottom, {2, 62});
        level_ = &badge.add(createLabel({.text = levelText(*hero.lv),
                                         .size = QVFont::qv_14,
                                         .color = QVColor::ricewhite,
                                         .outline = QVColor::black}));
        level_->align(anchor::leftBottom, {0, -3});
    }
    // With 3 stars the left edges are at 40 - 27 = 13, then 30 and 47. Each further star moves the
    // start 9 to the left. A negative number draws none.
    const int stars = std::min(hero.star, mostHeroStars);
    for (int i = 0; i < stars; ++i)
        ground_->add(std::make_unique<Sprite>("star_small_light.png"), abovePicture)
            .align(anchor::leftBottom, {40 - 9 * float(stars) + 17 * float(i), 0});
    if (hero.military_lv) createMilitaryRank(*hero.military_lv);
    if (hero.typeIcon.empty()) return;
    auto& type = picture_->make<Sprite>(hero.typeIcon);
    type.setScale(0.5f);
    type.align(anchor::leftBottom, {60, 60});
}

// Needs the picture to exist, since the frame is its child and the badge a child of the frame;
// they scale and move with it.
void QVCommonIcon::createMilitaryRank(int rank) {
    const auto look = militaryLookOf(rank);
    if (!look) return;
    frame_ = &picture_->make<NineSlice>(look->frame, Size{80, 80});
    frame_->setPosition({38, 38});
    if (look->badge.empty()) return;
    badge_ = &frame_->make<Sprite>(look->badge);
    badge_->setPosition({71, 72});
    badgeNumber_ = &badge_->make<Sprite>(look->number);
    badgeNumber_->setPosition({9, 7});
}

void QVCommonIcon::createThing() {
    ground_ = &make<Sprite>("icon80_80.png");
    ground_->align(anchor::leftBottom, {});
    if (!options_.icon.empty()) addPicture(options_.skill ? 0.96f : 1);
    if (options_.soulStone && picture_) picture_->make<Sprite>("soul_stone_icon.png").setPosition({15, 60});
}

// The default picture is used for a hero without an icon, and for a thing that first gets its
// picture through setIcon().
void QVCommonIcon::addPicture(float scale) {
    picture_ = &ground_->make<Sprite>(options_.icon.empty() ? "DEF_80_80.png" : options_.icon);
    picture_->setPosition({40, 40});
    picture_->setScale(scale);
    picture_->setCascade(true, false);
    if (options_.gray) picture_->setShader(Shader::grey());
}

// Also ends greying and any shrinking. The picture changes from being centred at 40, 40 to being
// aligned with the ground's corner, so one of 80 x 80 covers the same area as before.
void QVCommonIcon::setIcon(const std::string& image) {
    if (!picture_) addPicture(1);
    picture_->setPicture(image);
    picture_->setShader(nullptr);
    picture_->setScale(1);
    picture_->align(anchor::leftBottom, {});
}

void QVCommonIcon::setIconNum(const std::string& count) { count_->setText(Finished{count}); }

void QVCommonIcon::setHeroLv(int level) {
    // An icon made without a level stays without one.
    if (level_) level_->setText(levelText(level));
}

void QVCommonIcon::removeGray() {
    if (!picture_) return;
    picture_->setShader(nullptr);
    // A skill's picture, created at 0.96, grows to full size here too.
    picture_->setScale(1);
}

void QVCommonIcon::setLightFrame(bool on) { light_->setVisible(on); }
