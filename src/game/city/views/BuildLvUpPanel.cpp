/*
 * Fills and runs the dialog for raising a building by one level. A refresh reads the row of the
 * next level and rebuilds the price, the times and the list of needs; cells_ remembers the cells,
 * and both orders consult it to find what is missing. Changes in items and ended queues lead back
 * to the refresh, gathered into one pass. Either button first settles the question of the shield,
 * then places its order through gCityMgr.
 */
#include "game/city/views/BuildLvUpPanel.h"

#include "core/language/TimeTexts.h"
#include "engine/layout/Layout.h"
#include "engine/layout/LayoutBox.h"
#include "engine/nodes/Sprite.h"
#include "engine/widgets/ListView.h"
#include "game/city/BuildingMessages.h"
#include "game/city/BuildingTable.h"
#include "game/city/BuildingTexts.h"
#include "game/city/CityMgr.h"
#include "game/city/Costs.h"
#include "game/city/views/NeedCell.h"
#include "game/city/views/buildings/BuildingBase.h"
#include "game/city/views/map/CityScene.h"
#include "game/city/views/map/CityView.h"
#include "game/items/UserItemMgr.h"
#include "ui/dialogs/QVMsgBox.h"
#include "ui/dialogs/UserDiamondTips.h"
#include "ui/effects/GuideArrow.h"
#include "ui/prompts/PromptMarks.h"
#include "ui/prompts/Prompts.h"
#include "ui/screens/Widgets.h"
#include "ui/sound/MusicManager.h"

#include <algorithm>
#include <cmath>

namespace {

const WidgetRow<BuildLvUpPanel, BuildLvUpSteps> row;

constexpr float rowHeight = 44;
constexpr int rowsInView = 5;
constexpr const char* promptKey = "build_upgrade_immed";

/// The output that waits at a producer's node; nothing for other buildings and outside the city.
std::optional<double> producedNum(const Building& building) {
    const CityView* map = getCityView();
    const BuildingBase* node = map ? map->getBuilding(building.build_idu) : nullptr;
    return node ? node->getProducedNum() : std::nullopt;
}

}  // namespace

BuildLvUpPanel::BuildLvUpPanel(const BuildLvUpSteps& steps)
    : building_(gCityMgr->buildings.getBuildings().at(steps.build_idu)), close_(steps.close) {
    page_ = &add(Layout::load("buildLvUpPanel.layout"));
    page_->part<Label>("explanation").setText(buildingExplanation(building_->build_id));
    page_->part<ListView>("about").layOut();
    showHarvest();

    page_->part<QVButton>("btnUpgrade").onClicked([this] { askAboutShield([this] { levelUp(); }); });
    page_->part<QVButton>("btnUpgradeNow").onClicked([this] { askAboutShield([this] { levelUpAtOnce(); }); });
    page_->part("guide").make<GuideArrow>().showRd(true);
    auto& needs = page_->part<ListView>("needs");
    // Five rows or fewer fit in view, so the guard answers true only from the sixth row on.
    needs.setGuard([&needs](const Touch&) { return needs.rowCount() > rowsInView; });

    UserItemMgr::followAll(scope(), [this] { refreshSoon(); });
    gCityMgr->queues.ended.connect(scope(), [this](const auto&) { refreshSoon(); });
    refresh();
}

void BuildLvUpPanel::showHarvest() {
    // Asked once, at opening: a building without a figure at that moment gets no strip, even if
    // output appears later.
    if (!producedNum(*building_)) return;
    auto& strip = page_->part<LayoutBox>("harvest");
    const Data effect = building::getEffect(building_->build_id, building_->build_lv());
    page_->part<Sprite>("harvest.icon").setPicture(effect["p_target"].text() + "_28_28.png");
    const auto show = [this, &strip] {
        // The output can vanish while the strip stands and then counts as 0. Fractions are cut
        // off: 12.9 shows as 12.
        const double amount = std::floor(producedNum(*building_).value_or(0));
        page_->part<Label>("harvest.amount").setText(Finished{": " + _N(amount).text});
        strip.layOut();
    };
    strip.setVisible(true);
    strip.every(1, show);
    show();
}

// --- What changes with the player's goods and queues

void BuildLvUpPanel::refreshSoon() {
    // The first change finds false and books a refresh; further ones find true and leave. Ten
    // changes in one go cost a single rebuild.
    if (std::exchange(isDue_, true)) return;
    after(0, [this] { refresh(); });
}

void BuildLvUpPanel::refresh() {
    // Taken back before the work starts, so a change during the rebuild can book another.
    isDue_ = false;
    // A level beyond the table yields a row with an empty build_id, which is how the top level is
    // recognised.
    const BuildingRow& next = building::getConfigById_Lv(building_->build_id, building_->build_lv() + 1);
    const bool isAtTop = next.build_id.empty();
    page_->part("orders").setVisible(!isAtTop);
    page_->part("topLevel").setVisible(isAtTop);
    // These are bare pointers to cells that the rows own. Both are emptied together, or
    // tellMissing would follow pointers to cells that are gone.
    cells_.clear();
    page_->part<ListView>("needs").removeRows();
    if (isAtTop) return;

    const Cost cost = BuildOrders::upgradeCost(*building_);
    // While a work runs, diamonds pay for the building's own need_time alone; otherwise for the
    // whole cost of the upgrade.
    price_ = getNeedDiamond(building_->isWorkedOn() ? Cost{.need_time = building_->need_time} : cost);
    page_->part<Label>("price").setText(Finished{text::of(price_)});
    page_->part<LayoutBox>("priceLine").layOut();
    showTime(cost.need_time, next.need_time);
    showNeeds(next);
    // An empty list counts as ready, since all_of holds for no elements.
    const bool isReady = std::ranges::all_of(cells_, [](const NeedCell* cell) { return cell->need().isMet; });
    page_->part("guide").setVisible(isReady && building_->build_lv() == 1);
}

