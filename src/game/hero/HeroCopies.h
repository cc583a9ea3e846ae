#pragma once

#include "game/hero/HeroRecords.h"

class HeroStore;

enum class HeroMode { Own, Arena, Defence, WorldBoss, AncientEp };

/// The heroes as the formations of a mode have them: with that mode's soldiers, places and health. Only what
/// the server has said of a mode is kept, and each reading lays it over the present record.
class HeroCopies {
public:
    explicit HeroCopies(HeroStore& store) : store_(store) {}

    /// From the login's section "heroView".
    void fill(const Data& heroView);
    /// A list of records with `hero_id`.
    void handleWorldBossHeroData(const Data& list);
    /// Records by hero id, and the formations by their numbers.
    void handleAncientEpHeroData(const Data& list, const Data& formations);

    HeroRecords getPlayerArenaHero() const { return all(HeroMode::Arena); }
    /// Has every hero of the player even when the login has told nothing of the wall.
    HeroRecords getPlayerDefenceHero() const { return all(HeroMode::Defence); }
    HeroRecords getWorldBossHeroData() const { return all(HeroMode::WorldBoss); }
    HeroRecords getAncientEpHeroData() const { return all(HeroMode::AncientEp); }
    HeroRecords all(HeroMode mode) const;
    std::optional<HeroRecord> find(HeroMode mode, const std::string& id) const;

    /// Takes the hero of an answer to "HeroAction.setHero" and gives the merged record. When the mode has no
    /// such hero nothing is kept, and the record holds the answer's fields alone.
    HeroRecord updateHeroData(HeroMode mode, const Data& answer);

private:
    HeroStore& store_;
    std::map<HeroMode, Data> fields_;  ///< by mode, then by hero id
};
