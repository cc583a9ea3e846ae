#pragma once

#include "game/hero/HeroRecords.h"

#include <functional>
#include <vector>

struct HeroEvents;

/// The heroes that the player has, and those that he could still get.
class HeroStore {
public:
    explicit HeroStore(HeroEvents& events) : events_(events) {}

    /// From the login's section "heroView".
    void fill(const Data& heroView);

    /// Nothing for a hero whom the player doesn't have. A record stays where it is for the whole login.
    const HeroRecord* find(std::string_view id) const;
    bool isHeroBeSummoned(std::string_view id) const { return find(id); }
    const HeroRecords& had() const { return had_; }
    /// The ids of the heroes who are still to be won.
    const std::vector<std::string>& purchase() const { return purchase_; }
    /// The table's for a hero whom the player doesn't have.
    int getQualityByHeroId(std::string_view id) const;

    struct Listed {
        std::vector<const HeroRecord*> had;
        std::vector<std::string> purchase;
    };
    /// The order of the hero screen's pages: by level, stars and rank; the others by soul stones in the bag.
    /// Ties go by the number in the id. With a type ("DPS"), only the heroes of that type.
    Listed getSortHeroData(std::string_view type = {}) const;

    /// The only way to change a record: the marches' copy and the screens follow. Nothing happens for a hero
    /// whom the player doesn't have.
    void change(const std::string& id, const std::function<void(HeroRecord&)>& edit);
    /// False, and nothing changes, when the player has the hero already or the table lacks him.
    bool add(HeroRecord hero);

private:
    bool admit(HeroRecord hero);
    void tellChanged(const HeroRecord& hero) const;

    HeroEvents& events_;
    HeroRecords had_;
    std::vector<std::string> purchase_;
};

namespace hero {

/// The best kind of soldier that the hero leads and that stands ready in the barracks.
std::optional<std::string> getRecomSid(std::string_view id);
/// How many of the hero's soul stones lie in the bag.
int soulStonesOf(std::string_view id);

}  // namespace hero
