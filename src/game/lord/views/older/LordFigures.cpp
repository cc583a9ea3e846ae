/*
 * Turns the state of the lord and his city into pairs of label and text for a list. ofLord and
 * ofCity are the entry points; the latter calls one function for each group. Some figures come
 * from the statistics that the caller passes, the others are read from the managers and tables at
 * the time of the call, so a result is a snapshot. Shares are kept as fractions up to the last
 * step, where percent writes them out.
 */
#include "game/lord/views/older/LordFigures.h"

#include "core/language/LangManager.h"
#include "game/army/CityArmy.h"
#include "game/army/SoldierTable.h"
#include "game/army/barracks/HBarracksCommand.h"
#include "game/city/BuildingTable.h"
#include "game/city/CityMgr.h"
#include "game/hero/HeroMgr.h"
#include "game/lord/UserLordMgr.h"
#include "game/lord/title/AchievementTable.h"
#include "game/research/TechnologyMgr.h"
#include "game/research/TechnologyRates.h"
#include "net/ProxyManager.h"

#include <cctype>
#include <cstdio>

namespace lordFigures {

namespace {

using Lines = std::vector<Line>;

// The codes are parts of language keys and of record keys, and their order is that of the lines.
constexpr const char* resources[] = {"G", "W", "S", "R", "I"};
constexpr int soldierTypes = 5, soldierTiers = 4;

/// "12.50%"; "0%" stands for a value that is missing.
std::string percent(std::optional<double> share) {
    // A missing value and a real zero differ: the latter gives "0.00%". A share of 0.125 gives
    // "12.50%".
    if (!share) return "0%";
    char digits[32];
    std::snprintf(digits, sizeof digits, "%.2f%%", *share * 100);
    return digits;
}

std::string number(const Data& value) { return text::of(value.number()); }
Finished armsName(int soldier) { return _T(text::of("arms_name_S", soldier)); }

/// Of the highest building of this kind; nothing without one.
Data effectOf(const char* build_id) {
    const Building* building = gCityMgr->buildings.getBuildingByBuildId(build_id);
    // Callers index the empty result like a full one or test it first, so a building that isn't
    // there needs no case of its own here.
    return building ? building::getEffect(build_id, building->build_lv()) : Data();
}

std::string getSoldierTrainOffTime(const char* barracks) {
    const Data effect = effectOf(barracks);
    // `off_time` is the factor that remains: 0.8 shows as "20.00%". If it is missing, the default
    // of 1 means no saving. Without a `soldier_id`, as when the barracks aren't built, the text is
    // "0%".
    return percent(effect.has("soldier_id") ? std::optional(1 - effect["off_time"].number(1)) : std::nullopt);
}

std::string getSoldierNumRate() {
    int fit = 0;
    // The wounded count in `sum` but not as fit, so they are taken off for each kind.
    for (const auto& [id, soldiers] : _GPHC<HBarracksCommand>()->getData().soldierData)
        fit += soldiers.sum - soldiers.hurt;
    // The limit holds for one type of soldier; at 1000 the total shown is 5000.
    return text::of(fit, "/", soldierTypes * gCityArmy->getPeopleLimitNum());
}

double getResStorageLimite(const char* code) {
    const Data effect = effectOf(building::warehouse);
    // Without a warehouse the basic limit of the resource applies, or 0 if it has none.
    if (!effect) return building::getResLimiteNumByType(code).value_or(0);
    // The table writes the codes in lower case: "G" is looked up as "store_limit_g".
    return effect[text::of("store_limit_", char(std::tolower(*code)))].number();
}

std::string getTechologyData(const std::string& id) {
    const int level = TechnologyMgr::shownLevel(id);
    // Level 0 counts as not studied and gives "0%" without asking for a rate.
    return percent(level != 0 ? std::optional(technologies::getRateByLvUp(id, level)) : std::nullopt);
}

Lines army() {
    Lines lines{{_T("LI_tips25"), number(effectOf(building::hospital)["contain_ws_num"])}};
    // The pairs give the order of the lines, which isn't that of the soldier numbers: the third
    // type comes before the second.
    for (const auto& [soldier, barracks] : {std::pair{1, "B7"}, {3, "B9"}, {2, "B8"}, {4, "B10"}})
        lines.push_back({_T("LI_tips9", armsName(soldier)), getSoldierTrainOffTime(barracks)});

    // Fetched once for the twenty lookups below.
    const CityArmy::Trainables trainable = gCityArmy->getCanTrainSoldier();
    for (int tier = 1; tier <= soldierTiers; ++tier)
        for (const int type : {1, 5, 2, 3, 4}) {
            // Soldiers are numbered through the tiers, five to each: type 3 of tier 2 is 1 * 5 + 3
            // = 8, thus "S8".
            const int soldier = (tier - 1) * soldierTypes + type;
            const std::string id = text::of("S", soldier);
            // A soldier that can't be trained yet has no entry and is shown with level 0 before
            // the slash.
            const int level = trainable.contains(id) ? trainable.at(id).lv : 0;
            lines.push_back({_T("LI_tips13", armsName(soldier), tier),
                             text::of(level, "/", soldier::getNeedItemFast(id))});
        }
    return lines;
}

Lines production(const Data& city_res) {
    Lines lines;
    for (const char* code : resources)
        lines.push_back({_T(text::of("castle_production_", code)), number(city_res[code]["p_speed"])});
    // A second loop, so that all speeds stand together before the limits.
    for (const char* code : resources)
        lines.push_back({_T("LI_tips14", _T(text::of("word_", code))), text::of(getResStorageLimite(code))});
    return lines;
}

Lines technology() {
    const auto studied = [](const std::string& id) {
        return Line{_T("insitute_name_" + id), getTechologyData(id)};
    };
    // A line for which there is no technology to ask: the empty share always reads "0%".
    const auto withoutTechnology = [](const char* label, const char* name) {
        return Line{_T(label, _T(name)), percent({})};
    };
    // The order is that of the screen: the technologies of one kind of effect stand together,
    // which is why their numbers go in steps of three.
    return {studied("TC1"),
            studied("TC4"),
            studied("TC7"),
            withoutTechnology("LI_tips24", "item_name_R"),
            withoutTechnology("LI_tips24", "item_name_I"),
            studied("TC2"),
            studied("TC5"),
            studied("TC8"),
            withoutTechnology("LI_tips28", "item_name_R"),
            withoutTechnology("LI_tips28", "item_name_I"),
            studied("TC3"),
            studied("TC6"),
            studied("TC9"),
            withoutTechnology("LI_tips15", "arms_name_S4")};
}

/// The islands go by the resources that they yield.
Lines territory(const Data& islands) {
    Lines lines;
    for (const auto& [key, island] : islands.entries()) {
        // For an unknown key trygetData hands the key back, which the next line uses as its test.
        // The resource's own code is then shown instead of a name.
        const std::string word = "word_" + key, translated = gLanguage->trygetData(word);
        const std::string& name = translated == word ? key : translated;
        lines.push_back({_T("lord_territory_produce", name), number(island["produce"])});
        lines.push_back({_T("lord_territory_num", name), number(island["num"])});
    }
    return lines;
}

Lines guild(const Data& group) {
    // These shares go through number(), so percent always gets a value, and a share of 0 reads
    // "0.00%" here.
    return {{_T("LI_tips23"), number(group["can_help_time"])},
            {_T("LI_tips16"), number(group["help_time"]) + "s"},
            {_T("LI_tips17"), number(group["add_member_num"])},
            {_T("LI_tips18"), percent(group["build_rate"].number())},
            {_T("LI_tips19", armsName(1)), percent(group["s_type1"].number())},
            {_T("LI_tips19", armsName(3)), percent(group["s_type3"].number())}};
}

Lines defence() {
    // Looked up once and used for all five lines; without a wall it is empty.
    const Data effect = effectOf(building::wall);
    Lines lines{{_T("LI_tips20"), percent(effect["hp"].asNumber())}};
    for (const char* attribute : {"atk_p", "atk_m", "def_p", "def_m"})
        lines.push_back(
            {_T("LI_tips21", _T(text::of("word_", attribute))), percent(effect[attribute].asNumber())});
    return lines;
}

}  // namespace

std::vector<Line> ofLord(const Data& statistics) {
    const Data base = statistics["base"];
    // Fights are counted as the sum of both results. 14 won and 3 lost make 17, and a rate of
    // "82.35%".
    const double won = base["win"].number(), lost = base["lose"].number(), fought = won + lost;
    return {{_T("LI_tips2"), text::of(base["achievement"].whole(), "/", achievement::getSumOfAchievement())},
            {_T("word_fightingF"), text::of(gLordMgr->getLordSword())},
            {_T("LI_tips3"), text::of(gHeroMgr->store.had().size())},
            {_T("LI_tips4"), getSoldierNumRate()},
            {_T("LI_tips5"), text::of(fought)},
            {_T("LI_tips6"), text::of(won)},
            {_T("LI_tips7"), text::of(lost)},
            {_T("LI_tips8"), percent(fought > 0 ? std::optional(won / fought) : std::nullopt)}};
}

std::vector<Group> ofCity(const Data& statistics) {
    // The view shows the groups in this order. Each title is a language key, while the lines in it
    // carry texts that are already translated.
    return {{"LI_tips10", army()},
            {"LI_tips11", production(statistics["city_res"])},
            {"LI_tips12", technology()},
            {"word_territory", territory(statistics["island"])},
            {"guild_SK3", guild(statistics["group"])},
            {"LI_tips26", defence()}};
}

}  // namespace lordFigures
