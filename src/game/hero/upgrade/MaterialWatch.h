#pragma once

#include <cstdint>
#include <string>

/// Watches the rank item or material whose sources the player has looked up, until he has enough of it.
class MaterialWatch {
public:
    /// Nothing is watched when the bag holds that many already.
    void watch(std::string item, std::int64_t need);
    /// To be called when items have come. Tells the player, once, that he has enough.
    void check();
    /// True once after the player was told.
    bool takeEnough();

private:
    bool isShort() const;

    std::string item_;
    std::int64_t need_ = 0;
    bool isLacking_ = false, isEnough_ = false;
};
