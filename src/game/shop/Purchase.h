#pragma once

#include "base/Scope.h"
#include "base/Words.h"
#include "core/tables/Cost.h"

#include <functional>
#include <string>

// Two windows sell diamonds to who has too few. The stores lead to `ChargeMain`, by the functions below.
// Works in city and world lead to the payment screen, by those of `ui/dialogs/UserDiamondTips.h`.

/// What a store takes for a good or a refresh, and how it asks.
struct PurchaseTerms {
    Amounts<double> price;  ///< currencies or items; the question shows the first
    std::string promptKey;  ///< for "don't ask again"; empty: there is no question
    Words question = "castle_upgradeImm";
    Words okText;                 ///< on the question's button, instead of the price
    std::function<void()> topUp;  ///< where a notice of a shortage leads; empty: a question, to `ChargeMain`
    bool asksFirst = false;       ///< asks before it looks whether the player can pay
    bool isOfToday = false;       ///< see `DiamondSpending`
};

/// Leads from a price button to the request: a player who has too little is told so and shown where to get
/// more; any other is asked, and `buy` called when he agrees.
///
///     purchase(scope(), {.price = {{"D", good.price}}, .promptKey = "mys_buy_no_promt"},
///              [good] { gMisteryShopMgr->buyMys(good); });
void purchase(const Scope& owner, const PurchaseTerms& terms, std::function<void()> buy);

/// "Refresh (5)", for the button of a store that can still be refreshed that often.
Finished refreshesLeftText(int left);

/// Says what is lacking; OK opens the window where diamonds are bought, or calls `topUp`.
void offerTopUp(const Scope& owner, Words text = "word_diamondsIn", std::function<void()> topUp = {});

/// Like `hasDiamonds`, for screens that lead to `ChargeMain`.
bool hasDiamondsOrTopsUp(const Scope& owner, double price, std::function<void()> onWay);
