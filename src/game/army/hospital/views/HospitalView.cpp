/*
 * Lets the player choose wounded soldiers by kind, and cure or dismiss them. createBase() builds
 * the bottom bar and then one row for each kind. A slider's callback leads to calcuteNeedRes(),
 * which prices the sum of all sliders anew and shows resources, time and diamonds. wards_ ties the
 * table rows to their sliders, and the selection, the select-all box and the dismissals work on
 * it. A cure goes to gHospitalCure, which also tells the time left when one is already running; a
 * dismissal goes through another view, which reports back to onDismissed().
 */
#include "base/Log.h"
#include "core/Timer.h"
#include "core/language/LangManager.h"
#include "core/language/TimeTexts.h"
#include "engine/layout/Layout.h"
#include "engine/widgets/CheckBox.h"
#include "game/army/SoldierCosts.h"
#include "game/army/SoldierMessages.h"
#include "game/army/SoldierTable.h"
#include "game/army/hospital/HospitalCure.h"
#include "game/army/hospital/HospitalMessages.h"
#include "game/army/views/CostLine.h"
#include "game/army/views/SoldierParts.h"
#include "game/city/CityMgr.h"
#include "game/city/Costs.h"
#include "ui/dialogs/QVFixedFrame.h"
#include "ui/icons/QVIcons.h"
#include "ui/lists/QVScrollList.h"
#include "ui/prompts/Prompts.h"
#include "ui/widgets/QVSliderBar.h"
#include "ui/widgets/QVUseDiamondBtn.h"

#include <algorithm>

/// The wounded by their kinds: how many of each are to be cured, with time or at once, or dismissed.
class HospitalView : public QVCommonBigFrame {
    /// A row of the list. Its slider reaches from nobody to all the wounded of the kind.
    struct Ward {
        const SoldierRow* row;
        QVSliderBar* slider;
    };

    void createBase() override {
        setTitleLabel("build_name_B17");
        setCloseBtnFun([] { gCityMgr->removeView<Hospital>(); });
        page_ = &add(Layout::load("hospitalView.layout"), 1);
        // Fills the beds from the top of the list: with 100 beds and rows of 70 and 50 wounded,
        // the sliders go to 70 and 30. Clearing the box starts from 0 beds, which sends every
        // slider to 0.
        page_->part<CheckBox>("btnSelect").changed.connect(scope(), [this](bool all) {
            double beds = all ? gCityMgr->getHospitalTotalSoldierNum() : 0;
            for (const Ward& ward : wards_) {
                ward.slider->setBarValue(std::min(ward.slider->getMaxNum(), beds));
                beds -= ward.slider->getNum();
            }
        });
        // Must come before the rows, because a slider's callback writes to costs_ and atOnce_,
        // which are made here.
        createBottomBar();

        // One snapshot serves the list, the total and the first selection, so that they agree.
        const SoldierCounts wounded = stock::wounded();
        list_ = &page_->part("list").make<QVScrollList>(ScrollListOptions{.viewSize = {890, 375}});
        for (const SoldierCount& count : wounded) addWard(count);
        list_->layout();
        list_->setVisible(!wounded.empty());

        // Without a hospital the rows are there, but the total, the running cure and the first
        // selection are left out.
        if (!gHospitalCure->getUsedHospital()) return log::info("the city has no hospital");
        page_->part<Label>("total").setText(
            Finished{text::of(_T("hospital_totalInjury").text, ": ", stock::totalOf(wounded), "/",
                              gCityMgr->getHospitalTotalSoldierNum())});
        page_->part("nobody").setVisible(wounded.empty());
        followRunningCure();
        selectAll(wounded);
    }

    void createBottomBar() {
        costs_ = &page_->part("costs").make<CostLine>();
        atOnce_ = &page_->part("atOnce").make<QVUseDiamondBtn>(
            UseDiamondOptions{.text = "hospital_Itreatment",
                              .promt_key = "hospital_quick_cuve_promt_key",
                              .ensureCallback = [this] { cureSoldier(/*atOnce=*/true); },
                              .niltips = "hospital_selectWounded"});
        atOnce_->setName("btnCureNow");
        page_->part<QVButton>("btnCure").onClicked([this] { cureSoldier(/*atOnce=*/false); });
        page_->part<Label>("time").setText(Finished{getTimeString(0)});
        // Resources from the bag lower the price.
        gUser->getUserInfo()["score"].bindUpdate(scope(), [this](const auto&, const auto&) {
            if (!wards_.empty()) calcuteNeedRes();
        });
    }

