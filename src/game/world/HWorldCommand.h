#pragma once

#include "game/world/WorldRecords.h"
#include "net/http/HCommandBase.h"

#include <optional>
#include <string>

/// Where the player's city lies, and what he may do on the world map.
class HWorldCommand : public HCommandBase {
public:
    /// The size of the areas in which the server sends the map, in cells.
    struct MapRule {
        int map_offset_x = 0, map_offset_y = 0;
    };

    HWorldCommand();

    int getKingdom() const { return kingdom_; }
    void setKingdom(int kingdom) { kingdom_ = kingdom; }
    /// The one that the map shows.
    std::optional<int> getCurrentKingdom() const { return currentKingdom_; }
    void setCurrentKingdom(int kingdom) { currentKingdom_ = kingdom; }

    const std::string& getUserUid() const { return uid_; }
    void setUserUid(const std::string& uid);
    const std::string& getUserUidk() const { return uidk_; }
    void setUserUidk(const std::string& uidk) { uidk_ = uidk; }

    MeshId getSelfMeshId() const { return selfMeshId_; }
    void setSelfMeshId(MeshId meshId) { selfMeshId_ = meshId; }
    const MapRule& getMapRuleData() const { return mapRule_; }
    void setMapRuleData(int x, int y) { mapRule_ = {x, y}; }

    double getActionPower() const { return actionPower_; }
    void setActionPower(double power);
    double getActionPowerRefershTime() const { return actionPowerRefershTime_; }
    void setActionPowerRefershTime(double time) { actionPowerRefershTime_ = time; }

    /// 1 when the city was moved while the player was away, until he has been told.
    int getLoginExpire() const { return loginExpire_; }
    void setLoginExpire(int expire) { loginExpire_ = expire; }

private:
    int kingdom_ = 0;
    std::optional<int> currentKingdom_;
    std::string uid_, uidk_;
    MeshId selfMeshId_;
    MapRule mapRule_;
    double actionPower_ = 0, actionPowerRefershTime_ = 0;
    int loginExpire_ = 0;
};
