/*
 * Keeps the name, title and peerage badge of an avatar in their places above him. Title and badge
 * sit in container nodes of their own, which place() moves together with the name while their
 * contents are exchanged separately. Bound records and the setting for hiding titles drive later
 * changes, and a new name or mount leads back to place().
 */
#include "game/camelot/avatars/views/AvatarLabels.h"

#include "core/SystemSetting.h"
#include "engine/Engine.h"
#include "engine/drawing/Pictures.h"
#include "engine/nodes/Sprite.h"
#include "game/lord/title/views/TitlePlate.h"
#include "game/update/Updater.h"
#include "ui/effects/AnimationManager.h"
#include "ui/widgets/QVLabel.h"

#include <utility>

namespace {

constexpr Size areaSize{120, 180};
constexpr float middle = areaSize.width / 2;

}  // namespace

// texts_ is initialised first, so the name label reads texts_.name and not the parameter that has
// been moved from.
AvatarLabels::AvatarLabels(AvatarTexts texts, bool isPlayer)
    : texts_(std::move(texts)),
      name_(add(createLabel({.text = Finished{texts_.name},
                             .color = isPlayer ? QVColor::blue : QVColor::ricewhite,
                             .outline = Color{0, 0, 0},
                             .outlineWidth = 1,
                             .align = Align::Centre}))),
      title_(make<Node>()),
      peerage_(make<Node>()) {
    setName("mUILayer");
    name_.setName("mNameLabel");
    setSize(areaSize);
    setAnchor(anchor::bottom);
    if (!gUpdater->isNeedDownloadPackage()) {
        if (texts_.worn)
            texts_.worn.bind(scope(), "id", [this](const auto&, const Data& id) { showTitle(id.text()); });
        else
            showTitle(texts_.title);
    }
    // The container is hidden, not the plate, so a title that arrives later stays hidden as well.
    gSystemSetting->bind<bool>(setting::camelotHideTitle, scope(),
                               [this](bool hidden) { title_.setVisible(!hidden); });
    // An empty record gets neither a badge nor a binding.
    if (texts_.showsPeerage && texts_.peerage.size() > 0) {
        showPeerage();
        texts_.peerage.bindUpdate(scope(), [this](const auto&, const Data&) { showPeerage(); });
    }
    place();
}

void AvatarLabels::setLordName(const std::string& name) {
    texts_.name = name;
    name_.setText(Finished{name});
    // The badge stands at the end of the name, so a new width moves it.
    place();
}

void AvatarLabels::setHaveMounts(bool haveMounts) {
    if (std::exchange(haveMounts_, haveMounts) == haveMounts) return;
    place();
    // Sent only for a real change and after place(), so listeners find the labels already moved.
    haveMountsChanged(haveMounts);
}

void AvatarLabels::place() {
    const LabelHeights& heights = texts_.heights;
    const float height = haveMounts_ ? heights.nameWithMount : heights.name;
    name_.setPosition({middle, height});
    title_.setPosition({middle, haveMounts_ ? heights.titleWithMount : heights.title});
    // With a name 80 wide the badge begins at 60 + 40 + 10 = 110.
    peerage_.setPosition({middle + name_.size().width / 2 + 10, height});
}

void AvatarLabels::showTitle(const std::string& id) {
    title_.removeChildren();
    if (id.empty()) return;
    // The load belongs to this plate's scope, not to that of title_, so a picture that comes after
    // the title has changed adds nothing to the new one.
    Node& plate = title_.make<Node>();
    engine().pictures().load(plate.scope(), {TitlePlate::pictureOf(id)},
                             [&plate, id](int, int) { plate.make<TitlePlate>(id); });
}

/// The two lowest levels have no badge; they keep the last one.
void AvatarLabels::showPeerage() {
    const std::int64_t level = texts_.peerage["peerageLv"].whole();
    const bool isShown = texts_.peerage["isShow"].whole() == 1;
    // Level 1 with isShow 1 returns before the removal below; with isShow 0 the badge goes at any
    // level.
    if (isShown && level <= 1) return;
    peerage_.removeChildren();
    if (!isShown) return;
    const std::string animation = text::of("peerage_icon_animate_", level);
    auto& icon = peerage_.make<Sprite>(text::of("lord_peerage_icon_", level, ".png"));
    icon.setAnchor(anchor::left);
    // The plain icon shows at once, and the animation is laid over its centre when its sheet has
    // come.
    engine().pictures().load(icon.scope(), {animation + ".plist"}, [&icon, animation](int, int) {
        icon.add(gAnimation->getPlayingAnimation(animation)).setPosition(icon.size().at(anchor::centre));
    });
}
