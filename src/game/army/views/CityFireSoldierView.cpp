#include "game/army/SoldierMessages.h"
#include "game/army/views/CityDismissal.h"
#include "game/city/CityMgr.h"
#include "ui/dialogs/QVFixedFrame.h"
#include "ui/screens/Views.h"

/// Asks how many soldiers of a kind, well or wounded, are to go. It stays until the server has agreed.
class CityFireSoldierView : public QVCommonMinFrame {
public:
    explicit CityFireSoldierView(FireSoldier info) : info_(std::move(info)) {}

private:
    void createBase() override {
        const auto close = [] { gCityMgr->removeView<FireSoldier>(); };
        setTitleLabel("castle_fire");
        setCloseBtnFun(close);
        add(newCityDismissal(info_, close), 1);
    }

    FireSoldier info_;
};

static const ViewRow<CityFireSoldierView> row{"app.city.view.FireSoldierView",
                                              FireSoldier{.id = "S2", .num = 12}};
