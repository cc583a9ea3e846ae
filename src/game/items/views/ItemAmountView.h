#pragma once

#include "engine/layout/Layout.h"
#include "game/items/ItemAmountMessages.h"
#include "ui/dialogs/QVCommonFrame.h"
#include "ui/widgets/QVLabel.h"
#include "ui/widgets/QVSliderBar.h"

#include <string>

/// An item, a slider and a button: the base of the dialogs that ask for an amount.
class ItemAmountView : public QVCommonFrame {
protected:
    /// The layout includes "itemAmount" and adds the dialog's own lines.
    ItemAmountView(Words title, const char* layout, std::string id, ItemAmountChosen done);

    struct Range {
        int first = 0;  ///< where the slider begins
        int least = 1, most = 0;
        int step = 1;
        int cap = 0;  ///< the count never gets higher, though the slider could
    };
    virtual Range range() const = 0;
    /// Fills in the parts that don't depend on the count.
    virtual void bindParts() = 0;
    virtual void showCount(int count) = 0;
    virtual void confirm(int count) = 0;

    void createBase() override;
    void onClose() override;
    void setCount(int count);
    Layout& page() const { return *page_; }
    /// Closes the dialog without calling `done_`.
    void finish();

    const std::string id_;
    ItemAmountChosen done_;

private:
    const char* layout_;
    Layout* page_ = nullptr;
    Range range_;
    int count_ = 0;
    QVSliderBar* slider_ = nullptr;
    QVButton* button_ = nullptr;
};
