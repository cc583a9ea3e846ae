/*
 * Builds the rows of a talk as free-standing nodes that the caller adds to a list or page. Task
 * rows and answer rows start from the same layout in createRow, which also handles the touch, so
 * they respond alike; each builder then adds its own text. Reward cells have a layout of their own
 * and take no touch handler here.
 */
#include "game/camelot/views/CamelotDialogLayout.h"

#include "base/Text.h"
#include "engine/layout/Layout.h"
#include "engine/text/Label.h"
#include "game/task/panel/views/TaskPanelRow.h"
#include "game/task/views/TaskRewardPictures.h"
#include "ui/widgets/QVRichText.h"

#include <algorithm>

namespace {

constexpr float textLeft = 44, textWidth = 460;

// The usual opacity is read once, when the row is made. Began and Moved raise it to 255 and every
// other phase restores it, so a touch that ends in any other way than Ended dims the row again
// without calling `chosen`.
std::unique_ptr<Layout> createRow(std::function<void()> chosen) {
    auto row = Layout::load("camelotTaskRow.layout");
    Node& ground = row->part("taskBgPic");
    row->onTouch([&ground, usual = ground.opacity(), chosen = std::move(chosen)](const Touch& touch) {
        const bool isDown = touch.phase == TouchPhase::Began || touch.phase == TouchPhase::Moved;
        ground.setOpacity(isDown ? 255 : usual);
        if (touch.phase == TouchPhase::Ended) chosen();
        return TouchAnswer::Claim;
    });
    return row;
}

}  // namespace

namespace CamelotDialogLayout {

std::unique_ptr<Node> createTaskLayout(const Finished& title, Color color, bool isLit,
                                       std::function<void()> chosen) {
    auto row = createRow(std::move(chosen));
    auto& task = row->make<Label>(LabelOptions{.text = title, .color = color});
    task.setName("task");
    task.setPosition({textLeft, row->size().height / 2});
    // Shrinks a long title to fit and never enlarges a short one: a width of 920 gives 460 / 920 =
    // 0.5, a width of 300 gives 460 / 460 = 1.
    task.setScale(textWidth / std::max(textWidth, task.size().width));
    if (isLit) addTaskLight(*row, {row->size().width - 6, task.size().height + 14});
    return row;
}

std::unique_ptr<Node> creatTaskDlgLayout(const Finished& reply, std::function<void()> chosen) {
    auto row = createRow(std::move(chosen));
    auto& html = row->add(createRichText(
        {.fontColor = QVColor::ricewhite, .width = textWidth, .lineEnds = LineEnds::BetweenWords}));
    html.setName("html");
    html.setString(reply.text);

    constexpr float usualHeight = 40;
    // The text must be set before its height is measured. A reply 70 high makes the row 80 high,
    // and the ground is stretched to match; up to 40 the layout's own size stays.
    if (html.size().height > usualHeight) {
        row->setSize({row->size().width, html.size().height + 10});
        row->part("taskBgPic").setSize(row->size());
    }
    // Taken after the row may have grown, so that text and icon are centred on the final height.
    const float middle = row->size().height / 2;
    html.align(anchor::left, {textLeft, middle});
    Node& icon = row->part("taskSprite");
    icon.setPosition({icon.position().x, middle});
    return row;
}

std::unique_ptr<Node> createRewordLayout(const std::string& code, double count) {
    auto cell = Layout::load("camelotReward.layout");
    cell->setName("reward_" + code);
    cell->part("icon").add(createRewardPicture(code));
    cell->part<Label>("value").setText(Finished{text::of(count)});
    return cell;
}

}  // namespace CamelotDialogLayout
