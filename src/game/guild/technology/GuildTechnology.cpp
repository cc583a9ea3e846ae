/*
 * Keeps the player's view of the guild's technologies: the store, the donations, the rankings and
 * the effects of upgrades. Requests write their answers into store_, tech_ or ranks_, and
 * listeners of changed then read them again. An upgrade goes further: its answer starts a timer,
 * whose end hands the level's effect to addTechEffect(), and from there it reaches city buildings
 * or the member limit. store_ and tech_ stay empty until their first load, so code that updates
 * them tests them first.
 */
#include "game/guild/technology/GuildTechnology.h"

#include "core/Timer.h"
#include "game/city/BuildingTable.h"
#include "game/city/CityMessages.h"
#include "game/city/CityMgr.h"
#include "game/guild/GuildTables.h"
#include "game/guild/technology/GuildTechnologyTables.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr const char* upgradeTimer = "TECH_EFFECT_TIMER";

/// What a technology's effect does, by its type. The others only keep their value.
enum EffectType { Wood = 1, Food = 2, Gold = 3, Iron = 5, Stone = 6, HeroExp = 39, Members = 47 };
// These types work on buildings, found by build id. HeroExp and Members have targets of their own
// in addTechEffect().
const std::map<int, const char*> producers{
    {Wood, "B3"}, {Food, "B6"}, {Gold, "B11"}, {Iron, "B5"}, {Stone, "B4"}};

// Writes the value to effect.tech.p_speed_union of each building with this id whose level has a
// p_target. It sets and doesn't add, so a second run with the same value changes nothing;
// applyEffects() relies on that.
void speedUp(const char* build_id, double value) {
    for (Building* producer : gCityMgr->buildings.getAllBuildingsByBuildId(build_id)) {
        if (!building::getEffect(build_id, producer->build_lv())["p_target"]) continue;
        // Both maps have to exist before the value can go in. One that is there already keeps its
        // other entries.
        if (!producer->effect.isContainer()) producer->effect = Data::map();
        if (!producer->effect["tech"].isContainer()) producer->effect.set("tech", Data::map());
        producer->effect["tech"].set("p_speed_union", value);
    }
}

/// Sends the action; a refusal is shown only where it says so.
template <class Action>
void request(const Scope& owner, Action action, std::function<void(const typename Action::Answer&)> take,
             std::function<void()> done, OnRefusal refusal = OnRefusal::Show) {
    requestOfGuild<Action>(
        owner, std::move(action),
        [take = std::move(take), done = std::move(done)](const Reply<Action>& reply) {
            // State first, then done, so that the caller's code already sees the new record.
            take(reply.answer);
            if (done) done();
        },
        refusal);
}

}  // namespace

GuildTechnology::GuildTechnology() {
    // addTechEffect() reaches only the buildings of that moment, so the kept effects are written
    // again whenever this signal comes.
    gCityMgr->built.connect(scope_, [this] { applyEffects(); });
    _GPHC<HGuildCommand>()->left.connect(scope_, [this] { forget(); });
}

/// The effects of finished upgrades last for the session all the same.
void GuildTechnology::forget() {
    store_.reset();
    tech_.reset();
    ranks_.clear();
    // Left running, the timer would later add the effect of an upgrade in the guild that the
    // player has left.
    gTimer->stop(upgradeTimer);
    changed();
}

// --- The store for honour

void GuildTechnology::getGroupStore(std::function<void()> done) {
    const auto take = [this](const GuildStoreRecord& store) {
        store_ = store;
        changed();
    };
    request<Group_Store>(scope_, {}, take, std::move(done), OnRefusal::Ignore);
}
void GuildTechnology::refreshShop(std::function<void()> done) {
    const auto take = [this](const GuildStoreRecord& store) {
        // Without a loaded store there is nothing to update and the answer is dropped, but done
        // still runs.
        if (!store_) return;
        store_->honor_num = store.honor_num;
        store_->r_need_honor = store.r_need_honor;
        store_->rand_type = store.rand_type;
        changed();
    };
    request<Refresh_Store>(scope_, {}, take, std::move(done));
}
void GuildTechnology::BuyItem(const std::string& itemid, int buy_num,
                              GuildAnswered<Buy_Guild_Item> done) const {
    requestOfGuild<Buy_Guild_Item>(scope_, {itemid, buy_num}, std::move(done), OnRefusal::Show);
}

// --- Donations

void GuildTechnology::getTechView(std::function<void()> done) {
    const auto take = [this](const GuildTechView& tech) {
        tech_ = tech;
        changed();
    };
    request<Tech_View>(scope_, {}, take, std::move(done), OnRefusal::Ignore);
}

void GuildTechnology::donate(const std::string& tech_id, int type, std::function<void()> done) {
    // Captures done itself instead of handing it to request(), because it may run only after a
    // gift that went through. When the player has to wait, the answer has no need_item: cool_cd
    // becomes 1, changed fires and done isn't called.
    const auto take = [this, done = std::move(done)](const To_Donate::Answer& given) {
        if (!given.need_item) {
            if (tech_) tech_->cool_cd = 1;
            return changed();
        }
        if (tech_) {
            tech_->honor = given.honor;
            tech_->score = given.score;
            tech_->group_score = given.group_score;
            tech_->cool_time = given.cool_time;
            tech_->need_item.set(given.tech_id, given.need_item);
            if (GuildTech* tech = tech_->find(given.tech_id)) tech->exp = given.tech_exp;
            // The store keeps its own copy of the honour, which has to move along with the one in
            // tech_.
            if (store_) store_->honor_num = given.honor;
        }
        changed();
        if (done) done();
    };
    request<To_Donate>(scope_, {tech_id, type}, take, {});
}