void BuildLvUpPanel::showTime(double buffed, double usual) {
    page_->part<Label>("buffedTime").setText(Finished{getTimeString(buffed)});
    auto& struck = page_->part<Label>("usualTime");
    struck.setText(Finished{getTimeString(usual)});
    // The texts are compared, not the numbers, so a difference too small to be seen in them hides
    // the usual time as well.
    struck.setVisible(getTimeString(usual) != getTimeString(buffed));
    Node& stroke = page_->part("stroke");
    stroke.setSize({struck.size().width, stroke.size().height});
    stroke.setPosition(struck.size().at(anchor::centre));
    page_->part<LayoutBox>("timeLine").layOut();
}

/// Costs stand in pairs; every other need has a row of its own.
void BuildLvUpPanel::showNeeds(const BuildingRow& next) {
    auto& list = page_->part<ListView>("needs");
    const float width = list.size().width;
    // `next` is taken by value because close_() may destroy the cell that called; the copy still
    // runs afterwards, when the panel is no longer used.
    const auto leave = [this](std::function<void()> next) {
        gMusic->playEffect("click_button2_public.mp3");
        close_();
        next();
    };
    Node* halfFull = nullptr;
    for (const UpgradeNeed& need : needsOf(next, WorkKind::Upgrade)) {
        const bool isCost = need.kind == UpgradeNeed::Kind::Cost;
        auto cell = std::make_unique<NeedCell>(need, WorkKind::Upgrade,
                                               Size{isCost ? width / 2 : width, rowHeight}, leave);
        cells_.push_back(cell.get());
        if (isCost && halfFull) {
            std::exchange(halfFull, nullptr)->add(std::move(cell)).setPosition({width / 2, 0});
            continue;
        }
        auto line = std::make_unique<Node>();
        line->setSize({width, rowHeight});
        line->add(std::move(cell));
        halfFull = line.get();
        list.addRow(std::move(line));
    }
}

// --- The orders

void BuildLvUpPanel::askAboutShield(std::function<void()> then) {
    if (!BuildOrders::upgradeEndsShield(*building_)) return then();
    createMsgBox(scope(), {.text = "Maincity_233", .type = MsgBoxType::eQuery},
                 [then = std::move(then)](const MsgBoxAnswer& answer) {
                     // The box goes first, on either answer, because the order may close this
                     // dialog as well.
                     answer.close();
                     if (answer.confirmed) then();
                 });
}

// Works on the cells of the last refresh, in the order they are listed. With diamonds, an unmet
// need counts only if stopsDiamonds() says so.
bool BuildLvUpPanel::tellMissing(bool withDiamonds) {
    const auto missing = std::ranges::find_if(cells_, [&](const NeedCell* cell) {
        return !cell->need().isMet && (!withDiamonds || cell->need().stopsDiamonds());
    });
    if (missing == cells_.end()) return false;
    // A flash that still runs is not started again, but the message comes at each press.
    if (std::ranges::none_of(cells_, &NeedCell::isFlashing)) (*missing)->flash();
    (*missing)->need().tell();
    return true;
}

void BuildLvUpPanel::levelUp() {
    if (building_->isWorkedOn())
        return showMsg(_T("castle_nUpgrade", buildingName(building_->build_id).text));
    if (tellMissing(false) || !gCityMgr->orders.levelUp(*building_, closer())) return;
    if (CityView* map = getCityView(); map && building_->build_id == building::wall)
        map->lookAt(CityView::placeOf(building_->build_idu) + Vec2{0, 250}, {.duration = 0.3f});
}

// The needs are looked at inside `finish`, not at the press, so goods used up in the meantime
// still count. The price is the one of the last refresh.
void BuildLvUpPanel::levelUpAtOnce() {
    // Without a confirmation, it is this dialog that makes way for the shop.
    if (gPromptMarks->isDoNotPrompt(promptKey) && !hasDiamonds(scope(), price_, closer())) return;
    // A work that ends while the player thinks it over costs nothing: the same order would buy a new level.
    const auto finish = [this, wasWorkedOn = building_->isWorkedOn()] {
        if (wasWorkedOn == building_->isWorkedOn() && !tellMissing(true))
            gCityMgr->orders.finishAtOnce(*building_, closer());
    };
    spendDiamonds(scope(), {.price = price_, .text = _T("word_uI", price_), .promptKey = promptKey}, finish);
}

std::function<void()> BuildLvUpPanel::closer() {
    // The order may be answered after the panel is gone; a plain `this` would dangle then.
    return [panel = Weak<BuildLvUpPanel>(*this)] {
        if (panel) panel->close_();
    };
}
