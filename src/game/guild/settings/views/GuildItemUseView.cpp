/*
 * Asks the player to spend an item, or diamonds if he has none of it, before an action goes on.
 * The item comes from the kind of name to be changed or, without a kind, from the caller. Pressing
 * the button closes the view, checks the diamonds and then opens the name editor or runs the
 * caller's callback.
 */
#include "core/language/LangManager.h"
#include "core/player/User.h"
#include "core/tables/ItemTable.h"
#include "engine/layout/Layout.h"
#include "game/guild/GuildMessages.h"
#include "game/guild/views/GuildScreen.h"
#include "game/items/UserItemMgr.h"
#include "game/shop/ItemSellTable.h"
#include "ui/dialogs/FrameLayout.h"
#include "ui/icons/ItemLook.h"
#include "ui/icons/ItemTexts.h"
#include "ui/icons/QVIcons.h"
#include "ui/prompts/Prompts.h"
#include "ui/screens/Mediator.h"
#include "ui/widgets/QVButton.h"

/// An action takes an item, or its price in diamonds when the bag has none. What follows takes it.
class GuildItemUseView : public GuildScreen<SHOW_GUILD_ITEM_USE_VIEW> {
    /// Others than guilds use items, too.
    bool isForAll(const SHOW_GUILD_ITEM_USE_VIEW&) const override { return true; }

    void build() override {
        const std::string id = useItem();
        // Read once while building. The caption, the visible price and the sum checked on pressing
        // all rest on this count.
        const double count = gItemMgr->getItemById(id), price = itemSell[id].D_purchase;
        if (options().type) removeBgLayer();
        Layout& page = add(Layout::load("deliveryNode.layout"));
        page.part<FrameLayout>("frame").closeButton().onClicked([this] { closeByButton(); });
        page.part("icon").add(createIcon({.id = id, .num = count}, {.tips = ShowTips{}}));
        page.part<Label>("lefttoplb1").setText(item::getNameById(id));
        page.part<Label>("lefttoplb2").setText(Finished{text::of(_T("hero_shop_tips6"), ": ", count)});
        page.part<Label>("contentLb").setText(describeItem(id));

        page.part("cost").setVisible(count <= 0);
        page.part<Label>("numberLb").setText(Finished{text::of(price)});
        auto& button = page.part<QVButton>("btnUse");
        button.setText(count > 0 ? "word_use" : "teleport_function_17");
        // With 2 in the bag mustPay is 0 and the check lets the player through. With none and a
        // price of 500 he needs 500 diamonds; at 300 he reads a message and nothing follows.
        button.onClicked([this, mustPay = count > 0 ? 0 : price] {
            // A copy, since the view is closed before its options are used.
            const SHOW_GUILD_ITEM_USE_VIEW use = options();
            closeByButton();
            if (gUser->getItem("D") < mustPay) return showMsg("msg_code_2");
            // A kind of name takes precedence over a callback. With neither, the view just closes.
            if (use.type)
                _GSN(SHOW_GUILD_EDIT_NAME_VIEW{*use.type});
            else if (use.callback)
                use.callback();
        });
    }

    std::string useItem() const {
        if (!options().type) return options().item;
        // A short name takes "CU2"; the full name takes "CU1".
        return options().type == GuildNameKind::Short ? "CU2" : "CU1";
    }
};

static const ScreenRow<Mediator<GuildItemUseView, REMOVE_GUILD_ITEM_USE_VIEW>> row{
    ScreenTable::Common, 39, {.type = GuildNameKind::Full}};
