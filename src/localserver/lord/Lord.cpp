/*
 * Works out what a lord is worth and what time has done to him, and keeps both in his record.
 * Making a Lord first notes the rating that his state gives, then moves prison, titles and stamina
 * up to the present. An action changes `record` and `goods` and ends with `answer` or
 * `answerWithBuffs`, which settle: the rating is worked out again and the stored `sword` moves by
 * the difference. The object must therefore be made before the change that it is to count.
 * `record` shares its data with the account, so writing to it changes the player's state at once.
 */
#include "localserver/lord/Lord.h"

#include "base/Calendar.h"
#include "base/Text.h"
#include "localserver/buffs/Boosts.h"
#include "localserver/buffs/LastingBuffs.h"
#include "localserver/state/Records.h"
#include "localserver/state/StartData.h"
#include "localserver/task/Deeds.h"

#include <algorithm>
#include <cmath>

namespace localserver {

namespace {

constexpr double secondsDead = 3600;
constexpr double swordPerBuffShare = 10000;  ///< 100 for each per cent

/// His deeds by the groups and lines of his screen.
Data statisticsOf(const Caller& caller) {
    // The values carry no names in the answer, so their order in the lists is their only meaning.
    const auto listOf = [&](std::initializer_list<deed::Name> deeds) {
        Data list = Data::list();
        for (const deed::Name deed : deeds) list.append(deedsEver(caller, deed));
        return list;
    };
    return Data::list({listOf({deed::battleWon, deed::battleLost, deed::soldiersKilled, deed::soldiersLost}),
                       listOf({deed::gathered, deed::monsterSlain, deed::guildHelp, deed::cityScouted})});
}

// Waiting for the execution takes an hour, each other state ten minutes.
double secondsOfJailState(int status) { return status == jailState::killWait ? 3600 : 600; }

}  // namespace

std::string positionOf(const std::string& equip) {
    // The prefix has to be tested first, or "EQ7_2" would count as position "2". An id without an
    // underscore comes back whole.
    return equip.starts_with("EQ7_") ? "7" : equip.substr(equip.find('_') + 1);
}

Data givePieces(const Caller& caller, const std::string& equip, std::int64_t count) {
    // The running number is kept with the account and only goes up here, so an id is not given
    // twice even after a piece has left the bag.
    Data pieces = Data::map(), given = more(caller, "equipment");
    for (std::int64_t i = 0; i < count; ++i) {
        given.set("pieces", given["pieces"].whole() + 1);
        const std::string idu = text::of("piece", given["pieces"].whole());
        pieces.set(idu, Data::map({{"id", equip}}));
        // The bag gets its own copy, so a later change of the piece in the bag does not reach the
        // returned map.
        mapAt(caller.account->state["lord"], "equip_bag").set(idu, pieces[idu].clone());
    }
    return pieces;
}

bool isOnSale(const Caller& caller, const Data& row) {
    const Calendar calendar;
    const auto start = calendar.seconds(row["start_time"].text()),
               end = calendar.seconds(row["end_time"].text());
    // A row without a readable start or end counts as on sale at any time. Both limits belong to
    // the span.
    return !start || !end || (double(*start) <= caller.now && caller.now <= double(*end));
}

// `share()` reads `record` and `caller_`, so `swordBefore_` must stay declared after them in the
// class: members are initialized in the order of their declaration.
Lord::Lord(Caller& caller)
    : record(caller.account->state["lord"]), goods(caller), caller_(caller), swordBefore_(share().sword) {
    moveJailOn();
    endTitles();
    restoreStamina();
}

Data Lord::row(const std::string& table, const std::string& key) const {
    return caller_.world.tables.row(table, key);
}

Data Lord::pieceIn(const std::string& idu, const Data& fields) const {
    // Any other `where` means worn. The piece at that position must also have the id asked for,
    // otherwise the result is empty.
    if (fields["where"].whole() == 2) return record["equip_bag"][idu];
    const Data worn = record["equip_on"][fields["position"].text()];
    return worn["eq_idu"].text() == idu ? worn : Data();
}

void Lord::choose(const Data& head) {
    // A head of 2005 gives race 2; numbers outside the range are drawn to 1 or 3.
    const std::string race = text::of(std::clamp<std::int64_t>(head.whole() / 1000, 1, 3));
    // Only the first digit is exchanged, so 1003 becomes 2003 for race 2. The record must already
    // hold the three parts.
    const auto ofRace = [&race](const std::string& piece) { return race + piece.substr(1); };
    record.set("head", head);
    for (const char* part : {"fashion", "weapon", "wing"})
        record.set(part, text::toWhole(ofRace(record[part].text())));
}

std::int64_t Lord::gainExp(std::int64_t exp) {
    const auto needOf = [this](std::int64_t lv) {
        return row("lord_exp", text::of("lordlv_", lv))["exp_need"].asWhole();
    };
    const std::int64_t before = record["exp"].whole();
    Data talents = more(caller_, "talents");
    // `exp_need` is a total since the beginning, not the need of one level, so `before + exp` is
    // compared anew for each level. The top level has no next row, which ends the loop.
    while (needOf(level() + 1) && *needOf(level() + 1) <= before + exp) {
        record.set("lv", level() + 1);
        for (const Data& band : caller_.world.tables.rows("brannock_genius_point").values())
            if (band["lv_low"].whole() <= level() && level() <= band["lv_up"].whole())
                talents.set("genius_point", talents["genius_point"].whole() + band["genius"].whole());
    }
    // The tip goes out whenever points are unspent, even if this gain brought none.
    if (talents["genius_point"].whole() > 0)
        caller_.push("Ack_Red_Tips",
                     Data::map({{"redTip", Data::list({Data::map({{"k", "2"}, {"v", 1}})})}}));
    // At the top level the total is held at that level's own need. If this is 1000 and he had 900,
    // a gain of 300 leaves 1000 and the answer is 100.
    record.set("exp", needOf(level() + 1) ? before + exp : needOf(level()).value_or(before));
    return record["exp"].whole() - before;
}

double Lord::shareFromServerLevel() const {
    Tables& tables = caller_.world.tables;
    if (level() < tables.row("server_lv_rule", "unlock_player_lv").whole()) return 0;
    // The distance counts the same above and below the server's level. The first band that
    // contains it, limits included, decides.
    const std::int64_t gap = std::abs(level() - shared(caller_)["server_lv"].whole());
    for (const Data& band : tables.rows("server_lv_bonus").values())
        if (band["lv_lower_limit"].whole() <= gap && gap <= band["lv_upper_limit"].whole())
            return band["bonus_effect"]["lord_lv_bonus"].number();
    return 0;
}

std::int64_t Lord::learn(std::int64_t exp, double more) {
    // The shares are added before they are applied: 1000 with shares of 0.1 and 0.2 gives 1300.
    return gainExp(std::llround(double(exp) * (1 + experienceShare(caller_) + more)));
}

Data Lord::coolDown() const {
    const Data forge = more(caller_, "forge");
    // Rounded up, so that a part of a second still shows as 1 and `cd` is 0 only when the time is
    // really over.
    const double left = std::max(0.0, std::ceil(forge["end_time"].number() - caller_.now));
    return Data::map({{"cd", left}, {"clean", left > 0 ? forge["clean"].whole() : 0}});
}

// --- What time does

void Lord::beginJailState(int status, double start) {
    Data jail = record["jail"];
    jail.set("status", status);
    jail.set("sTime", start);
    jail.set("eTime", start + secondsOfJailState(status));
}

/// He waits, is sentenced and is executed, unless poison comes first. A dead lord waits to be called back.
void Lord::moveJailOn() {
    Data jail = record["jail"];
    // Several spans may have ended since the last request, hence the loop. It stops at a span that
    // still runs, or once he is dead and so no longer in prison.
    while (record["lordState"].whole() == lordState::prison && jail.size() &&
           jail["eTime"].number() <= caller_.now) {
        const double end = jail["eTime"].number();
        const std::int64_t status = jail["status"].whole();
        if (status == jailState::escape || status == jailState::killWait) {
            // The next span begins when the last one ended, not now. If an escape span ended at
            // 1000 and it is 5000, waiting ran from 1000 to 4600 and the execution runs until
            // 5200. At 5300 he would be dead, with a wait until 8800.
            beginJailState(status == jailState::escape ? jailState::killWait : jailState::kill, end);
        } else {
            record.set("lordState", lordState::dead);
            jail.set("sTime", end);
            jail.set("eTime", end + secondsDead);
        }
    }
}

void Lord::endTitles() {
    // A title without an end time does not run out.
    const auto isOver = [this](const Data& end) { return end && end.number() <= caller_.now; };
    Data titles = more(caller_, "titles");
    for (const auto& [id, title] : titles.entries())
        if (isOver(title["end_time"])) titles.set(id, {});
    if (!isOver(record["title_end_time"])) return;
    record.set("title", {});
    record.set("title_end_time", {});
}

/// One point comes back with each period, up to the table's soft limit.
void Lord::restoreStamina() {
    const auto stamina = record["power"].asNumber();
    if (!stamina) return;
    const Data limits = row("lord_power", "PW");
    const double period = limits["time"].number(), most = limits["power_restore"].number();
    // Without a recorded time the count starts at his registration, or now if that is missing too.
    const double since =
        record["stamina_time"].number(caller_.account->state["reg_time"].number(caller_.now));
    const double points = std::max(0.0, std::floor((caller_.now - since) / period));
    // Stamina above the soft limit is left as it is, not cut down to it.
    if (*stamina < most) record.set("power", std::min(most, *stamina + points));
    // Only whole periods are used up. With a period of 300 and 700 seconds gone, he gets two
    // points and the remaining 100 seconds count towards the next. The time moves on at full
    // stamina too, so none is saved up.
    record.set("stamina_time", since + points * period);
}

// --- What he is worth

/// His level, what he wears with its gems, the fashions that he owns and all lasting buffs count for the
/// rating. His own buffs are the effects of what he wears; the city's come on top. Forging adds to what the
/// gems of a piece do.
Lord::Share Lord::share() const {
    Share share{.sword = 120 * level()};
    const auto add = [this](Data buffs, const std::string& id, double value) {
        const std::string group = row("brannock_buff_type", id)["type_show"].text();
        // Buffs without a group in the table are left out of the tallies.
        if (group.empty()) return;
        if (!buffs.has(group)) buffs.set(group, Data::map());
        buffs[group].set(id, buffs[group][id].number() + value);
    };
    const auto addEffects = [&](const Data& effects, double factor) {
        for (const auto& [name, value] : effects["effect"].entries())
            if (value.number() > 0)
                add(share.lord_buff, text::of(effects["target_f"].text(), "_", name),
                    value.number() * factor);
    };
    for (const Data& piece : record["equip_on"].values()) {
        // A piece of quality 4 with a `streng` of 10 gives 400 + 200.
        share.sword +=
            100 * row("item", piece["id"].text())["quality"].whole() + 20 * piece["streng"].whole();
        for (const Data& effects : row("brannock_eq_effect", piece["id"].text()).values())
            addEffects(effects, 1);
        // An `addition` of 0.2 makes the factor 1.2, for the gems' buffs and their rating alike. A
        // gem value of 0.05 then gives 600 of rating.
        const double forged = 1 + row("lord_eq_forging", piece["gem_s"].text())["addition"].number();
        for (const Data& gem : piece["gem"].values()) {
            const Data effects = row("brannock_gem", gem.text());
            addEffects(effects, forged);
            for (const Data& value : effects["effect"].values())
                share.sword += std::llround(swordPerBuffShare * value.number() * forged);
        }
    }
    for (const Data& site : record["dress"].values())
        for (const Data& piece : site.values()) share.sword += 150 + 30 * piece["strength"].whole();
    // From here on only `buff_info` grows. Without the copy, the city's buffs would end up in
    // `lord_buff` as well.
    share.buff_info = share.lord_buff.clone();
    for (const auto& [id, value] : more(caller_, "late")["update_buff"].entries()) {
        add(share.buff_info, id, value.number());
        share.sword += std::llround(swordPerBuffShare * value.number());
    }
    // Running boosts raise the buffs but not the rating, so it does not drop when they end.
    for (const Boost& boost : boostsOf(caller_))
        if (boost.runs(caller_.now))
            for (const auto& [id, value] : boost.effect.entries()) add(share.buff_info, id, value.number());
    return share;
}

void Lord::settle() {
    const Share now = share();
    // The stored rating also holds what `share()` does not know, such as the training of mounts,
    // so it is moved and not overwritten. With 5000 stored and a share that went from 3000 to
    // 3120, it becomes 5120. The exchange makes a second call add nothing more.
    record.set("sword", record["sword"].whole() + now.sword - std::exchange(swordBefore_, now.sword));
    record.set("buff_info", now.buff_info);
    record.set("lord_buff", now.lord_buff);
    record.set("stat", statisticsOf(caller_));
}

Data Lord::answerWithBuffs(const Data& before, const Data& after, Data info) {
    // This must come before settling, because the rating counts the totals of the lasting buffs.
    info.set("update_buff", changeLastingBuffs(caller_, before, after));
    settle();
    info.set("lord_sword", record["sword"]);
    return goods.answer(info);
}

Data Lord::answer(Data info) {
    // Noted before settling writes to the record, so that the comparison afterwards shows what
    // that has moved.
    const Data before = lastingBuffs(caller_);
    settle();
    const Data changed = changedSince(caller_, before);
    // Added one by one, so that an `update_buff` which the caller has already put into `info`
    // keeps its other entries.
    for (const auto& [buff, share] : changed.entries()) mapAt(info, "update_buff").set(buff, share);
    for (const char* field : {"sword", "buff_info", "lord_buff"}) info.set(field, record[field].clone());
    return goods.answerWithMoney(info);
}

}  // namespace localserver
