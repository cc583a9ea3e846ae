#pragma once

#include "ui/dialogs/QVMsgBox.h"
#include "ui/icons/IconData.h"
#include "ui/icons/QVIcons.h"

struct PurchaseOptions {
    MsgBoxOptions box;
    std::string id = "D";  ///< what it costs: an item or a currency
    double num = 0;
};

/// Asks whether the player wants to buy, with the price on the first button. Whoever sends the request keeps
/// the box by a weak handle: the player may close it meanwhile.
///
///     createPurchaseBox(scope(), {.box = {.text = "raid_buy"}, .num = 50}, [this](const MsgBoxAnswer&
///     answer) {
///         …
///     });
class QVPurchaseMsgBox : public QVMsgBox {
public:
    explicit QVPurchaseMsgBox(PurchaseOptions options);

    /// The button rests until the answer has come.
    void setOnRequest(bool isUnderWay);

protected:
    void createContent() override;

private:
    void resetNeedIconPos();
    void addMonthCardLink();

    std::string id_;
    double num_;
    Icon<ItemIconData>* icon_ = nullptr;
};

/// Nothing comes back when the player doesn't want to be asked; the answer is there at once then.
QVPurchaseMsgBox* createPurchaseBox(const Scope& owner, PurchaseOptions options,
                                    std::function<void(const MsgBoxAnswer&)> answered);
