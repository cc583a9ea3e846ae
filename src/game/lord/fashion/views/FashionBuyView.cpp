/*
 * Asks the player to confirm the price of one piece. The opener passes the piece, its prices and a
 * callback; confirming closes the dialog and calls it with the id and the number. Payment and
 * stock are not checked here.
 */
#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "engine/layout/LayoutBox.h"
#include "engine/nodes/Sprite.h"
#include "game/lord/fashion/FashionMessages.h"
#include "game/lord/fashion/FashionTables.h"
#include "ui/dialogs/QVCommonFrame.h"
#include "ui/prompts/Prompts.h"
#include "ui/screens/Views.h"
#include "ui/widgets/QVButton.h"

namespace {

/// Shows a piece with its price. Who opens it does all the rest.
class FashionBuyView : public QVCommonFrame {
public:
    explicit FashionBuyView(FashionBuy piece)
        : QVCommonFrame({.title = "word_buy", .style = FRAME_STYLE::eMin}), tbData_(std::move(piece)) {}

private:
    void createBase() override {
        const Layout& page = content().add(Layout::load("fashionBuy.layout"));
        page.part<Sprite>("icon").setPicture(fashion::iconOf(tbData_.id));
        page.part<Label>("name").setText(_T(text::of("fashion_name_", tbData_.id)));
        page.part<Label>("caption").setText(_TC("word_price2"));
        page.part<Label>("diamonds").setText(Finished{text::of(tbData_.price)});
        const bool hasItem = !tbData_.id2.empty();
        // Diamonds are hidden only when an item is asked for and their price is 0. Without an item
        // they stay, even as a plain 0.
        for (const char* part : {"diamond", "diamonds"})
            page.part(part).setVisible(!hasItem || tbData_.price > 0);
        for (const char* part : {"item", "items"}) page.part(part).setVisible(hasItem);
        if (hasItem) page.part<Sprite>("item").setPicture(tbData_.id2 + "_80_80.png");
        page.part<Label>("items").setText(Finished{text::of(tbData_.price2)});
        // Comes after the texts and the visibility, on which the row's layout depends.
        page.part<LayoutBox>("price").layOut();
        page.part<QVButton>("btnConfirm").onClicked([this] { buy(); });
    }

    void buy() {
        // With no purchases left the dialog stays open and the callback isn't called.
        if (tbData_.num <= 0) return showMsg(Finished{text::of(_TC("word_purchaseTimes"), " 0")});
        // Copied first, so that the callback doesn't need the view's own data after closing.
        const FashionBuy bought = tbData_;
        onClose();
        if (bought.callback) bought.callback(bought.id, bought.num);
    }

    const FashionBuy tbData_;
};

const ViewRow<FashionBuyView> row{"app.View.Fashion.FashionBuyView",
                                  FashionBuy{.id = 1103, .price = 100, .id2 = "FS4", .price2 = 850}};

}  // namespace
