#pragma once

#include "net/http/HCommandBase.h"

#include <string>

/// The command for what a single building does. The city tells it which one that is.
class BuildingCommand : public HCommandBase {
public:
    /// The building's slot, as requests name it. Empty while the player has none.
    const std::string& getIdu() const { return idu_; }
    void setIdu(const std::string& idu) { idu_ = idu; }
    int getLv() const { return lv_; }
    void setLv(int lv) { lv_ = lv; }

private:
    std::string idu_;
    int lv_ = 1;
};
