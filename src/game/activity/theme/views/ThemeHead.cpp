/*
 * Fills the parts that the theme's pages share: the banner, the countdown and the boxes that count
 * an item. The functions keep no state of their own; they write into the parts of the page they
 * are given, which must exist there under the expected names.
 */
#include "game/activity/theme/views/ThemeHead.h"

#include "base/Text.h"
#include "core/ServerClock.h"
#include "core/language/LangManager.h"
#include "core/tables/ItemTable.h"
#include "engine/layout/Layout.h"
#include "engine/layout/LayoutBox.h"
#include "engine/nodes/Sprite.h"
#include "game/activity/theme/ThemeActivityMgr.h"
#include "ui/icons/ItemLook.h"
#include "ui/tips/QVIconTips.h"
#include "ui/widgets/CountDown.h"
#include "ui/widgets/QVLabel.h"

void showThemeBanner(const Layout& page, const Words& headline) {
    page.part<Sprite>("banner").setPicture(
        text::of("themact_small_pic_", gThemeActivityMgr->info().theme_id, ".png"));
    page.part<Label>("headline").setText(headline);
}

bool countThemePhases(const Layout& page, double start, double end, double rewardEnd) {
    const double now = getServerTime();
    // With start 100, end 200 and rewardEnd 300, the time 150 counts to 200 and 250 counts to 300.
    // At exactly 200 the first phase still holds. Outside both, the status keeps its text and the
    // countdown gets the present time, so nothing is left to count.
    const bool isOn = start <= now && now <= end, isRewarding = !isOn && start <= now && now <= rewardEnd;
    auto& status = page.part<Label>("time.status");
    if (isOn) status.setText("dekaron_tips5");
    if (isRewarding) status.setText("activity_tips1");
    countDownTo(page.part<Label>("time.left"),
                isOn          ? end
                : isRewarding ? rewardEnd
                              : now,
                {.days = CountDownDays::Always});
    page.part<LayoutBox>("time").layOut();
    return isRewarding;
}

bool countThemeTime(const Layout& page) {
    const ThemePhases& time = gThemeActivityMgr->info().time_arr;
    return countThemePhases(page, time.start_time, time.end_time, time.reward_time);
}

void showThemeCount(const Layout& page, const std::string& box, const Words& caption, const std::string& code,
                    double count) {
    constexpr float iconSize = 28;
    page.part<Label>(box + ".caption").setText(caption);
    page.part<Label>(box + ".value").setText(Finished{text::of(count)});
    auto& icon = page.part<Sprite>(box + ".icon");
    icon.setPicture(itemPicture(item::getItemImgName(code)));
    icon.setScale(iconSize / icon.size().width);
    // Pages call this again on each refresh, so the handler is added only once. It keeps the code
    // of that first call.
    if (!icon.isTouchable())
        icon.onTap([&icon, code] { gTips->show({.data = ItemTips{code}, .obj = icon}); });
    page.part<LayoutBox>(box).layOut();
}
