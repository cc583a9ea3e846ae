#pragma once

#include "base/Signal.h"
#include "core/tables/Cost.h"
#include "game/shop/PaymentTable.h"
#include "ui/scenes/MgrBase.h"

#include <optional>
#include <string>
#include <vector>

struct PAYMENT_SUCCESS;

/// A package that is sold in a window of its own, for a while only.
struct SalePackage {
    std::string key;  ///< of its row
    PaymentRow row;

    int diamonds() const { return row.diamond + row.usual_giving_diamond.value_or(0); }
    /// Stores name a package by its product, or Apple's by its row.
    bool isSoldAs(const std::string& product) const;
};

/// What the managers of both sales have in common: the way to the store, and hearing of the purchase.
class SaleMgr : public MgrBase {
public:
    void init() override;

    /// Leads to the store, unless the player has the package already.
    void buy(const SalePackage& package);
    /// One of these packages was paid for. The purchase has booked what it holds.
    Signal<const SalePackage&> bought;

protected:
    explicit SaleMgr(std::string type) : type_(std::move(type)) {}

    /// All packages of the sale's type, the cheapest first.
    std::vector<SalePackage> packages() const;
    virtual bool isLeft(const SalePackage& package) const = 0;
    virtual void onBought(const SalePackage& package) = 0;
    /// What the server tells of the sale's time. When that is up, the player hears it and the button goes.
    void noteEnd(const std::optional<double>& end);
    bool isOver() const { return isOver_; }
    /// The button of a sale goes with its last package.
    static void refreshButtons();

private:
    void notePayment(const PAYMENT_SUCCESS& payment);

    const std::string type_;
    std::string asked_;  ///< the last package that the player has gone to the store for
    bool isOver_ = false;
};
