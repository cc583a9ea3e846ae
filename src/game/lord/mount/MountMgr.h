#pragma once

#include "base/Signal.h"
#include "game/lord/LordMessages.h"
#include "game/lord/profile/ProfileRecords.h"
#include "ui/scenes/MgrBase.h"

#include <optional>
#include <string>

/// The mounts as the older screen trains them. The training fills the blessing value, and then the normal
/// mount can advance to the next grade; special mounts gain stars.
struct MountInfo : ProfileMount {
    double bl_n = 0;  ///< the blessing value

    bool isOwned(const std::string& mount_id) const;
    /// What the server keeps of a special mount: its stars plus 1. 0 without the mount.
    int starValue(const std::string& mount_id) const;
};

/// Asks the server for the record at its first use. Until it is there, nobody is told what could be done.
class MountMgr : public MgrBase {
public:
    static constexpr int topStarValue = 6;

    /// Asks for the record unless it is there. `changed` follows the answer.
    void openMountView();
    const std::optional<MountInfo>& getModuleMsg() const { return mountInfo_; }
    /// Also when only the newer screen has asked so far: the server has one record of both.
    bool isOwned(const std::string& mount_id) const;

    enum Training { Once = 0, Rapid = 1 };
    void trainMount(Training type);
    void inhanceMount();
    void exchangeMount(const std::string& mount_id);
    void rideMount(const std::string& mount_id);
    void rest();
    void riseStarMount(const std::string& mount_id);

    bool can(CanMount::Step step) const;

    Signal<> changed;
    /// The server has given this mount, or raised it.
    Signal<const std::string&> chosen;
    struct Rise {
        int type = 0;  ///< of the mount, a `RideRow::Type`
        int crit = 0;  ///< how many of the trainings gave more
    };
    Signal<const Rise&> risen;

private:
    void setOnMount(const std::string& mount_id);
    bool canTrain() const;
    bool canAdvance() const;
    bool canExchange() const;
    bool canBreach() const;

    std::optional<MountInfo> mountInfo_;
    bool isAsked_ = false;
};

inline constexpr Module<MountMgr> gMountMgr;
