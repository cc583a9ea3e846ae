/*
 * Runs the screen of one barracks, where the player picks a kind of soldier, sets a count and
 * starts, hurries or collects a batch. Picking a kind goes through chooseMost and moving the
 * slider through checkTrainEnable; both end in checkRes, which redraws the bottom bar from the
 * batch's record. A repeating timer calls checkRes as well, so the bar follows a batch that starts
 * or ends without any signal. The buttons read the record again when pressed and send their
 * requests from there.
 */
#include "base/Log.h"
#include "core/language/LangManager.h"
#include "core/language/TimeTexts.h"
#include "engine/layout/Layout.h"
#include "game/army/CityArmy.h"
#include "game/army/SoldierCosts.h"
#include "game/army/SoldierMgr.h"
#include "game/army/SoldierTable.h"
#include "game/army/barracks/BarracksMessages.h"
#include "game/army/barracks/HBarracksCommand.h"
#include "game/army/barracks/views/CityBarracksCards.h"
#include "game/army/barracks/views/TrainingProgress.h"
#include "game/army/views/CostLine.h"
#include "game/army/views/SoldierParts.h"
#include "game/city/BuildingTable.h"
#include "game/city/CityMgr.h"
#include "game/city/Costs.h"
#include "game/items/lists/ItemListMessages.h"
#include "net/ProxyManager.h"
#include "ui/dialogs/QVFixedFrame.h"
#include "ui/prompts/Prompts.h"
#include "ui/screens/Controls.h"
#include "ui/screens/NotificationCenter.h"
#include "ui/screens/Views.h"
#include "ui/widgets/QVSliderBar.h"
#include "ui/widgets/QVUseDiamondBtn.h"

#include <algorithm>
#include <cmath>

/// The barracks as the jump "army_recruit" opens them. Unlike `BarracksView` it keeps an order within the
/// castle's limit of soldiers, and asks before it spends diamonds.
class CityBarracksView : public QVCommonBigFrame {
public:
    explicit CityBarracksView(const Barracks& barracks) : build_idu_(barracks.build_idu) {
        setViewId(viewIdOf("BarracksView"));
    }

private:
    static constexpr float promptPause = 0.5f;

    // createBase reads the same record with at(), which would throw for a slot without barracks.
    bool checkPrecondition() override {
        if (_GPHC<HBarracksCommand>()->getBarracksData().contains(idu())) return true;
        log::warn("no barracks stand on slot ", build_idu_);
        return false;
    }

    void createBase() override {
        const BarrackDataStruct& barracks = _GPHC<HBarracksCommand>()->getBarracksData().at(idu());
        effect_ = building::getEffect(barracks.build_id, barracks.build_lv);
        setTitleLabel(barracksAtLevel(barracks.build_id, barracks.build_lv));
        // Captures nothing, so the button and the message can each hold their own copy.
        const auto close = [] { gCityMgr->removeView<Barracks>(); };
        setCloseBtnFun(close);
        gNotificationCenter->addEventListener<REMOVE_BARRACKSVIEW>(scope(),
                                                                   [close](const auto&) { close(); });

        page_ = &add(Layout::load("cityBarracksView.layout"), 1);
        cards_ = &page_->part("cards").make<CityBarracksCards>(barracks.build_id, barracks.build_lv);
        // The cards don't emit `selected` for the kind they start with, hence the direct call of
        // chooseMost below.
        cards_->selected.connect(scope(), [this] { chooseMost(); });
        // Needs cards_ already, since the slider's callback asks for the selected kind. chooseMost
        // in turn needs the slider, the cost line and the diamond button, so it comes after.
        createBottomView();
        chooseMost();
        every(progressInterval, [this] { checkRes(); });
    }

    void createBottomView() {
        costs_ = &page_->part("costs").make<CostLine>();
        const double most = effect_["max_output"].number();
        // The level's own max_output is the slider's end when it is above 0, otherwise
        // every_soldier_limit is. The callback does nothing while slider_ is null, that is until
        // make has returned, because count() would read through the null pointer.
        slider_ = &page_->part("slider").make<QVSliderBar>(
            SliderInfo{.maxNum = most > 0 ? most : effect_["every_soldier_limit"].number(),
                       .minNum = 0,
                       .callback = [this](QVSliderBar&, double) {
                           if (slider_) checkTrainEnable();
                       }});
        atOnce_ = &page_->part("atOnce").make<QVUseDiamondBtn>(UseDiamondOptions{
            .promt_key = "barracksView_finish_immed", .ensureCallback = [this] { onAtOnce(); }});
        atOnce_->setName("btnAtOnce");
        auto& btnTrain = page_->part<QVButton>("btnTrain").onClicked([this] { onTrain(); });
        gControls->registerControlID("btn_camp_train", {.ctrl = btnTrain});
    }

    // The barracks' records are looked up by the slot as text, while the view is opened with a
    // number.
    std::string idu() const { return text::of(build_idu_); }
    const SoldierTrainQueueDataStruct* batch() const {
        return _GPHC<HBarracksCommand>()->getTrainInfo(idu());
    }

    // --- The count

    int count() const { return int(slider_->getNum()); }
    /// How many more of the selected type the castle allows; below 0 when there are too many.
    int room() const { return gCityArmy->getLeftTrainNumById(cards_->getCurSelectedInfo().soldier_id); }

