/*
 * Answers questions about the lord's suits by comparing the record in HSuitCommand with the star
 * tables and the bag. The lookups at the top treat anything unrecorded as star 0, and the checks
 * build on them: a part is active or can be activated, a suit can advance, and the red dot joins
 * these. Nothing is cached, so an answer is as fresh as the record and the bag.
 */
#include "game/lord/suit/SuitMgr.h"

#include "core/tables/BuffTypeTable.h"
#include "game/items/UserItemMgr.h"
#include "game/lord/suit/HSuitCommand.h"
#include "game/redtips/RedTips.h"
#include "net/ProxyManager.h"

#include <algorithm>
#include <limits>
#include <map>

namespace SuitMgr {

namespace {

const RedTipKeys keys{"suits", [](RedTips& tips) {
                          // Makes a tip for each suit in the table under the common suitData.
                          // LordSuitCell fetches its tip with at(), so it depends on these
                          // entries.
                          for (const auto& [id, row] : lordSuits)
                              tips.lord.suits.try_emplace(id, tips.lord.suitData);
                      }};

/// An empty record for a suit that has none.
const Suit& recordOf(const std::string& suit) {
    // Static, because a reference to it is returned.
    static const Suit none;
    const auto& suits = _GPHC<HSuitCommand>()->pokedexData();
    const auto found = suits.find(suit);
    return found == suits.end() ? none : found->second;
}

int placeOf(const std::string& buff) {
    const BuffTypeRow* row = buffTypes.find(buff);
    // A buff missing from the table gets the largest number and so sorts behind the known ones.
    return row ? row->sort : std::numeric_limits<int>::max();
}

}  // namespace

int getSuitStarById(const std::string& suit) { return recordOf(suit).star; }

int getPartStarById(const std::string& part) {
    const auto& stars = recordOf(suitPart::getSuitIdByPartId(part)).part;
    const auto found = stars.find(part);
    return found == stars.end() ? 0 : found->second;
}

bool checkSuitIsMaxStar(const std::string& suit) {
    return getSuitStarById(suit) == suitStar::getSuitMaxStar(suit);
}

bool checkPartActive(const std::string& part) {
    const int suit = getSuitStarById(suitPart::getSuitIdByPartId(part));
    // With the suit at star 2, a part at star 3 is active and one at star 2 isn't. Once the suit
    // has reached the part's last star, the part can't rise above it, so the first comparison
    // counts it as active.
    return suit == suitPart::getMaxStarById(part) || suit < getPartStarById(part);
}

bool checkPartCanActive(const std::string& part) {
    // The price is that of the star after the current one: a part at star 2 looks up star 3. Past
    // the last star it is null, which is why it is tested before its items are read.
    const SuitPartStarRow* price = suitPart::getPriceByIdStar(part, getPartStarById(part) + 1);
    return price && !checkPartActive(part) && std::ranges::all_of(price->need_item, [](const auto& need) {
               return gItemMgr->getItemById(need.first) >= need.second;
           });
}

int getPartNumBySuitId(const std::string& suit) {
    // At the highest star no part can stand above the suit, so counting would give 0; the full
    // number from the table is returned instead.
    if (checkSuitIsMaxStar(suit)) return suitPart::getPartNumBySuitId(suit);
    const Suit& record = recordOf(suit);
    return int(
        std::ranges::count_if(record.part, [&](const auto& part) { return part.second > record.star; }));
}

bool checkSuitCanAdvance(const std::string& suit) {
    const Suit& record = recordOf(suit);
    const auto ready =
        std::ranges::count_if(record.part, [&](const auto& part) { return part.second == record.star + 1; });
    // Parts without a record aren't counted, so five raised parts out of six don't suffice. The
    // test for more than zero keeps a suit without parts from passing with 0 == 0.
    return ready > 0 && ready == suitPart::getPartNumBySuitId(suit);
}

bool checkSuitRedDot(const std::string& suit) {
    return checkSuitCanAdvance(suit) ||
           std::ranges::any_of(suitPart::getConfigBySuitId(suit), checkPartCanActive, &SuitPartRow::id);
}

std::vector<SuitEffect> getPartAllAttr(const std::string& suit) {
    std::map<std::string, double> sums;
    // Only the current star of a part is read, as its row already holds the full effect. If two
    // parts give target 1 a def_p of 0.05 and 0.03, the sum "1_def_p" is 0.08.
    for (const auto& [part, star] : recordOf(suit).part)
        if (const auto* effects = suitPart::getConfigByIdStar(part, star))
            for (const GearEffect& effect : *effects)
                for (const auto& [name, share] : effect.effect.entries())
                    sums[text::of(effect.target_f, "_", name)] += share.number();
    std::vector<SuitEffect> lines;
    for (const auto& [buff, sum] : sums) lines.push_back({.name = buff, .num = sum, .sort = placeOf(buff)});
    // The lines come out of the map by name, and the stable sort keeps that order where two buffs
    // share a place.
    std::ranges::stable_sort(lines, {}, &SuitEffect::sort);
    return lines;
}

}  // namespace SuitMgr