    void addWard(const SoldierCount& count) {
        const std::string& id = count.row->soldier_id;
        auto cell = Layout::load("hospitalWard.layout");
        cell->setName(id);
        cell->part("head")
            .add(createIcon(HeroIconData{.id = id}, {.skipEvent = true}))
            .align(anchor::centre, {});
        cell->part<Label>("name").setText(soldierName(id));
        const auto chosen = [this, &label = cell->part<Label>("count")](QVSliderBar& slider, double num) {
            label.setText(Finished{text::of(num, "/", slider.getMaxNum())});
            calcuteNeedRes();
        };
        auto& slider = cell->part("slider").make<QVSliderBar>(
            SliderInfo{.maxNum = double(count.num), .minNum = 0, .callback = chosen});
        slider.setNumVisible(false);
        // The slider's maximum is read at the click and not at creation, since onDismissed()
        // changes it after an earlier dismissal.
        cell->part<QVButton>("btnDismiss").onClicked([this, id, &slider] {
            dismiss(id, int(slider.getMaxNum()));
        });
        wards_.push_back({count.row, &slider});
        list_->addBindNode(id, std::move(cell));
    }

    /// Chooses as many as the player can pay for, and as there are beds.
    void selectAll(const SoldierCounts& wounded) {
        // Matched by position: affordableCure() has to keep the order of the wounded, from which
        // wards_ was filled, and return no more rows than that.
        const SoldierCounts paid = affordableCure(wounded, gCityMgr->getHospitalTotalSoldierNum());
        for (std::size_t index = 0; index < paid.size(); ++index)
            wards_[index].slider->setBarValue(paid[index].num);
    }

    SoldierCounts selection() const {
        SoldierCounts chosen;
        for (const Ward& ward : wards_) chosen.push_back({ward.row, int(ward.slider->getNum())});
        return chosen;
    }

    void calcuteNeedRes() const {
        const Cost cost = cureCost(selection());
        costs_->show(cost.need_res);
        showTimeAndPrice(cost);
    }

    void showTimeAndPrice(const Cost& cost) const {
        const double price = getNeedDiamond(cost);
        page_->part<Label>("time").setText(Finished{getTimeString(cost.need_time)});
        atOnce_->setNum(price);
        atOnce_->setTips(_T("hospital_tips2", price));
    }

    void followRunningCure() {
        const HospitalCure& cure = *gHospitalCure;
        if (cure.state() != HospitalCure::State::Running) return;
        // Only the time is set, so the price shown is for the seconds that are left, with no
        // resources named.
        const auto show = [this] { showTimeAndPrice({.need_time = gHospitalCure->secondsLeft()}); };
        gTimer->addEventListener(cure.getTimerID(), scope(), [show](const Timer::Tick&) { show(); });
        show();
    }

    void cureSoldier(bool atOnce) {
        const SoldierCounts chosen = selection();
        if (stock::totalOf(chosen) == 0) return showMsg("hospital_selectWounded");
        // The view is closed from the callback of begin() and not here, so it stays open until
        // that is called.
        gHospitalCure->begin(chosen, atOnce, [] { gCityMgr->removeView<Hospital>(); });
    }

    void dismiss(const std::string& id, int wounded) {
        // The weak handle is for a dismissal that is reported after this view has closed.
        const auto fired = [view = Weak<HospitalView>(*this)](const std::string& kind, int left) {
            if (view) view->onDismissed(kind, left);
        };
        gCityMgr->openView(FireSoldier{.id = id, .num = wounded, .isfire = true, .callback = fired});
    }

    void onDismissed(const std::string& id, int left) {
        const auto ward =
            std::ranges::find(wards_, id, [](const Ward& each) { return each.row->soldier_id; });
        if (ward == wards_.end()) return;
        // With 30 of 50 left, the slider now reaches to 30, and the choice for this kind goes back
        // to 0.
        ward->slider->setMaxNum(left);
        ward->slider->setBarValue(0);
        if (left > 0) return;
        // The entry goes before its cell does, so that no later selection() reads a slider that is
        // gone.
        wards_.erase(ward);
        list_->removeBindItem(id);
        list_->layout();
    }

    // These point to widgets of the view and own nothing; they are null until createBase() has set
    // them.
    Layout* page_ = nullptr;
    QVScrollList* list_ = nullptr;
    CostLine* costs_ = nullptr;
    QVUseDiamondBtn* atOnce_ = nullptr;
    std::vector<Ward> wards_;
};

static const ViewRow<HospitalView> row{"app.city.view.HospitalView", Hospital{}};
