/*
 * Shows the screen on which the lord looks through his mounts, chooses one and rides it or gets
 * off. `showPage` fills the list and the panel of a tab, then `open` scrolls to a mount and
 * `choose` displays it; that order matters, because the later steps work on the rows and the panel
 * that `showPage` makes. `home_` is where a page opens and `selected_` is what the ride button
 * acts on. The mediator passes answers from the server to the view, which reads the mount record
 * afresh each time through `mounts()`.
 */
#include "base/Text.h"
#include "core/language/LangManager.h"
#include "core/messages/SoundMessages.h"
#include "engine/Engine.h"
#include "engine/drawing/Pictures.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "engine/widgets/CheckBox.h"
#include "engine/widgets/ListView.h"
#include "game/hero/views/HeroViewTools.h"
#include "game/lord/LordMessages.h"
#include "game/lord/fashion/HLordFashionCommand.h"
#include "game/lord/mount/MountMessages.h"
#include "game/lord/mount/MountTable.h"
#include "game/lord/mount/views/MountCell.h"
#include "game/lord/mount/views/MountPanels.h"
#include "game/redtips/RedTips.h"
#include "net/ProxyManager.h"
#include "ui/dialogs/FrameLayout.h"
#include "ui/prompts/Prompts.h"
#include "ui/screens/Mediator.h"
#include "ui/tips/QVIconTips.h"
#include "ui/widgets/QVButton.h"

#include <optional>

namespace {

constexpr const char* sheet = "mount_icon";
constexpr const char* none = "0";
constexpr float tapTolerance = 10;

struct Page {
    RideRow::Type type;
    const char *tab, *title, *help, *helpText;
    RedTip LordTips::*redTip;
};
// The handlers in `addTab` keep references to these entries, so they must outlive the screen.
constexpr Page pages[] = {
    {RideRow::Normal, "bar_bg_1", "mount_quality", "normal_instructions", "mount_tips_1",
     &LordTips::canNormal},
    {RideRow::Special, "bar_bg_2", "word_special", "special_instructions", "Help_desc_tips21",
     &LordTips::canSpecial},
};

/// The lord's mounts: the normal ones, which he reaches grade by grade, and the special ones, which he gets
/// for their shards. He rides one of them.
class LordMountView : public UiScreen<SHOW_LORDMOUNTVIEW> {
public:
    void removeUI() override {
        // The panels work on a list inside the layout, so they go before the nodes do. The picture
        // sheet is freed last, when the screen that uses it has been removed.
        panels_.reset();
        UiScreen::removeUI();
        engine().pictures().freeSheet(sheet);
    }

    /// He has advanced, or has a new special mount.
    void refershUI() override {
        // This can set `home_` to "0" when he rides nothing; `enterPage` copes with that.
        // `selected_` is kept, so he stays on the mount he was looking at.
        home_ = mounts().on;
        showPage(rides[selected_].type);
        open(selected_);
        if (rides[selected_].type == RideRow::Special)
            gRedTips->lord.canExchange.set(0);
        else
            markAdvance();
    }

    void updateSmallData(bool isRefused) {
        // After a refusal the record is unchanged, so `choose` puts the button back to its old
        // look. After getting off, `home_` is a special mount, and the normal tab then opens at
        // grade 1.
        if (!isRefused) home_ = riding::isRiding(mounts()) ? mounts().on : NORMAL_MOUNT;
        choose(selected_);
    }

    void updateHaveData() {
        // The label for the owned items exists only in the panel of the normal page.
        if (page_ != RideRow::Normal) return;
        panels_->showAdvanceItems(mounts());
        markAdvance();
    }

private:
    void build() override {
        engine().pictures().loadSheet(sheet);
        auto& frame = add(Layout::load("zintBigFrame.layout")).part<FrameLayout>("panel");
        frame.title().setText("word_MOUNT");
        frame.closeButton().onClicked([] {
            _GSN(REMOVE_LORDMOUNTVIEW{});
            _GSN(PLAY_DEFAULT_MUSIC{});
        });
        layout_ = &frame.add(Layout::load("lordMount.layout"), 1);
        // Has to exist before `showPage`, which fills it.
        panels_.emplace(layout_->part<ListView>("listView_instructions"));
        for (const Page& page : pages) addTab(page);
        layout_->part<QVButton>("btn_riding").onClicked([this] { rideOrRest(); });

        markAdvance();
        gRedTips->lord.canExchange.set(riding::canExchangeAny(mounts()));
        // A lord who rides nothing starts at the highest grade he has reached, "MT1_3" for grade
        // 3.
        home_ = riding::isRiding(mounts()) ? mounts().on : riding::rideOfGrade(mounts().grade);
        showPage(rides[home_].type);
        open(home_);
    }

    void addTab(const Page& page) {
        auto& tab = layout_->part<CheckBox>(page.tab);
        layout_->part<Label>(text::of(page.tab, ".bar_title")).setText(page.title);
        heroView::showDot(tab, gRedTips->lord.*page.redTip);
        tab.changed.connect(tab.scope(), [this, &page](bool) { enterPage(page.type); });
        auto& help = layout_->part<QVButton>(page.help);
        help.onClicked([&help, &page] {
            gTips->show({.data = LabelTips{page.helpText, true}, .obj = help});
        });
    }

    void enterPage(int type) {
        if (type == RideRow::Special && home_ == none) home_ = NORMAL_MOUNT;
        showPage(type);
        layout_->part<ListView>("listView_instructions").scrollToTop();
        // `home_` is used only if it belongs to this tab; otherwise the tab opens at its first
        // mount.
        if (rides.find(home_) && rides[home_].type == type) return open(home_);
        open(type == RideRow::Special ? NORMAL_MOUNT : riding::rideOfGrade(1));
    }

