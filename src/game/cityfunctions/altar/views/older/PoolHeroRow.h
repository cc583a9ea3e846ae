#pragma once

#include "engine/nodes/Node.h"
#include "engine/nodes/Touch.h"
#include "game/hero/GrowthTables.h"

#include <functional>
#include <string>

class Layout;

/// A hero beside the altar's pool. A tap pours once, and a hold pours again and again.
class PoolHeroRow : public Node {
public:
    /// Returns how much it pours, or would pour if nothing else were under way.
    using Pour = std::function<std::int64_t(PoolHeroRow&)>;

    PoolHeroRow(std::string id, const HeroLevel& level, Pour pour);

    const std::string& id() const { return id_; }
    Vec2 portraitOnScreen() const;
    void flash();
    /// Celebrates a level that is higher than the one before.
    void showLevel(const HeroLevel& level);

private:
    TouchAnswer touched(const Touch& touch);
    void hold();
    void letGo();
    void celebrateLevel();

    const std::string id_;
    HeroLevel level_;
    Pour pour_;
    Layout& page_;
    int finger_ = 0;
    bool isHeld_ = false;      ///< long enough to count as a hold
    std::int64_t poured_ = 0;  ///< by the hold's last step
    TimerId holding_ = 0;
};
