/*
 * Keeps the player's lasting and passing boosts in two maps, with the shields beside them, and
 * adds them up on request. What the server tells arrives in take(). Passing entries that have
 * ended stay stored and are left out at each reading, so the sums change with the clock alone.
 */
#include "game/buffs/BuffMgr.h"

#include "core/ServerClock.h"
#include "core/messages/Questions.h"
#include "core/player/SessionStart.h"
#include "game/general/HManagerCommand.h"
#include "net/ProxyManager.h"

#include <utility>

namespace {

bool runs(const Data& entry) { return entry["endTime"].number() > getServerTime(); }

const SessionStart start("buffs", {[](const Scope& session) {
                             gQuestions->obey<UpdateBuffs>(
                                 session, [](const UpdateBuffs& told) { gBuffMgr->take(told); });
                         }});

}  // namespace

void BuffMgr::take(const UpdateBuffs& told) {
    // Has to be read before the boosts below are replaced, or there would be nothing to compare
    // with.
    const double before = production();
    for (const auto& [id, share] : told.lasting.entries()) setCommonBuff({id, share.number()});
    if (told.passing) setTimeBuff(told.passing);
    // The first call finds isTold_ false and only fills the maps. Later ones ask for the city's
    // record if production has changed.
    const bool isLogin = !std::exchange(isTold_, true);
    if (!isLogin && production() != before) _GPHP<HManagerProxy>()->combieGetMainCity();
}

double BuffMgr::production() const {
    double sum = 0;
    for (const char* id :
         {"20_p_speed", "20_h_limit", "10_G_yield", "10_I_yield", "10_R_yield", "10_S_yield", "10_W_yield"})
        sum += getCommonBuffById(id);
    return sum;
}

void BuffMgr::addCommonBuff(const CommonBuffDataStruct& buff) {
    // An id already present is left untouched here and raised below: 0.1 and then 0.05 make 0.15.
    const auto [known, isNew] = commonBuff_.try_emplace(buff.buff_id, buff);
    if (!isNew) known->second.value += buff.value;
}

void BuffMgr::setTimeBuff(const Data& buffs) {
    timeBuff_.clear();
    for (const auto& [id, entries] : buffs.entries()) timeBuff_[id] = {id, entries};
}

bool BuffMgr::checkNewPlayerShield() const {
    constexpr int forBeginners = 2;
    for (const Data& shield : shields_.values())
        if (shield["add"].whole() == forBeginners && runs(shield)) return true;
    return false;
}

double BuffMgr::lasting(const std::string& id) const {
    const auto found = commonBuff_.find(id);
    return found == commonBuff_.end() ? 0 : found->second.value;
}

double BuffMgr::getCommonBuffById(const std::string& id) const {
    double value = lasting(id);
    if (const auto found = timeBuff_.find(id); found != timeBuff_.end())
        for (const Data& entry : found->second.buff_array.values())
            if (runs(entry)) value += entry["add"].number();
    return value;
}

double BuffMgr::getTimeBuff(Speed speed) const {
    static constexpr const char* ids[] = {"10_spd_build", "10_spd_technology", "10_spd_train"};
    // Speed starts at 1 and the array at 0, so Research, which is 2, reads ids[1]. The ids must
    // keep the order of the enum.
    return lasting(ids[static_cast<int>(speed) - 1]);
}
