#pragma once

#include "game/items/lists/ItemListMessages.h"
#include "game/items/views/ItemAmountView.h"

/// The base of the two dialogs with which `UseItemView` asks for a count.
class CityItemCountView : public ItemAmountView {
protected:
    CityItemCountView(Words title, const char* layout, const CityItemCount& asked);
    /// What both dialogs show, for counts up to `most`.
    ItemCountOptions upTo(int most) const;

private:
    int needNum_;
};

class CityBuyItemsView : public CityItemCountView {
public:
    explicit CityBuyItemsView(const CityBuyItems& asked)
        : CityItemCountView("word_buy", "buyItem.layout", asked) {}

private:
    ItemCountOptions countOptions() const override;
};

class CityUseItemView : public CityItemCountView {
public:
    explicit CityUseItemView(const CityUseItem& asked)
        : CityItemCountView("word_use", "cityUseItem.layout", asked) {}

private:
    ItemCountOptions countOptions() const override;
};
