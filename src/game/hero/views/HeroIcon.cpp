/*
 * Draws a hero's portrait with rank, level and stars, and adds a check mark, a selection frame and
 * two bars on demand. The constructor ties each field of the data to a handler. The extra marks
 * are made when first needed and afterwards only shown, hidden or refilled, so an icon that never
 * needs them carries no nodes for them.
 */
#include "engine/drawing/Shader.h"
#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Sprite.h"
#include "engine/widgets/Bar.h"
#include "game/hero/HeroTable.h"
#include "ui/icons/HeroHead.h"

namespace {

/// A hero in formations and lists.
class HeroIcon : public HeroHead {
public:
    HeroIcon(const IconOptions& options, const HeroIconData& data)
        : HeroHead(options, 0.96f, {options.star_size, options.star_scal, options.star_offset}),
          unknown_(options.def_icon) {
        data.id.draw(scope(), "", [this](const std::string& id) { showHero(id); });
        data.military_lv.draw(scope(), -1, [this](int rank) { showMilitaryRank(rank); });
        data.lv.draw(scope(), -1, [this](int level) { showLevel(level); });
        data.star.draw(scope(), -1, [this](int count) { showStars(count); });
        data.bGary.draw(scope(), false,
                        [this](bool grey) { portrait().setShader(grey ? Shader::grey() : nullptr); });
        data.bCheck.draw(scope(), false, [this](bool checked) { showCheckMark(checked); });
        data.bSelect.draw(scope(), false, [this](bool selected) { showSelection(selected); });
        data.hp_rate.follow(scope(), [this](double rate) { fill(health_, "redProgress2.png", -5, rate); });
        data.anger_rate.follow(scope(),
                               [this](double rate) { fill(anger_, "yellowProgress.png", -13, rate); });
    }

private:
    void showHero(const std::string& id) {
        // Both "0" and an empty id stand for no hero: item becomes empty and the picture falls
        // back to unknown_.
        item = id == "0" ? "" : id;
        portrait().setPicture(item.empty() ? unknown_ : hero::portrait(id, unknown_));
    }

    void showCheckMark(bool visible) {
        // A first call with false creates nothing.
        if (!checkMark_ && visible) {
            checkMark_ = &add(std::make_unique<Sprite>("button_green_33_33_right.png"), marksOrder + 1);
            checkMark_->setPosition(middle());  // the corners hold level and rank
        }
        if (checkMark_) checkMark_->setVisible(visible);
    }

    void showSelection(bool visible) {
        if (!glow_ && visible) {
            // The frame is 10 larger each way, so an icon of 100 by 100 gets one of 110 by 110,
            // centred on it.
            const Size around{size().width + 10, size().height + 10};
            glow_ = &add(std::make_unique<NineSlice>("new_scale9_light_frame_2.png", around), marksOrder);
            glow_->setPosition(middle());
            link_ = &add(std::make_unique<Sprite>("common_link.png"), marksOrder);
            link_->align(anchor::left, {size().width + 2, size().height / 2});
        }
        // glow_ and link_ are always made together, so this one test covers both.
        if (!glow_) return;
        glow_->setVisible(visible);
        link_->setVisible(visible);
    }

    // The pointer comes in by reference, so that the node made here is remembered in health_ or
    // anger_ and reused next time. A negative rate changes nothing: no bar appears, and one that
    // exists keeps its share.
    void fill(Bar*& bar, const char* picture, float height, double rate) {
        if (rate < 0) return;
        if (!bar) {
            auto& ground = add(std::make_unique<Sprite>("progressBackgroud.png"), marksOrder);
            ground.setPosition({size().width / 2, height});
            bar = &ground.make<Bar>(picture);
            bar->align(anchor::centre, ground.size().at(anchor::centre));
        }
        bar->setShare(float(rate));
    }

    const std::string unknown_;
    // Null until first needed. The nodes belong to the icon's tree, and these only point at them.
    Node *checkMark_ = nullptr, *glow_ = nullptr, *link_ = nullptr;
    Bar *health_ = nullptr, *anger_ = nullptr;
};

const IconRow<HeroIcon, HeroIconData> row{ICON_TYPE::HERO};

}  // namespace
