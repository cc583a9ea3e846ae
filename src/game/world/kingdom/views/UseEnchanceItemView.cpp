/*
 * Shows the price of one buff next to what the player owns, and orders it for the current kingdom.
 * The buff comes from the table by the id in the opening message.
 */
#include "core/language/LangManager.h"
#include "core/player/User.h"
#include "core/tables/ItemTable.h"
#include "engine/layout/Layout.h"
#include "engine/text/Label.h"
#include "game/world/HWorldCommand.h"
#include "game/world/WorldTables.h"
#include "game/world/kingdom/HKingCommand.h"
#include "game/world/kingdom/KingdomMessages.h"
#include "net/ProxyManager.h"
#include "ui/icons/QVIcons.h"
#include "ui/screens/Mediator.h"
#include "ui/widgets/QVButton.h"

/// What a buff of the kingdom costs the king.
class UseEnchanceItemView : public UiScreen<SHOW_USE_ENCHANCE_ITEM_VIEW> {
    void build() override {
        Layout& page = add(Layout::load("useEnchanceItem.layout"));
        page.part<QVButton>("btnClose").onClicked([this] { removeUI(); });
        const KingdomBuffRow& buff = kingdomBuffs[options().id];
        // Without a price there is nothing to show or order. The close button is already connected
        // by then, so the screen can still be left.
        if (buff.consume.empty()) return;
        const auto& [item, count] = buff.consume.front();
        page.part("icon").add(createIcon({.id = item}, {.skipEvent = true})).align(anchor::centre, {});
        page.part<Label>("name").setText(Words::key(buff.buff_name1));
        page.part<Label>("cost").setText(
            _T("kingdom_enhance_cost", count, item::getNameById(item).text, gUser->getItem(item)));
        page.part<QVButton>("btnUse").onClicked([this] {
            // The request goes out before `removeUI`, as the id is read from this screen's own
            // options.
            _GPHP<HKingProxy>()->requestSetKingEnhance(_GPHC<HWorldCommand>()->getKingdom(), options().id);
            removeUI();
        });
    }
};

static const ScreenRow<Mediator<UseEnchanceItemView>> row{ScreenTable::World, 24, {"KB1_1"}};
