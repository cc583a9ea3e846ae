/*
 * Shows how much the wall can bear and, below it, a fire, a recovery or an intact wall. Two timers
 * drive the page: one follows the durability until it is full, the other a fire until it ends.
 * Both only redraw from what the command and the manager hold; new data is asked for when a fire
 * has burnt out or sand has been used on it.
 */
#include "core/ServerClock.h"
#include "core/language/TimeTexts.h"
#include "engine/widgets/Bar.h"
#include "game/items/ItemsMessages.h"
#include "game/items/UserItemMgr.h"
#include "game/wall/CityWallMgr.h"
#include "game/wall/HCityWallCommand.h"
#include "game/wall/WallMessages.h"
#include "game/wall/views/WallPage.h"
#include "net/ProxyManager.h"
#include "ui/screens/Mediator.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr const char* fireSand = "FIRE_SAND";

HCityWallCommand& wall() { return *_GPHC<HCityWallCommand>(); }

}  // namespace

/// The durability of the wall: a fire is put out here, and the recovery hurried.
class CityWallBuildView : public UiScreen<SHOW_CITY_WALL_BUILD_VIEW> {
public:
    void refershUI() override {
        // Old timers go first, so that repeated refreshes don't leave several running.
        cancel(hpTick_);
        cancel(fireTick_);
        hpTick_ = every(1, [this] { updateUseHp(); });
        // Comes after the timer is set, because it cancels that timer if the wall is already full.
        updateUseHp();
        if (!wall().isBurning()) return;
        fireTick_ = every(1, [this] { updateFire(); });
        updateFire();
    }

private:
    void build() override {
        page_ = &make<WallPage>("cityWallBuildView.layout", [] { _GSN(REMOVE_CITY_WALL_BUILD_VIEW{}); });
        page_->setText("durability.name", "Rampart_5");
        page_->onButton("fireNode.btnUse", [] { gItemMgr->useAllItems(fireSand, 1); });
        page_->onButton("recoveryNode.btnUse", [] { gCityWallMgr->hurryWall(); });
        refershUI();
    }

    void updateUseHp() {
        const WallFigure durability = gCityWallMgr->durability();
        const double end = wall().getStateData().recovery_end_time;
        page_->setGauge("durability", durability);
        showCountDown("recoveryNode", end, shareOf(durability));
        // A fire hides the recovery even while its end lies ahead, so exactly one of the three
        // panels is visible.
        const bool burns = wall().isBurning(), recovers = !burns && end > getServerTime();
        page_->part("fireNode").setVisible(burns);
        page_->part("recoveryNode").setVisible(recovers);
        page_->part("intact").setVisible(!burns && !recovers);
        // A limit of 0 counts as full too, so a wall without figures doesn't keep the timer
        // running.
        if (durability.isFull()) cancel(hpTick_);
    }

    /// The bar fills from the moment at which the player first heard of the fire.
    void updateFire() {
        if (!wall().isBurning()) {
            // Stopped before asking, so that the end of a fire brings one request and not one each
            // second.
            cancel(fireTick_);
            return _GPHP<HCityWallProxy>()->requestCityWallData();
        }
        const double begin = wall().getStateData().fire_begin_time, end = wall().getStateData().fire_end_time;
        // A fire from 100 to 300 stands at 0.25 when the clock is at 150. Equal times would divide
        // by zero and show a full bar instead.
        showCountDown("fireNode", end, begin == end ? 1 : float((getServerTime() - begin) / (end - begin)));
    }

    void showCountDown(const std::string& panel, double end, float share) {
        // Whole seconds, rounded down: 12.7 left shows as 12, and an end that has passed stays at
        // 0.
        const double left = std::max(0.0, std::floor(end - getServerTime()));
        page_->setText(panel + ".labelTime", Finished{getTimeString(left)});
        page_->part<Bar>(panel + ".LoadingBar").setShare(share);
    }

    WallPage* page_ = nullptr;
    TimerId hpTick_ = 0, fireTick_ = 0;
};

class CityWallBuildMediator
    : public Mediator<CityWallBuildView, REMOVE_CITY_WALL_BUILD_VIEW, SC_CITY_WALL_DATA> {
public:
    using Mediator::Mediator;

    void registerAllNotificationCode() override {
        Mediator::registerAllNotificationCode();
        registerNotificationCode<SC_USE_ITEM>([this](const SC_USE_ITEM& used) {
            // Sand changes the fire on the server, so the state is fetched again. For other items
            // a redraw from the data at hand is enough, and only while the page is shown.
            if (used.itemId == fireSand)
                _GPHP<HCityWallProxy>()->requestCityWallData();
            else if (getView().isShowUI())
                getView().refershUI();
        });
    }
};

static const ScreenRow<CityWallBuildMediator> row{ScreenTable::City, 8};
