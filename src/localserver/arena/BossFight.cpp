/*
 * Turns the damage of a fight into ranks, prizes and mails, and keeps each boss's last fight until
 * his next one is recorded. Ranks aren't stored: they are worked out from `harm` at every call,
 * and those of guilds follow the members of the moment. The boxes a guild has left are its prize
 * by rank less what it has handed out, so they can change with its rank. Made with the key
 * "running" instead of a number, the class ranks the fight that is still going on.
 */
#include "localserver/arena/BossFight.h"

#include "base/Text.h"
#include "localserver/guild/Guilds.h"
#include "localserver/lord/Lord.h"
#include "localserver/mail/MailBox.h"
#include "localserver/state/Records.h"
#include "localserver/state/StartData.h"

#include <algorithm>
#include <cmath>

namespace localserver {

BossFight::BossFight(Caller& caller, const Data& boss)
    : caller_(caller), boss_(boss.text()), all_(mapAt(shared(caller), "bossFights")), fight_(all_[boss_]) {}

void BossFight::mail(const std::string& uid, const char* kind, const Data& reward, const Data& rank) const {
    sendSystemMailTo(caller_, uid,
                     {.from = "word_WORLDBOSS",
                      .title = text::of("WB_mail_", kind, "_title"),
                      .text = text::of("WB_mail_", kind, "_text"),
                      .names = {rank},
                      .reward = reward});
}

void BossFight::end(const Data& fight) {
    // Reads the fight before, with its boxes, so it must run before that record is replaced.
    sendBoxesLeft();
    all_.set(boss_, fight);
    // Taken again because lords and prizes work on `fight_`, which still held the old fight.
    fight_ = all_[boss_];
    for (const Data& lord : lords()) {
        const std::string uid = lord["uid"].text();
        const Data reward = prizesOf("person", lord["rank"].whole());
        // A rank outside all bands has no prizes and gets no mail. The killer gets his mail
        // besides the one for his rank.
        if (reward.size() > 0) mail(uid, "rank", reward, lord["rank"]);
        if (lord["uid"] == fight_["killer"])
            mail(uid, "kill",
                 prizes(caller_.world.tables.row("worldboss_reward", boss_)["kill"].values().at(0)));
    }
}

/// To the president, or where he is a fixed lord to the first player in the guild's ranking.
void BossFight::sendBoxesLeft() const {
    const Guilds guilds(caller_);
    for (const Data& row : this->guilds()) {
        const Data guild = guilds.find(row["gid"].text());
        // Boxes with a count of 0 are taken out, so that the size tells whether there is anything
        // to send.
        Data boxes = boxesOf(row["gid"].text());
        for (const auto& [box, count] : boxes.entries())
            if (count.whole() == 0) boxes.set(box, {});
        std::string receiver = guild["cuid"].text();
        // Goes down the ranking while the receiver is a fixed lord. If the president is one and
        // the guild's members rank as fixed, player, player, the receiver becomes the first of
        // them, then the second, and stays so. If no player of the guild struck, a fixed lord gets
        // the mail.
        for (const Data& lord : lords())
            if (isFixed(caller_, receiver) && guild["members"].has(lord["uid"].text()))
                receiver = lord["uid"].text();
        if (boxes.size() > 0) mail(receiver, "left", boxes);
    }
}

std::vector<Data> BossFight::ranked(const char* id, const Data& harm) const {
    std::vector<Data> rows;
    for (const auto& [key, damage] : harm.entries())
        rows.push_back(Data::map({{id, key}, {"harm", std::llround(damage.number())}}));
    // Equal damage keeps the order of the map, and ranks aren't shared: 50, 80 and 50 give rank 1
    // to the 80, then 2 and 3 to the others in their order.
    std::ranges::stable_sort(rows, std::greater(), [](const Data& row) { return row["harm"].whole(); });
    std::int64_t rank = 0;
    for (Data& row : rows) row.set("rank", ++rank);
    return rows;
}

std::vector<Data> BossFight::lords() const { return ranked("uid", fight_["harm"]); }

/// A lord's damage counts for each guild in which he is now, whoever asks.
std::vector<Data> BossFight::guilds() const {
    // A guild gets an entry only when one of its members has struck, so all others are missing
    // from the ranking.
    Data harm = Data::map();
    for (const auto& [gid, guild] : Guilds(caller_).all().entries())
        for (const auto& [uid, damage] : fight_["harm"].entries())
            if (guild["members"].has(uid)) harm.set(gid, harm[gid].number() + damage.number());
    return ranked("gid", harm);
}

std::int64_t BossFight::rankOfGuild(const std::string& gid) const {
    for (const Data& row : guilds())
        if (row["gid"].text() == gid) return row["rank"].whole();
    return 0;
}

// Each level above the first adds `b` to the count: with `a` 10 and `b` 2, level 4 gives 10 + 3 *
// 2 = 16. If an item is named twice in a band, the later count holds.
Data BossFight::prizes(const Data& band) const {
    Data counts = Data::map();
    for (const Data& prize : band["reward"].values())
        counts.set(prize["item"].text(),
                   prize["a"].whole() + (fight_["lv"].whole(1) - 1) * prize["b"].whole());
    return counts;
}

Data BossFight::prizesOf(const char* table, std::int64_t rank) const {
    // Both ends belong to the band, and the first that fits is taken.
    for (const Data& band : caller_.world.tables.row("worldboss_reward", boss_)[table].values())
        if (band["start_rank"].whole() <= rank && rank <= band["end_rank"].whole()) return prizes(band);
    return Data::map();
}

Data BossFight::boxesOf(const std::string& gid) const {
    Data left = prizesOf("union", rankOfGuild(gid));
    // With 5 won and 2 handed out, 3 are left. The limit of 0 is needed because a guild can lose
    // ranks when members change, after it has handed out more than the new rank gives.
    for (const auto& [box, count] : fight_["handed"][gid].entries())
        left.set(box, std::max<std::int64_t>(0, left[box].whole() - count.whole()));
    return left;
}

// Only counts, without a look at what is left, so boxesOf has to be asked first. The counts belong
// to this fight and go when the next one replaces it.
void BossFight::handOut(const std::string& gid, const std::string& box) {
    Data handed = mapAt(mapAt(fight_, "handed"), gid);
    handed.set(box, handed[box].whole() + 1);
}

}  // namespace localserver
