/*
 * Shows one barracks as a strip of soldier cards with an order form, or with the training it holds
 * in the form's place. Three values drive it: the barracks' record, the selected kind and the
 * count from the slider. A tapped card changes the kind, the slider changes the count, and the
 * labels that depend on them are computed again. The buttons send the order through the proxy, and
 * the command's `changed` signal then swaps the form for the training panel.
 */
#include "core/language/LangManager.h"
#include "core/language/TimeTexts.h"
#include "core/messages/Questions.h"
#include "engine/layout/Layout.h"
#include "game/army/SoldierCosts.h"
#include "game/army/SoldierMgr.h"
#include "game/army/SoldierTable.h"
#include "game/army/barracks/BarracksMessages.h"
#include "game/army/barracks/HBarracksCommand.h"
#include "game/army/barracks/views/BarracksSoldierCell.h"
#include "game/army/barracks/views/CardStrip.h"
#include "game/army/barracks/views/TrainingPanel.h"
#include "game/army/views/CostLine.h"
#include "game/army/views/SoldierParts.h"
#include "game/city/Costs.h"
#include "game/guide/GuideMessages.h"
#include "game/task/TaskMgr.h"
#include "game/task/TaskTables.h"
#include "net/ProxyManager.h"
#include "ui/dialogs/FrameLayout.h"
#include "ui/prompts/Prompts.h"
#include "ui/screens/Controls.h"
#include "ui/screens/Mediator.h"
#include "ui/widgets/QVButton.h"
#include "ui/widgets/QVSliderBar.h"

#include <algorithm>

/// One barracks: its soldiers as cards, and under them the next order or the one that it has.
class BarracksView : public UiScreen<SHOW_BARRACKSVIEW> {
public:
    BarracksView() { setViewId(viewIdOf("BarracksView")); }

    // Makes the cards anew, because a card reads its count and its lock just once; the selection
    // and the slider's count stay.
    void refershUI() override {
        fillList();
        updateNeedTrainResNum();
        updateConfigsUI();
    }

private:
    void build() override {
        const std::string idu = text::of(options().build_idu);
        const auto& standing = _GPHC<HBarracksCommand>()->getBarracksData();
        // A slot that the command does not know is shown as B7 at level 1.
        barracks_ = standing.contains(idu) ? standing.at(idu) : BarrackDataStruct{idu, "B7", 1};
        selected_ = gSoldierMgr->getMaxQualitySoldier(barracks_.build_id).value_or("");
        count_ = 0;
        double first = usualCount();
        // The task's soldier replaces the best one, and usualCount() is asked again because it
        // depends on the selection. With 30 still missing the slider starts at 30 if 100 can be
        // trained, but at 12 if just 12 can. When the task wants the soldier who is selected
        // already, the usual count stands.
        if (const auto wanted = wantedByTask(); wanted && wanted->soldier != selected_) {
            selected_ = wanted->soldier;
            first = std::min<double>(wanted->missing, usualCount());
        }

        page_ = &add(Layout::load("barracksView.layout"));
        page_->part<FrameLayout>("frame").title().setText(
            barracksAtLevel(barracks_.build_id, barracks_.build_lv));
        page_->part<QVButton>("btnClose").onClicked([] { _GSN(REMOVE_BARRACKSVIEW{}); });
        page_->part<QVButton>("order.btnImmediatelyTrain").onClicked([this] { order(/*quick=*/true); });
        auto& btnTrain = page_->part<QVButton>("btnTrain").onClicked([this] { train(); });
        gControls->registerControlID("btn_camp_train", {.ctrl = btnTrain});

        list_ = &page_->part("list").make<CardStrip>(BarracksSoldierCell::cellSize);
        costs_ = &page_->part("materialNode").make<CostLine>();
        training_ = &page_->part("training").make<TrainingPanel>(idu);
        // Made after the cost line, since its callback sets count_ and writes the prices there.
        slider_ = &page_->part("slider").make<QVSliderBar>(SliderInfo{
            .maxNum = double(gSoldierMgr->getMaxTrainSoldierById(barracks_.build_id, barracks_.build_lv)),
            .num = first,
            .callback = [this](QVSliderBar&, double count) {
                count_ = int(count);
                updateNeedTrainResNum();
            }});

        // Resources from the bag lower the price.
        gUser->getUserInfo()["score"].bindUpdate(
            contentScope(), [this](const auto&, const auto&) { updateNeedTrainResNum(); });
        // Refreshes the panel and the labels but not the cards, so the strip is not rebuilt at
        // each signal.
        _GPHC<HBarracksCommand>()->changed.connect(contentScope(), [this] { updateConfigsUI(); });
        refershUI();
        onEnterViewFinsh();
    }

