/*
 * Draws a hero's icon with an experience bar and the amount gained, and plays a short celebration
 * over it when levels have risen. The constructor ties each field of the data to a method that
 * redraws one part of the icon, so the parts can change independently of each other. The row at
 * the end connects the class with its icon type.
 */
#include "core/language/LangManager.h"
#include "engine/Engine.h"
#include "engine/drawing/Pictures.h"
#include "engine/nodes/Sprite.h"
#include "engine/widgets/Bar.h"
#include "game/hero/HeroTable.h"
#include "ui/effects/AnimationManager.h"
#include "ui/icons/HeroHead.h"
#include "ui/widgets/ExpBar.h"
#include "ui/widgets/QVLabel.h"

namespace {

/// A hero after a battle: the bar of his experience, what he has gained, and the levels that he has risen.
class HeroExpIcon : public HeroHead {
public:
    HeroExpIcon(const IconOptions& options, const HeroExpIconData& data)
        : HeroHead(options, 0.92f), levelUpDelay_(options.lv_up_eft_dly) {
        // Has to come before the draws: their handlers use bar_, caption_ and gained_, which hold
        // no valid pointer until this call has set them.
        createExperience();
        data.id.draw(scope(), "", [this](const std::string& id) { showHero(id); });
        data.military_lv.draw(scope(), -1, [this](int rank) { showMilitaryRank(rank); });
        data.lv.draw(scope(), 0, [this](int level) { showLevel(level); });
        data.star.draw(scope(), 0, [this](int count) { showStars(count); });
        data.exp_rate.draw(scope(), 0, [this](double rate) { bar_->setShare(float(rate)); });
        data.exp_obtain.draw(scope(), 0, [this](double gained) { showGained(gained); });
        data.lv_up_num.draw(scope(), 0, [this](int levels) { celebrate(levels); });
    }

private:
    void createExperience() {
        auto& ground = make<Sprite>("exp_progressbar_bg.png");
        ground.setPosition({size().width / 2, -12});
        ground.setScale(zoom);
        bar_ = &ground.make<Bar>("exp_progressbar.png");
        bar_->align(anchor::centre, ground.size().at(anchor::centre));
        caption_ = &make<Sprite>(expIconImage());
        caption_->align(anchor::left, {-4, -35});
        caption_->setScale(zoom);
        gained_ = &add(createLabel({.size = QVFont::qv_18, .color = QVColor::ricewhite}));
        // Reads the caption's box, so the caption must have its picture and place by now.
        gained_->setPosition({caption_->box().right() - 2, -35});
    }

    /// Some battles, such as the arena's, bring no experience.
    void showGained(double gained) {
        // Zero or less hides the caption and the number, while the bar itself stays visible.
        caption_->setVisible(gained > 0);
        gained_->setVisible(gained > 0);
        gained_->setText(Finished{"+" + _N(gained).text});
    }

    void showHero(const std::string& id) {
        // For these ids the earlier item and portrait stay as they are.
        if (id.empty() || id == "0") return;
        item = id;
        portrait().setPicture(hero::portrait(id));
    }

    void celebrate(int levels) {
        if (levels <= 0) return;
        engine().pictures().loadSheet("uniting_hero_border");
        // Waits for the same delay as the label below, so that both start together; the label's
        // higher order keeps it above the border.
        auto& border = add(
            gAnimation->getPlayAnimationOnce("uniting_hero_border", {.rate = 0.05f, .delay = levelUpDelay_}),
            marksOrder + 1);
        border.setPosition(middle());
        border.setScale(zoom);

        auto& risen = add(createLabel({.text = Finished{text::of(_T("Lv_tips"), "+", levels)},
                                       .size = QVFont::qv_18,
                                       .color = QVColor::green,
                                       .align = Align::Centre}),
                          marksOrder + 2);
        risen.setPosition(middle());
        risen.setVisible(false);
        // After the delay the label rises for 1, fades for 0.25 and stays for 1.2 with its second
        // text, 2.45 in all, and then removes itself. The call has to set the opacity back to 255,
        // because the fade has left it at 0. It may hold the label by reference, as the sequence
        // runs on that very label.
        risen.run(act::sequence({
            act::wait(levelUpDelay_),
            act::show(),
            act::moveTo(1, {size().width / 2, size().height + 15}),
            act::fadeOut(0.25f),
            act::call([&risen] {
                risen.setText(Finished{_T("word_upgrade").text + "!"});
                risen.setOpacity(255);
            }),
            act::wait(1.2f),
            act::remove(),
        }));
    }

    const float levelUpDelay_;
    Bar* bar_;
    Sprite* caption_;
    Label* gained_;
};

const IconRow<HeroExpIcon, HeroExpIconData> row{ICON_TYPE::HERO_EXP};

}  // namespace
