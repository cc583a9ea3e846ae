#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "game/army/SoldierMessages.h"
#include "game/army/views/SoldierParts.h"
#include "game/city/CityMgr.h"
#include "ui/dialogs/QVFixedFrame.h"
#include "ui/screens/Views.h"
#include "ui/widgets/QVLabel.h"

/// Asks how many soldiers of a kind, well or wounded, are to go. It stays until the server has agreed.
class CityFireSoldierView : public QVCommonMinFrame {
public:
    explicit CityFireSoldierView(FireSoldier info) : info_(std::move(info)) {}

private:
    static constexpr int mostWithoutCount = 100;

    void createBase() override {
        setTitleLabel("castle_fire");
        setCloseBtnFun([] { gCityMgr->removeView<FireSoldier>(); });
        Layout& page = add(Layout::load("cityFireSoldier.layout"), 1);
        page.part<Label>("lvLabel").setText(Finished{text::of(_T("Lv_tips").text, info_.lv)});
        page.part<Label>("numLabel").setText(_TC("castle_number"));
        showDismissal(page, {.soldier_id = info_.id,
                             .num = info_.num.value_or(0),
                             .most = info_.num.value_or(mostWithoutCount),
                             .fire = [this](int count) { fireSoldier(count); }});
    }

    void fireSoldier(int count) {
        const auto fired = [dialog = Weak<Node>(*this), callback = info_.callback](const std::string& id,
                                                                                   int left) {
            if (dialog) gCityMgr->removeView<FireSoldier>();
            if (callback) callback(id, left);
        };
        gCityMgr->soldierOrders.fire(
            info_.id, count, info_.isfire ? std::optional(SoldierOrders::ofTheWounded) : std::nullopt, fired);
    }

    FireSoldier info_;
};

static const ViewRow<CityFireSoldierView> row{"app.city.view.FireSoldierView",
                                              FireSoldier{.id = "S2", .num = 12}};
