/*
 * Describes the VIP requests as types: each names its action, the fields that it sends and the
 * answer that it expects. `VipMgr` fills them in and sends them. A request with a `read` picks its
 * answer out of the data itself.
 */
#pragma once

#include "core/tables/ServerRecord.h"
#include "game/vip/VipRecords.h"

// The requests of the VIP manager.

struct AskVipTime {
    static constexpr auto action = "FeedAction.vipView";
    struct Answer {
        double vip_time = 0;
    };
    static Answer read(const Data& info) { return {info["vip_time"].number()}; }
};

struct AskSvip {
    static constexpr auto action = "FeedAction.svipView";
    using Answer = SvipInfo;
};

struct AskVipGifts {
    static constexpr auto action = "FeedAction.vipLevelGiftView";
    struct Answer {
        std::map<int, VipGiftRecord> list;
        int last_lotteryNum = 0;
    };
    static Answer read(const Data& info);
};

// `index` is the VIP level whose gift is taken. The answer stays raw, and the manager picks the
// items out of its "item_list".
struct TakeVipGift {
    static constexpr auto action = "FeedAction.getVipGift";
    int index = 0;
    Data fields() const { return Data::map({{"index", index}}); }
    using Answer = Data;
};

// Here `index` is a super-VIP level, and the items come under "reward_list" instead.
struct TakeSvipReward {
    static constexpr auto action = "FeedAction.getSvipReward";
    int index = 0;
    Data fields() const { return Data::map({{"index", index}}); }
    using Answer = Data;
};

struct AskVipPrizes {
    static constexpr auto action = "FeedAction.vipLotteryView";
    int type = 0;
    Data fields() const { return Data::map({{"type", type}}); }
    using Answer = std::vector<VipPrize>;
    // The records are read from the answer itself, not from a "list" inside it as with the gifts.
    static Answer read(const Data& info) { return readServerRecords<VipPrize>(info); }
};

struct DrawVipPrize {
    static constexpr auto action = "FeedAction.vipLottery";
    int type = 0;
    Data fields() const { return Data::map({{"type", type}}); }
    using Answer = VipPrize;
    static Answer read(const Data& info);
};

/// Where the player's VIP stands after an item.
struct VipStanding {
    int vip_lv = 0;
    double vip_score = 0, vip_time = 0;
};
// The manager fills this by position as item, number and type, so the order of the fields matters.
// A type of 0 takes the item from the bag.
struct VipItemUse {
    std::string item_id;
    int num = 1;
    int type = 0;  ///< 1 pays with diamonds
    Data fields() const { return Data::map({{"item_id", item_id}, {"type", type}, {"num", num}}); }
    using Answer = VipStanding;
};
// Adds only the action, so both uses of an item share their fields and their answer.
struct ActivateVip : VipItemUse {
    static constexpr auto action = "FeedAction.activateVip";
};
struct AddVipPoint : VipItemUse {
    static constexpr auto action = "FeedAction.addVipPoint";
};
