#pragma once

#include "base/Scoped.h"
#include "base/Signal.h"
#include "base/Words.h"
#include "core/player/User.h"
#include "game/vip/VipRecords.h"
#include "ui/scenes/MgrBase.h"

#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

struct ItemRow;

/// An item that adds VIP time or points, as the list of them offers it.
struct VipItemOffer {
    const ItemRow* row = nullptr;
    std::optional<double> diamond;  ///< its price; absent when diamonds don't buy it
};

/// The player's VIP: how long it runs, the gifts of its levels, the super-VIP and the draws of the lottery.
/// The server gives the levels. `vip_lv`, `vip_score` and `vip_time` stand in the player's record, where
/// screens bind to them.
class VipMgr : public MgrBase {
public:
    enum class Pay { Item, Diamonds };

    void onLogin(const LoginData& login, Done done) override;
    /// Takes what VIP has of the login's answer: the day's points, and the time that they may have brought.
    void takeLogin(const Data& info);

    // --- Time. A level gives its privileges only while VIP runs.
    /// Asks the server how long VIP runs.
    void initVip();
    /// VIP runs so many seconds from now.
    void refreshVipTime(double seconds);
    double getVipTimeLeft() const;
    bool checkVipEnabled() const { return getVipTimeLeft() > 0; }
    /// Writes the time left into the player's record. Open VIP pages call it every second.
    void countDown();

    // --- Levels and what they give
    int getVipLv() const;
    /// What the player's level gives now: "free_time" and "power_time" always, others while VIP runs.
    std::optional<double> getVipEffect(std::string_view name) const;
    /// The same for what VIP gives also while it rests.
    std::optional<double> getStaticEffect(std::string_view name) const;

    // --- Super-VIP; absent until the server has told it
    const std::optional<SvipInfo>& svipInfo() const { return svipInfo_; }
    int getSvipLv() const { return svipInfo_ ? svipInfo_->svip_lv : 0; }
    void initSVip(Scoped<> known = {});
    void getSVipReward(int level, Scoped<> taken = {});
    bool bolCanGetSvipReward() const;

    // --- Gifts of the VIP levels
    /// An empty record for a level of which the server has told nothing.
    VipGiftRecord vipGift(int level) const;
    void requestVipGiftData(Scoped<> known = {});
    void getVipGift(int level, Scoped<> taken = {});
    bool bolCanGetVipGiftReward() const;

    // --- The lottery; what `type` means is the server's affair
    bool bolCanLottery() const { return lastLotteryNum_ > 0; }
    void getVipLotteryItems(int type, Scoped<const std::vector<VipPrize>&> known);
    void getVipLotteryItem(int type, Scoped<const VipPrize&> drawn);

    // --- Items that add time or points
    /// Those that can be bought in passing.
    static std::vector<VipItemOffer> getVipActivationConfig();
    static std::vector<VipItemOffer> getVipPointConfig();
    void requestAddVipTime(const std::string& item, int count = 1, Pay pay = Pay::Item);
    void requestAddVipScore(const std::string& item, int count = 1, Pay pay = Pay::Item);

    /// The super-VIP record, a gift or the number of draws.
    Signal<> changed;
    /// An item or a new day has added time or points, or the time is over.
    Signal<> vipChanged;

private:
    template <class Action>
    void useItem(Action use, const Words& gain);
    void onLordLvUp();
    void addToBag(const Data& rewards);

    double vip_endTime_ = 0;  ///< on the server's clock
    std::optional<SvipInfo> svipInfo_;
    std::map<int, VipGiftRecord> gifts_;
    int lastLotteryNum_ = 0;
    Scope sinceLogin_, untilGiftsOpen_;  ///< the second waits for the lord's level that opens the gifts
};

inline constexpr Module<VipMgr> gVipMgr;
