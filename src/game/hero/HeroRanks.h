#pragma once

#include "core/tables/Cost.h"
#include "game/hero/HeroAttributes.h"

class HeroMgr;
struct HeroAnswer;

/// The heroes' military ranks: their slots, wearing, rising, and composing the items. Each request shows the
/// text of a refusal, and books a success whether or not the asker is still there.
class HeroRanks {
public:
    explicit HeroRanks(HeroMgr& mgr) : mgr_(mgr) {}

    struct Slot {
        std::string item_id;
        std::int64_t count = 0;  ///< in the bag
        MIT_STATE state = MIT_STATE::NO_ITEM;
    };
    /// Positions count from 1.
    static Slot getSlot(const HeroRecord& hero, int position);

    /// What the hero screen's wear button offers.
    enum class Offer { Nothing = 0, WearAll = 1, RankUp = 2 };
    static Offer getMilitaryStateByHIdu(const HeroRecord& hero);

    /// Bag, levels or ranks have changed: sets the dots of all slots and tells the screens.
    void changeMilitaryData() const;

    void militarySet(const std::string& id, const std::string& item, int position,
                     Scoped<const HeroWore&> callback = {});
    void wearMilitarySetAll(const std::string& id, Scoped<const HeroWore&> callback = {});

    struct RankUp {
        Scoped<const HeroAdvance&> confirmed;  ///< after the result panel, which the answer opens
        Scoped<> refused;                      ///< also when no answer comes
        std::optional<hero::RankLines> lines;  ///< for the panel, in place of `hero::getRankUpLines`
    };
    void upgradeMilitary(const std::string& id, RankUp rankUp = {});
    /// The ranks that the player gets to see when a hero reaches this one.
    static std::vector<int> militaryUnlockNew(int rank);

    /// Composes from the parts of the item's own recipe.
    void combineMilitary(const std::string& item, Scoped<> callback = {}, int count = 1);
    /// Composes the missing parts, too. With `in_com` the server sells what lacks for diamonds, and its
    /// answer brings the new counts.
    void onePointCombine(const std::string& item, int count = 1, bool in_com = false, Scoped<> callback = {});
    /// The server's counts of the items in a recipe.
    void getMilitaryAchieveInfo(const std::string& item, Scoped<const Amounts<double>&> callback);

private:
    /// Books items that have left the bag. `singleItem` is empty for "wear all".
    void wear(const HeroWore& wore, const HeroAnswer& answer, const std::string& singleItem);
    void rise(HeroRecord hero, const HeroAnswer& answer, const RankUp& rankUp);

    HeroMgr& mgr_;
};
