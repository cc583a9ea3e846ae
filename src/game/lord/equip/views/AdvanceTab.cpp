/*
 * Shows a piece beside its next grade, with slots for the materials, the gold and the button that
 * starts the advance. The constructor builds what stays the same; `showHoldings` draws what
 * depends on the player's holdings and runs again when they change. A click on the button leads to
 * the forge's `doForging`, and once the server has forged, `onForged` disables the button.
 */
#include "game/lord/equip/views/AdvanceTab.h"

#include "core/language/LangManager.h"
#include "core/tables/ItemTable.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "game/city/Costs.h"
#include "game/hero/views/HeroViewTools.h"
#include "game/items/ItemAccessMessages.h"
#include "game/items/UserItemMgr.h"
#include "game/lord/UserLordMgr.h"
#include "ui/icons/ItemLook.h"
#include "ui/icons/QVIcons.h"
#include "ui/tips/QVIconTips.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>

namespace {

constexpr float linePitch = 25;

/// The animations that flow from the material slots to the middle. Even slots stand on the right and mirror
/// theirs.
constexpr const char* slotStreams[] = {"ForgingHouseLiquidMid", "ForgingHouseLiquidMid",
                                       "ForgingHouseLiquidLong", "ForgingHouseLiquidLong"};

// Without a next grade there are no slots. The cap keeps the index inside `slotStreams`: three
// materials fill 3 slots, six fill 4.
std::size_t filledSlots(const EquipAdvanceRow& advance) {
    return advance.advance_eq_id.empty() ? 0 : std::min(advance.need_item.size(), std::size(slotStreams));
}

}  // namespace

// The base takes the piece over first, so the code reads `piece_` and no longer `piece`.
// `hasLordLevel_` needs `advance_`, which the header therefore declares before it; both keep the
// values of this moment.
AdvanceTab::AdvanceTab(EquipPiece piece)
    : ForgeTab(std::move(piece), "forgingAdvanceTab.layout"),
      advance_(equipAdvances[piece_.id]),
      hasLordLevel_(gLordMgr->getLordLv() >= advance_.lord_lv) {
    const bool hasNext = !advance_.advance_eq_id.empty();
    page_.part("withNext").setVisible(hasNext);
    page_.part("labelLast").setVisible(!hasNext);
    showPieces();
    showEffects("now", "forging_currentEf", piece_.id, false);
    page_.part("streamShort").add(heroView::createLoop("ForgingHouseLiquidShort"));
    // At the last grade there is nothing to pay for, so no material, handler or follower is set
    // up.
    if (!hasNext) return;

    showEffects("next", "forging_advancedEf", advance_.advance_eq_id, true);
    for (std::size_t slot = 0; slot < filledSlots(advance_); ++slot) {
        const auto& [item, needed] = advance_.need_item[slot];
        // The page numbers its parts from 1, the loop from 0: index 1 is slot2 with stream2, on
        // the right, and so it is flipped.
        createMaterial(text::of("slot", slot + 1), item, needed);
        page_.part(text::of("stream", slot + 1))
            .add(heroView::createLoop(slotStreams[slot]))
            .setFlipped(slot % 2 == 1, false);
    }
    auto& level = page_.part<Label>("labelLordLv");
    level.setText(_T("forging_InGrade", advance_.lord_lv));
    level.setColor(hasLordLevel_ ? QVColor::green : QVColor::red);

    page_.part<QVButton>("gold.btnAdd").touchMargin(6).onClicked([this] {
        openLackResView("G", advance_.consume_g);
    });
    // Gold is checked here and not in the button's state, so that a click without enough of it can
    // lead the player to more.
    page_.part<QVButton>("btnAdvance").onClicked([this] {
        if (hasGold(advance_.consume_g)) gLordMgr->forge.doForging(piece_.idu, ForgeType::Advance);
    });
    UserItemMgr::followAll(scope(), [this] { showHoldings(); });
    showHoldings();
}

void AdvanceTab::onForged() {
    // Needed because materials may be left over: with 12 owned and 5 needed, 7 remain and would
    // keep the button enabled. Nothing resets it, since a new tab follows.
    isSpent_ = true;
    showHoldings();
}

void AdvanceTab::showPieces() {
    // At the last grade the piece stands for its own result. The name is the present piece's, with
    // the level, colour and picture of the result.
    const std::string& result = advance_.advance_eq_id.empty() ? piece_.id : advance_.advance_eq_id;
    auto& name = page_.part<Label>("labelName");
    name.setText(Finished{text::of(item::getNameById(piece_.id).text, " ", lordLevelOfEquip(result).text)});
    name.setColor(colorOfEquip(result));
    page_.part<Sprite>("result").setPicture(itemPicture(result));

    page_.part("piece").add(createIcon({.id = piece_.id}, {.skipEvent = true})).align(anchor::centre, {});
    page_.part<Label>("labelPieceLv").setText(lordLevelOfEquip(piece_.id));
}

void AdvanceTab::showEffects(const char* column, const char* title, const std::string& equip, bool hasArrow) {
    page_.part<Label>(text::of(column, ".title"))
        .setText(Finished{text::of(_T(title).text, " ", lordLevelOfEquip(equip).text)});
    // The bonus is that of the present piece and level in both columns.
    for (const GearEffectText& effect : getEquipEffect(equip))
        addEffectLine(page_.part(text::of(column, ".lines")), linePitch, Words::key(effect.name),
                      effect.percent(), getStrengthenBonus(piece_.id, piece_.streng), hasArrow);
}

void AdvanceTab::createMaterial(const std::string& slot, const std::string& item, int needed) {
    page_.part(slot + ".lock").setVisible(false);
    page_.part(slot + ".plus").setVisible(gUser->getItem(item) < needed);
    auto& icon = page_.part(slot + ".place").add(createIcon({.id = item}));
    icon.align(anchor::centre, {});
    icon.setName("material");
    // The bag is read at the click: enough of the item shows its tip, too little opens the ways to
    // get it.
    icon.onClicked([this, &icon, item, needed] {
        if (gUser->getItem(item) >= needed) return void(gTips->show({.data = ItemTips{item}, .obj = icon}));
        gLordMgr->openView(
            ItemAccess{.item = item, .asker = piece_.idu, .typeId = ACCESS_WAY::forgingHouseLvUp});
    });
}

// With 3 owned of 5 needed the count reads 3/5 in red and the stream stays hidden.
void AdvanceTab::showHoldings() {
    for (std::size_t slot = 0; slot < filledSlots(advance_); ++slot) {
        const auto& [item, needed] = advance_.need_item[slot];
        const double owned = gUser->getItem(item);
        auto& count = page_.part<Label>(text::of("slot", slot + 1, ".count"));
        count.setText(Finished{text::of(owned, "/", needed)});
        count.setColor(colorOfNeed(item, needed));
        page_.part(text::of("stream", slot + 1)).setVisible(owned >= needed);
    }
    page_.part<Label>("cost.amount").setText(_N(advance_.consume_g));
    page_.part<Label>("cost.amount").setColor(colorOfNeed("G", advance_.consume_g));
    page_.part<Label>("gold.amount").setText(_N(gUser->getItem("G")));
    page_.part<QVButton>("btnAdvance")
        .setIsEnabled(!isSpent_ && hasLordLevel_ && !LordForge::firstLacking(advance_.need_item));
}
