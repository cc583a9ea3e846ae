/*
 * Compares the soul stones held for a hero with those that his next star takes.
 */
#include "game/shop/soulstones/views/SoulStoneProgress.h"

#include "game/hero/GrowthTables.h"
#include "game/hero/HeroMgr.h"

#include <algorithm>

SoulStoneProgress::SoulStoneProgress(const std::string& hero)
    : own(gHeroMgr->store.find(hero)), held(hero::soulStonesOf(hero)) {
    const int star = own ? own->star : 0;
    const int most = own ? own->max_star : hero::getMaxStarByHeroId(hero);
    hasAllStars = star >= most;
    // A hero at star 2 of 5 needs the stones for star 3; at star 5 the minimum keeps it at 5.
    need = hero_soulstone::getBuySoulStoneNumByStar(hero, std::min(star + 1, most),
                                                    gHeroMgr->store.getQualityByHeroId(hero));
}
