/*
 * Shows a formation as small grounds with hero pictures on top of a loaded layout, together with
 * its power. The constructor creates the places once; later updates only exchange pictures, so a
 * place that an update leaves out keeps what it showed. `show` feeds an enemy's record through the
 * same two methods that callers can use singly.
 */
#include "game/formation/views/FormationAreaThumbPanel.h"

#include "base/Text.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "engine/text/Label.h"
#include "game/formation/views/FormationAreaPanel.h"
#include "game/hero/ConfigManager.h"

/// One place of a thumbnail, which hangs from its top left corner.
class ThumbFormationPos : public Node {
public:
    ThumbFormationPos(int id, FormationSide side) : isFront_(formation::isFrontLine(id)) {
        setSize({56, 31});
        setAnchor(anchor::leftTop);
        face_ = &make<Sprite>(getRes(true));
        face_->setPosition(size().at(anchor::centre));
        // A scale of -1 flips both axes, which turns the enemy's front ground by half a turn.
        if (isFront_ && side == FormationSide::eEnemy) face_->setScale(-1);
    }

    void show(const FormationAreaThumbPanel::Entry& entry) {
        face_->setPicture(getRes(entry.flag));
        const auto model = entry.hId.empty() ? std::nullopt : gConfig->getImgById(entry.hId);
        // The ground has changed by now, but without a hero id or a known picture the hero's
        // sprite stays as it was. That sprite is created with the first hero and reused for later
        // ones.
        if (!model) return;
        if (!hero_) {
            hero_ = &make<Sprite>(Picture());
            hero_->setName("hero");
            hero_->setPosition(size().at(anchor::centre) + Vec2{-2, 1});
        }
        hero_->setPicture("hero_thumb_img_" + *model + ".png");
    }

private:
    std::string getRes(bool isEmpty) const {
        return text::of("formation_pos_sml_", isFront_ ? 0 : 1, isEmpty ? "_lack.png" : "_nor.png");
    }

    bool isFront_;
    Sprite *face_, *hero_ = nullptr;
};

FormationAreaThumbPanel::FormationAreaThumbPanel(FormationSide side)
    : page_(&add(Layout::load("formationThumb.layout"))) {
    constexpr Vec2 step{32, 16}, ownStart{65, 155}, enemyStart{5, 128};
    const bool isOwn = side == FormationSide::eWe;
    setSize(page_->size());
    page_->part<Label>("title").setText(isOwn ? "battle_contrast" : "battle_enemy");
    for (int id = 1; id <= formation::places; ++id) {
        const Vec2 at = (isOwn ? ownStart : enemyStart) + formationPlaceOffset(id, side, step);
        // Lower places get a higher order, so they are drawn over those behind them. The own place
        // 1 at y 155 gets 61, and place 2 at y 139 gets 65.
        places_[id - 1] = &add(std::make_unique<ThumbFormationPos>(id, side), int(100 - at.y / 4));
        places_[id - 1]->setName(text::of("thumbPlace", id));
        places_[id - 1]->setPosition(at);
    }
    setSword("0");
    onTap([this] { clicked(); });
}

void FormationAreaThumbPanel::updateFormationByAry(const std::vector<Entry>& entries) {
    for (const Entry& entry : entries)
        if (formation::isPlace(entry.id)) places_[entry.id - 1]->show(entry);
}

void FormationAreaThumbPanel::setSword(const std::string& value) {
    auto& label = page_->part<Label>("sword");
    // Zero takes the text branch like anything that is not a whole number, so the "0" of the
    // constructor is set directly.
    if (const auto number = Data(value).asWhole(); number && *number != 0)
        label.setNum(double(*number));
    else
        label.setText(Finished{value});
}

void FormationAreaThumbPanel::show(const EnemyFormation& enemy) {
    for (const auto& [place, hero] : enemy.order) updateFormationByAry({{.id = place, .hId = hero.id}});
    setSword(enemy.hsword);
}

void FormationAreaThumbPanel::showRectLight(bool on) {
    constexpr int pulseTag = 1;
    constexpr float halfPulse = 0.75f;
    Node& light = page_->part("light");
    light.setVisible(on);
    // The tag lets a repeated call find the running pulse, so a second one is not laid over it.
    // Switching off only hides the light.
    if (on && !light.isActing(pulseTag))
        light.run(act::forever(act::sequence({act::fadeOut(halfPulse), act::fadeIn(halfPulse)})), pulseTag);
}
