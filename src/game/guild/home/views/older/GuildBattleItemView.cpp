/*
 * Shows one sample rally with both names, a countdown and a bar. The constructor sets what stays
 * the same and starts a timer of rally_.times counts, and tick then rewrites the countdown each
 * time but the bar only now and then.
 */
#include "game/guild/home/views/older/GuildBattleItemView.h"

#include "core/Timer.h"
#include "core/language/LangManager.h"
#include "core/language/TimeTexts.h"
#include "core/player/User.h"
#include "engine/layout/Layout.h"
#include "ui/widgets/Portraits.h"
#include "ui/widgets/QVProgressBar.h"

// The argument is moved into rally_, so the body must read rally_ and not rally.
GuildBattleItemView::GuildBattleItemView(SampleRallyRow rally)
    : page_(add(Layout::load("guildBattleItem.layout"))), rally_(std::move(rally)) {
    setSize(page_.size());
    const bool isLeftRed = rally_.type == 1;
    for (const char* side : {"leftRed", "rightBlue"}) page_.part(side).setVisible(isLeftRed);
    for (const char* side : {"leftBlue", "rightRed"}) page_.part(side).setVisible(!isLeftRed);

    const Data lord = gUser->getModuleData("lordInfo");
    // Both portraits show the player's own lord; only the names come from the row.
    for (const char* portrait : {"portrait1", "portrait2"})
        page_.part(portrait).add(newHeroImg(lord["img"].text(), lord["head"].text()));
    page_.part<Label>("name1").setText(Finished{rally_.name1});
    page_.part<Label>("name2").setText(Finished{rally_.name2});

    page_.part<Label>("countDown")
        .setText(Finished{text::of(_T("集结倒计时"), " ", getTimeString(rally_.times))});
    gTimer->start(gTimer->getRandomTimerID(), {.count = rally_.times, .endsAtZero = true}, scope(),
                  [this](const Timer::Tick& tick) { this->tick(tick.counts); });
}

/// The bar moves once an hour.
void GuildBattleItemView::tick(double left) {
    constexpr double hour = 3600;
    page_.part<Label>("countDown").setText(Finished{text::of(_T("集结倒计时"), " ", getTimeString(left))});
    // The first tick after a reset marks the start of an hour. With times at 7200 and a first tick
    // at 7200, the bar moves at 3600 to 0.5, and the tick at 3599 starts the next hour. A rally
    // shorter than an hour never moves it.
    if (!since_) since_ = left;
    if (*since_ - left < hour) return;
    page_.part<QVProgressBar>("bar").updateSale(float(left / rally_.times));
    since_.reset();
}
