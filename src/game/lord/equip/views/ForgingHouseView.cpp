/*
 * Joins the list of pieces, the tab for the selected one and the hammer's animation in one window.
 * A selection in the list builds a new tab on the right, and the forge's `createAnimateStreng`
 * signal starts the animation when a forging is done. After a strengthening the list and the tab
 * stay; after an advance the list is built anew and selects the piece again.
 */
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "game/hero/views/HeroViewTools.h"
#include "game/lord/SwordWatcher.h"
#include "game/lord/UserLordMgr.h"
#include "game/lord/equip/views/AdvanceTab.h"
#include "game/lord/equip/views/ForgeList.h"
#include "game/lord/equip/views/StrengthenTab.h"
#include "ui/dialogs/QVCommonFrame.h"
#include "ui/screens/Views.h"

namespace {

constexpr float bangFadeTime = 1;

/// The forge: the lord's equipment on the left, the selected piece on the right. It keeps the tab with which
/// it was opened; the other one takes a new request.
class ForgingHouseView : public QVCommonFrame {
public:
    explicit ForgingHouseView(ForgingHouse opening)
        : QVCommonFrame({.title = opening.type == ForgeType::Strengthen ? "word_strengthen" : "word_advanced",
                         .style = FRAME_STYLE::eBig,
                         .hasBackground = false}),
          opening_(std::move(opening)) {}

private:
    void createBase() override {
        watchSword(*this);
        page_ = &content().add(Layout::load("forgingHouse.layout"));
        page_->part(opening_.type == ForgeType::Strengthen ? "strengthenPanel" : "advancePanel")
            .setVisible(true);
        createLeftDesc(opening_.idu);
        gLordMgr->forge.createAnimateStreng.connect(
            scope(), [this](ForgeType type, const std::string& idu) { createAnimateStreng(type, idu); });
    }

    void createLeftDesc(const std::string& idu) {
        Node& column = page_->part("pieces");
        column.removeChildren();
        // The new list may select a piece at once and so call `setRightView` before `make`
        // returns; `page_` has to be set by then.
        column
            .make<ForgeList>(column.size(), opening_.type, idu,
                             [this](const EquipPiece& piece) { setRightView(piece); })
            .setPosition(column.size().at(anchor::leftTop));
    }

    void setRightView(const EquipPiece& piece) {
        Node& area = page_->part("tab");
        // The old tab goes here, and with it what `tab_` points to, so the branches below must set
        // it anew.
        area.removeChildren();
        if (opening_.type == ForgeType::Advance)
            tab_ = &area.make<AdvanceTab>(piece);
        else
            tab_ = &area.make<StrengthenTab>(piece, opening_.idu, [this] { onClose(); });
    }

    void createAnimateStreng(ForgeType type, const std::string& idu) {
        if (tab_) tab_->onForged();
        auto& sprite = page_->part("anvil").make<Sprite>(Picture());
        const Action hammer = heroView::playEffect("forgingHouseHammer");
        const Action bang = heroView::playEffect("ForgingHouseBingBang");
        // The row follows its record by itself, so the list needs no rebuilding.
        if (type == ForgeType::Strengthen) return sprite.run(act::sequence({hammer, bang, act::remove()}));
        // The bang loops beside the sequence, because a `forever` inside it would never let the
        // fade begin. `idu` is captured by value, since the list is rebuilt long after the signal
        // has returned; an advance changes the piece's id but not its `idu`, so the new list finds
        // it.
        sprite.run(act::sequence({hammer, act::call([&sprite, bang] { sprite.run(act::forever(bang)); }),
                                  act::fadeOut(bangFadeTime), act::call([this, idu] { createLeftDesc(idu); }),
                                  act::remove()}));
    }

    const ForgingHouse opening_;
    Layout* page_ = nullptr;
    ForgeTab* tab_ = nullptr;  ///< null until a piece is selected
};

const ViewRow<ForgingHouseView> row{"app.lord.view.ForgingHouseView", ForgingHouse{}};

}  // namespace
