/*
 * Shows one timed event as a card in the hub, with its state, countdowns, points, rewards and ways
 * in. The constructor sets up what stays the same, such as buttons, points and countdowns, then
 * calls `refresh`. That method derives a new `ActivityCard` from the stored row and the present
 * time, and runs again when a countdown ends. The row itself doesn't change here, so new data from
 * the server needs a new view.
 */
#include "game/activity/hub/views/ActivityCardView.h"

#include "base/Log.h"
#include "core/ServerClock.h"
#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "engine/layout/LayoutBox.h"
#include "game/activity/hub/ActivityRewardTable.h"
#include "game/activity/points/views/PointsBar.h"
#include "game/guild/GuildMgr.h"
#include "game/lord/UserLordMgr.h"
#include "game/redtips/RedTips.h"
#include "game/redtips/views/RedTipWidgets.h"
#include "ui/effects/AnimationManager.h"
#include "ui/icons/QVIcons.h"
#include "ui/widgets/CountDown.h"
#include "ui/widgets/QVButton.h"

ActivityCardView::ActivityCardView(const ActivityRow& row, double since, const ActivityWay& way,
                                   std::function<void()> close)
    : HubCard("activityCard.layout", "ActivityCard_" + row.key + ".png", way.title),
      row_(row),
      since_(since),
      way_(way) {
    setName(row.key);
    // The caller's `way` is held by reference, so it must live as long as the card can be tapped.
    leadOn([close, &way] {
        close();
        way.go();
    });
    // Events without a fight get neither the fire nor a handler for the button.
    if (way.fight) {
        page_.part("fire").add(gAnimation->getPlayingAnimation("battle_sword_fire", 0.05f));
        page_.part<QVButton>("btnBattle").onClicked([this, close] {
            // For other events the fight starts with the window still open.
            if (row_.key == activity::guildBoss) close();
            way_.fight();
        });
    }
    if (row.key == activity::crossArena)
        page_.part("dot").make<RedTipPoint>().bind(gRedTips->activity.arenaNums);
    // Must come before `refresh`, which looks at whether the points are visible to decide on the
    // veil.
    showPoints();
    startCountDowns();
    refresh();
}

Node& ActivityCardView::goButton() const { return page_.part("btnGo"); }

// Built anew on each call, since lord level, guild membership and time may have changed since the
// last one.
ActivityCard ActivityCardView::cardNow() const {
    return {row_, since_, {gLordMgr->getLordLv(), gGuildMgr->isMember(), getServerTime()}};
}

// Called once, by the constructor. A later `refresh` changes what is visible but sets no new
// target for the countdowns.
void ActivityCardView::startCountDowns() {
    const ActivityCard card = cardNow();
    // Bound to the view's scope because the callback uses `this`.
    const Scoped<> ended{scope(), [this] { refresh(); }};
    if (card.end) countDownTo(page_.part<Label>("time"), *card.end, {.ended = ended});
    if (card.revival) countDownTo(page_.part<Label>("reviveTime"), *card.revival, {.ended = ended});
}

void ActivityCardView::refresh() {
    using enum ActivityCard::State;
    const ActivityCard card = cardNow();
    // An idle event is open too, but only a ready one makes the whole card count as open below.
    const bool isOpen = card.state == Ready || card.state == Idle;
    setOpen(card.state == Ready);
    page_.part("shut").setVisible(!isOpen);
    page_.part("lock").setVisible(card.state == Locked);
    page_.part<Label>("level").setText(
        Finished{text::of(_T("word_feudalLord"), " ", _T("Lv_tips"), card.lv)});
    page_.part<LayoutBox>("lock").layOut();
    page_.part("closed").setVisible(card.state == Closed);
    page_.part("phase").setVisible(isOpen && card.end);
    // `showPhase` reads `end` without checking it, so it may be called only when there is one.
    if (isOpen && card.end) showPhase(card);
    page_.part("revive").setVisible(card.revival && *card.revival > getServerTime());
    showRewards(isOpen);
    // The veil backs the phase, points or rewards and is hidden when none of them shows. It reads
    // the results of the steps above, so it has to stay last.
    const bool isTold = page_.part("phase").isVisible() || page_.part("points").isVisible() ||
                        !page_.part("rewards").children().empty();
    page_.part("veil").setVisible(isTold);
}

void ActivityCardView::showPhase(const ActivityCard& card) {
    const bool isGone = *card.end <= getServerTime();  // only the guild's boss still shows that
    const bool isWorldBoss = row_.key == activity::worldBoss;
    // The stays are known and he is at none of them, so the countdown runs to his coming and the
    // caption has to say so.
    const bool isAwaited = isWorldBoss && !row_.time.periods.empty() && !card.isBossThere;
    auto& caption = page_.part<Label>("caption");
    // Starts from the label's present options, so that those not set here stay as they are.
    LabelOptions look = caption.options();
    look.text = isGone ? "word_noCall" : isAwaited ? "union_boss_resurrectionTime" : way_.countDown;
    look.color = isGone ? QVColor::green : QVColor::goldwhite;
    look.size = gLanguage->getNowLang() == "es" ? QVFont::qv_16 : QVFont::qv_20;
    caption.setOptions(look);
    page_.part("timeLine").setVisible(!isGone);
    page_.part<LayoutBox>("timeLine").layOut();
    // The world boss's battle part disappears while he is away. For other events with a fight it
    // stays, and the button is merely disabled without a boss.
    page_.part("battle").setVisible(way_.fight && (card.isBossThere || !isWorldBoss));
    page_.part("fire").setVisible(card.isBossThere);
    page_.part<QVButton>("btnBattle").setIsEnabled(card.isBossThere);
}

void ActivityCardView::showPoints() {
    // Null for other events, and also when the table has no such period; the points are then
    // hidden.
    const auto* period = row_.key == activity::personalPoints
                             ? personal_activity_reward::getConfigByTypeId(row_.section, row_.rewardID)
                             : nullptr;
    page_.part("points").setVisible(period);
    if (!period) return;
    const PointsProgress progress(row_.scores, *period);
    page_.part<Label>("needed").setText(_T("personal_activity_2", progress.needed));
    // The bar is created here, so a second call would add another one.
    Node& place = page_.part("bar");
    place.make<PointsBar>(place.size()).show(progress);
}

void ActivityCardView::showRewards(bool isOpen) {
    constexpr float iconScale = 0.6f;
    const auto* codes = f_activity_reward.find(row_.key);
    // Without a row in the table the box stays as it is, and a line in the log tells of it.
    if (!codes) return log::info("ActivityEntry get error config[", row_.key, "]:nil");
    auto& icons = page_.part<LayoutBox>("rewards");
    // `refresh` comes here repeatedly; without this the icons would pile up. Building them anew
    // also lets their grey follow the state.
    icons.removeChildren();
    for (const std::string& code : *codes)
        icons.add(createIcon({.id = code, .num = -1, .bGary = !isOpen}, {.tips = ShowTips{}, .grey = true}))
            .setScale(iconScale);
    icons.layOut();
}
