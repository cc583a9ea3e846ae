/*
 * Draws the badges and ties their visibility to counts: the dot and the chest follow one RedTip,
 * the numbered badge the sum of several. Each binding uses the node's own scope, because the
 * callbacks hold a bare reference or pointer to the node.
 */
#include "game/redtips/views/RedTipWidgets.h"

#include "base/Text.h"
#include "game/redtips/RedTip.h"
#include "ui/widgets/QVLabel.h"

namespace {

void showWhileAbove0(Node& node, RedTip& tip) {
    tip.bind(node.scope(), [&node](int count) { node.setVisible(count > 0); });
}

}  // namespace

RedTipPoint::RedTipPoint() : Sprite("com_red_dot.png") { setScale(0.75f); }

void RedTipPoint::bind(RedTip& tip) { showWhileAbove0(*this, tip); }

RedTipNum::RedTipNum(int number) : Sprite("guild_info_tip.png") {
    setScale(0.9f);
    label_ = &add(createLabel({.color = QVColor::ricewhite, .align = Align::Centre}));
    label_->setPosition(size().at({0.5f, 0.55f}));
    updateLabel(number);
}

void RedTipNum::updateLabel(int number) { label_->setText(Finished{text::of(number)}); }

void RedTipNum::bind(const std::vector<RedTip*>& tips) {
    // Ignores the count it is given and adds up all tips anew, so counts of 2, 0 and 3 show 5
    // whichever of them changed. The list is captured by value because the callback outlives this
    // call.
    const auto show = [this, tips](int) {
        int sum = 0;
        for (const RedTip* tip : tips) sum += tip->get();
        updateLabel(sum);
        setVisible(sum > 0);
    };
    // An empty list, addBadge's default, binds nothing and leaves number and visibility alone.
    for (RedTip* tip : tips) tip->bind(scope(), show);
}

RedTipNum& addBadge(Node& button, Vec2 place, const std::vector<RedTip*>& tips) {
    auto& badge = button.make<RedTipNum>();
    badge.setPosition(button.size().at(place));
    badge.bind(tips);
    return badge;
}

std::unique_ptr<Label> createRedTipLabel() {
    return createLabel({.text = "mail_new", .color = QVColor::red});
}

RedTipBox::RedTipBox() : Sprite("mResIslandReward_normal.png") {
    setScale(0.75f);
    make<RedTipPoint>().setPosition(size().at({0.8f, 0.8f}));
}

void RedTipBox::bind(RedTip& tip) { showWhileAbove0(*this, tip); }
