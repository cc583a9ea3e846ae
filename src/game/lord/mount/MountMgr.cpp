#include "game/lord/mount/MountMgr.h"

#include "base/Log.h"
#include "core/messages/GlobalEvent.h"
#include "core/messages/PlotEvents.h"
#include "core/messages/Questions.h"
#include "game/items/UserItemMgr.h"
#include "game/lord/UserLordMgr.h"
#include "game/lord/fashion/HLordFashionCommand.h"
#include "game/lord/mount/MountTable.h"
#include "game/lord/mount/RideTable.h"
#include "game/lord/mount/Riding.h"
#include "net/ProxyManager.h"
#include "net/http/GameNetwork.h"
#include "net/http/GrantedRequest.h"
#include "ui/sound/MusicManager.h"

#include <algorithm>

namespace {

constexpr const char* attributes[] = {"t_attack", "t_wisdom", "t_def", "t_hp"};
constexpr const char* riseSound = "mount_up.mp3";

struct View_Rides {
    static constexpr auto action = "RideAction.view";
    using Answer = MountInfo;
    /// Leaves out what the tables lack.
    static Answer read(const Data& info) {
        MountInfo mounts;
        mounts.grade =
            std::clamp(int(info["gr_d"].whole(1)), 1, std::max(1, int(mount::getAllNormalMount().size())));
        mounts.bl_n = info["bl_n"].number();
        for (const auto& [id, value] : info["sp_"].entries())
            if (specialMounts.find(id))
                mounts.special[id] = std::clamp(int(value.whole(1)), 1, MountMgr::topStarValue);
            else
                log::warn("the server names an unknown mount: ", id);
        if (const std::string on = info["on"].text(); mounts.isOwned(on)) mounts.on_id = on;
        for (const char* attribute : attributes)
            mounts.add_propertys.emplace_back(attribute, info["add_"][attribute].number());
        return mounts;
    }
};

struct Train_Ride {
    static constexpr auto action = "RideAction.train";
    int type = 0;
    Data fields() const { return Data::map({{"type", type}}); }
    using Answer = Data;
};

/// What the answers to the other orders tell.
struct RideGain {
    int gr_d = 0, star = 0;
    double bl_n = 0;
    std::optional<std::int64_t> sword;
};

struct Advance_Ride {
    static constexpr auto action = "RideAction.inhance";
    using Answer = RideGain;
};
struct Exchange_Ride {
    static constexpr auto action = "RideAction.exchange";
    std::string mount_id;
    Data fields() const { return Data::map({{"mount_id", mount_id}}); }
    using Answer = RideGain;
};
struct Raise_Ride {
    static constexpr auto action = "RideAction.specialStar";
    std::string rideID;
    Data fields() const { return Data::map({{"rideID", rideID}}); }
    using Answer = RideGain;
};

/// A normal mount goes by its grade, and no mount at all is a rest.
struct Choose_Ride {
    static constexpr auto action = "RideAction.mounts";
    std::string mount_id;
    Data fields() const {
        constexpr int rest = 3;
        if (mount_id.empty()) return Data::map({{"type", rest}});
        if (const auto grade = mount::getNormalMountLvMountId(mount_id))
            return Data::map({{"type", RideRow::Normal}, {"grade", *grade}});
        return Data::map({{"type", RideRow::Special}, {"mount_id", mount_id}});
    }
    struct Answer {};
};

bool canPay(const std::optional<mount::Price>& price) {
    return price && riding::canPay({price->first, price->second});
}

/// The server takes what an order costs without telling the new counts.
void takeFromBag(const std::optional<mount::Price>& price, double times = 1) {
    if (price) gItemMgr->removeItem(price->first, price->second * times);
}

}  // namespace

template <>
Fields<RideGain> fieldsOf() {
    return {{"gr_d", &RideGain::gr_d},
            {"star", &RideGain::star},
            {"bl_n", &RideGain::bl_n},
            {"sword", &RideGain::sword}};
}

bool MountInfo::isOwned(const std::string& mount_id) const {
    const auto lv = mount::getNormalMountLvMountId(mount_id);
    return lv ? *lv <= grade : special.contains(mount_id);
}

int MountInfo::starValue(const std::string& mount_id) const {
    const auto found = special.find(mount_id);
    return found == special.end() ? 0 : found->second;
}

bool MountMgr::isOwned(const std::string& mount_id) const {
    const auto& newer = _GPHC<HLordFashionCommand>()->getLordMount();
    return (mountInfo_ && mountInfo_->isOwned(mount_id)) || (newer && newer->special.has(mount_id));
}

void MountMgr::openMountView() {
    if (mountInfo_ || isAsked_) return;
    isAsked_ = true;
    gNetwork->request(scope(), View_Rides{},
                      [this](const Reply<View_Rides>& reply) {
                          isAsked_ = false;
                          if (!reply) return;
                          mountInfo_ = reply.answer;
                          if (!mountInfo_->on_id.empty()) gLordMgr->setLordMount(mountInfo_->on_id);
                          gQuestions->answer<CanMount>(
                              scope(), [this](const CanMount& asked) { return can(asked.step); });
                          changed();
                      },
                      {.hearsFailure = true});
}

