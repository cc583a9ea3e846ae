/*
 * Runs the part that both mount tabs share: it fills the strip, keeps the chosen mount and redraws
 * everything that depends on it. Taps and the manager's signals end in refresh(), which asks the
 * derived tab for the state of each mount and for its right column. A derived class passes its
 * Kind to the constructor and calls start() once it is ready itself, because refresh() calls its
 * virtual methods.
 */
#include "game/lord/mount/views/older/MountMainView.h"

#include "base/Text.h"
#include "core/language/LangManager.h"
#include "engine/drawing/Shader.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "engine/widgets/ListView.h"
#include "game/hero/views/HeroViewTools.h"
#include "game/lord/SaleTime.h"
#include "game/lord/mount/MountTable.h"
#include "game/lord/mount/views/MountCell.h"
#include "game/update/MissingPackage.h"
#include "game/update/Updater.h"
#include "ui/prompts/Prompts.h"
#include "ui/screens/Controls.h"
#include "ui/tips/QVIconTips.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>

namespace {

constexpr float arrowWay = 120, arrowTime = 0.2f;
constexpr float critGap = 0.5f;  ///< seconds between two words

}  // namespace

// The column's layout is named by kind_, so kind_ has to stay declared before column_: members are
// initialised in the order of their declaration.
MountMainView::MountMainView(Kind kind)
    : kind_(std::move(kind)),
      page_(add(Layout::load("mountMain.layout"))),
      column_(page_.part("column").add(Layout::load(kind_.column))),
      strip_(page_.part<ListView>("strip")) {
    const std::string& on = mounts().on_id;
    chooseId_ = std::ranges::count(kind_.mounts, on) ? on : kind_.first;

    auto& help = page_.part<QVButton>("btnHelp");
    help.onClicked([&help] {
        const std::string lines =
            text::of(_T("mount_tips_1"), "\n", _T("mount_tips_2"), "\n", _T("mount_tips_3"));
        gTips->show({.data = LabelTips{Finished{lines}}, .obj = help});
    });
    page_.part<QVButton>("btnRest").onClicked([] { gMountMgr->rest(); });
    auto& ride = page_.part<QVButton>("btnRide");
    ride.onClicked([this] { gMountMgr->rideMount(chooseId_); });
    gControls->registerControlID("btn_lord_mount_ride", {.ctrl = ride});
    page_.part<QVButton>("btnLeft").onClicked([this] { turnStrip(arrowWay); });
    page_.part<QVButton>("btnRight").onClicked([this] { turnStrip(-arrowWay); });
    strip_.moved.connect(scope(), [this] { showArrows(); });
}

void MountMainView::start() {
    for (const std::string& id : kind_.mounts) {
        auto cell = createMountCell("olderMountCell.layout", id, text::of("Mount_show_", id, ".png"));
        // The raw pointer is taken before the cell moves into the strip below. The move hands over
        // ownership but leaves the cell at its address, so the tap can still use it.
        cell->onTap([this, id, shown = cell.get()] { touchCell(id, *shown); });
        Node& badge = cell->part("badge");
        badge.setVisible(SaleTime::of(specialMounts[id]).has_value());
        badge.onTap([&badge] { gTips->show({.data = LabelTips{"mount_tips10", true}, .obj = badge}); });
        strip_.addRow(std::move(cell));
    }
    strip_.setOffset({0, strip_.offset().y});
    showArrows();
    gMountMgr->changed.connect(scope(), [this] { refresh(); });
    // Both tabs may exist at once and hear the same signal, so each reacts only to the mounts in
    // its own list. Unlike a tap, this doesn't ask canChoose().
    gMountMgr->chosen.connect(scope(), [this](const std::string& id) {
        if (std::ranges::count(kind_.mounts, id)) choose(id);
    });
    gMountMgr->risen.connect(scope(), [this](const MountMgr::Rise& rise) {
        if (rise.type == kind_.type) createAction(rise.crit);
    });
    refresh();
}

void MountMainView::choose(const std::string& id) {
    chooseId_ = id;
    refresh();
}

