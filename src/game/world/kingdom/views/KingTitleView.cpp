/*
 * Shows one row per title with its effects and holders, and gives the king buttons to appoint and
 * revoke. `KingdomList` drives it: `request` asks for the titles of the kingdom that
 * `HWorldCommand` names, and `addRows` builds the rows from what `HKingCommand` holds at that
 * moment. The rows are snapshots, so a change of holders shows only when the list is filled again.
 */
#include "core/language/LangManager.h"
#include "game/lord/views/KingdomTitleIcon.h"
#include "game/world/HWorldCommand.h"
#include "game/world/kingdom/HKingCommand.h"
#include "game/world/kingdom/KingdomMessages.h"
#include "game/world/kingdom/KingdomTitles.h"
#include "game/world/kingdom/views/KingdomList.h"
#include "game/world/kingdom/views/KingdomRow.h"
#include "net/ProxyManager.h"
#include "ui/screens/Mediator.h"

/// The titles of the kingdom and their holders. The king gives them and takes them back.
class KingTitleView : public KingdomList<SHOW_KING_TITLE_VIEW> {
public:
    KingTitleView() : KingdomList("kingdom_titles") {}

private:
    void request() const override {
        _GPHP<HKingProxy>()->requestKingTitle(_GPHC<HWorldCommand>()->getKingdom());
    }

    // Counts up from 1 and stops at the first number that the table lacks, so a gap in the
    // numbering would hide all titles after it.
    void addRows(QVScrollList& list) override {
        // The table goes on with the wonders.
        for (int title = 1; kingdomTitles.find(text::of(title)); ++title)
            list.addBindNode(text::of(title), createRow(title));
    }

    std::unique_ptr<Node> createRow(int title) {
        const std::string id = text::of(title);
        // Joins the holders with commas, each with the guild's short name in front if there is
        // one: "[ABC] First, Second".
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
        // Title 1 gets no buttons, not even for the king. A button that is left unset here has no
        // text, and `createKingdomRow` then skips it.
        if (_GPHC<HKingCommand>()->isKing() && title != 1) {
            // The handlers copy `id`, since they run long after this method has returned.
            row.first = {"kingdom_appoint", forWhom(*this, options(), [id](const std::string& uid) {
                             _GPHP<HKingProxy>()->requestSetKingTitle(id, uid);
                         })};
            if (!holders.empty())
                row.second = {"kingdom_revoke", [id] { _GPHP<HKingProxy>()->requestKingCancleTitle(id); }};
        }
        return createKingdomRow(std::move(row));
    }
};

static const ScreenRow<Mediator<KingTitleView, void, SC_KING_TITLE_DATA>> row{ScreenTable::Common, 61};
