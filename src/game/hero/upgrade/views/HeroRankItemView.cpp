/*
 * Runs the dialog for one item slot of a hero. createBase fills the page from the item table,
 * connects refresh to changes of the bag and of the hero's ranks, and then opens an
 * ItemComposeView beside it. That panel answers through two signals: one puts a sheet of sources
 * in place of the page, the other brings the page back. Wearing the item is a request to the
 * manager, and the dialog goes away when the manager's wore event names this hero and this
 * position.
 */
#include "core/language/LangManager.h"
#include "core/messages/SoundMessages.h"
#include "core/tables/ItemTable.h"
#include "engine/layout/Layout.h"
#include "engine/widgets/ListView.h"
#include "game/hero/HeroMgr.h"
#include "game/hero/upgrade/views/ItemComposeView.h"
#include "game/hero/upgrade/views/RankItemSources.h"
#include "game/hero/upgrade/views/UpgradeParts.h"
#include "ui/icons/QVIcons.h"
#include "ui/screens/Controls.h"
#include "ui/screens/NotificationCenter.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>

namespace {

/// The frame makes room for the panel, so that the two stand in the middle of the screen.
constexpr Vec2 frameAside{-235, 0}, panelPlace{470, 0};
constexpr float slideTime = 0.5f;
constexpr int slideTag = 1;

// Qualities 1 to 5 have a colour of their own; a value outside that range, such as 0 or 6, gives
// red.
Color nameColorOf(const ItemRow& item) {
    return item.quality >= 1 && item.quality <= 5 ? QVColor::getColorByQuality(item.quality) : QVColor::red;
}

/// One slot of a hero: the item that it takes and the button that puts it on, with the recipe beside it.
class HeroRankItemView : public QVCommonFrame {
public:
    explicit HeroRankItemView(HeroRankItem slot)
        : QVCommonFrame({.title = "word_set", .style = FRAME_STYLE::eMidEx1}), slot_(std::move(slot)) {}

    /// While a part's sources are shown, it only goes back to the slot.
    void onClose() override {
        // showOwnContent removes the sheet but does not reset sources_, so the next close reaches
        // the base class once the weak handle has gone empty along with the sheet.
        if (sources_) return showOwnContent();
        QVCommonFrame::onClose();
    }

private:
    // refresh dereferences the result of find without a test, so the hero has to be in the store
    // before the content is built.
    bool checkPrecondition() override { return gHeroMgr->store.find(slot_.hero_id); }

    void createBase() override {
        page_ = &content().add(Layout::load("heroRankItem.layout"));
        showItem(items[slot_.item_id]);
        auto& button = page_->part<QVButton>("btnSet").onClicked([this] { wear(); });
        // The id is released first and then registered again, so that it stands for this dialog's
        // button.
        gControls->cancelRegisterControlID("btn_set");
        gControls->registerControlID("btn_set", {button});

        heroView::followBag(scope(), [this] { refresh(); });
        gHeroMgr->events.militaryChanged.connect(scope(), [this] { refresh(); });
        // One event can carry several items. With slot position 1, an event for positions 2 and 3
        // counts zero matches and leaves the dialog open. The view is removed directly, because
        // onClose would merely go back to the slot while a sheet of sources is up.
        gHeroMgr->events.wore.connect(scope(), [this](const HeroWore& wore) {
            if (wore.hero_id == slot_.hero_id &&
                std::ranges::count(wore.items, slot_.position, &HeroWore::Item::position))
                gHeroMgr->removeView<HeroRankItem>();
        });
        // This comes after page_ is set, as the panel's signals lead to showSources and
        // showOwnContent, which both use it.
        openComposePanel();
    }

    Label& label(std::string_view name) const { return page_->part<Label>(name); }

