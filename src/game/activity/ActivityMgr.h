#pragma once

#include "base/Scoped.h"
#include "base/Signal.h"
#include "game/activity/ActivityRecords.h"
#include "game/activity/SocialFriends.h"
#include "game/activity/TimedEvents.h"
#include "game/activity/welfare/PaymentRanks.h"
#include "ui/scenes/MgrBase.h"

#include <optional>
#include <string_view>

/// The rewards for being online, logging in and growing, both month cards, and the timed events.
/// Pages read the records here and redraw from them; only this manager changes them.
class ActivityMgr : public MgrBase {
public:
    TimedEvents events;
    PaymentRanks paymentRanks;
    SocialFriends friends;

    void onLogin(const LoginData& login, Done done) override;

    // --- Rewards
    /// Nothing until the server's first record.
    const std::optional<WelfareRecord>& getViewData() const { return viewData_; }
    /// Asks for it anew.
    void viewActivity(bool mask = true);
    /// The same for the month cards' sake, so without `changed`.
    void refreshMonthCard(Scoped<> done = {});
    /// Takes the month cards of a record that has come inside another answer.
    void setMonthCardData(const Data& record);

    /// Claims book the rewards and show them.
    void getOnlineReward(int number);
    void getSevenDayReward(int day);
    void getGrowupReward(int level, Scoped<> done = {});
    void getMonthCardReward(MonthCardKind kind, Scoped<> done = {});

    bool isGrowUpRewardEnabled() const;
    /// A day's login reward or that of the ordinary month card, which share a page.
    bool isLoginRewardEnabled() const;
    bool isOnlineRewardEnabled() const;

    /// Nothing while the level's reward is unknown.
    std::optional<WelfareState> getGroupRewardState(int level) const;
    bool isGotGroupReward(int level) const;
    /// The lord has risen: the first growth reward on his way can be taken.
    void showRewardPanel(int newLv, int oldLv);

    /// Null while the server has told nothing of the card.
    const MonthCard* getMonthCardData(MonthCardKind kind) const;
    /// What its dot stands for.
    bool canGetMonthCardReward(MonthCardKind kind) const;
    bool canBuyMonthCard(MonthCardKind kind) const;

    /// Seconds until the waiting reward can be taken; 0 when none waits.
    double getOnlineRewardLeft() const;
    double getDailyRewardLeft() const;

    /// The record of rewards, by whatever way.
    Signal<> changed;
    /// By `refreshMonthCard`.
    Signal<> cardsRefreshed;

private:
    struct Claim;
    void claim(const Claim& what);
    void setViewActivity(const Data& record);
    void keepWelfare(const Data& record);
    /// Counts their dots, and notes in the player's record, for the purchase box, whether he has one.
    void tellOfMonthCards() const;
    static WelfareRecord readWelfare(const Data& record);
    void countRedTips() const;
    void startOnlineTimer(double seconds);
    /// Until the day whose rewards wait, of the logins or of a month card.
    void startTimer(double seconds);
    void onOnlineTimerEnd();
    void onDailyTimerEnd();

    std::optional<WelfareRecord> viewData_;
};

inline constexpr Module<ActivityMgr> gActivityMgr;
