#pragma once

#include <optional>

/// The waiting time that skill upgrades pile up. Once it passes the table's limit, it locks further upgrades
/// until all of it has run out.
class SkillCoolDown {
public:
    /// Without `clean` the length decides whether it locks.
    void set(double seconds, std::optional<bool> clean = {});

    /// Whole seconds left; 0 when the player's VIP level takes the cool-down away.
    int getSkillCdTime() const;
    /// Whether it locks.
    bool getCleanTime() const { return clean_ && getSkillCdTime() > 0; }

private:
    double endTime_ = 0;  ///< on the server's clock
    bool clean_ = false;
};
