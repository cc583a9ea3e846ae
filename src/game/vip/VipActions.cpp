/*
 * Turns the server's answers about VIP into records, where the plain field lists don't suffice.
 */
#include "game/vip/VipActions.h"

#include "base/Text.h"

template <>
Fields<VipStanding> fieldsOf() {
    return {{"vip_lv", &VipStanding::vip_lv, required},
            {"vip_score", &VipStanding::vip_score, required},
            {"vip_time", &VipStanding::vip_time, required}};
}

AskVipGifts::Answer AskVipGifts::read(const Data& info) {
    Answer answer{.last_lotteryNum = static_cast<int>(info["last_lotteryNum"].whole())};
    // The levels come as text keys. A key that is not a whole number is left out without failing
    // the rest of the answer.
    for (const auto& [level, gift] : readServerMap<VipGiftRecord>(info["list"]))
        if (const auto number = text::toWhole(level)) answer.list[static_cast<int>(*number)] = gift;
    return answer;
}

VipPrize DrawVipPrize::read(const Data& info) {
    VipPrize prize;
    // The prize is the map's single entry. With several the last would win, and with none the
    // prize stays empty.
    info["item_list"].each([&](std::string_view id, const Data& count) {
        prize = {std::string(id), count.number()};
    });
    return prize;
}
