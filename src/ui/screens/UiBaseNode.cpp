/*
 * Opens and closes a screen whose node outlives its content. `open` adds a dim layer, raises the
 * node and builds the content; `removeUI` takes all children away, so the next opening starts
 * empty.
 */
#include "ui/screens/UiBaseNode.h"

#include "base/Guard.h"
#include "base/Log.h"
#include "base/TypeName.h"
#include "core/messages/SoundMessages.h"
#include "core/player/GuideState.h"
#include "engine/Engine.h"
#include "engine/nodes/ColorLayer.h"
#include "engine/nodes/Touches.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/screens/NotificationCenter.h"

std::string UiBaseNode::usualViewId() const { return className(*this); }

void UiBaseNode::open() {
    auto& layer = add(std::make_unique<ColorLayer>(Color{0, 0, 0, 120}, engine().screen()), -1);
    layer.onTap([this] { tapOutside(); });
    dimLayer_ = layer;
    setOrder(gSceneMgr->raiseZOrder());
    // Set before `build`, so a screen that fails halfway still counts as shown and can be closed.
    isShown_ = true;
    guarded(getViewId(), [&] { build(); });
    // Asked after `build`, which may have called `stayBelow`.
    if (!staysBelow_) engine().touches().restAfterTap();  // its second half would close the screen
}

bool UiBaseNode::isReadyToShow() {
    // A covered screen is closed so that it can open anew on top; an uncovered one answers false.
    if (isShown_ && !staysBelow_ && isCovered()) removeUI();
    return !isShown_;
}

void UiBaseNode::tapOutside() {
    if (!closesOutside_) return;
    if (isGuideFinished())
        removeUI();
    else
        log::info("the guide keeps ", getViewId(), " open");
}

void UiBaseNode::removeBgLayer() {
    if (dimLayer_) dimLayer_->remove();
}

void UiBaseNode::stayBelow() {
    removeBgLayer();
    staysBelow_ = true;
}

void UiBaseNode::lightenBgLayer() {
    constexpr float faint = 70;
    if (dimLayer_) dimLayer_->setOpacity(faint);
}

void UiBaseNode::removeUI() {
    contentScope_.end();
    stopAll();
    removeChildren();
    isShown_ = false;
    setOrder(0);
    tellExited();
}

void UiBaseNode::closeByButton() {
    removeUI();
    _GSN(PLAY_DEFAULT_MUSIC{});
}
