#pragma once

#include "game/lord/LordRecords.h"
#include "net/http/HCommandBase.h"

#include <optional>
#include <string>

/// Name and state of the player's lord, and who holds him. Nobody asks the server for them here: they come
/// with other things.
class HLordCommand : public HCommandBase {
public:
    /// Bound: `refershUIIndex` counts the prison records, `removeJailUI` is true when there is none any more.
    HLordCommand();

    const std::string& getLordName() const { return lordName_; }
    void setLordName(const std::string& name);
    const std::string& getLordNickName() const { return nickName_; }
    void setLordNickName(const std::string& name);
    int getLordLv() const { return lordLv_; }
    void setLordLv(int lv);
    LordState getLordState() const { return lordState_; }
    void setLordState(LordState state);
    const std::optional<LordJailDataStruct>& getJailData() const { return jailData_; }
    void setJailData(const Data& record);
    /// He lives, and nobody holds him.
    void freeLord();

    /// All of it, from the lord's record.
    void takeLord(const Data& lord);

private:
    std::string lordName_, nickName_;
    int lordLv_ = 1;
    LordState lordState_{};
    std::optional<LordJailDataStruct> jailData_;
};
