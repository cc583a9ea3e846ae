/*
 * Shows one piece of equipment on a forge page and lets the player raise its level. refresh()
 * reads the piece's present level and looks up the step to the next one; the costs, the texts and
 * the taps then work from piece_ and step_. The constructor wires the buttons and signals once,
 * and later signals redraw the parts they concern. A tap on the button runs through strengthen(),
 * which either offers a remedy for what stands in the way or hands the order to the forge. The
 * page isn't changed by the tap itself but by the forge's signal that the strengthening is done.
 */
#include "game/lord/equip/views/StrengthenTab.h"

#include "core/language/LangManager.h"
#include "core/language/TimeTexts.h"
#include "core/tables/ItemTable.h"
#include "engine/layout/Layout.h"
#include "engine/layout/LayoutBox.h"
#include "engine/nodes/Sprite.h"
#include "game/city/Costs.h"
#include "game/items/ItemAccessMessages.h"
#include "game/items/UserItemMgr.h"
#include "game/lord/UserLordMgr.h"
#include "ui/dialogs/UserDiamondTips.h"
#include "ui/icons/ItemLook.h"
#include "ui/prompts/PromptMarks.h"
#include "ui/screens/Views.h"
#include "ui/widgets/QVButton.h"

namespace {

constexpr const char* clearingPromptKey = "forgingHouse_finish_immed";
constexpr float linePitch = 20;
constexpr int mostCosts = 3;  // gold and two materials

// Gold goes first and the materials follow in the step's order. The page counts its rows in the
// same order, so place 0 is gold and place 1 the first material.
Amounts<double> costsOf(const StrengthenStep& step) {
    Amounts<double> costs{{"G", step.consume_g}};
    costs.insert(costs.end(), step.need_item.begin(), step.need_item.end());
    return costs;
}

Finished amountOf(const std::string& code, double amount) {
    return code == "G" ? _N(amount) : Finished{text::of(amount)};
}

}  // namespace

StrengthenTab::StrengthenTab(EquipPiece piece, std::string openedWith, std::function<void()> closeForge)
    : ForgeTab(std::move(piece), "forgingStrengthenTab.layout"),
      openedWith_(std::move(openedWith)),
      closeForge_(std::move(closeForge)) {
    page_.part<Sprite>("piece").setPicture(itemPicture(piece_.id));
    page_.part<Label>("labelName").setColor(colorOfEquip(piece_.id));
    // Without a piece to advance to, the hint changes and the button to the advance view is
    // hidden.
    const bool canAdvance = !equipAdvances[piece_.id].advance_eq_id.empty();
    page_.part<Label>("labelLimit").setText(_T(canAdvance ? "forging_tips1" : "forging_tips5"));
    page_.part("btnChange").setVisible(canAdvance);

    page_.part<QVButton>("btnStrengthen").onClicked([this] { strengthen(); });
    page_.part<QVButton>("btnChange").onClicked([this] {
        gLordMgr->forge.forgingView(piece_.idu, ForgeType::Advance);
        closeForge_();
    });
    // Each button keeps its place and not an item code, because step_ is still empty here and
    // changes with each level. The code is looked up at the tap: "holding2" has place 1, which is
    // the first material of the step.
    for (int place = 0; place < mostCosts; ++place)
        page_.part<QVButton>(text::of("holding", place + 1, ".btnAdd"))
            .touchMargin(6)
            .onClicked([this, place] { openWayTo(costsOf(*step_).at(std::size_t(place)).first); });

    // A change of items redraws the costs alone, a finished strengthening the whole page, and a
    // change of the cool-down just the timer. The refresh() at the end fills the page for the
    // first time.
    UserItemMgr::followAll(scope(), [this] { showCosts(); });
    gLordMgr->forge.forging_finish_streng.connect(scope(), [this](const auto&) { refresh(); });
    gLordMgr->forge.coolDownChanged.connect(scope(), [this] { showCoolDown(); });
    refresh();
}

void StrengthenTab::refresh() {
    // A piece for which no level is found counts as level 0. The level is written back to piece_
    // as well, so the tab's own copy doesn't fall behind.
    const int level = piece_.streng = gLordMgr->equipment.getEquipStrengByIdu(piece_.idu).value_or(0);
    // With a limit of 10, level 9 still looks up a step, while level 10 leaves step_ empty. An
    // empty step_ is what switches the page from "belowLimit" to "atLimit".
    step_ = level < getLordLimitById(piece_.id) ? nextStrengthenStep(piece_.id, level) : std::nullopt;

    const std::string name = item::getNameById(piece_.id).text;
    page_.part<Label>("labelName").setText(Finished{level == 0 ? name : text::of(name, " +", level)});
    page_.part("belowLimit").setVisible(step_.has_value());
    page_.part("atLimit").setVisible(!step_);
    showAttributes("now", "castle_nowrRank", level, false);
    showAttributes("next", "castle_nextLevel", level + 1, true);
    showCosts();
    showCoolDown();
}

