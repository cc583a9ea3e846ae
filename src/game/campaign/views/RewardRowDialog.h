#pragma once

#include "core/tables/Cost.h"
#include "ui/dialogs/QVMsgBox.h"

struct RewardRowOptions {
    Words header;  ///< a line above the icons; may be empty
    Amounts<double> rewards;
    bool isReceived = false;  ///< the icons are ticked
    Words caption = "word_receive";
};

/// A small dialog that shows what a box holds, as a row of icons in the order of the item table, above one
/// button. The derived dialog says what the button does.
class RewardRowDialog : public QVMsgBox {
protected:
    explicit RewardRowDialog(RewardRowOptions options);

    /// An override calls this first; `button` is there afterwards.
    void createContent() override;
    virtual void onButton() = 0;
    QVButton& button() const { return *getButtons().front(); }

private:
    void onBtnClicked(int) final { onButton(); }

    const RewardRowOptions row_;
};
