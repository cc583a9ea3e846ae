/*
 * Picks a sound file by soldier type or hero model and asks `gBattleMusicMgr` to play it under a
 * `BattleSound` kind. Variants are drawn from the caller's `Random`, so each call moves that
 * sequence on.
 */
#include "game/stage/views/field/FigureSounds.h"

#include "base/Random.h"
#include "base/Text.h"
#include "battle/tables/Skills.h"
#include "game/stage/BattleMusicMgr.h"

namespace figureSound {
namespace {

// Adds the ending itself, so names come without one: type 3 marching plays "soldier_3_move.mp3".
void play(BattleSound kind, int type, const std::string& name) {
    gBattleMusicMgr->playEffectLimited(kind, name + ".mp3", {.soldierType = type});
}

}  // namespace

void march(int type) { play(BattleSound::move, type, text::of("soldier_", type, "_move")); }

void strike(int type, Random& random) {
    play(BattleSound::atk, type, text::of("soldier_", type, random.between(0, 100) <= 50 ? "_atk2" : "_atk"));
}

// A block draws twice, once to decide and once for the variant, and a plain hit draws once.
void hit(int type, Random& random) {
    constexpr int blockedOfTen = 3;
    if (random.upTo(10) <= blockedOfTen)
        play(BattleSound::block, type, text::of("block_", random.upTo(3)));
    else
        play(BattleSound::atked, type, text::of("soldier_", type, "_atked"));
}

// Only type 3 dies with a horse's sound.
void death(int type, Random& random) {
    constexpr int cavalryman = 3;
    play(BattleSound::dead, type, text::of(type == cavalryman ? "die_horse_" : "die_man_", random.upTo(2)));
}

void heroStrike(const std::string& model) {
    gBattleMusicMgr->playEffectLimited(BattleSound::hero_atk, model + "_atk.mp3");
}

void heroUltimate(const std::string& model) {
    gBattleMusicMgr->playEffectLimited(BattleSound::ultimate, model + "_3_prepare.mp3",
                                       {.type = battle::SkillInfo::ultimate});
}

}  // namespace figureSound
