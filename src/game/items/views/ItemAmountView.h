#pragma once

#include "game/items/ItemAmountMessages.h"
#include "ui/dialogs/QVCommonFrame.h"
#include "ui/widgets/QVLabel.h"
#include "ui/widgets/QVSliderBar.h"

#include <string>

/// An item, a slider and a button: the base of the dialogs that ask for an amount.
class ItemAmountView : public QVCommonFrame {
protected:
    ItemAmountView(Words title, std::string id, ItemAmountChosen done, Words buttonText);

    struct Range {
        int first = 0;  ///< where the slider begins
        int least = 1, most = 0;
        int step = 1;
        int cap = 0;  ///< the count never gets higher, though the slider could
    };
    virtual Range range() const = 0;
    /// Lines beside the item's picture.
    virtual void createTexts(Node& panel) = 0;
    virtual void showCount(int count) = 0;
    virtual void confirm(int count) = 0;

    void createBase() override;
    void onClose() override;
    void setCount(int count);
    /// Goes without `done` being told of a closing.
    void finish();

    const std::string id_;
    ItemAmountChosen done_;

private:
    Words buttonText_;
    Range range_;
    int count_ = 0;
    QVSliderBar* slider_ = nullptr;
    QVButton* button_ = nullptr;
};

/// "Price:" with a picture behind it and room for a number, at this height of the panel. Returns the number.
Label& addPriceLine(Node& panel, const Words& caption, const char* image, float height);