    const SoldierRow& selectedRow() const { return soldier::getConfigById_Lv(selected_); }
    double usualCount() const {
        return gSoldierMgr->getMaxCanTrainSoldierById(selected_, barracks_.build_id, barracks_.build_lv);
    }

    struct Wanted {
        std::string soldier;
        int missing = 0;
    };
    /// Whom the accepted main task wants, if such barracks train him.
    std::optional<Wanted> wantedByTask() const {
        const Task* task = gTaskMgr->getNowMQTask();
        if (!task || task->state != TaskState::Accept || task->row().getType() != TaskType::Train) return {};
        // Just the first need of the task is looked at; 50 wanted and 20 done leave 30 missing.
        const auto [soldier, count] = task->row().getNeeds().front();
        if (gSoldierMgr->getBarrackIdBySoldierId(soldier) != barracks_.build_id) return {};
        return Wanted{soldier, count - task->getNum()};
    }

    /// Shows the page of cards that holds the selected one.
    void fillList() {
        list_->clear();
        // The list owns the cards and cells_ only points to them, so both are emptied together.
        cells_.clear();
        int page = 0;
        for (const SoldierRow* row : gSoldierMgr->getSoldiersOfBarracks(barracks_.build_id)) {
            // Before the card is added, the size of cells_ is its index. If three cards were in
            // view, the fifth would have index 4 and lie on page 1, and the strip would start at
            // index 3.
            if (row->soldier_id == selected_) page = int(cells_.size()) / CardStrip::inView;
            auto cell =
                std::make_unique<BarracksSoldierCell>(*row, [this](auto& tapped) { onClickCell(tapped); });
            cells_.push_back(cell.get());
            list_->addCard(std::move(cell));
        }
        list_->showFrom(page * CardStrip::inView);
        markSelected();
    }

    void markSelected() const {
        for (BarracksSoldierCell* cell : cells_)
            cell->setIsSelected(cell->getOptions().soldier_id == selected_);
    }

    void onClickCell(const BarracksSoldierCell& cell) {
        // Set first, because the marks, the labels and usualCount() all read it.
        selected_ = cell.getOptions().soldier_id;
        markSelected();
        updateConfigsUI();
        slider_->setBarValue(usualCount());
    }

    /// An order that has ended still holds the barracks, until it is collected.
    void updateConfigsUI() const {
        // The panel has to be up to date before it is asked whether it is visible, as the order
        // form shows exactly when the panel does not.
        training_->refresh();
        page_->part("order").setVisible(!training_->isVisible());
        const SoldierRow& row = selectedRow();
        page_->part<Label>("labelSword").setText(_T("teleport_function_78", row.strength));
        page_->part<Label>("labelPay").setText(_T("teleport_function_79", row.food_consume));
        page_->part<Label>("labelWeight").setText(_T("teleport_function_80", row.weight));
        const bool isUnlocked = !selected_.empty() && gSoldierMgr->checkSoldierTypeIsUnlock(selected_);
        page_->part("order.buttons").setVisible(isUnlocked);
        page_->part("labelUnlock").setVisible(!isUnlocked);
    }

    void updateNeedTrainResNum() const {
        Cost cost = trainingCost(selectedRow(), count_);
        costs_->show(cost.need_res);
        page_->part<Label>("btnTrain.originLabel").setText(Finished{getTimeString(cost.need_time)});
        // The label above has the time before the speed-up. It is overwritten here so that the
        // second label and the price in diamonds both count with the sped-up time.
        cost.need_time = spedUpTraining(cost.need_time);
        page_->part<Label>("btnTrain.label").setText(Finished{getTimeString(cost.need_time)});
        page_->part<Label>("order.btnImmediatelyTrain.label")
            .setText(Finished{text::of(getNeedDiamond(cost))});
    }

    void train() const {
        // Told before the check, so listeners hear of the tap even when no order follows.
        tell(ClickTrainSoldierBtns{{barracks_.build_id, options().build_idu}, selected_});
        if (!gSoldierMgr->checkCanTrainSoldier(selected_, count_)) return showMsg("msg_code_8");
        order(/*quick=*/false);
    }

    void order(bool quick) const {
        _GPHP<HBarracksProxy>()->requestTrainSoldier(barracks_.idu, selected_, count_, quick);
    }

    BarrackDataStruct barracks_;
    std::string selected_;
    int count_ = 0;
    Layout* page_ = nullptr;
    CardStrip* list_ = nullptr;
    std::vector<BarracksSoldierCell*> cells_;
    CostLine* costs_ = nullptr;
    TrainingPanel* training_ = nullptr;
    QVSliderBar* slider_ = nullptr;
};

static const ScreenRow<Mediator<BarracksView, REMOVE_BARRACKSVIEW, UPDATE_SOLDIER_DATA>> row{
    ScreenTable::City, 2, {41}};
