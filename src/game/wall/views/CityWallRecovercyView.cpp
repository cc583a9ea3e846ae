/*
 * Repairs damaged traps: while no repair runs, the player chooses counts by sliders and sees the
 * cost; otherwise the list stays empty and the panel of the work takes over. Each slider writes
 * its count into one shared selection, from which the cost is worked out and which both repair
 * buttons send. A refresh starts over with an empty selection, so counts that were chosen before
 * are lost.
 */
#include "core/language/TimeTexts.h"
#include "engine/layout/LayoutBox.h"
#include "engine/widgets/ListView.h"
#include "game/items/ItemsMessages.h"
#include "game/wall/CityWallMgr.h"
#include "game/wall/HCityWallCommand.h"
#include "game/wall/TrapRules.h"
#include "game/wall/WallMessages.h"
#include "game/wall/views/TrapParts.h"
#include "game/wall/views/WallPage.h"
#include "net/ProxyManager.h"
#include "ui/screens/Mediator.h"
#include "ui/widgets/QVButton.h"
#include "ui/widgets/QVSliderBar.h"

#include <cmath>

/// A kind of damaged traps, with a slider for how many are repaired.
class TrapsRecoveryCell : public Node {
public:
    // `chosen` is handed to the slider, so the cell itself keeps no count. The slider starts at 0
    // and ends at the damaged traps of this kind.
    TrapsRecoveryCell(const std::string& id, const SoldierRow& row, int damaged,
                      std::function<void(int count)> chosen) {
        constexpr Vec2 numberAboveBar{154, 50};
        Layout& cell = add(Layout::load("cityWallTrapViewContentCell.layout"));
        setName(id);
        setSize(cell.size());
        cell.part<Label>("Text_26").setText(Words::key("arms_name_" + id));
        addTrapIcon(cell.part("Image_49"), row);
        slider_ = &addCountSlider(cell.part("slider"), 0, damaged, std::move(chosen));
        slider_->setLabelPos(numberAboveBar);
        slider_->showMaxNums();
    }

    void setMaxValue() { slider_->setBarValue(slider_->getMaxNum()); }

private:
    // Not owned: the slider belongs to the layout inside this cell.
    QVSliderBar* slider_;
};

/// The repair of damaged traps: the choice with its cost, or the count-down.
class CityWallRecovercyView : public UiScreen<SHOW_CITY_WALL_RECOVERY_VIEW> {
public:
    void refershUI() override {
        auto& list = page_->part<ListView>("ListView_2");
        list.removeRows();
        // These point at rows of the list, so they have to go together with the rows.
        cells_.clear();
        // Emptied before the list is filled, so that a kind which is no longer damaged can't stay
        // in the order.
        selection_.clear();
        const bool runs = repair_->refresh();
        // With a repair running there are no cells, and the cost below is that of an empty
        // selection: zero throughout.
        if (!runs) fill(list);
        const WallFigure damaged = gCityWallMgr->damagedTraps();
        page_->setText("Text_93", damaged.value > 0 ? "Maincity_142" : "Rampart_48");
        page_->setText("damageLb", textOf(damaged));
        page_->part("repairing").setVisible(runs);
        for (const char* button : {"allBtn", "selectBtn", "repairBtn"})
            page_->part<QVButton>(button).setIsEnabled(!runs);
        updateResNums();
    }

private:
    void build() override {
        page_ =
            &make<WallPage>("cityWallTrapRepairView.layout", [] { _GSN(REMOVE_CITY_WALL_RECOVERY_VIEW{}); });
        repair_ = &make<TrapWorkPanel>(
            *page_,
            TrapWorkPanel::Options{.work = _GPHC<HCityWallCommand>()->getData().recoveryData,
                                   .cancel = [] { _GPHP<HCityWallProxy>()->requestCancleRecoveryTraps(); },
                                   .hurry = [] { gCityWallMgr->hurryRepair(); },
                                   .idle = "Text_93"});
        page_->onButton("allBtn", [this] {
            // Moves the sliders and doesn't touch the selection, which is written only by their
            // callbacks.
            for (TrapsRecoveryCell* cell : cells_) cell->setMaxValue();
        });
        // This button and the next send the same selection and differ only in the flag: true for
        // at once, false for a repair that takes its time.
        page_->onButton("selectBtn", [this] { gCityWallMgr->requestRecovery(selection_, true); });
        page_->onButton("repairBtn", [this] { gCityWallMgr->requestRecovery(selection_, false); });

        costs_.clear();
        auto& column = page_->part<LayoutBox>("Panel");
        // A fixed set, since the selection can mix kinds that need different resources. The cells
        // are made once and live through the refreshes.
        for (const char* code : {"R", "W", "S", "I", "G"})
            costs_.push_back(&column.make<TrapCostCell>(code, TrapCostCell::Digits::All));
        column.layOut();
        // Last, because a refresh uses the page, the panel and the cost cells.
        refershUI();
    }

    void fill(ListView& list) {
        for (const auto& [id, traps] : _GPHC<HCityWallCommand>()->getData().haveTraps) {
            // Kinds without damage are skipped before the lookup, so they can't cause a warning in
            // the log.
            const SoldierRow* row = traps.hurt > 0 ? trap::rowOf(id) : nullptr;
            if (!row) continue;
            // The callback holds its own copy of the id, because it is called long after this loop
            // has ended.
            auto cell = std::make_unique<TrapsRecoveryCell>(id, *row, traps.hurt, [this, id = id](int count) {
                selection_[id] = count;
                updateResNums();
            });
            // The pointer is taken first, as the move leaves `cell` empty.
            cells_.push_back(cell.get());
            list.addRow(std::move(cell));
        }
        list.scrollToTop();
    }

    void updateResNums() {
        const TrapCost cost = trap::repairCost(selection_);
        page_->setNumber("numberLb", totalOf(selection_));
        for (TrapCostCell* cell : costs_) cell->show(cost.resources);
        // The rates of a repair can give fractions of a second: 67.5 is shown as 68.
        page_->setText("Text_177", Finished{getTimeString(std::ceil(cost.seconds))});
        page_->setNumber("Text_176", cost.diamonds);
    }

    WallPage* page_ = nullptr;
    TrapWorkPanel* repair_ = nullptr;
    std::vector<TrapsRecoveryCell*> cells_;
    std::vector<TrapCostCell*> costs_;
    TrapCounts selection_;
};

// Use of an item is listened for as well, since an item can move the end of a repair.
static const ScreenRow<
    Mediator<CityWallRecovercyView, REMOVE_CITY_WALL_RECOVERY_VIEW, SC_CITY_WALL_DATA, SC_USE_ITEM>>
    row{ScreenTable::City, 9};