void GuildTechnology::cancelDonateTime(std::function<void()> done) {
    const auto take = [this](const auto&) {
        if (tech_) tech_->cool_cd = 0, tech_->cool_time = 0;
        changed();
    };
    request<Cancel_Donate_Time>(scope_, {}, take, std::move(done));
}

void GuildTechnology::getDonateRank(GuildDonateRank::Type type, std::function<void()> done) {
    // A stored ranking stays until forget(), so a later call for the same type sends nothing and
    // doesn't run done. Callers should look at donateRank() first.
    if (ranks_.contains(type)) return;
    // Unlike the other answers kept here, this one doesn't fire changed; the caller learns of it
    // through done.
    const auto take = [this, type](const std::vector<GuildDonor>& donors) { ranks_[type] = donors; };
    request<GuildDonateRank>(scope_, {type}, take, std::move(done), OnRefusal::Ignore);
}
// Null means that no answer is stored yet, while an empty vector is an answer without donors. The
// pointer leads into ranks_, so don't keep it beyond forget().
const std::vector<GuildDonor>* GuildTechnology::donateRank(GuildDonateRank::Type type) const {
    const auto rank = ranks_.find(type);
    return rank == ranks_.end() ? nullptr : &rank->second;
}
void GuildTechnology::getDonateRanking(int type, GuildAnswered<GuildDonateRanking> done) const {
    requestOfGuild<GuildDonateRanking>(scope_, {type}, std::move(done));
}

// --- Upgrades

void GuildTechnology::techUpgrade(const std::string& tech_id, std::function<void()> done) {
    const auto take = [this](const Tech_Upgrade::Answer& upgrade) {
        if (!tech_) return;
        tech_->up_cool_time = upgrade.up_cool_time;
        tech_->up_tech_id = upgrade.up_tech_id;
        tech_->need_item.set(upgrade.up_tech_id, upgrade.need_item);
        const GuildTech* tech = tech_->find(upgrade.up_tech_id);
        // The effect belongs to the level being reached: a technology at level 3 takes row 4. One
        // that isn't in tech_ counts as level 1 and takes row 2, and beyond the top the last row
        // serves.
        const auto& row = guildTechnology::getLastRow(upgrade.up_tech_id, (tech ? tech->lv : 1) + 1);
        // The effect is copied into the callback, which needs it long after this answer is gone. A
        // level without an effect still runs its timer, but adds nothing at the end.
        gTimer->start(upgradeTimer, {.count = upgrade.up_cool_time, .endsAtZero = true}, scope_,
                      [this, effect = row.effect](const Timer::Tick& tick) {
                          if (tick.counts <= 0 && effect) addTechEffect(effect->type, effect->number);
                      });
        changed();
    };
    request<Tech_Upgrade>(scope_, {tech_id}, take, std::move(done));
}

void GuildTechnology::addTechEffect(int type, double value) {
    // The new value replaces the old one of this type, so the table's number has to be the whole
    // bonus of the level and not the step from the level before.
    effects_[type] = value;
    if (type == HeroExp) gCityMgr->setBuildingExtra(building::altar, "add_exp_speed_union", value);
    if (type == Members)
        _GPHC<HGuildCommand>()->setMaxNumber(guildRules::getBaseSum() + static_cast<int>(value));
    applyEffects();
}

/// A new record of the city knows nothing of them.
void GuildTechnology::applyEffects() const {
    for (const auto& [type, build_id] : producers)
        if (const auto effect = effects_.find(type); effect != effects_.end())
            speedUp(build_id, effect->second);
}

double GuildTechnology::techEffect(int type) const {
    const auto effect = effects_.find(type);
    return effect == effects_.end() ? 0 : effect->second;
}

int GuildTechnology::getTechValue() const {
    constexpr double expPerPoint = 10000;
    if (!tech_) return 0;
    double sum = 0;
    // Each technology counts the experience of its finished levels plus what it has within the
    // present one. With 18000 below and 5000 within, the sum is 23000, which gives 2 points; the
    // rest is cut off only once, after all are added.
    for (const auto* science : {&tech_->baseScience, &tech_->battleScience, &tech_->advanceScience})
        for (const GuildTech& tech : *science)
            sum += tech.exp + guildTechnology::getCurLvSumExp(tech.id, tech.lv);
    return static_cast<int>(std::floor(sum / expPerPoint));
}
GuildTechnology::Match GuildTechnology::bolTechValueMatch(int value, int need) const {
    // The caller's value may be ahead of tech_, which can be empty, so the higher one counts. A
    // value of 3 with 5 worked out here and a need of 4 gives {true, 5}.
    const int reached = std::max(value, getTechValue());
    return {need <= reached, reached};
}
