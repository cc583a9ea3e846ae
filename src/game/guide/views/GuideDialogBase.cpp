/*
 * Builds the part that the tutorial's dialogs share. A derived dialog calls `showLine` with its
 * layout, which fills in the speaker, the text and the finger and then adds the bust and the skip
 * control. A tap goes to the derived `onTapped`, while the skip control notes the skip in
 * `skipPlot_` and calls `onSkip`. `onClose` hands that flag to the opener, so it has to be set
 * before the dialog closes.
 */
#include "game/guide/views/GuideDialogBase.h"

#include "base/Text.h"
#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "engine/layout/LayoutBox.h"
#include "engine/nodes/Skeleton.h"
#include "engine/nodes/Sprite.h"
#include "engine/text/Label.h"
#include "engine/text/RichText.h"
#include "game/lord/UserLordMgr.h"
#include "ui/icons/Busts.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"

namespace {

constexpr float textSize = 22, fingerBeat = 0.5f;

// The player's own name is finished text, the others are text keys. An id that reads as a number,
// such as "10015", gets the prefix "npc_name_"; otherwise the name key decides, so that "CH5"
// becomes "creeps_name_CH5" and "H5" becomes "hero_name_H5".
Words speakerName(const SpokenLine& line) {
    if (line.id == "self") return Finished{gLordMgr->getLordName()};
    const std::string& key = line.nameKey();
    if (text::toNumber(line.id)) return Words::key("npc_name_" + key);
    return Words::key((key.starts_with("CH") ? "creeps_name_" : "hero_name_") + key);
}

void tapWith(Node& finger) {
    constexpr Vec2 way{0, 8};
    finger.run(
        act::forever(act::sequence({act::moveBy(fingerBeat, way), act::moveBy(fingerBeat, way * -1)})));
}

}  // namespace

GuideDialogBase::GuideDialogBase(SpokenLine line, bool canSkip, Scoped<bool> onClosed)
    : QVPanelBase({.maskAlpha = 100, .closesOutside = false, .needScale = false}),
      line_(std::move(line)),
      canSkip_(canSkip),
      onClosed_(std::move(onClosed)) {
    setName("talk");  // for quick taps, the next line is the same thing
}

Layout& GuideDialogBase::showLine(std::string_view file, Color textColor, float skeletonDrop) {
    Node& tapArea = make<Node>();
    tapArea.setName("guideDialog");
    tapArea.setSize(size());
    tapArea.onTap([this] { onTapped(); });

    Layout& page = add(Layout::load(file));
    page.part<Label>("roleLable").setText(speakerName(line_));
    Node& room = page.part("html");
    auto& content = room.make<RichText>(
        RichTextOptions{.size = textSize, .color = textColor, .width = room.size().width});
    content.setName("line");
    content.setMarkup(markupOf(Words::key(line_.content)));
    content.align(anchor::leftTop, room.size().at(anchor::leftTop));
    tapWith(page.part("finger"));
    showBust(page, skeletonDrop);
    showSkipControl(page);
    return page;
}

void GuideDialogBase::showBust(Layout& page, float skeletonDrop) const {
    auto& picture = page.part<Sprite>("bust");
    auto figure = createSkeletonById(line_.id, line_.nameKey());
    // Without a skeleton for this speaker the bust stays a still picture.
    if (!dynamic_cast<Skeleton*>(figure.get()))
        return picture.setPicture(getTextureFileById(line_.id, line_.nameKey()));
    // The hidden picture still marks the place: the figure takes its position, parent and order
    // from it.
    picture.setVisible(false);
    figure->align(anchor::bottom, picture.position() - Vec2{0, skeletonDrop});
    figure->setScale(Vec2{line_.isLeft() ? -1.f : 1.f, 1});
    picture.parent()->add(std::move(figure), picture.order());
}

void GuideDialogBase::showSkipControl(Layout& page) {
    auto& control = page.part<LayoutBox>("skipNode");
    control.setVisible(canSkip_);
    if (!canSkip_) return;
    page.part<Sprite>("skipWord").setPicture(text::of("skip_plot_img_", gLanguage->getNowLang(), ".png"));
    control.layOut();
    control.setSwallows(false);  // the tap closes the dialog, too
    control.onTap([this] {
        // Set before `onSkip`, so that a close which that call sets off already reports the skip.
        skipPlot_ = true;
        onSkip();
    });
}

void GuideDialogBase::onClose() {
    // The flag is set before anything else happens, so a second call from within the steps below
    // returns here.
    if (std::exchange(isClosed_, true)) return;
    gSceneMgr->getScene().removeView(*this);
    closed();
    onClosed_(skipPlot_);
}
