/*
 * Shows what one kind of trap is worth and takes orders for more of it. The slider sets the count,
 * and each change runs updateRes(), which works out the cost and fills the resource cells, both
 * times and the diamonds. The row of the kind is found first, as everything else on the page is
 * drawn from it. A refresh renews the stock and the cost but leaves the slider where the player
 * put it.
 */
#include "core/language/LangManager.h"
#include "core/language/TimeTexts.h"
#include "engine/layout/LayoutBox.h"
#include "game/army/SoldierMgr.h"
#include "game/army/SoldierTable.h"
#include "game/wall/CityWallMgr.h"
#include "game/wall/TrapRules.h"
#include "game/wall/WallMessages.h"
#include "game/wall/views/TrapParts.h"
#include "game/wall/views/WallPage.h"
#include "ui/screens/Mediator.h"
#include "ui/widgets/QVButton.h"
#include "ui/widgets/QVSliderBar.h"

#include <algorithm>

/// One kind of trap: what it is worth in a fight, and the order for more of it.
class CityWallTrainTrapView : public UiScreen<SHOW_CITY_WALL_TRAIN_TRAP_VIEW> {
public:
    void refershUI() override {
        page_->setNumber("labelNum", gCityWallMgr->readyOf(options().id));
        updateRes();
    }

private:
    void build() override {
        row_ = trap::rowOf(options().id);
        // Without a row there is nothing to describe or price, so the page is taken away before it
        // is made.
        if (!row_) return removeUI();
        page_ = &make<WallPage>("cityWallTrapView.layout", [] { _GSN(REMOVE_CITY_WALL_TRAIN_TRAP_VIEW{}); });
        describeTrap();
        addCosts();
        // After the page and the cost cells, because the slider's callback draws into both.
        addSlider();
        page_->onButton("btnDestroy", [id = options().id, ready = gCityWallMgr->readyOf(options().id)] {
            if (ready > 0) _GSN(SHOW_CITY_WALL_DESTROY_VIEW{id});
        });
        page_->part<QVButton>("btnNow").onClicked([this] { train(true); });
        page_->part<QVButton>("btnMake").onClicked([this] { train(false); });
        refershUI();
    }

    void describeTrap() {
        page_->setText("trapName", Words::key("arms_name_" + options().id));
        addTrapIcon(page_->part("iconTrap"), *row_);
        page_->setText("labelPower", Finished{text::of(_T("word_ff").text, ": ", row_->strength)});
        page_->setText("labelLimitArms", Words::key(row_->restrain_arm));
        // An attribute that the row doesn't have is shown as 0.
        for (const std::string attribute : {"atk_p", "def_p", "hp", "def_m", "ran_h", "spd_a"})
            page_->setNumber(attribute + ".value", row_->property.find(attribute).value_or(0));
    }

    void addCosts() {
        costs_.clear();
        auto& line = page_->part<LayoutBox>("costs");
        // One cell for each resource that this kind needs, so the number of cells differs between
        // kinds.
        for (const auto& [code, amount] : row_->need_res.entries())
            costs_.push_back(&line.make<TrapCostCell>(code, TrapCostCell::Digits::Abbreviated));
        line.layOut();
    }

    void addSlider() {
        // The room can come out below 0, which would give the slider a range that ends before it
        // starts.
        const int room = std::max(0, gCityWallMgr->getCanTrainTrapsMaxNums());
        // Starts at what the player can train now, but not beyond the room: 25 with a room of 40
        // starts at 25, with a room of 10 at 10. The slider still goes up to the room, as missing
        // resources can be paid for with diamonds.
        const int first = std::min(gSoldierMgr->getMaxCanTrainSoldierById(options().id), room);
        addCountSlider(page_->part("slider"), first, room, [this](int count) {
            count_ = count;
            updateRes();
        }).showMaxNums();
    }

    void updateRes() {
        const TrapCost cost = trap::trainingCost(*row_, count_);
        for (TrapCostCell* cell : costs_) cell->show(cost.resources);
        // The time before any effect, next to the time that the order will really take.
        page_->setText("labelSaveTime", Finished{getTimeString(cost.baseSeconds)});
        page_->setText("labelNeedTime", Finished{getTimeString(cost.seconds)});
        page_->setNumber("btnNow.num", cost.diamonds);
    }

    void train(bool quick) {
        // The click is heard only if the manager accepts the order.
        if (gCityWallMgr->trainTraps(options().id, count_, quick)) playClick();
    }

    const SoldierRow* row_ = nullptr;
    WallPage* page_ = nullptr;
    std::vector<TrapCostCell*> costs_;
    int count_ = 0;
};

static const ScreenRow<Mediator<CityWallTrainTrapView, REMOVE_CITY_WALL_TRAIN_TRAP_VIEW, SC_CITY_WALL_DATA>>
    row{ScreenTable::City, 11, {"T1"}};
