#pragma once

#include "core/tables/ConfigTable.h"
#include "core/tables/Cost.h"

#include <string>
#include <vector>

struct ThemeTaskRow {
    double condition = 0;  ///< the count to reach
    std::string task_key;  ///< a text that takes it as {1}
    Amounts<double> reward;
    std::string panel_key;    ///< the text key of the type's name in the event's list
    std::string picture_key;  ///< that of its page's headline
};

/// When and how the parts of a theme run. Times are texts such as "2017-01-05 00:00:00"; empty: never.
struct ThemeTimeRow {
    std::string eggs_start, eggs_end;
    std::string mount_store_start, mount_store_end;
    std::string mount_exchange_start, mount_exchange_end;  ///< for boxes with mounts
    std::string king_start, king_end;
    std::string rank_start, rank_end;
    int lottery_open = 0, store_open = 0;  ///< 1: open
    std::string rank_name, rank_picture;   ///< text keys, like all that follow
    std::string rank_key;                  ///< names what is ranked
    int rank_type = 0;                     ///< 1: it is a resource
    int like_limit = 0;                    ///< likes that a player may give
    std::string store_name, store_picture, store_describe;
};

struct ThemeRankReward {
    Amounts<double> reward;
    Amounts<double> like_reward;  ///< for each like given; in the first row only
};

struct ThemePrize {
    Amounts<double> reward;   ///< one entry
    Amounts<double> consume;  ///< that of the first row is the price of every draw
};

struct ThemeGood {
    Amounts<double> sell_item, consume_item;  ///< one entry each
    int limit = 0;                            ///< how often it may be bought
};

struct MountBoxRow {
    struct Price {
        double price = 0, original_price = 0;
    };
    struct Prices {
        Price D;
    };

    Amounts<double> item_receive, gift;  ///< one entry each
    Prices buy_price;
};

struct EggPrizeRow {
    int type = 1;  ///< 1 the normal egg, 2 the golden one
    Amounts<double> reward;
};
/// The same for every theme.
extern const ConfigTable<EggPrizeRow> eggPrizes;

/// The tables of one theme. Each theme and edition has its own files. Rows of lists have the keys 1, 2, 3 …
class themeActivityConfig {
public:
    explicit themeActivityConfig(const std::string& theme);

    using Tasks = std::vector<ThemeTaskRow>;
    const ConfigTable<Tasks>& getTaskData() const { return tasks_; }
    /// The rows by what they ask for, the least first: claims count them so. Without rows the log says it.
    Tasks getTaskDataByType(int type) const;
    ThemeTimeRow getTimeData() const;
    const ConfigTable<ThemeRankReward>& getRankData() const { return ranks_; }
    const ConfigTable<ThemePrize>& getLotteryData() const { return lottery_; }
    const ConfigTable<ThemeGood>& getStoreData() const { return store_; }
    const ConfigTable<ThemeGood>& getMountStoreData() const { return mountStore_; }
    const ConfigTable<MountBoxRow>& getMountBoxData() const { return mountBoxes_; }
    const Amounts<double>& getLikeReward() const { return ranks_[1].like_reward; }

    // --- Whether it runs now
    bool checkEggOpen() const;
    bool checkLotteryOpen() const { return getTimeData().lottery_open == 1; }
    bool checkStoreOpen() const { return getTimeData().store_open == 1; }
    bool checkMountStoreOpen() const;
    bool checkMountBoxOpen() const;
    bool checkKingGiftOpen() const;
    bool checkRankOpen() const;

private:
    ConfigTable<Tasks> tasks_;
    ConfigTable<Data> times_;
    ConfigTable<ThemeRankReward> ranks_;
    ConfigTable<ThemePrize> lottery_;
    ConfigTable<ThemeGood> store_, mountStore_;
    ConfigTable<MountBoxRow> mountBoxes_;
};
