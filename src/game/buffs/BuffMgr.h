#pragma once

#include "base/Data.h"
#include "core/Services.h"
#include "core/player/BuffUpdates.h"
#include "game/city/CityRecords.h"

#include <map>
#include <string>

/// What makes the player faster, stronger and safer, by ids such as "10_spd_build". Values are shares: with
/// 0.1 a time is divided by 1.1, and a rate is a tenth higher.
class BuffMgr {
public:
    // --- For good, until another one takes its place
    void setCommonBuff(const CommonBuffDataStruct& buff) { commonBuff_[buff.buff_id] = buff; }
    void addCommonBuff(const CommonBuffDataStruct& buff);
    void removeCommonBuff(const std::string& id) { commonBuff_.erase(id); }
    bool checkHaveBuff(const std::string& id) const { return lasting(id) > 0; }

    // --- For some time: lists of {"add", "endTime"}, in the place of all that were there
    void setTimeBuff(const Data& buffs);
    void setTimeShieldBuff(const Data& shields) { shields_ = shields; }
    /// Nobody may attack a player who has begun lately.
    bool checkNewPlayerShield() const;

    /// All that counts now.
    double getCommonBuffById(const std::string& id) const;
    /// What the server tells with an answer, and first with those of the login. Producers that make more or
    /// less by it show that in the city's record, which is asked for then.
    void take(const UpdateBuffs& told);

    /// Only what is for good.
    enum class Speed { Build = 1, Research = 2, Train = 3 };
    double getTimeBuff(Speed speed) const;

private:
    double lasting(const std::string& id) const;
    double production() const;  ///< whatever changes what producers make, added up

    std::map<std::string, CommonBuffDataStruct> commonBuff_;
    std::map<std::string, TimeBuffDataStruct> timeBuff_;
    Data shields_;
    bool isTold_ = false;  ///< the login has brought them
};

inline constexpr Service<BuffMgr> gBuffMgr;