// `column` is the prefix of the parts in the layout: "now" fills "now.title" and "now.lines". The
// old lines are removed first, since refresh() calls this again after each strengthening and they
// would pile up.
void StrengthenTab::showAttributes(const char* column, const char* title, int level, bool hasArrow) {
    page_.part<Label>(text::of(column, ".title"))
        .setText(Finished{text::of(_T(title).text, " (", level, "/", getLordLimitById(piece_.id), ")")});
    Node& lines = page_.part(text::of(column, ".lines"));
    lines.removeChildren();
    for (const auto& [attribute, value] : item::getAddLordAtt(piece_.id))
        addEffectLine(lines, linePitch, _T("boss_" + attribute), text::of(value),
                      getStrengthenBonus(piece_.id, level, attribute), hasArrow);
}

// Does nothing at the limit, so the rows keep their last contents. A step with one material has
// two costs, gold included: rows 1 and 2 are filled and the third is hidden. The box is laid out
// last, when it's settled which rows are visible.
void StrengthenTab::showCosts() {
    if (!step_) return;
    const Amounts<double> costs = costsOf(*step_);
    for (std::size_t place = 0; place < mostCosts; ++place) {
        const std::string cost = text::of("cost", place + 1), holding = text::of("holding", place + 1);
        for (const std::string& part : {cost, holding}) page_.part(part).setVisible(place < costs.size());
        if (place >= costs.size()) continue;

        const auto& [code, needed] = costs[place];
        for (const std::string& part : {cost, holding})
            page_.part<Sprite>(part + ".icon").setPicture(getItemIconPath(code));
        page_.part<Label>(cost + ".amount").setText(amountOf(code, needed));
        page_.part<Label>(cost + ".amount").setColor(colorOfNeed(code, needed));
        page_.part<Label>(holding + ".amount").setText(amountOf(code, gUser->getItem(code)));
    }
    page_.part<LayoutBox>("costs").layOut();
}

// The time and its colour come from different fields. A time above 0 shows the timer, but `clean`
// makes it red, and that same flag is what stops strengthen(). A green time therefore still lets
// the player forge.
void StrengthenTab::showCoolDown() {
    const LordForge::CoolDown coolDown = gLordMgr->forge.getForgingStCd();
    page_.part("coolDown").setVisible(coolDown.time > 0);
    auto& time = page_.part<Label>("labelTime");
    time.setText(Finished{getTimeString(coolDown.time)});
    time.setColor(coolDown.clean ? QVColor::red : QVColor::green);
}

// The checks run in the order cool-down, materials, gold, and the first that fails ends the tap.
// The forge gets its order when all three have passed.
void StrengthenTab::strengthen() {
    if (gLordMgr->forge.getForgingStCd().clean) return offerClearing();
    // The code is copied into the callback, because `lacking` is gone by the time the player
    // answers.
    if (const auto lacking = LordForge::firstLacking(step_->need_item))
        return tellLack(_T("lord_lacksItem", item::getNameById(*lacking)),
                        [this, code = *lacking] { openWayTo(code); });
    if (hasGold(step_->consume_g)) gLordMgr->forge.doForging(piece_.idu, ForgeType::Strengthen);
}

// With the prompt switched off, the diamonds are checked here first and a lack of them ends the
// call. With the prompt on, hasDiamonds() isn't called here and the question goes straight to
// spendDiamonds(). The price is read once, so the forge is given the same price that the question
// named.
void StrengthenTab::offerClearing() {
    const int price = gLordMgr->forge.clearingPrice();
    if (gPromptMarks->isDoNotPrompt(clearingPromptKey) && !hasDiamonds(scope(), price, closeForge_)) return;
    const Finished question{text::of(_T("word_cI", price).text, "\n",
                                     _T("vip_Reduction_tips1", gUser->getUserInfo()["vip_lv"].whole()).text)};
    spendDiamonds(scope(), {.price = double(price), .text = question, .promptKey = clearingPromptKey},
                  [price] { gLordMgr->forge.delForgingCd(price); });
}

// Gold is no item with a way to it, so it has a view of its own, which gets the step's full price
// and not the shortfall.
void StrengthenTab::openWayTo(const std::string& code) const {
    if (code == "G") return openLackResView(code, step_->consume_g);
    gLordMgr->openView(
        ItemAccess{.item = code, .asker = openedWith_, .typeId = ACCESS_WAY::forgingHouseStreng});
}
