#pragma once

#include "base/Scoped.h"
#include "core/player/User.h"
#include "core/tables/Cost.h"
#include "ui/scenes/MgrBase.h"

#include <set>
#include <string>
#include <vector>

/// The goods that the hero shop offers now: rows of `heroShop`.
struct HeroShopOffer {
    std::vector<std::string> list;
    std::set<std::string> bought;
    int firstRefreshes = 0, secondRefreshes = 0;  ///< by what has paid them
    double next_ref_time = 0;                     ///< when the goods change by themselves

    int refreshesLeft() const;
    /// `Last` is the one that has brought this offer.
    enum class Refresh { Next, Last };
    /// What a refresh takes out of the bag: a card, or coins from a player without cards.
    Amounts<double> refreshPrice(Refresh refresh = Refresh::Next) const;
};

/// Asks the server for the hero shop. A refusal is shown and changes nothing. What is bought reaches the bag
/// also when the shop has been closed meanwhile.
class HeroShopMgr : public MgrBase {
public:
    using OfferArrived = Scoped<const HeroShopOffer&>;

    void getShopView(const OfferArrived& arrived) const;
    void buyMys(const std::string& good, const Scoped<>& bought) const;
    /// Pays what the answer has counted: the server may have begun anew since the offer was shown.
    void refreshStore(const OfferArrived& arrived) const;
};

inline constexpr Module<HeroShopMgr> gHeroShopMgr;
