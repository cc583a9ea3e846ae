/*
 * Draws one technology of a tree from a shared layout and lets its users set the level, the lock
 * and the mastered frames. The icon comes from a sheet that technologyIcon loads.
 */
#include "game/research/views/TechnologyNode.h"

#include "base/Log.h"
#include "base/Text.h"
#include "engine/Engine.h"
#include "engine/drawing/Pictures.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "engine/text/Label.h"

namespace {

constexpr float widestName = 170;

}  // namespace

std::string technologyIcon(const std::string& key) {
    std::string frame = key + ".png";
    // Has to come before the check below, which would otherwise miss frames of a sheet not yet
    // loaded. A missing frame is logged, but its name is still returned.
    engine().pictures().loadSheet("tech_icon.plist");
    if (!engine().pictures().has(frame)) log::error("加载资源失败 ", frame);
    return frame;
}

TechnologyNode::TechnologyNode(const std::string& name, const std::string& icon, std::function<void()> tapped)
    : page_(add(Layout::load("techNode.layout"))) {
    setSize(usualSize);
    auto& caption = page_.part<Label>("genius_name");
    caption.setText(Finished{name});
    // Measured after the text is set. A name 200 wide is scaled by 170 / 200 = 0.85; shorter ones
    // keep their size.
    if (caption.size().width > widestName) caption.setScale(widestName / caption.size().width);
    page_.part<Sprite>("genius_icon").setPicture(technologyIcon(icon));
    onTap(std::move(tapped));
    // Lets a touch on the node also reach what lies beneath it.
    setSwallows(false);
}

void TechnologyNode::showLevel(int lv, int maxLv) {
    // Level 3 of 10 fills 0.3 of the bar. A highest level of 0 leaves it empty instead of dividing
    // by zero.
    page_.part("progress_bar").setScale({maxLv > 0 ? float(lv) / float(maxLv) : 0, 1});
    page_.part<Label>("numLabel").setText(Finished{text::of(lv, "/", maxLv)});
}

void TechnologyNode::showLocked(bool locked) {
    for (const char* part : {"lock", "icon_mask"}) page_.part(part).setVisible(locked);
}

void TechnologyNode::showMastered() {
    for (const char* part : {"light_frame", "blue_frame"}) page_.part(part).setVisible(true);
    page_.part("yellow_frame").setVisible(false);
}
