/*
 * Stacks two texts from the bottom up, takes the row's height from them and then lays the press
 * mark, the light and the gift to that size. Touches come in only if there is something to call.
 * From then on the visibility of the press mark is the whole memory of a press.
 */
#include "game/task/panel/views/TaskPanelRow.h"

#include "engine/nodes/Excuse.h"
#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Sprite.h"
#include "ui/effects/AnimationManager.h"
#include "ui/widgets/QVLabel.h"

namespace {

constexpr float margin = 5;
constexpr float giftInset = 25, giftScale = 0.75f;
constexpr float tapTolerance = 20;

}  // namespace

TaskPanelRow::TaskPanelRow(const TaskRowStyle& style, const TaskRowLook& look, std::function<void()> tapped)
    : tapped_(std::move(tapped)) {
    // Only the width is fixed: beside a gift it is the style's narrower one, otherwise a row of
    // 280 leaves 270.
    const Size box{look.hasGift ? style.textWidthBesideGift : style.width - 2 * margin, 0};
    const auto addText = [&](const Finished& words, Color color) -> Label& {
        return add(createLabel({.text = words, .color = color, .shadow = QVColor::black, .box = box}));
    };
    Label& title = addText(look.title, look.titleColor);
    Label& description = addText(look.description, look.descriptionColor);
    title.setName("taskTitle");
    description.setName("taskDescription");
    // The description is placed first, because the title stands on its top edge and the row's
    // height is read from the title's.
    description.align(anchor::leftBottom, {margin, style.below});
    title.align(anchor::leftBottom, {margin, description.box().top()});
    setSize({style.width, title.box().top() + style.above});
    const auto [width, height] = size();

    // At -2 the mark lies beneath the light at -1, and both beneath the texts.
    pressMark_ = &add(std::make_unique<NineSlice>("task_quick_press.png", size()), -2);
    pressMark_->setName("taskPressed");
    pressMark_->setPosition(size().at(anchor::centre));
    pressMark_->setVisible(false);
    if (look.isLit) addTaskLight(*this, {width - style.lightInset.width, height - style.lightInset.height});
    if (look.hasGift) {
        auto& gift = make<Sprite>("gift_tips.png");
        gift.setName("taskGift");
        gift.setScale(giftScale);
        gift.setPosition({width - giftInset, style.giftOnTop ? height - giftInset : height / 2});
    }
    if (tapped_) onTouch([this](const Touch& touch) { return touched(touch); });
}

TouchAnswer TaskPanelRow::touched(const Touch& touch) {
    // Read before the mark changes below. A finger that strays more than 20 units hides the mark,
    // and coming back doesn't revive it, so that release is no tap.
    const bool holds = pressMark_->isVisible() && length(touch.point - touch.start) <= tapTolerance;
    pressMark_->setVisible(touch.phase == TouchPhase::Began || (touch.phase == TouchPhase::Moved && holds));
    if (touch.phase == TouchPhase::Ended && holds) tapped_();
    return TouchAnswer::Claim;
}

void addTaskLight(Node& row, Size size) {
    constexpr Size frame{210, 55};
    auto& light = row.add(gAnimation->getPlayingAnimation("quickly_task_fashion_light"), -1);
    light.setName("taskLight");
    excuse(row, Flaw::TextTooLong, "the light is no plate: it fades out before the row's ends");
    light.setPosition(row.size().at(anchor::centre));
    // The picture is stretched from its frame: a light of 420 by 55 gets the scale {2, 1}.
    light.setScale({size.width / frame.width, size.height / frame.height});
}
