#pragma once

#include "engine/standins/figures/Clay.h"

#include <vector>

/// Where the people of a company stand around its middle, for persons of the height 1.
std::vector<Vec3> placesInSquad();

/// A covered cart behind a horse that stands at the joint. The turn of its wheels is an angle in radians.
void drawWagon(Clay& clay, const Joint& horse, float turn);
/// On a pole, high over whoever stands at the joint.
void drawBanner(Clay& clay, const Joint& bearer, Color color, float wind);
