/*
 * Keeps the player's draw counts and talks to the server about the guild's wheel. view fetches the
 * counts, draw pays for a turn, and both pass the new counts to take, which stores and announces
 * them. waits works out the rhythm of the light and needs no state.
 */
#include "game/guild/hunt/TreasureHunt.h"

#include "game/guild/GuildRequest.h"
#include "game/guild/GuildTables.h"
#include "game/items/UserItemMgr.h"

#include <algorithm>

template <>
Fields<HuntCounts> fieldsOf() {
    return {{"honor", &HuntCounts::honor}, {"today_num", &HuntCounts::today_num}, {"max", &HuntCounts::max}};
}

HuntCounts LotteryView::read(const Data& info) { return readServerRecord<HuntCounts>(info); }

Lottery::Answer Lottery::read(const Data& info) {
    Answer answer{LotteryView::read(info), static_cast<int>(info["index"].whole())};
    for (const auto& [id, count] : info["item_list"].entries())
        answer.item_list.emplace_back(id, count.number());
    return answer;
}

const std::vector<LotteryEntry>& TreasureHunt::wheel() {
    constexpr auto pool = "60";
    return lotteryPools[pool];
}

void TreasureHunt::take(const HuntCounts& counts) {
    // Stored before the signal, because listeners read the new values through counts().
    counts_ = counts;
    changed();
}

void TreasureHunt::view() {
    requestOfGuild<LotteryView>(
        scope(), {}, [this](const auto& reply) { take(reply.answer); }, OnRefusal::Show);
}

void TreasureHunt::draw() {
    // Both checks spare a request that cannot succeed. Honour equal to the price is enough: at a
    // price of 100, 99 is refused and 100 goes through.
    if (counts_.today_num >= counts_.max) return showMsg("msg_code_224");
    if (guildRules::getLotteryPrice() > counts_.honor) return showMsg("msg_code_222");
    requestOfGuild<Lottery>(
        scope(), {},
        [this](const auto& reply) {
            // The order matters: items first, then the counts, then drawn, whose listeners may
            // rely on both.
            for (const auto& [id, count] : reply.answer.item_list) gItemMgr->addItem(id, count);
            take(reply.answer.counts);
            drawn(reply.answer);
        },
        OnRefusal::Show);
}

std::vector<float> TreasureHunt::waits(int places, int won) {
    constexpr int turns = 7, slowMoves = 8;
    constexpr float change = 1.5f, shortest = 0.05f, longest = 1;
    std::vector<float> waits;
    // Seven turns of 10 places and a win at 3 make 73 moves, the last of them on the third place.
    const int moves = turns * places + won;
    float wait = longest;
    for (int move = 0; move < moves; ++move) {
        // Each wait is a third shorter than the one before, from 0.67 seconds down to the floor of
        // 0.05. The last eight grow by half each time, 0.075, 0.11 and so on, until the final one
        // is cut to 1.
        wait = move < moves - slowMoves ? wait / change : wait * change;
        waits.push_back(wait = std::clamp(wait, shortest, longest));
    }
    return waits;
}