void MountMainView::refresh() {
    for (int place = 1; place <= strip_.rowCount(); ++place) {
        auto& cell = static_cast<Layout&>(strip_.row(place));
        // The cell's name serves as its mount id, here and for the mark of the chosen one.
        const MountState state = stateOf(cell.name());
        showMountState(cell, state);
        // The badge of a mount with a sale time stays grey until the mount is owned.
        cell.part<Sprite>("badge").setShader(state == MountState::Owned ? nullptr : Shader::grey());
        cell.part("chosen").setVisible(cell.name() == chooseId_);
    }
    const bool isOwned = mounts().isOwned(chooseId_), isRidden = mounts().on_id == chooseId_;
    page_.part<Label>("mountName").setText(_T("mount_name_" + chooseId_));
    page_.part("btnRest").setVisible(isOwned && isRidden);
    page_.part("btnRide").setVisible(isOwned && !isRidden);
    const auto grade = mount::getNormalMountLvMountId(chooseId_);
    // Only a mount with a grade in the normal ladder gets the note, and only while the lord lacks
    // it.
    page_.part("note").setVisible(grade && !isOwned);
    page_.part<Label>("note").setText(_T("mount_tips3", grade.value_or(0)));
    showMount();
    showColumn();
}

void MountMainView::showMount() {
    const bool lacksPictures = gUpdater->isNeedDownloadPackage();
    // While a picture package is still to be downloaded, the first mount of the tab stands in for
    // the chosen one. The name and buttons still follow the real choice.
    const std::string id = lacksPictures ? kind_.first : chooseId_;
    // refresh() runs on every change of the data; without this check the animation would be
    // rebuilt each time.
    if (id == shownId_) return;
    shownId_ = id;
    Node& place = page_.part("mount");
    place.removeChildren();
    place.add(heroView::createLoop(id)).setFlipped(true, false);
}

void MountMainView::touchCell(const std::string& id, Node& cell) {
    // The first mount needs no download. For another one, a true result from openPackageDownload()
    // ends the tap, so the choice stays as it was.
    if (id != kind_.first && openPackageDownload()) return;
    // A second tap on the chosen mount opens its tips instead of choosing it again.
    if (id == chooseId_) return void(gTips->show({.data = MountTips{id, mounts().isOwned(id)}, .obj = cell}));
    if (!canChoose(id)) return showMsg("mount_tips8");
    choose(id);
}

void MountMainView::turnStrip(float way) {
    // The offset runs from 0 down to this negative limit. With a strip 400 wide and content of
    // 1000 the limit is -600, so a turn of -120 from -550 stops at -600. Content narrower than the
    // strip gives 0, and nothing moves.
    const float leftmost = std::min(0.0f, strip_.size().width - strip_.content().size().width);
    const Vec2 now = strip_.offset();
    strip_.scrollTo({std::clamp(now.x + way, leftmost, 0.0f), now.y}, arrowTime);
}

void MountMainView::showArrows() {
    page_.part<QVButton>("btnLeft").setIsEnabled(!strip_.isAtLeft());
    page_.part<QVButton>("btnRight").setIsEnabled(!strip_.isAtRight());
}

void MountMainView::createAction(int crit) {
    Node& place = page_.part("effects");
    place.make<Sprite>(Picture()).run(act::sequence({heroView::playEffect("MountLvUp"), act::remove()}));
    // The words follow one another: a crit of 3 shows them after 0.5, 1 and 1.5 seconds, and a
    // crit of 0 shows none. Each label removes itself once it has faded.
    for (int word = 1; word <= crit; ++word)
        place.after(critGap * float(word), [&place] {
            Label& label = place.add(createLabel({.text = Finished{_T("word_crit").text + " ×2 "},
                                                  .size = QVFont::qv_30,
                                                  .color = QVColor::orangegold,
                                                  .outline = QVColor::black,
                                                  .align = Align::Centre}));
            label.run(act::sequence({act::scaleTo(0.3f, 2), act::fadeOut(0.5f), act::remove()}));
        });
}
