#include "core/messages/Questions.h"
#include "engine/layout/Layout.h"
#include "engine/text/Label.h"
#include "game/world/kingdom/HKingCommand.h"
#include "game/world/kingdom/KingdomMessages.h"
#include "net/ProxyManager.h"
#include "ui/dialogs/ListFrame.h"
#include "ui/lists/QVScrollList.h"
#include "ui/screens/Mediator.h"

/// The lords who have got one of the grants.
class KingdomGrantNameListView : public UiScreen<SHOW_KINGDOM_GRANT_NAME_LIST_VIEW> {
    void build() override {
        list_ = &createListFrame(*this, "kingdom_grant_names", [this] { removeUI(); });
        _GPHP<HKingProxy>()->requestReadKingGrant(ask(OwnKingdom{}));
        refershUI();
    }

public:
    void refershUI() override {
        const auto& given = _GPHC<HKingCommand>()->getData().kingGrantData;
        const auto found = given.find(options().id);
        if (found == given.end()) return;
        list_->initWithArray(found->second.list, [](const KingdomGrantDataStruct::Receiver& lord) {
            auto line = Layout::load("kingdomName.layout");
            line->part<Label>("name").setText(Finished{lord.name});
            line->part<Label>("guild").setText(Finished{lord.gSName});
            return line;
        });
    }

private:
    QVScrollList* list_ = nullptr;
};

static const ScreenRow<Mediator<KingdomGrantNameListView, void, SC_READ_KING_GRANT>> row{
    ScreenTable::World, 26, {1}};