    void showItem(const ItemRow& item) const {
        page_->part("icon").add(createIcon({.id = slot_.item_id}, {.skipEvent = true}));
        label("itemName").setText(_T("item_name_" + slot_.item_id));
        label("itemName").setColor(nameColorOf(item));
        label("description").setText(_T("item_desc_" + slot_.item_id));
        label("wearLevel").setText(Finished{text::of(_TC("bk_wearLv"), " ", item.need_herolv)});
        // Both level texts are written once here; refresh later just switches their visibility.
        label("tooLow").setText(_T("bk_tips3", item.need_herolv));

        auto& list = page_->part<ListView>("effects");
        float height = 0;
        // An effect of zero gets no row and adds nothing to the height that is compared below.
        item.effect.each([&](std::string_view name, const Data& value) {
            if (value.number() == 0) return;
            auto row = Layout::load("rankEffectRow.layout");
            row->setName(text::of("effect_", name));
            row->part<Label>("name").setText(_T(text::of("word_", name)));
            row->part<Label>("value").setText(Finished{"+" + text::ofNumber(value.number())});
            height += row->size().height;
            list.addRow(std::move(row));
        });
        // The list takes touches only if its rows are taller than the sheet: five rows of 30 make
        // 150 and scroll in a sheet of 120, while four fit exactly and do not.
        list.setTouchable(height > page_->part("effectSheet").size().height);
    }

    void refresh() const {
        const HeroRecord& hero = *gHeroMgr->store.find(slot_.hero_id);
        const HeroRanks::Slot slot = HeroRanks::getSlot(hero, slot_.position);
        const bool isHeld = slot.count > 0;
        label("count").setText(Finished{text::of(_TC("castle_existingQuantity"), " ", slot.count)});
        label("wearLevel").setVisible(!isHeld);
        // With a needed level of 20, a hero of level 19 who holds the item sees the warning, and
        // one of level 20 does not. Without the item the plain level line stands there instead.
        label("tooLow").setVisible(isHeld && hero.lv < items[slot_.item_id].need_herolv);

        auto& button = page_->part<QVButton>("btnSet");
        button.setText(isHeld ? "word_set" : "bk_access");
        button.setIsEnabled(slot.state == MIT_STATE::CAN_USER);
        // The button is hidden in one case: the item is held and the state is HAS_USER. Without
        // the item it stays visible, under its other caption.
        button.setVisible(!isHeld || slot.state != MIT_STATE::HAS_USER);
    }

    // Does not close the dialog; the wore listener in createBase does that.
    void wear() const {
        gHeroMgr->ranks.militarySet(slot_.hero_id, slot_.item_id, slot_.position, slot_.callback);
        _GSN(PLAY_LVUP_MUSIC{});
    }

    // --- The panel

    Node& frame() const { return *content().parent(); }

    void openComposePanel() {
        // Beside the dialog's own box, a tap on the frame would reach the mask.
        frame().onTouch([](const Touch&) { return TouchAnswer::Claim; });
        // The tag lets onScaleOver find this move again and cut it short.
        frame().run(act::moveTo(slideTime, frameAside), slideTag);
        auto& panel = showDialog(std::make_unique<ItemComposeView>(slot_), &frame(), 0);
        panel.setName("composePanel");
        panel.align(anchor::leftBottom, panelPlace);
        panel.sourcesWanted.connect(scope(), [this](const std::string& part) { showSources(part); });
        panel.sourcesDone.connect(scope(), [this] { showOwnContent(); });
    }

    /// The tutorial points at the button as soon as it hears of the dialog.
    void onScaleOver() override {
        // Stopped first, because a move still running would go on changing the position that is
        // set next.
        frame().stop(slideTag);
        frame().setPosition(frameAside);
    }

    // An earlier sheet is removed, so tapping one part after another does not pile them up. The
    // page is hidden and not removed, so refresh can go on writing to it.
    void showSources(const std::string& part) {
        if (sources_) sources_->remove();
        sources_ = content().add(createRankItemSources(part, slot_));
        page_->setVisible(false);
        setTitleName("word_get");
    }

    // Also runs with no sheet open, since the panel sends sourcesDone at each change of level;
    // hence the test.
    void showOwnContent() {
        if (sources_) sources_->remove();
        page_->setVisible(true);
        setTitleName("word_set");
    }

    const HeroRankItem slot_;
    Layout* page_ = nullptr;
    Weak<Node> sources_;
};

const ViewRow<HeroRankItemView> row{"app.hero.view.HeroRankItemView", HeroRankItem{"H1", "MR1_1", 1}};

}  // namespace
