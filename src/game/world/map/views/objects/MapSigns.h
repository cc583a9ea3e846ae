#pragma once

#include "game/world/map/views/objects/MapObject.h"

#include <string>

class Label;

// The small things around what stands on a cell.

/// The ground of a name.
std::unique_ptr<Node> makeNameStrip();

class LabelDesBgSprite : public MapObject {
public:
    LabelDesBgSprite();
};

class LabelName : public MapObject {
public:
    LabelName();
    /// A name is shown as it is.
    void setName(const std::string& name, Color color);

private:
    Label& label_;
};

/// Who gathers there.
class OccupyFlagSprite : public MapObject {
public:
    explicit OccupyFlagSprite(World_Flag flag);
};

/// The level of what stands there, on a flag of this colour.
class FlagLevelSprite : public MapObject {
public:
    explicit FlagLevelSprite(World_Flag flag);
    void setOptions(const MapDataStruct& cell) override;

private:
    Label* level_ = nullptr;
};

/// An effect of the animation table that goes on as long as it is needed: fire, smoke, a shield.
class LastingEffect : public MapObject {
public:
    explicit LastingEffect(std::string animation) : animation_(std::move(animation)) {}

protected:
    void play() override;

private:
    std::string animation_;
};

/// A castle whose prison holds lords.
class LordGrabMark : public MapObject {
public:
    LordGrabMark();
};

/// What a king has given to the lord of the castle.
class KingdomTitle : public MapObject {
public:
    explicit KingdomTitle(const std::string& title);
};

/// A wonder, with a flag if a guild holds it. It burns while it is fought for.
class WonderSprite : public MapObject {
public:
    WonderSprite(const MapCellInfo& wonder, World_Flag flag);
};
