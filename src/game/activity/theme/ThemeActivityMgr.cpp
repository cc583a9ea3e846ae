/*
 * Sends the theme event's requests and books their answers in the client's copy of the record and
 * in the bag. load() has to succeed before anything that uses config(), because the tables exist
 * only after take() has accepted a record. From then on an answer that alters something passes
 * through gain() or pay() or sets a field directly, then fires `changed`, and only then calls the
 * caller's own handler, so handlers find the record up to date. Opening the window goes through
 * load() too, and so starts from a fresh record.
 */
#include "game/activity/theme/ThemeActivityMgr.h"

#include "core/tables/Counts.h"
#include "game/activity/theme/ThemeMessages.h"
#include "game/items/UserItemMgr.h"
#include "game/lord/UserLordMgr.h"
#include "net/http/GrantedRequest.h"
#include "ui/prompts/Prompts.h"
#include "ui/rewards/GetItemActionFactory.h"

#include <algorithm>
#include <optional>
#include <utility>

namespace {

const ModuleRow<ThemeActivityMgr> row{43, "ThemeActivityMgr", "app.Mgr.ThemeActivityMgr"};

struct Rewards {
    // Missing differs from empty here: without the list buyItem() leaves the purchase counters
    // alone, while an empty list still counts as a purchase.
    std::optional<Amounts<double>> reward_list;
};

struct ViewTheme {
    static constexpr auto action = "FeedAction.themeActivity";
    using Answer = ActivityInfo;
};
struct TakeThemeReward {
    static constexpr auto action = "FeedAction.getThemeReward";
    int type = 1, index = 1;
    Data fields() const { return Data::map({{"type", type}, {"index", index}}); }
    using Answer = Rewards;
};
struct BuyThemeGood {
    static constexpr auto action = "FeedAction.themeShopping";
    ThemePurchase order;
    // The kind travels as its number, so a purchase of 4 mount boxes is sent with type 2 and num
    // 4.
    Data fields() const {
        return Data::map({{"type", int(order.type)}, {"id", order.id}, {"num", order.num}});
    }
    using Answer = Rewards;
};
struct TakeThemeRankReward {
    static constexpr auto action = "FeedAction.getThemeRankReward";
    std::string uid_w;
    Data fields() const { return Data::map({{"uid_w", uid_w}}); }
    struct Answer {};
};
struct LikeThemePlayer {
    static constexpr auto action = "FeedAction.getLikeReward";
    std::string uid_w;
    Data fields() const { return Data::map({{"uid_w", uid_w}}); }
    struct Answer {
        std::optional<int> like_num;  ///< likes given so far
    };
};
struct SpinThemeWheel {
    static constexpr auto action = "FeedAction.themeLottery";
    using Answer = ThemeSpin;
};
struct ViewSmashedEggs {
    static constexpr auto action = "FeedAction.eggLog";
    struct Answer {
        std::vector<SmashedEgg> log;
    };
};
struct SmashEgg {
    static constexpr auto action = "FeedAction.themeEgg";
    int type = 1;
    Data fields() const { return Data::map({{"type", type}}); }
    struct Answer {
        Amounts<double> reward;
    };
};

/// The id becomes a part of file names.
bool isSafeName(const std::string& id) {
    // Only ASCII letters, digits and the underscore pass. A dot or a slash fails, so "a/b" is
    // refused, and so is an empty id.
    const auto isAllowed = [](char c) {
        return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9') || c == '_';
    };
    return !id.empty() && std::ranges::all_of(id, isAllowed);
}

}  // namespace

template <>
Fields<Rewards> fieldsOf() {
    return {{"reward_list", &Rewards::reward_list}};
}
template <>
Fields<ThemeSpin> fieldsOf() {
    return {{"index", &ThemeSpin::index}, {"reward_list", &ThemeSpin::reward_list}};
}
template <>
Fields<LikeThemePlayer::Answer> fieldsOf() {
    return {{"like_num", &LikeThemePlayer::Answer::like_num}};
}
template <>
Fields<ViewSmashedEggs::Answer> fieldsOf() {
    return {{"log", &ViewSmashedEggs::Answer::log}};
}
template <>
Fields<SmashEgg::Answer> fieldsOf() {
    return {{"reward", &SmashEgg::Answer::reward}};
}

void ThemeActivityMgr::openThemeActivityView() {
    load({scope(), [this] { openView(ThemeActivity{}); }});
}

void ThemeActivityMgr::load(const Scoped<>& loaded) {
    // `loaded` stays uncalled when take() turns the record down; the earlier record and its tables
    // then remain as they were.
    requestGranted(scope(), ViewTheme{}, [this, loaded](const ActivityInfo& info) {
        if (take(info)) loaded();
    });
}

bool ThemeActivityMgr::take(ActivityInfo info) {
    if (!isSafeName(info.theme_id)) {
        log::warn("the server names a theme that can't be one: ", info.theme_id);
        return false;
    }
    // The tables are built anew only when the theme changes. The comparison needs the old id, so
    // it must come before info_ is overwritten. References taken from config() earlier end with
    // the old tables.
    if (!config_ || info.theme_id != info_.theme_id)
        config_ = std::make_unique<const themeActivityConfig>(info.theme_id);
    // By now config_ fits the new id, so whoever hears `changed` sees a record and tables of the
    // same theme.
    info_ = std::move(info);
    changed();
    return true;
}