// --- Orders

void MountMgr::trainMount(Training type) {
    gNetwork->request(scope(), Train_Ride{type}, [this](const Reply<Train_Ride>& reply) {
        if (!reply) return;
        const Data& gain = reply.answer;
        gMusic->playEffect(riseSound);
        mountInfo_->bl_n += gain["bl_n"].number();
        for (auto& [attribute, trained] : mountInfo_->add_propertys) trained += gain[attribute].number();
        takeFromBag(mount::getNormalMountIntensify(mountInfo_->grade), gain["real_times"].number(1));
        gLordMgr->setLordSword(gain["sword"].asWhole());
        changed();
        risen(Rise{RideRow::Normal, int(gain["crit"].whole())});
    });
}

void MountMgr::inhanceMount() {
    requestGranted(scope(), Advance_Ride{}, [this](const auto& answer) {
        gMusic->playEffect(riseSound);
        takeFromBag(mount::getNormalMountAdvance(mountInfo_->grade));
        mountInfo_->grade = answer.gr_d;
        mountInfo_->bl_n = answer.bl_n;
        setOnMount(mount::getNormalMountIdByLv(mountInfo_->grade));
        gLordMgr->setLordSword(answer.sword);
        changed();
        chosen(mountInfo_->on_id);
        risen(Rise{RideRow::Normal});
    });
}

void MountMgr::exchangeMount(const std::string& mount_id) {
    gNetwork->request(scope(), Exchange_Ride{mount_id}, [this](const Reply<Exchange_Ride>& reply) {
        if (!reply) return;
        const std::string& id = reply.asked.mount_id;
        takeFromBag(mount::getSpecialMountExchangeById(id));
        mountInfo_->special[id] = 1;
        setOnMount(id);
        gLordMgr->setLordSword(reply.answer.sword);
        changed();
        chosen(id);
    });
}

void MountMgr::rideMount(const std::string& mount_id) {
    gNetwork->request(scope(), Choose_Ride{mount_id}, [this](const Reply<Choose_Ride>& reply) {
        if (!reply) return;
        setOnMount(reply.asked.mount_id);
        changed();
    });
}

void MountMgr::rest() { rideMount({}); }

void MountMgr::riseStarMount(const std::string& mount_id) {
    requestGranted(scope(), Raise_Ride{mount_id}, [this, id = mount_id](const auto& answer) {
        gMusic->playEffect(riseSound);
        takeFromBag(mount::getRisingStarConsume(id, mountInfo_->starValue(id)));
        mountInfo_->special[id] = answer.star + 1;
        setOnMount(id);
        gLordMgr->setLordSword(answer.sword);
        changed();
        chosen(id);
        risen(Rise{RideRow::Special});
    });
}

/// The hint that leads to the first ride is over once the lord rides the only mount that he has.
void MountMgr::setOnMount(const std::string& mount_id) {
    mountInfo_->on_id = mount_id;
    gLordMgr->setLordMount(mount_id);
    const bool hasOne =
        mount::getUnlockNormalMountByLv(mountInfo_->grade).size() + mountInfo_->special.size() <= 1;
    gEvent->dispatchTaskEvent(LordMountChange{.bFstGuideRideEnd = hasOne && !mount_id.empty()});
}

// --- What could be done

bool MountMgr::can(CanMount::Step step) const {
    if (!mountInfo_) return false;
    switch (step) {
        case CanMount::Train:
            return canTrain();
        case CanMount::Advance:
            return canAdvance();
        case CanMount::Exchange:
            return canExchange();
        case CanMount::Breach:
            return canBreach();
    }
    return false;
}

bool MountMgr::canTrain() const {
    const int lv = mountInfo_->grade;
    return mountInfo_->bl_n < mount::getNormalMountExpNeed(lv) && canPay(mount::getNormalMountIntensify(lv));
}

bool MountMgr::canAdvance() const {
    const int lv = mountInfo_->grade;
    return !mount::getNormalMountNextLvMountIdByLv(lv).empty() &&
           mountInfo_->bl_n >= mount::getNormalMountExpNeed(lv) &&
           gLordMgr->getLordLv() >= mount::getNormalMountLordLvNeed(lv + 1) &&
           canPay(mount::getNormalMountAdvance(lv));
}

bool MountMgr::canExchange() const {
    return std::ranges::any_of(mount::getAllSpecialMount(), [this](const SpecialMountRow* row) {
        return !mountInfo_->isOwned(row->mount_id) &&
               row->unlock_need_prosperity <= gLordMgr->getServerLv() &&
               canPay(mount::getSpecialMountExchangeById(row->mount_id));
    });
}

bool MountMgr::canBreach() const {
    return std::ranges::any_of(mountInfo_->special, [](const auto& owned) {
        return canPay(mount::getRisingStarConsume(owned.first, owned.second));
    });
}