    void chooseMost() {
        // The smaller of the castle's room and the slider's end: with room for 120 and an end of
        // 500 it picks 120. The callback is left out because it would lead back here through
        // checkTrainEnable.
        slider_->setBarValueNoCallBack(std::min(double(room()), slider_->getMaxNum()));
        checkRes();
    }

    void checkTrainEnable() {
        // A count within the room only needs a redraw. A larger one is set back to the most that
        // is possible, and the message about it appears once per pause, since dragging the slider
        // can bring this up many times in a row.
        if (count() <= room()) return checkRes();
        chooseMost();
        if (std::exchange(hasPrompted_, true)) return;
        showMsg("word_upperBound");
        after(promptPause, [this] { hasPrompted_ = false; });
    }

    Cost cost() const {
        Cost cost = trainingCost(cards_->getCurSelectedInfo(), count());
        // The level's off_time factor is applied first and its result goes through spedUpTraining,
        // so the time shown and the price in diamonds both rest on the shortened time.
        cost.need_time = spedUpTraining(cost.need_time * effect_["off_time"].number(1));
        return cost;
    }

    // --- The bottom bar: idle, training, or holding a batch that has ended

    void checkRes() const {
        // No record means idle, a record with seconds left means running, and a record with 0
        // seconds left is a batch that waits to be collected. The order's controls are hidden only
        // while a batch runs, the clock and the diamond button only while one waits.
        const SoldierTrainQueueDataStruct* training = batch();
        const double left = training ? secondsLeft(*training) : 0;
        const bool isRunning = left > 0, isWaiting = training && !isRunning;
        const Cost order = cost();
        costs_->show(order.need_res);
        page_->part("order").setVisible(!isRunning);
        page_->part("batch").setVisible(isRunning);
        for (const char* part : {"clock", "atOnce"}) page_->part(part).setVisible(!isWaiting);
        page_->part<QVButton>("btnTrain")
            .setText(Words::key(isRunning   ? "castle_acceleration"
                                : isWaiting ? "word_collect"
                                            : "word_training"));
        // Idle barracks offer the whole order, its resources and time included. The same call is
        // made for a waiting batch, but the clock and the button it fills are hidden then.
        if (!isRunning) return showOffer(order, "castle_immediateTraining", "word_iT");
        showProgress(*page_, *training, {text::of(_T("castle_number").text, ": ", training->num)});
        // The resources of a running batch were part of its order, so only the remaining time
        // enters the price.
        showOffer({.need_time = left}, "castle_cImmediately", "word_cI");
    }

    void showOffer(const Cost& cost, const char* caption, const char* question) const {
        const double price = getNeedDiamond(cost);
        // The time is rounded up for display; the price is worked out from the unrounded cost.
        page_->part<Label>("time").setText(Finished{getTimeString(std::ceil(cost.need_time))});
        atOnce_->setString(Words::key(caption));
        atOnce_->setNum(price);
        atOnce_->setTips(_T(question, price));
    }

    void onAtOnce() const {
        // Without a batch the button starts a new order with quick set; with one it asks to finish
        // that batch at once.
        if (!batch()) return trainSoldier(/*quick=*/true);
        _GPHP<HBarracksProxy>()->requestTrainSoldierFinsh(idu(), /*atOnce=*/true);
    }

    void onTrain() const {
        // The cases match the captions that checkRes gives the button: train, collect, speed up.
        // They are decided from the present record, so a batch that ended since the last redraw is
        // collected even if the caption still offers to speed it up.
        if (!batch()) return trainSoldier(/*quick=*/false);
        if (secondsLeft(*batch()) <= 0)
            return _GPHP<HBarracksProxy>()->requestTrainSoldierFinsh(idu(), /*atOnce=*/false);
        gCityMgr->openView(UseItemOfType{.showKind = UseItemOfType::UnderCountDown,
                                         .item_type = ITEM_TYPE::SPDS,
                                         .work = {_GPHC<HBarracksCommand>()->getTimerID(idu()), idu()}});
    }

    void trainSoldier(bool quick) const {
        // An empty order stops here whether quick or not. The check of resources holds back only
        // an ordinary order, and its message names just the first resource that is missing.
        if (count() == 0) return showMsg("msg_code_416");
        if (const auto missing = checkNeedRes(cost()); !quick && !missing.empty())
            return showMsg(_T("word_unableTrain", _T("word_" + missing.front().key)));
        _GPHP<HBarracksProxy>()->requestTrainSoldier(idu(), cards_->getCurSelectedInfo().soldier_id, count(),
                                                     quick);
    }

    int build_idu_;
    Data effect_;  ///< of the barracks' level
    // Set while the message about the upper bound is held back; cleared after promptPause.
    bool hasPrompted_ = false;
    // This and the pointers below stay null until createBase and createBottomView have filled
    // them.
    Layout* page_ = nullptr;
    CityBarracksCards* cards_ = nullptr;
    CostLine* costs_ = nullptr;
    QVSliderBar* slider_ = nullptr;
    QVUseDiamondBtn* atOnce_ = nullptr;
};

static const ViewRow<CityBarracksView> row{"app.city.view.BarracksView", Barracks{41}};
