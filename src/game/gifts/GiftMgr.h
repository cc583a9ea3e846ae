#pragma once

#include "base/Scoped.h"
#include "base/Signal.h"
#include "core/player/User.h"
#include "core/tables/GiftState.h"
#include "ui/scenes/MgrBase.h"

#include <vector>

struct PeriodPaymentRow;

/// A gift for buying so many diamonds in a week.
struct WeekGift {
    int number = 0;  ///< for the claim
    const PeriodPaymentRow* row = nullptr;
    GiftState state{};
};

/// The gifts for logging in and for buying diamonds. Their records stand in "actorInfo", where the main
/// screen finds out which of its buttons have something left; only this manager changes them. Claims book
/// what they bring and show it.
class GiftMgr : public MgrBase {
public:
    void onLogin(const LoginData& login, Done done) override;

    /// The gifts for payments: after a claim, and after a purchase.
    Signal<> changed;
    /// A day has begun in the open game, which counts like one of login.
    Signal<> dayCounted;

    // --- A newcomer's gifts, by the days on which he has logged in
    /// The player was one at the login.
    bool canGetNewLoginGift() const { return isNovice_; }
    int noviceDays() const { return int(novice()["login_days"].whole()); }
    GiftState noviceGiftState(int day) const;
    void getNewLoginReward(int day, Scoped<> done = {});
    /// Counts anew what the dots stand for.
    void handleNoobLoginGiftRedDot() const;

    // --- Three gifts for many days of login, or for a VIP level. Rows count from 1.
    int loginDays() const;
    bool isTotalLoginReached(int row) const;
    bool isTotalLoginTaken(int row) const;
    /// How much of the way through all rows lies behind the player, from 0 to 1.
    float totalLoginProgress() const;
    void requestGetTotalLoginReward(int row);
    Signal<int> totalLoginTaken;

    // --- The gift for the first purchase
    /// Not reached by who has never paid.
    GiftState firstPayState() const;
    void requestGetFirstPayReward();

    // --- Gifts for the diamonds bought in a week
    /// The live record; nothing while there is no such event. Its `last_time` counts down.
    Data weekPayment() const;
    std::vector<WeekGift> weekGifts() const;
    void requestTotalPayment();
    void requestGetTotalPaymentReward(int number);

    /// News slide in over the city only, and not before the first main tasks are done.
    static bool isTimeForFloatTips();

private:
    Data novice() const;
    void countDay();
    void trackWeek(const Data& week);

    bool isNovice_ = false;
};

inline constexpr Module<GiftMgr> gGiftMgr;