    /// Chooses a mount that may stand out of view.
    void open(const std::string& id) {
        choose(id);
        auto& list = layout_->part<ListView>("listView_mount");
        // Rows count from 1, and each carries its mount's id as its name.
        for (int place = 1; place <= list.rowCount(); ++place)
            if (list.row(place).name() == id) list.showRow(place);
    }

    void showPage(int type) {
        page_ = type;
        for (const Page& page : pages) {
            auto& tab = layout_->part<CheckBox>(page.tab);
            tab.setChecked(page.type == type);
            // The open tab takes no touches, so a tap can't uncheck it.
            tab.setTouchable(page.type != type);
            layout_->part(page.help).setVisible(page.type == type);
        }
        auto& list = layout_->part<ListView>("listView_mount");
        list.removeRows();
        for (const RideRow* ride : riding::ridesOf(type)) {
            auto cell = createMountCell("mountCell.layout", ride->name, ride->name + "_118_113.png");
            showMountState(*cell, riding::stateOf(*ride, mounts()));
            // The handler runs long after this loop, so it keeps its own copy of the id.
            cell->onTap([this, id = ride->name] { choose(id); }, tapTolerance);
            list.addRow(std::move(cell));
        }
        // Loads the panel that `choose` later writes to through `fillExchange`, so this can't be
        // left until after a mount is chosen.
        if (type == RideRow::Normal)
            panels_->showNormal(mounts());
        else
            panels_->showSpecial(mounts());
    }

    /// Shows a mount. Of the normal ones only those that he has reached become the selected one.
    void choose(const std::string& id) {
        const RideRow& ride = rides[id];
        auto& list = layout_->part<ListView>("listView_mount");
        for (int place = 1; place <= list.rowCount(); ++place)
            static_cast<Layout&>(list.row(place)).part("chosen").setVisible(list.row(place).name() == id);

        // Say he has reached grade 3. Tapping grade 4 shows its name, its picture and the hint,
        // but `selected_` stays as it was. Tapping grade 5 moves the highlight and shows a
        // message, while the old name and picture stay.
        const MountState state = riding::stateOf(ride, mounts());
        const bool isSpecial = ride.type == RideRow::Special;
        const bool isOwned = state == MountState::Owned;
        auto& hint = layout_->part<Label>("text_advanced");
        hint.setVisible(!isOwned && !isSpecial);
        hint.setText(_T("mount_tips3", mounts().grade));
        layout_->part("btn_riding").setVisible(isOwned);
        if (isSpecial) panels_->fillExchange(id, mounts());
        if (state == MountState::Locked) return showMsg("mount_tips8");

        layout_->part<Label>("mount_name").setText(nameOfRide(ride));
        layout_->part<Sprite>("mount").setPicture(id + "_768_768.png");
        // A special mount is selected even before he owns it, so that `refershUI` comes back to it
        // after the exchange. The ride button is hidden until then.
        if (isOwned || isSpecial) selected_ = id;
        showRideLook(mounts().on == selected_);
    }

    void showRideLook(bool isRidden) {
        auto& button = layout_->part<QVButton>("btn_riding");
        const std::string plate = isRidden ? "button_red_127_44_" : "button_green_127_44_";
        button.setImage(PushButton::State::Normal, plate + "normal.png");
        button.setImage(PushButton::State::Pressed, plate + "pressed.png");
        button.setText(isRidden ? "word_rest" : "word_ride");
    }

    /// The button shows what it will be at once; a refusal brings back its look.
    void rideOrRest() {
        // Taken from the record and not from the button's look, which may already be ahead of the
        // server.
        const bool isRidden = mounts().on == selected_;
        showRideLook(!isRidden);
        const auto& proxy = *_GPHP<HLordFashionProxy>();
        if (isRidden)
            proxy.nowLordMountMassage(Ride_Mount::GetOff);
        else
            proxy.nowLordMountMassage(rides[selected_].type, selected_);
    }

    void markAdvance() { gRedTips->lord.canLevelUp.set(riding::canAdvance(mounts())); }

    static LordMountDataStruct mounts() {
        // Until there is a record he counts as having grade 1, riding nothing and owning no
        // special mount.
        return _GPHC<HLordFashionCommand>()->getLordMount().value_or(LordMountDataStruct{1, none, {}});
    }

    // Belongs to the frame; this is only a way to reach its parts.
    Layout* layout_ = nullptr;
    std::optional<MountPanels> panels_;
    int page_ = RideRow::Normal;
    std::string home_;      ///< what a page shows first: the mount that he rides, if it is of that page
    std::string selected_;  ///< on which the ride button acts
};

class LordMountMediator : public Mediator<LordMountView, REMOVE_LORDMOUNTVIEW, UPDATE_LORDMOUNTVIEW> {
public:
    using Mediator::Mediator;
    void registerAllNotificationCode() override {
        Mediator::registerAllNotificationCode();
        // These two notices lead to small updates that leave the rows of the mount list in place,
        // unlike `refershUI`, which builds them again.
        whileShown<UPDATESAMLLDATA_LORDMOUNTVIEW>(
            [this](const auto& told) { getView().updateSmallData(told.isRefused); });
        whileShown<UPDATEHAVADATA_LORDMOUNTVIEW>([this](const auto&) { getView().updateHaveData(); });
    }
};

const ScreenRow<LordMountMediator> row{ScreenTable::Common, 103};

}  // namespace
