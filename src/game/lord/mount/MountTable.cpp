/*
 * Maps the columns of the mount tables to their rows and answers lookups on the levels of the
 * normal mount, the special mounts and the stars. Lookups of a normal level pass through
 * `normalAt` or `getAllNormalMount`, and both drop levels that are switched off. Whether a special
 * mount is on offer is decided in `isOffered`, from its switch, its sale time and what `gMountMgr`
 * says is owned. Prices of special mounts and star bonuses skip that check, so they can be read
 * for a mount that is not on offer.
 */
#include "game/lord/mount/MountTable.h"

#include "core/messages/Questions.h"
#include "core/player/SessionStart.h"
#include "game/lord/LordMessages.h"
#include "game/lord/SaleTime.h"
#include "game/lord/mount/MountMgr.h"

#include <algorithm>
#include <map>

template <>
Fields<NormalMountRow> fieldsOf() {
    return {
        {"mount_id", &NormalMountRow::mount_id, required},
        {"next_id", &NormalMountRow::next_id},
        {"if_mb_on", &NormalMountRow::if_mb_on, required},
        {"exp_need", &NormalMountRow::exp_need, required},
        {"unlock_need_lordlv", &NormalMountRow::unlock_need_lordlv, required},
        {"advance", &NormalMountRow::advance},
        {"intensify", &NormalMountRow::intensify},
        {"t_attack", &NormalMountRow::t_attack},
        {"t_wisdom", &NormalMountRow::t_wisdom},
        {"t_def", &NormalMountRow::t_def},
        {"t_hp", &NormalMountRow::t_hp},
    };
}
const ConfigTable<NormalMountRow> normalMounts{"lord_mount_normal"};

template <>
Fields<SpecialMountRow> fieldsOf() {
    return {
        {"mount_id", &SpecialMountRow::mount_id, required},
        {"if_mb_on", &SpecialMountRow::if_mb_on, required},
        {"unlock_need_prosperity", &SpecialMountRow::unlock_need_prosperity},
        {"exchange", &SpecialMountRow::exchange, required},
        {"start_time", &SpecialMountRow::start_time},
        {"end_time", &SpecialMountRow::end_time},
        {"t_attack", &SpecialMountRow::t_attack},
        {"t_wisdom", &SpecialMountRow::t_wisdom},
        {"t_def", &SpecialMountRow::t_def},
        {"t_hp", &SpecialMountRow::t_hp},
    };
}
const EditionTable<SpecialMountRow> specialMounts{"lord_mount_special",
                                                  {{"Russia", "lord_mount_special_RU"}}};

namespace {

// Adds no fields; as a type of its own it gets its own `fieldsOf` below.
struct StarBonus : LordBonus {};
/// Both by the star.
struct MountStarsRow {
    std::map<int, Amounts<int>> rising_star_consume;
    std::map<int, StarBonus> rising_star_attribute;
};

}  // namespace

template <>
Fields<StarBonus> fieldsOf() {
    return {{"t_attack", &StarBonus::t_attack},
            {"t_wisdom", &StarBonus::t_wisdom},
            {"t_def", &StarBonus::t_def},
            {"t_hp", &StarBonus::t_hp}};
}
template <>
Fields<MountStarsRow> fieldsOf() {
    return {{"rising_star_consume", &MountStarsRow::rising_star_consume, required},
            {"rising_star_attribute", &MountStarsRow::rising_star_attribute, required}};
}

