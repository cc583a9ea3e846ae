#pragma once

#include "net/http/HCommandBase.h"

#include <string>

/// The command for what a single building does, in every scene:
///
///     HAltarCommand::HAltarCommand() : BuildingCommand(building::altar) {}
class BuildingCommand : public HCommandBase {
public:
    /// Follows the highest building of this id.
    explicit BuildingCommand(const char* build_id);

    /// The building's slot, as requests name it. Empty while the player has none.
    const std::string& getIdu() const { return idu_; }
    void setIdu(const std::string& idu) { idu_ = idu; }
    /// Means nothing without the building.
    int getLv() const { return lv_; }
    void setLv(int lv) { lv_ = lv; }

private:
    std::string idu_;
    int lv_ = 1;
};
