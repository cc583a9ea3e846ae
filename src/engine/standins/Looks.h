#pragma once

#include "engine/standins/Sketch.h"
#include "engine/standins/Wanted.h"

#include <string_view>

class Glyphs;
class Letters;
class Resources;

/// One picture in the making.
struct Board {
    const Wanted& wanted;
    const Letters& letters;
    const Glyphs& glyphs;
    const Resources& resources;
    Image& image;
    Sketch sketch{image};
    Rect box{0, 0, float(image.width), float(image.height)};

    /// The square in the middle that takes this share of the shorter side.
    Rect middle(float share) const;
    /// Whether the row or the name asks for an emoji, a small drawing such as "chest", or letters.
    bool hasSign() const;
    /// Whether the sign is an emoji, which brings its own colours.
    bool hasGlyph() const;
    void drawSign(const Rect& square, Color color);
    /// The row's `mark=` and `with=`.
    void drawMarks();
};

using Look = void (*)(Board&);

/// Nothing for an unknown name.
Look findLook(std::string_view name);

/// How many different pictures a figure's action needs to read as motion.
int posesOfFigure(const Wanted& wanted);
int posesOfAvatar(const Wanted& wanted);

namespace look {

// Plates.cpp: what carries signs or fills
void plate(Board& board);
void badge(Board& board);
void bubble(Board& board);
void rim(Board& board);
void bar(Board& board);
void bow(Board& board);

// Frames.cpp: what lies behind other things
void frame(Board& board);
void panel(Board& board);
void card(Board& board);
void outline(Board& board);
void line(Board& board);
void dialog(Board& board);
void ribbon(Board& board);
void tail(Board& board);
void band(Board& board);
void shade(Board& board);
void hole(Board& board);
void gradient(Board& board);
void mist(Board& board);
void box(Board& board);
void disc(Board& board);

// Icons.cpp: what stands for a thing
void item(Board& board);
void icon(Board& board);
void sign(Board& board);
void word(Board& board);
void numeral(Board& board);
void arrow(Board& board);
void digits(Board& board);
void glow(Board& board);

// figures/Figures.cpp
void figure(Board& board);

void avatar(Board& board);  // figures/Avatars.cpp

// battle/Effects.cpp: what plays once, or flies
void missile(Board& board);
void burst(Board& board);
void strike(Board& board);
void circle(Board& board);
void gather(Board& board);

// battle/Buffs.cpp: what lasts
void charm(Board& board);
void halo(Board& board);
void dome(Board& board);
void rain(Board& board);

// battle/Decorations.cpp
void brazier(Board& board);
void pond(Board& board);
void specks(Board& board);
void lamp(Board& board);
void smoke(Board& board);
void radiance(Board& board);
void spill(Board& board);
void dots(Board& board);
void wall(Board& board);

void battlefield(Board& board);  // battle/Battlefield.cpp

// Country.cpp
void country(Board& board);
void landmark(Board& board);
void blaze(Board& board);

void clearing(Board& board);  // Clearing.cpp

// kingdom/: what stands on the world map
void beast(Board& board);
void estates(Board& board);
void wonder(Board& board);
void siege(Board& board);
void pennon(Board& board);
void terrain(Board& board);
void fog(Board& board);

// Outfits.cpp
void outfit(Board& board);

// Portraits.cpp
void bust(Board& board);
void portrait(Board& board);

// Buildings.cpp
void building(Board& board);
void fortress(Board& board);
void gate(Board& board);
void level(Board& board);
void padlock(Board& board);
void fallow(Board& board);
void scaffold(Board& board);
void catapult(Board& board);
void flame(Board& board);
void hover(Board& board);

void town(Board& board);  // Town.cpp

// Trophies.cpp
void flag(Board& board);
void star(Board& board);
void rays(Board& board);

void vessel(Board& board);  // Vessel.cpp: the alchemist's

// Grounds.cpp
void tile(Board& board);
void diamond(Board& board);
void ground(Board& board);
void yard(Board& board);
void place(Board& board);

}  // namespace look
