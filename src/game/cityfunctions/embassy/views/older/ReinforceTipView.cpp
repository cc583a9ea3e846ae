/*
 * Shows a small dialog in one of two forms, chosen by the ReinforceTip it was opened with. With a
 * soldier it holds the controls from newCityDismissal(), and without one a page with a fixed
 * count.
 */
#include "engine/layout/Layout.h"
#include "game/army/views/CityDismissal.h"
#include "game/city/CityMgr.h"
#include "game/cityfunctions/CityFunctionMessages.h"
#include "ui/dialogs/QVFixedFrame.h"
#include "ui/screens/Views.h"
#include "ui/widgets/QVButton.h"

/// Nobody can choose soldiers after it, so its button only closes it.
class ReinforceTipView : public QVCommonMinFrame {
public:
    explicit ReinforceTipView(ReinforceTip info) : info_(std::move(info)) {}

private:
    void createBase() override {
        const auto close = [] { gCityMgr->removeView<ReinforceTip>(); };
        setTitleLabel("增援");
        setCloseBtnFun(close);
        // The soldier is dereferenced only after this test, and the return keeps the second page
        // from being added as well.
        if (info_.soldier) {
            add(newCityDismissal(*info_.soldier, close), 1);
            return;
        }
        const Layout& page = add(Layout::load("reinforceTip.layout"), 1);
        page.part<Label>("count").setText(Finished{"100/20000"});
        page.part<QVButton>("btnReinforce").onClicked(close);
    }

    ReinforceTip info_;
};

static const ViewRow<ReinforceTipView> row{"app.city.view.embassy.ReinforceTipView", ReinforceTip{}};
