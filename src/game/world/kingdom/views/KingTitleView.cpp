#include "core/language/LangManager.h"
#include "core/messages/Questions.h"
#include "game/lord/views/KingdomTitleIcon.h"
#include "game/world/WorldMessages.h"
#include "game/world/kingdom/HKingCommand.h"
#include "game/world/kingdom/KingdomTitles.h"
#include "game/world/kingdom/views/KingdomRow.h"
#include "net/ProxyManager.h"
#include "ui/dialogs/ListFrame.h"
#include "ui/lists/QVScrollList.h"
#include "ui/screens/Mediator.h"

/// The titles of the kingdom and their holders. The king gives them and takes them back.
class KingTitleView : public UiScreen<SHOW_KING_TITLE_VIEW> {
    void build() override {
        list_ = &createListFrame(*this, "kingdom_titles", [this] { removeUI(); });
        _GPHP<HKingProxy>()->requestKingTitle(ask(OwnKingdom{}));
        fill(QVScrollList::Then::ShowTop);
    }

public:
    void refershUI() override { fill(QVScrollList::Then::KeepOffset); }

private:
    void fill(QVScrollList::Then then) {
        list_->clearBindItem();
        // The table goes on with the wonders.
        for (int title = 1; kingdomTitles.find(text::of(title)); ++title)
            list_->addBindNode(text::of(title), createRow(title));
        list_->layout(then);
    }

    std::unique_ptr<Node> createRow(int title) const {
        const std::string id = text::of(title);
        std::string holders;
        const auto& all = _GPHC<HKingCommand>()->getData().kingdomTiles;
        if (const auto found = all.find(id); found != all.end())
            for (const KingdomTitleDataStruct& holder : found->second)
                holders += text::of(holders.empty() ? "" : ", ",
                                    holder.guildShortName.empty() ? "" : "[" + holder.guildShortName + "] ",
                                    holder.name);
        KingdomRowOptions row{.name = "title_" + id,
                              .icon = std::make_unique<KingdomTitleIcon>(title),
                              .title = _T("kingdom_title_" + id),
                              .about = Finished{describeEffects(id, ", ")},
                              .state = holders.empty() ? _T("kingdom_title_free") : Finished{holders}};
        if (_GPHC<HKingCommand>()->isKing() && title != 1) {
            if (!options().uid.empty())
                row.first = {"kingdom_appoint", [id, uid = options().uid] {
                                 _GPHP<HKingProxy>()->requestSetKingTitle(id, uid);
                             }};
            if (!holders.empty())
                row.second = {"kingdom_revoke", [id] { _GPHP<HKingProxy>()->requestKingCancleTitle(id); }};
        }
        return createKingdomRow(std::move(row));
    }

    QVScrollList* list_ = nullptr;
};

static const ScreenRow<Mediator<KingTitleView, void, SC_KING_TITLE_DATA>> row{ScreenTable::Common, 61};
