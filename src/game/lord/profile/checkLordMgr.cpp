/*
 * Asks the server for a lord's profile and works out what his mounts give. getInfo() sends
 * GET_INFO, whose read() turns the answer into a LordProfile by way of the field lists at the top.
 * bonusOf() needs no request: it adds up table rows for a mount record that the caller already
 * has.
 */
#include "game/lord/profile/checkLordMgr.h"

#include "core/tables/ServerRecord.h"
#include "game/lord/mount/MountTable.h"
#include "net/http/GrantedRequest.h"

#include <algorithm>
#include <tuple>

template <>
Fields<ProfileLord> fieldsOf() {
    using Lord = ProfileLord;
    return {{"name", &Lord::name, required},
            {"lv", &Lord::lv, required},
            {"sword", &Lord::sword, required},
            {"uid", &Lord::uid},
            {"uidk", &Lord::uidk},
            {"gid", &Lord::gid},
            {"k", &Lord::k},
            {"x", &Lord::x},
            {"y", &Lord::y},
            {"kingdom_title", &Lord::kingdom_title},
            {"fashion", &Lord::fashion},
            {"weapon", &Lord::weapon},
            {"wing", &Lord::wing},
            {"stat", &Lord::stat},
            {"title", &Lord::title}};
}

template <>
Fields<ProfileHero> fieldsOf() {
    using Hero = ProfileHero;
    // The id is missing here because it is the key of the hero's entry, not a field in it;
    // GET_INFO::read() fills it in.
    return {{"lv", &Hero::lv},         {"sword", &Hero::sword},    {"quality", &Hero::quality},
            {"star", &Hero::star},     {"mi_lv", &Hero::mi_lv},    {"propertys", &Hero::propertys},
            {"skills", &Hero::skills}, {"skill_m", &Hero::skill_m}};
}

template <>
Fields<ProfileMount> fieldsOf() {
    return {{"on_id", &ProfileMount::on_id},
            {"grade", &ProfileMount::grade},
            {"special", &ProfileMount::special},
            {"add_propertys", &ProfileMount::add_propertys}};
}

namespace {

/// A shorter record stands for no mount.
constexpr std::size_t leastMountFields = 4;

struct GET_INFO {
    static constexpr auto action = "UserAction.view";
    std::string key;
    // The key is sent under this one name, whether it is a uid or a uidk.
    Data fields() const { return Data::map({{"fidk", key}}); }

    using Answer = LordProfile;
    // A hero whose entry can't be read is left out, and the others still count.
    static Answer read(const Data& info) {
        LordProfile profile{.lord = readServerRecord<ProfileLord>(info["lord_data"])};
        for (const auto& [id, record] : info["hero_data"].entries())
            if (const auto hero = readServerEntry<ProfileHero>(record))
                profile.heroes.emplace_back(*hero).id = id;
        // The tuple is compared from left to right, so level 60 with power 500 comes before level
        // 59 with power 900. Heroes equal in all three keep the order in which they were read.
        std::ranges::stable_sort(profile.heroes, std::greater(), [](const ProfileHero& hero) {
            return std::tuple(hero.lv, hero.sword, hero.quality);
        });
        // With fewer fields the mount stays empty, and checkLordView then makes no tab for it.
        if (info["ride_data"].size() >= leastMountFields)
            profile.mount = readServerRecord<ProfileMount>(info["ride_data"]);
        return profile;
    }
};

/// 0 for a name that is none of the four.
double valueOf(const LordBonus& bonus, std::string_view attribute) {
    // Pairs each name with a pointer to its member, so that an attribute known only as text can be
    // read from the struct.
    static constexpr std::pair<std::string_view, double LordBonus::*> fields[] = {
        {"t_attack", &LordBonus::t_attack},
        {"t_wisdom", &LordBonus::t_wisdom},
        {"t_def", &LordBonus::t_def},
        {"t_hp", &LordBonus::t_hp}};
    for (const auto& [name, field] : fields)
        if (name == attribute) return bonus.*field;
    return 0;
}

}  // namespace

void checkLordMgr::getInfo(const Scope& owner, const std::string& key,
                           std::function<void(const LordProfile&)> answered) {
    requestGranted(owner, GET_INFO{key}, std::move(answered));
}

// For example, with 30 from training, two normal mounts that give 100 and 150, and a special one
// that gives 40 by itself and 10 for its star, `base` is 250 and `added` is 80.
checkLordMgr::MountBonus checkLordMgr::bonusOf(const ProfileMount& mounts, std::string_view attribute,
                                               double trained) {
    MountBonus bonus{.added = trained};
    for (const mount::NormalMount& reached : mount::getUnlockNormalMountByLv(mounts.grade))
        bonus.base += valueOf(*reached.row, attribute);
    // The record holds the star plus 1, so one is taken off before the lookup: a stored 3 means
    // star 2.
    for (const auto& [id, level] : mounts.special)
        bonus.added +=
            valueOf(specialMounts[id], attribute) + valueOf(mount::getAttrByIdLv(id, level - 1), attribute);
    return bonus;
}
