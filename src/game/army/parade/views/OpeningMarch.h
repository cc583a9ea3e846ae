#pragma once

#include <functional>

class CityView;
class SoldierFormation;

/// Sends the heroes of the parade ground out of the city, one after the other and each with nine soldiers.
/// The camera follows them, and then `done` is called.
void startAttackMonster(CityView& map, SoldierFormation& ground, std::function<void()> done);
