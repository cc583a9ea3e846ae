#pragma once

#include "engine/Image.h"

#include <memory>
#include <string_view>

class Resources;

/// Draws the pictures that the game's artists have not delivered yet.
class StandIns {
public:
    explicit StandIns(const Resources& resources);
    ~StandIns();

    /// A picture of this name counts as present everywhere.
    bool lists(std::string_view name) const;
    /// Any name gets a picture, listed or not. From any thread.
    Image draw(std::string_view name) const;

private:
    struct Parts;
    std::unique_ptr<Parts> parts_;
};
