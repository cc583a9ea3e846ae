/*
 * Fills the daily greeting with the VIP level, the points of today's login and, for super-VIP
 * players, their level and its VIP time. Those are read once while the panel is built. The days in
 * a row and the points to the next level are bound to the player's data and redraw their lines
 * when it changes.
 */
#include "core/language/LangManager.h"
#include "core/player/User.h"
#include "engine/layout/Layout.h"
#include "engine/layout/LayoutBox.h"
#include "engine/text/Label.h"
#include "game/shop/ShopMessages.h"
#include "game/vip/SvipTable.h"
#include "game/vip/VipMgr.h"
#include "game/vip/VipTables.h"
#include "game/vip/views/VipParts.h"
#include "ui/dialogs/QVPanelBase.h"
#include "ui/screens/Views.h"

namespace {

/// Greets the player on the first login of a day with what VIP has brought him. Any tap closes it.
class VipLoginRewardView : public QVPanelBase {
public:
    VipLoginRewardView() : QVPanelBase({.size = Size{}}) {}

private:
    void createBase() override {
        Layout& page = add(Layout::load("vipLoginReward.layout"));
        page.align(anchor::centre, {});
        const int level = gVipMgr->getVipLv();
        const Data player = gUser->getUserInfo();
        // The first day in a row is 1, for which loginPoints adds no extra points.
        const int day = static_cast<int>(player["vip_login"].whole(1));
        page.part<Label>("level").setText(Finished{text::of(level)});
        // Level and score already include today's login, and pointsOfLogin works back from them to
        // the level before it.
        page.part<Label>("points").setText(_T(
            "VIP_Login_tips1", payment_vip_effect::pointsOfLogin(day, level, player["vip_score"].number())));
        showSvip(page, static_cast<int>(gUser->getModuleData("actorInfo")["svip_lv"].whole()));

        // Ties one number of the player's data to one line of text. A new number can change the
        // width of its label, so the box is laid out again after the text is set.
        const auto follow = [this, &page](const char* number, const char* line, const char* text) {
            followPlayer(*this, number, [&page, line, text](double value) {
                page.part<Label>(line).setText(_T(text, value));
                page.part<LayoutBox>("lines").layOut();
            });
        };
        follow("vip_login", "days", "VIP_Login_tips2");
        follow("vip_next_score", "next", "VIP_Login_tips3");
    }

    static void showSvip(const Layout& page, int level) {
        constexpr int minute = 60;
        page.part<Label>("svipLevel").setText(_T("VIP_Login_tips5", level));
        // The table gives seconds and the text wants minutes: 1800 / 60 = 30.
        page.part<Label>("svipTime")
            .setText(_T("VIP_Login_tips6", _T("company_free_time", svipLevelAt(level).vip_time / minute)));
        // Without a super-VIP level both lines are hidden, though their texts have been set.
        for (const char* line : {"svipLevel", "svipTime"}) page.part(line).setVisible(level > 0);
    }
};

const ViewRow<VipLoginRewardView> row{"app.vip.view.VipLoginRewardView", VipLoginReward{}};

}  // namespace
