#pragma once

#include "base/Scoped.h"
#include "base/Signal.h"
#include "core/player/User.h"
#include "game/activity/theme/ThemeRecords.h"
#include "game/activity/theme/ThemeTables.h"
#include "ui/scenes/MgrBase.h"

#include <memory>
#include <string>
#include <vector>

/// What a player asks to buy in a theme event.
struct ThemePurchase {
    enum Kind { Shop = 1, MountBox = 2, MountShop = 3 };

    Kind type = Shop;
    int id = 1;  ///< the good's place in its table
    int num = 1;
};

/// A turn of the wheel. The prize is the player's already.
struct ThemeSpin {
    int index = 0;  ///< where it stops, from 1
    Amounts<double> reward_list;
};

/// The running theme event. It keeps the event's record, which nobody else changes, and books what its
/// answers bring. A refusal is shown and changes nothing.
class ThemeActivityMgr : public MgrBase {
public:
    void openThemeActivityView();
    /// Fetches the record without opening the window.
    void load(const Scoped<>& loaded);

    /// False until the server has told of an event.
    bool hasInfo() const { return config_ != nullptr; }
    const ActivityInfo& info() const { return info_; }
    const themeActivityConfig& config() const { return *config_; }
    Signal<> changed;

    /// That of a task, by its type and the place of its row.
    void getReward(int type, int index);
    void buyItem(const ThemePurchase& purchase, const Scoped<>& bought = {});
    void getRankReward();
    void getLikeReward(const std::string& uid);
    void getLotteryReward(const Scoped<const ThemeSpin&>& drawn);
    void getEggLog(const Scoped<const std::vector<SmashedEgg>&>& told) const;
    /// 1 a normal egg, 2 a golden one; each takes five hammers.
    void breakEgg(int type, const Scoped<const Amounts<double>&>& broken);

private:
    bool take(ActivityInfo info);
    void gain(const Amounts<double>& rewards);
    void pay(const Amounts<double>& price);

    ActivityInfo info_;
    std::unique_ptr<const themeActivityConfig> config_;
};

inline constexpr Module<ThemeActivityMgr> gThemeActivityMgr;
