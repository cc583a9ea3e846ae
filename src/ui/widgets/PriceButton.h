#pragma once

#include "core/tables/Cost.h"
#include "ui/widgets/QVButton.h"

class LayoutBox;

/// The button that buys a good: it carries the price, or says that the good is sold. In a layout it is a
/// "priceButton" with the fields of a button.
///
///     auto& button = cell->part<PriceButton>("btnBuy");
///     button.setPrice({{"D", 560}, {"FS3", 11}});
///     if (offer.isSold) button.setSold();
class PriceButton : public QVButton {
public:
    explicit PriceButton(ButtonOptions options);

    /// Amounts of currencies or items, each behind its picture.
    void setPrice(const Amounts<double>& price);
    /// Disables the button for good.
    void setSold();

private:
    LayoutBox* line_;
};
