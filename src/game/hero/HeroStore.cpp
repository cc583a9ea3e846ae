/*
 * Splits the heroes into those the player owns and those still to be won, and strikes an id from
 * the second list once it enters the first. Login data and later gains both pass through admit,
 * which refuses unknown and duplicate heroes. A gain or an edit after login ends in tellChanged,
 * which hands the new values to the command proxy before the screens are told; fill itself
 * announces nothing.
 */
#include "game/hero/HeroStore.h"

#include "base/Log.h"
#include "core/messages/Questions.h"
#include "core/player/GuideState.h"
#include "game/army/barracks/BarracksMessages.h"
#include "game/hero/HHerosCommand.h"
#include "game/hero/HeroEvents.h"
#include "game/hero/HeroTable.h"
#include "game/items/UserItemMgr.h"
#include "net/ProxyManager.h"

#include <algorithm>

namespace {

Data dataOf(const std::map<std::string, int, std::less<>>& levels) {
    Data data = Data::map();
    for (const auto& [skill, level] : levels) data.set(skill, level);
    return data;
}

}  // namespace

void HeroStore::fill(const Data& heroView) {
    had_.clear();
    purchase_.clear();
    // This list must be filled before "had" is read, because admit strikes each owned hero from
    // it. Without the section, every ownable hero of the table starts in it.
    if (heroView.has("purchase"))
        heroView["purchase"].each([&](std::string_view id, const Data&) {
            if (heroes.find(id)) purchase_.emplace_back(id);
        });
    else
        purchase_ = hero::getAllHeroId();

    heroView["had"].each([&](std::string_view key, const Data& fields) {
        HeroRecord hero{.id = fields["id"].text(key)};
        // The table's quality goes in first, so that whatever take reads from the fields can
        // override it.
        hero.quality = heroes[hero.id].quality;
        hero.take(fields);
        admit(std::move(hero));
    });
}

bool HeroStore::admit(HeroRecord hero) {
    if (!heroes.find(hero.id)) {
        log::error("the hero table has no \"", hero.id, "\"");
        return false;
    }
    if (find(hero.id)) return false;
    // Until the guide is finished, the recommended soldier replaces whatever the record brought,
    // even when that leaves none.
    if (!isGuideFinished()) hero.soldier_id = hero::getRecomSid(hero.id);
    std::erase(purchase_, hero.id);
    had_.emplace(std::string(hero.id), std::move(hero));
    return true;
}

bool HeroStore::add(HeroRecord hero) {
    // Copied first, because the record is moved away before tellChanged needs it looked up.
    const std::string id = hero.id;
    if (!admit(std::move(hero))) return false;
    tellChanged(*find(id));
    return true;
}

void HeroStore::change(const std::string& id, const std::function<void(HeroRecord&)>& edit) {
    const auto found = had_.find(id);
    if (found == had_.end()) return;
    // The edit must leave the id alone: the map's key would not follow it.
    edit(found->second);
    tellChanged(found->second);
}

void HeroStore::tellChanged(const HeroRecord& hero) const {
    _GPHC<HHerosCommand>()->setHero({.heroId = hero.id,
                                     .lv = hero.lv,
                                     .skills = dataOf(hero.skills),
                                     .skill_m = dataOf(hero.skill_m),
                                     .military_lv = hero.military_lv,
                                     .exp = double(hero.exp),
                                     .star = hero.star,
                                     .quality = hero.quality});
    events_.changed(hero.id);
    events_.updateBrowseView();
}

const HeroRecord* HeroStore::find(std::string_view id) const {
    const auto found = had_.find(id);
    return found == had_.end() ? nullptr : &found->second;
}

int HeroStore::getQualityByHeroId(std::string_view id) const {
    const HeroRecord* hero = find(id);
    return hero ? hero->quality : heroes[id].quality;
}

HeroStore::Listed HeroStore::getSortHeroData(std::string_view type) const {
    const auto fits = [type](const std::string& id) { return type.empty() || heroes[id].type == type; };
    Listed listed;
    for (const auto& [id, hero] : had_)
        if (fits(id)) listed.had.push_back(&hero);
    std::ranges::copy_if(purchase_, std::back_inserter(listed.purchase), fits);

    // Negated values put the largest first: level 30 with 2 stars precedes level 29 with 5, since
    // stars count only at equal levels.
    std::ranges::sort(listed.had, {}, [](const HeroRecord* hero) {
        return std::tuple(-hero->lv, -hero->star, -hero->military_lv, hero::numberOf(hero->id));
    });
    std::ranges::sort(listed.purchase, {}, [](const std::string& id) {
        return std::pair(-hero::soulStonesOf(id), hero::numberOf(id));
    });
    return listed;
}

std::optional<std::string> hero::getRecomSid(std::string_view id) {
    // Takes the first id with a positive count. An unanswered question counts as 0, so the result
    // may be empty.
    for (const std::string& soldier : getSoldierTypesById(id).ids)
        if (ask(UsableSoldiers{soldier}).value_or(0) > 0) return soldier;
    return {};
}

int hero::soulStonesOf(std::string_view id) { return int(gItemMgr->getItemById(heroes[id].soulstone)); }
