#pragma once

// The sounds of marching, striking, being hit and dying, as requests to `gBattleMusicMgr`.

#include <string>

class Random;

namespace figureSound {

// --- Of soldiers, by their type
void march(int type);
void strike(int type, Random& random);
void hit(int type, Random& random);
void death(int type, Random& random);

// --- Of heroes, by their model
void heroStrike(const std::string& model);
void heroUltimate(const std::string& model);

}  // namespace figureSound
