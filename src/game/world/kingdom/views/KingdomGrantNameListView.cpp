/*
 * Lists the receivers of a single grant by name and guild. The server is asked for all grants of
 * the kingdom, and `addRows` picks the one whose id came with the message that opened the screen.
 */
#include "engine/layout/Layout.h"
#include "engine/text/Label.h"
#include "game/world/HWorldCommand.h"
#include "game/world/kingdom/HKingCommand.h"
#include "game/world/kingdom/KingdomMessages.h"
#include "game/world/kingdom/views/KingdomList.h"
#include "net/ProxyManager.h"
#include "ui/screens/Mediator.h"

/// The lords who have got one of the grants.
class KingdomGrantNameListView : public KingdomList<SHOW_KINGDOM_GRANT_NAME_LIST_VIEW> {
public:
    KingdomGrantNameListView() : KingdomList("kingdom_grant_names") {}

private:
    void request() const override {
        _GPHP<HKingProxy>()->requestReadKingGrant(_GPHC<HWorldCommand>()->getKingdom());
    }

    // Rows are keyed by their position, "0", "1" and so on. This stays unique because the list is
    // cleared before each filling.
    void addRows(QVScrollList& list) override {
        const auto& given = _GPHC<HKingCommand>()->getData().kingGrantData;
        const auto found = given.find(options().id);
        // A grant that nobody has got yet may have no entry, and the list then stays empty.
        if (found == given.end()) return;
        for (const KingdomGrantDataStruct::Receiver& lord : found->second.list) {
            auto line = Layout::load("kingdomName.layout");
            line->part<Label>("name").setText(Finished{lord.name});
            line->part<Label>("guild").setText(Finished{lord.gSName});
            // A lord may have got it several times.
            list.addBindNode(text::of(list.getAllBindItems().size()), std::move(line));
        }
    }
};

static const ScreenRow<Mediator<KingdomGrantNameListView, void, SC_READ_KING_GRANT>> row{
    ScreenTable::World, 26, {1}};
