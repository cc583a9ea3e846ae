#pragma once

#include "game/items/ItemAmountMessages.h"
#include "game/items/views/ItemCountPanel.h"
#include "ui/dialogs/QVCommonFrame.h"
#include "ui/widgets/QVLabel.h"

#include <string>

/// A small frame around an `ItemCountPanel`: the base of the dialogs that a scene opens to ask for an amount.
class ItemAmountView : public QVCommonFrame {
protected:
    /// The layout includes "itemAmount" and adds the dialog's own lines.
    ItemAmountView(Words title, const char* layout, std::string id, ItemAmountChosen done);

    virtual ItemCountOptions countOptions() const = 0;
    /// Fills in the dialog's own parts that don't depend on the count.
    virtual void bindParts() {}
    /// Fills in those that do.
    virtual void showCount(int) {}
    /// Closes the dialog and hands the count to `done_`, unless a dialog does more.
    virtual void confirm(int count);

    void createBase() override;
    void onClose() override;
    void setCount(int count) { panel_->setCount(count); }
    Layout& page() const { return panel_->page(); }
    /// Closes the dialog without calling `done_`.
    void finish();

    const std::string id_;
    ItemAmountChosen done_;

private:
    const char* layout_;
    ItemCountPanel* panel_ = nullptr;
};
