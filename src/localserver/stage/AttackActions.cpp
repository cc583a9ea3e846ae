// The way of a battle: offered, reported and checked, paid, kept for replays.

#include "base/Json.h"
#include "base/Text.h"
#include "localserver/city/City.h"
#include "localserver/stage/Battles.h"
#include "localserver/state/Goods.h"
#include "localserver/state/Records.h"
#include "localserver/task/Deeds.h"

#include <algorithm>
#include <stdexcept>

namespace localserver {

namespace {

constexpr std::int64_t mostKept = 20;
constexpr int noSuchForm = 0;

std::map<BATTLE_TYPE, BattleEntry::Rules>& entries() {
    static std::map<BATTLE_TYPE, BattleEntry::Rules> entered;
    return entered;
}

/// `rank` or `index` counts the fixed lords from the strongest; without one it is the weakest.
std::optional<Answer> meetFixedLord(Caller& caller, const Data& fields, Match& match) {
    const auto lords = fixedLords(caller);
    const auto weakest = std::ssize(lords);
    const std::int64_t rank = fields["rank"].whole(fields["index"].whole(weakest));
    match.enemy = fixedCamp(caller, lords.at(std::clamp<std::int64_t>(rank, 1, weakest) - 1));
    return {};
}

Data winDrops(Caller& caller, const Fought& fought, Data verdict) {
    constexpr int allStars = 3;
    verdict.set("star", fought.isWon() ? allStars : 0);
    return award(caller, fought.isWon() ? dropsOf(fought.record["campList"][2]) : Data::map(), verdict);
}

std::optional<BATTLE_TYPE> typeOf(const Data& fields) {
    const auto number = fields["pk_type"].asWhole();
    return number && std::in_range<int>(*number) ? std::optional(BATTLE_TYPE(*number)) : std::nullopt;
}

BattleEntry::Rules rulesOf(std::optional<BATTLE_TYPE> type) {
    return type && entries().contains(*type) ? entries()[*type] : BattleEntry::Rules{meetFixedLord, winDrops};
}

/// "kept" has the last ones by `pk_key`.
Data battlesOf(const Caller& caller) { return more(caller, "battles"); }

/// By `pk_type`, the last battle of each that has been offered and not yet reported.
Data openBattles(const Caller& caller) { return mapAt(battlesOf(caller), "open"); }

Answer checkFailed() { return Answer::refusal("battle_checkFailed"); }

/// The number of the formation that fights.
int formOf(const Data& fields) {
    const auto type = typeOf(fields);
    if (type == BATTLE_TYPE::PVP_ARENA || type == BATTLE_TYPE::PVP_CROSS_ARENA) return arenaForm;
    if (type == BATTLE_TYPE::PVE_ANCIENT_EP) return expeditionForm;
    const std::int64_t preset = fields["form"] ? fields["form"].whole() : 1;
    return isPreset(preset) ? int(preset) : noSuchForm;
}

/// Fills in both camps and keeps a formation that has come with the request, or refuses. Without any
/// formation the strongest heroes fight.
std::optional<Answer> admit(Caller& caller, const Data& fields, Match& match) {
    const int form = formOf(fields);
    if (form == noSuchForm) return notAllowed();
    Formations formations(caller);
    const Data sent = fields["form_json"];
    LineUp lineUp = sent ? formations.read(sent.text(), form).value_or(LineUp{}) : formations.stored(form);
    if (!sent && lineUp.empty()) lineUp = formations.strongest();
    if (lineUp.empty()) return notAllowed();

    match.own = ownCamp(caller, lineUp, isPreset(form) ? Soldiers::FromStock : Soldiers::Full);
    if (auto refusal = rulesOf(typeOf(fields)).admit(caller, fields, match)) return refusal;
    if (sent) formations.keep(form, lineUp);
    return {};
}

/// The answer is its `pk_key`.
std::string keep(const Caller& caller, const Fought& fought) {
    Data battles = battlesOf(caller), record = fought.record.clone();
    for (const auto& [name, value] : fought.outcome().entries()) record.set(name, value);
    const std::int64_t number = battles["count"].whole() + 1;
    const auto keyOf = [](std::int64_t number) { return text::of("pk", number); };
    battles.set("count", number);
    battles["kept"].set(keyOf(number), record);
    battles["kept"].set(keyOf(number - mostKept), {});
    return keyOf(number);
}

double deadOf(const Data& squads) {
    double dead = 0;
    for (const Data& squad : squads.values()) dead += squad["dead"].number();
    return dead;
}

Data settle(Caller& caller, const Data& fields, const Fought& fought) {
    Data verdict = fought.outcome();
    countDeed(caller, fought.isWon() ? deed::battleWon : deed::battleLost);
    const Data losses = verdict["soldier_dead_array"];
    countDeed(caller, deed::soldiersLost, std::int64_t(deadOf(losses[1])));
    countDeed(caller, deed::soldiersKilled, std::int64_t(deadOf(losses[2])));
    verdict.set("hero_list", heroListOf(caller, fought.record["campList"][1]));
    verdict.set("pk_key", keep(caller, fought));
    verdict = rulesOf(typeOf(fought.record)).settle(caller, fought, verdict);
    if (fields["get_c"].whole() == 1) verdict.set("city_data", mainCityOf(caller));
    return verdict;
}

const Action preInfo("AttackAction.attackPreInfo", [](Caller& caller, const Data& fields) -> Answer {
    Match match;
    if (const auto refusal = admit(caller, fields, match)) return *refusal;
    const Data record = recordOf(caller, match, typeOf(fields));
    openBattles(caller).set(record["pk_type"].text(),
                            Data::map({{"record", record}, {"notes", match.notes}}));
    Data answer = record.clone();
    if (fields["form_json"]) answer.set("lord_sword", caller.account->state["lord"]["sword"]);
    return answer;
});

/// The camp that the battle of the same fields would bring. The arena names its type of battle `type`.
const Action enemy("AttackAction.enemyFormation", [](Caller& caller, const Data& fields) -> Answer {
    Data asked = fields.clone();
    if (!asked["pk_type"]) asked.set("pk_type", asked["type"]);
    Match match;
    if (const auto refusal = rulesOf(typeOf(asked)).admit(caller, asked, match)) return *refusal;

    Data order = Data::map();
    for (const Data& team : match.enemy.teams.values()) {
        const Data soldiers =
            Data::map({{"soldier_id", team["soldier"]["id"]}, {"soldier_num", team["soldier"]["num"]}});
        Data hero =
            Data::map({{"id", team["heroid"]}, {"lv", team["property"]["lv"]}, {"soldier", soldiers}});
        for (const char* field : {"star", "military_lv", "hero_pos"}) hero.set(field, team[field]);
        order.set(team["team_pos"].text(), Data::map({{"team_pos", team["team_pos"]}, {"hero", hero}}));
    }
    return Data::map({{"hformation", Data::map({{"order", order}})}, {"hsword", match.enemy.lord["sword"]}});
});

/// The intro story's battle is never reported.
const Action guidePreInfo("AttackAction.cAttackPreInfo", [](Caller& caller, const Data&) -> Answer {
    constexpr int seed = 10;
    const Match match{fixedCamp(caller, "guide"), fixedCamp(caller, "guideEnemy")};
    Data record = recordOf(caller, match, BATTLE_TYPE::PVP_GUIDE);
    record.set("seed", seed);
    return record;
});

/// Of the report only the casts are taken; its seed and winner must be those of the rerun.
Answer judgeReport(Caller& caller, const Data& fields) {
    const Data report = readJson(fields["attack_json"].text()).data;
    const std::vector<Data> all = openBattles(caller).values();
    const auto found = std::ranges::find_if(all, [&](const Data& battle) {
        return report["replay"]["seed"].asWhole() == battle["record"]["seed"].whole();
    });
    if (found == all.end()) return checkFailed();
    const Data open = *found;
    Data record = open["record"].clone();
    record.set("replay", report["replay"]);
    auto fought = fight(caller, record);
    if (!fought || report["winner"].asWhole() != fought->statistics.winner) return checkFailed();
    fought->notes = open["notes"];
    openBattles(caller).set(record["pk_type"].text(), {});
    return settle(caller, fields, *fought);
}

Answer fightForPlayer(Caller& caller, const Data& fields) {
    if (typeOf(fields) != BATTLE_TYPE::PVE_BOSS) return checkFailed();
    Match match;
    if (const auto refusal = admit(caller, fields, match)) return *refusal;
    auto fought = fight(caller, recordOf(caller, match, typeOf(fields)));
    if (!fought) return checkFailed();
    fought->notes = match.notes;
    Data verdict = settle(caller, fields, *fought);
    verdict.set("replay_data", fought->record);
    if (fields["form_json"]) verdict.set("lord_sword", caller.account->state["lord"]["sword"]);
    return verdict;
}

const Action attack("AttackAction.attack", [](Caller& caller, const Data& fields) -> Answer {
    return fields["attack_json"] ? judgeReport(caller, fields) : fightForPlayer(caller, fields);
});

/// A battle that is not kept any more is an answer without `pk_data`.
const Action playBack("AttackAction.playBack", [](Caller& caller, const Data& fields) -> Answer {
    const auto findVideo = rulesOf(typeOf(Data::map({{"pk_type", fields["type"]}}))).findVideo;
    const Data video = findVideo ? findVideo(caller, fields) : Data();
    return Data::map({{"pk_data", video ? video.clone() : keptRecord(caller, fields)}});
});

}  // namespace

bool dropOpenBattle(const Caller& caller, BATTLE_TYPE type) {
    const std::string key = text::of(static_cast<int>(type));
    const bool isOpen = openBattles(caller).has(key);
    openBattles(caller).set(key, {});
    return isOpen;
}

Data keptRecord(const Caller& caller, const Data& verdict) {
    return battlesOf(caller)["kept"][verdict["pk_key"].text()].clone();
}

BattleEntry::BattleEntry(BATTLE_TYPE type, Rules rules) {
    if (!entries().emplace(type, std::move(rules)).second)
        throw std::logic_error(text::of("two entries for the battle type ", static_cast<int>(type)));
}

}  // namespace localserver
