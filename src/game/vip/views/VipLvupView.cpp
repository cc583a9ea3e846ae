/*
 * Shows what one new VIP level brings by comparing its table row with that of the level before.
 * The lines for login points and for VIP time appear where they have something to tell, and the
 * box is laid out after that is settled.
 */
#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "engine/layout/LayoutBox.h"
#include "engine/text/Label.h"
#include "game/vip/VipTables.h"
#include "game/vip/VipViewMessages.h"
#include "ui/dialogs/QVPanelBase.h"
#include "ui/screens/Views.h"

namespace {

/// Congratulates on one new VIP level. Any tap closes it.
class VipLvupView : public QVPanelBase {
public:
    explicit VipLvupView(const VipLvup& risen) : QVPanelBase({.size = Size{}}), level_(risen.level) {}

private:
    void createBase() override {
        Layout& page = add(Layout::load("vipLvup.layout"));
        page.align(anchor::centre, {});
        const auto name = [](int level) { return Finished{text::of(_T("Lv_tips"), level)}; };
        page.part<Label>("level").setText(Finished{text::of(level_)});
        page.part<Label>("before").setText(name(level_ - 1));
        page.part<Label>("now").setText(name(level_));

        // at() holds levels to the table. For a level beyond its end both rows are the last one,
        // and the points line is hidden as unchanged.
        const VipLevelRow &former = payment_vip_effect::at(level_ - 1), &row = payment_vip_effect::at(level_);
        auto& points = page.part<Label>("points");
        points.setText(Finished{text::of(_TC("VIP_tips9"), " ", former.login_score, "→", row.login_score)});
        // A rise from 10 to 20 reads "10→20"; equal points leave nothing to announce.
        points.setVisible(former.login_score != row.login_score);
        auto& time = page.part<Label>("time");
        time.setVisible(row.giving_time.has_value());
        constexpr double hour = 3600;
        // Seconds are shown as hours: 7200 / 3600 = 2. The 0 for a level without VIP time isn't
        // seen, as the label is hidden then.
        time.setText(
            Finished{text::of(_TC("VIP_tips10"), " ", row.giving_time.value_or(0) / hour, _T("word_hour"))});
        page.part<LayoutBox>("lines").layOut();
    }

    const int level_;
};

const ViewRow<VipLvupView> row{"app.vip.view.VipLvupView", VipLvup{4}};

}  // namespace