/// Coins and silver hammers are counted by the event; the bag leaves them out.
void ThemeActivityMgr::gain(const Amounts<double>& rewards) {
    // Each entry is offered to both sides. The event's count grows only for a code that the record
    // already lists; an unlisted one isn't entered in coins.
    for (const auto& [code, count] : rewards) {
        gItemMgr->addItem(code, count);
        if (const auto coin = info_.state.coins.find(code); coin != info_.state.coins.end())
            coin->second += count;
    }
}

void ThemeActivityMgr::pay(const Amounts<double>& price) {
    for (const auto& [code, count] : price) {
        // A code listed in the record's coins is charged there and the bag stays untouched; any
        // other code is taken from the bag. The event's count stops at zero: 3 less 5 leaves 0,
        // not -2.
        if (const auto coin = info_.state.coins.find(code); coin != info_.state.coins.end())
            coin->second = std::max(0.0, coin->second - count);
        else
            gItemMgr->removeItem(code, count);
    }
}

void ThemeActivityMgr::getReward(int type, int index) {
    requestGranted(scope(), TakeThemeReward{type, index}, [this, type, index](const Rewards& answer) {
        if (answer.reward_list) {
            gain(*answer.reward_list);
            queueReward(countsOf(*answer.reward_list));
        }
        // The row is marked even when the answer brought no list, so it can't be offered again.
        // `index` counts the rows of getTaskDataByType() from 1, and both lookups create their
        // entry if it is missing.
        info_.state.task[type].got[index] = ThemeProgress::taken;
        changed();
    });
}

void ThemeActivityMgr::buyItem(const ThemePurchase& purchase, const Scoped<>& bought) {
    // The purchase is captured as a copy, because callers may pass a temporary that is gone when
    // the answer arrives, as the mount box dialog does.
    requestGranted(scope(), BuyThemeGood{purchase}, [this, purchase, bought](const Rewards& answer) {
        if (answer.reward_list) {
            gain(*answer.reward_list);
            queueReward(countsOf(*answer.reward_list));
            if (purchase.type == ThemePurchase::Shop) ++info_.state.shop[purchase.id];
            if (purchase.type == ThemePurchase::MountShop) ++info_.state.shop2[purchase.id];
        }
        // Diamonds come with the answer.
        if (purchase.type == ThemePurchase::Shop) pay(config().getStoreData()[purchase.id].consume_item);
        if (purchase.type == ThemePurchase::MountShop)
            pay(config().getMountStoreData()[purchase.id].consume_item);
        changed();
        bought();
    });
}

void ThemeActivityMgr::getRankReward() {
    requestGranted(scope(), TakeThemeRankReward{gLordMgr->getLordUid()}, [this](const auto&) {
        // The answer carries no prize, so it is read from the theme's own table, with the player's
        // place as the row key: place 3 brings the reward of row 3.
        const Amounts<double>& rewards = config().getRankData()[info_.base_data.my_rank].reward;
        info_.base_data.reward = ThemeProgress::taken;
        gain(rewards);
        queueReward(countsOf(rewards));
        changed();
    });
}

void ThemeActivityMgr::getLikeReward(const std::string& uid) {
    requestGranted(scope(), LikeThemePlayer{uid}, [this, uid](const LikeThemePlayer::Answer& answer) {
        // The reward for a like also comes from the table. A theme without one still records the
        // like below, but queues nothing to show.
        if (const Amounts<double>& rewards = config().getLikeReward(); !rewards.empty()) {
            gain(rewards);
            queueReward(countsOf(rewards));
        }
        ThemeRanking& ranking = info_.base_data;
        for (ThemeRankRow& player : ranking.rank)
            if (player.uid_w == uid) ++player.like;
        // The server's count wins when it is sent. Otherwise the local one goes up by one, from 4
        // to 5 for example.
        ranking.like_num = answer.like_num.value_or(ranking.like_num + 1);
        changed();
    });
}

void ThemeActivityMgr::getLotteryReward(const Scoped<const ThemeSpin&>& drawn) {
    requestGranted(scope(), SpinThemeWheel{}, [this, drawn](const ThemeSpin& spin) {
        // The price is taken off before the prize is added, so a prize in the same coin isn't used
        // to cover it. Nothing is queued for display here; drawn() receives the spin and can show
        // the stop and the prize itself.
        pay(config().getLotteryData()[1].consume);
        gain(spin.reward_list);
        changed();
        drawn(spin);
    });
}

void ThemeActivityMgr::getEggLog(const Scoped<const std::vector<SmashedEgg>&>& told) const {
    // The log is handed on and not stored in info_, so each call asks the server again and
    // `changed` stays silent.
    requestGranted(scope(), ViewSmashedEggs{},
                   [told](const ViewSmashedEggs::Answer& answer) { told(answer.log); });
}

/// The server sends the prize's new count, but leaves the hammers to the client.
void ThemeActivityMgr::breakEgg(int type, const Scoped<const Amounts<double>&>& broken) {
    const bool isGolden = type == 2;
    // Golden hammers lie in the bag, silver ones in the event's record. The lookup by [] enters a
    // missing silver count as 0, which then fails the test below.
    const double hammers =
        isGolden ? gItemMgr->getItemById(theme::goldHammer) : info_.state.coins[theme::silverHammer];
    // With 4 hammers the player sees a message and no request goes out; with 5 the egg is smashed
    // and 0 remain.
    if (hammers < theme::hammersPerEgg) return showMsg("msg_code_202");
    requestGranted(scope(), SmashEgg{type}, [this, isGolden, broken](const SmashEgg::Answer& answer) {
        pay({{isGolden ? theme::goldHammer : theme::silverHammer, theme::hammersPerEgg}});
        changed();
        broken(answer.reward);
    });
}
