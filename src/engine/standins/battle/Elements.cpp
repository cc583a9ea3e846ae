/*
 * Turns the words of a wanted picture into the element, a kind with three colours, that the
 * battle's effects are drawn in.
 */
#include "engine/standins/battle/Elements.h"

#include "engine/standins/Wanted.h"

namespace {

constexpr Element steel{Element::Steel, {214, 150, 70}, {255, 226, 150}, {255, 255, 255}};
// It stands outside the table because two words lead to it.
constexpr Element poison{Element::Poison, {70, 40, 110}, {136, 220, 48}, {224, 255, 150}};

// The colours are deep, bright and core, each lighter than the one before, as the nested layers of
// a flame need them.
constexpr Named<Element> elements[] = {
    {"fire", {Element::Fire, {206, 44, 16}, {255, 146, 30}, {255, 242, 160}}},
    {"ice", {Element::Ice, {56, 124, 214}, {150, 220, 255}, {246, 254, 255}}},
    {"thunder", {Element::Thunder, {104, 70, 230}, {176, 170, 255}, {255, 255, 236}}},
    {"poison", poison},
    {"posion", poison},  // as the game's tables spell it
    {"holy", {Element::Holy, {240, 176, 50}, {255, 230, 130}, {255, 255, 244}}},
    {"shadow", {Element::Dark, {30, 14, 50}, {142, 66, 208}, {230, 176, 255}}},
    {"blood", {Element::Blood, {110, 10, 24}, {220, 36, 48}, {255, 160, 150}}},
    {"soil", {Element::Soil, {88, 62, 42}, {176, 134, 86}, {230, 206, 160}}},
    {"water", {Element::Water, {24, 96, 176}, {70, 190, 226}, {230, 252, 255}}},
    {"leaf", {Element::Leaf, {36, 104, 44}, {110, 200, 80}, {220, 255, 180}}},
};

}  // namespace

// A picture without such a word is no error.
Element elementOf(const Wanted& wanted) { return wanted.named(elements).value_or(steel); }
