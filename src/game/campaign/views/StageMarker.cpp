/*
 * Builds a tappable map node from either a picture or a boss figure and keeps the sprites that
 * make up its look in `looks_`. The grey state is stored apart from them, so `showGray` works
 * before or after the look is made.
 */
#include "game/campaign/views/StageMarker.h"

#include "engine/Engine.h"
#include "engine/drawing/Pictures.h"
#include "engine/drawing/Shader.h"
#include "game/campaign/views/MapPictures.h"
#include "game/formation/views/StandingFigure.h"

StageMarker::StageMarker() {
    setSize({90, 90});
    setAnchor(anchor::centre);
    onTap([this] { clicked(); });
}

void StageMarker::showPicture(const std::string& image, const std::string& fallback) {
    Sprite& picture = make<Sprite>(engine().pictures().get(image, fallback));
    picture.setPosition(size().at(anchor::centre));
    looks_ = {&picture};
    showGray(isGrey_);
}

void StageMarker::showBoss(const std::string& hero) {
    Sprite& placeholder = make<Sprite>("default_hero.png");
    placeholder.setName("placeholder");
    placeholder.setPosition(size().at(anchor::centre));
    auto& figure = make<StandingFigure>("front", "red");
    figure.setPosition(placeholder.position() - Vec2{0, 20});
    // Connected before `show`, so that even an arrival during that call would hide the
    // placeholder.
    figure.arrived.connect(scope(), [&placeholder] { placeholder.setVisible(false); });
    figure.show(hero);
    looks_ = {&placeholder, &figure};
    showGray(isGrey_);

    constexpr float margin = 20;  // a figure is broader and taller than a picture
    setHitArea({-margin, 0, size().width + 2 * margin, size().height + margin});
}

void StageMarker::showGray(bool grey) {
    isGrey_ = grey;
    for (Sprite* look : looks_) look->setShader(grey ? Shader::grey() : nullptr);
}

void StageMarker::showFight(bool burns) {
    // The fire is made at the first call with true and afterwards only shown or hidden, so
    // repeated calls don't stack fires.
    if (burns && !fire_) {
        fire_ = &add(createMapAnimation("dungeon_battle_fire", 0.05f), 1);
        fire_->setName("fire");
        fire_->setPosition(size().at(anchor::centre));
    }
    if (fire_) fire_->setVisible(burns);
}
