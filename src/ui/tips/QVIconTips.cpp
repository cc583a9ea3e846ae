/*
 * Keeps one tips window open at a time and places it beside the node it explains. Tips::show
 * closes the old window, adds the new one to the scene and has it placed. The window registers
 * itself in gTips while it is constructed, and builds its panel from the type name of its data.
 * Heights count upwards from the bottom of the screen.
 */
#include "ui/tips/QVIconTips.h"

#include "base/Guard.h"
#include "engine/Engine.h"
#include "engine/widgets/PushButton.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/tips/TipsPanel.h"

#include <algorithm>
#include <stdexcept>

QVIconTips& Tips::show(const ShowTips& tips) {
    close();
    auto& window = gSceneMgr->getScene().add(std::make_unique<QVIconTips>(tips), SceneMgr::MASK_TIPS);
    window.showTip();
    return window;
}

bool Tips::close() {
    QVIconTips* window = shown();
    if (window) window->remove();
    return window;
}

QVIconTips::QVIconTips(ShowTips options) : options_(std::move(options)) {
    if (gTips->shown()) throw std::logic_error("不允许重复生成");
    gTips->shown_ = *this;
    setAnchor(anchor::leftTop);
    createPanel();
}

void QVIconTips::createPanel() {
    const std::string kind = options_.data ? options_.data->name() : "";
    // Without a panel the window keeps no height, and showTip then doesn't place it beside a node.
    if (!TipsPanels::has(kind)) return log::warn("QVIcons -createBase undefiend style[", kind, "].");
    guarded(kind, [&] {
        const Node& panel = add(TipsPanels::find(kind)->make(*options_.data));
        setSize(panel.size());
    });
}

void QVIconTips::onNodeEvent(NodeEvent event) {
    if (event == NodeEvent::Enter && !options_.bolClick) {
        // The same touch goes on to what lies beneath: a tap on another icon opens the next window.
        auto& layer = gSceneMgr->getScene().add(std::make_unique<Node>(), SceneMgr::MASK_TIPS - 1);
        layer.setSize(engine().screen());
        layer.setSwallows(false);
        layer.onTouch([](const Touch&) {
            gTips->close();
            return TouchAnswer::Look;
        });
        touchLayer_ = layer;
    }
    // The touch layer is a child of the scene, not of the window, so it has to be removed
    // separately.
    if (event == NodeEvent::Cleanup && touchLayer_) touchLayer_->remove();
}

// A fixed position goes before any node. A second call with the same node changes only the
// visibility.
void QVIconTips::showTip(bool visible, Weak<Node> beside) {
    if (!beside) beside = options_.obj;
    if (options_.at)
        setPosition(*options_.at);
    else if (beside && beside.get() != placedBeside_.get() && size().height > 0)
        place(*beside.get());
    setVisible(visible);
}

void QVIconTips::place(Node& node) {
    placedBeside_ = node;
    const bool isButton = dynamic_cast<PushButton*>(&node);
    const Size around = isButton ? node.size() : node.box().size();
    const Vec2 centre = node.screenPosition();
    const Vec2 beside =
        getShowPos({centre.x - around.width / 2, centre.y - around.height / 2, around.width, around.height},
                   size(), options_.isButton);
    // A window that has room on neither side covers the node rather than leave the screen.
    constexpr float border = 10;
    setPosition({std::min(beside.x, engine().screen().width - size().width - border), beside.y});
}

// The left side is preferred. A panel 370 wide beside a node at x = 500 has its left edge at 110;
// at x = 400 only 30 would remain, so it goes to the right.
Vec2 QVIconTips::getShowPos(const Rect& node, Size panel, bool isButton) {
    constexpr float gap = 20, leastLeft = 40;
    const float left = node.x - panel.width;
    const float x = left >= leastLeft ? left - gap : node.right() + gap;
    if (isButton) return {x, std::max(node.y, panel.height)};
    // The tops are level if there is room below. With a node top of 240 and a panel 300 high, the
    // corner rises to 320.
    return {x, node.top() - panel.height >= gap ? node.top() : panel.height + gap};
}
