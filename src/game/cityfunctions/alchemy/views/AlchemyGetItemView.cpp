/*
 * Shows the result of a change: the name of the item given by de_id, and the icon and number of
 * what was received. Everything comes from the opening message, so the screen asks neither a
 * manager nor the server.
 */
#include "core/messages/SoundMessages.h"
#include "core/tables/ItemTable.h"
#include "engine/layout/Layout.h"
#include "game/cityfunctions/CityFunctionMessages.h"
#include "ui/icons/QVIcons.h"
#include "ui/screens/Mediator.h"
#include "ui/widgets/QVButton.h"

/// What has come of an item.
class AlchemyGetItemView : public UiScreen<SHOW_ALCHEMY_GET_ITEM_VIEW> {
    void build() override {
        Layout& page = add(Layout::load("alchemy_getIem_view.layout"));
        page.part<Label>("nameLabel").setText(item::getNameById(options().de_id));
        // Only the first entry gets an icon, and with an empty list the place stays bare while the
        // name still shows. The entries are held in a local, which keeps the references to the
        // first one valid.
        if (const auto items = options().item_list.entries(); !items.empty()) {
            const auto& [id, count] = items.front();
            page.part("icon")
                .add(createIcon({.id = id, .num = count.number()}, {.tips = ShowTips{}}))
                .align(anchor::centre, {});
        }
        for (const char* button : {"btn", "btnClose"})
            page.part<QVButton>(button).onClicked([] {
                _GSN(REMOVE_ALCHEMY_GET_ITEM_VIEW{});
                _GSN(PLAY_DEFAULT_MUSIC{});
            });
    }
};

static const ScreenRow<Mediator<AlchemyGetItemView, REMOVE_ALCHEMY_GET_ITEM_VIEW>> row{
    ScreenTable::Common, 85, {Data::map({{"H1S", 2}}), "ORE1"}};
