#pragma once

#include "game/world/map/views/objects/MapObject.h"

#include <string>

/// A monster on the world map. It stands until it is told to do something else.
class CreepsSprite : public MapObject {
public:
    explicit CreepsSprite(CreepsType type);

    /// One of `CreepsActionState`, over and over.
    void setState(const std::string& state);
    const std::string& getState() const { return state_; }

protected:
    void play() override;

private:
    CreepsType type_;
    std::string state_;
};