namespace mount {

namespace {

const ConfigTable<MountStarsRow> mountStars{"lord_mount_star"};
// Lookups return references to this row when they find nothing, so it has to live as long as the
// program.
const NormalMountRow noMount;

// A row that is switched off is swapped whole for `noMount`, so none of its ids, costs or bonuses
// get out.
const NormalMountRow& normalAt(int lv) { return normalMounts[lv].if_mb_on ? normalMounts[lv] : noMount; }
const NormalMountRow& normalOf(std::string_view id) {
    return normalAt(getNormalMountLvMountId(id).value_or(0));
}

// Only the first entry counts; further items in the list are ignored.
std::optional<Price> priceIn(const Amounts<int>& items) {
    return items.empty() ? std::nullopt : std::optional(items.front());
}

bool isOffered(const SpecialMountRow& row) {
    // The switch comes first and hides even an owned mount. After it, a mount without a sale time
    // is offered, and one whose sale is closed only counts if it is owned.
    if (!row.if_mb_on) return false;
    const auto sale = SaleTime::of(row);
    return !sale || sale->isOpen() || gMountMgr->isOwned(row.mount_id);
}

const SessionStart mounts("mounts", {[](const Scope& session) {
                              gQuestions->answer<MountOfFragment>(session, [](const MountOfFragment& asked) {
                                  return getSpecialMountExchangeByResId(asked.item);
                              });
                          }});

}  // namespace

// 1 is also the answer for an unknown id and for a special mount that is not on offer, so it does
// not prove a normal mount.
int getTypeById(std::string_view id) { return isOffered(specialMounts[id]) ? 2 : 1; }
bool checkMountOpen(std::string_view id) {
    return getNormalMountLvMountId(id) || isOffered(specialMounts[id]);
}

// --- Normal mounts

std::vector<NormalMount> getAllNormalMount() {
    std::vector<NormalMount> all;
    for (const auto& [level, row] : normalMounts)
        if (row.if_mb_on) all.push_back({int(text::toWhole(level).value_or(0)), &row});
    // `getFirstMount` and `getMaxMount` take the ends of this list, so it must be in order of
    // number. The keys are text, in which "10" would come before "2".
    std::ranges::sort(all, {}, &NormalMount::lv);
    return all;
}

std::vector<NormalMount> getUnlockNormalMountByLv(int lv) {
    auto reached = getAllNormalMount();
    // Gaps are fine: with levels 1, 2, 3 and 5 switched on, level 4 leaves 1 to 3, and
    // `getMaxMount(4)` gives the mount of level 3.
    std::erase_if(reached, [lv](const NormalMount& mount) { return mount.lv > lv; });
    return reached;
}

std::string getFirstMount() {
    const auto all = getAllNormalMount();
    return all.empty() ? "" : all.front().row->mount_id;
}

std::string getMaxMount(int lv) {
    const auto reached = getUnlockNormalMountByLv(lv);
    return reached.empty() ? "" : reached.back().row->mount_id;
}

std::optional<int> getNormalMountLvMountId(std::string_view id) {
    for (const auto& [lv, row] : getAllNormalMount())
        if (row->mount_id == id) return lv;
    return {};
}

std::string getNormalMountNextLvMountId(std::string_view id) { return normalOf(id).next_id; }
const LordBonus& getNormalMountAttrById(std::string_view id) { return normalOf(id); }
std::string getNormalMountIdByLv(int lv) { return normalAt(lv).mount_id; }
std::string getNormalMountNextLvMountIdByLv(int lv) { return normalAt(lv).next_id; }
int getNormalMountExpNeed(int lv) { return normalAt(lv).exp_need; }
int getNormalMountLordLvNeed(int lv) { return normalAt(lv).unlock_need_lordlv; }
std::optional<Price> getNormalMountAdvance(int lv) { return priceIn(normalAt(lv).advance); }
std::optional<Price> getNormalMountIntensify(int lv) { return priceIn(normalAt(lv).intensify); }

// --- Special mounts

std::vector<const SpecialMountRow*> getAllSpecialMount() {
    std::vector<const SpecialMountRow*> offered;
    for (const std::string& id : specialMounts.keys())
        if (isOffered(specialMounts[id])) offered.push_back(&specialMounts[id]);
    // Sorts by the number behind the underscore, 501 for "MT2_501". An id without a number there
    // yields an empty optional, which sorts before all numbers.
    std::ranges::sort(offered, {}, [](const SpecialMountRow* row) {
        return text::toWhole(row->mount_id.substr(row->mount_id.find('_') + 1));
    });
    return offered;
}

std::optional<Price> getSpecialMountExchangeById(std::string_view id) {
    return priceIn(specialMounts[id].exchange);
}

std::string getSpecialMountExchangeByResId(std::string_view item) {
    for (const std::string& id : specialMounts.keys())
        if (const auto price = getSpecialMountExchangeById(id); price && price->first == item) return id;
    return {};
}

const LordBonus& getAttrByIdLv(std::string_view id, int star) {
    const auto& bonuses = mountStars[id].rising_star_attribute;
    // The row of one star is taken alone, since it already includes the lower ones. A caller with
    // the server's value must subtract 1 first.
    if (bonuses.contains(star)) return bonuses.at(star);
    return noMount;
}

std::optional<Price> getRisingStarConsume(std::string_view id, int star) {
    const auto& prices = mountStars[id].rising_star_consume;
    // A star without an entry and a star with an empty list both come back as no price.
    return prices.contains(star) ? priceIn(prices.at(star)) : std::nullopt;
}

}  // namespace mount
