/*
 * Lists the grants from the table `kingdomRewards`, each with its contents and the number of times
 * it was given. The table says what exists, `HKingCommand` who has received it, and the two meet
 * by the grant's number. The king's button gives a grant to the lord named in the opening message,
 * or leads to the guild's members if there is none.
 */
#include "core/language/LangManager.h"
#include "core/tables/ItemTable.h"
#include "game/world/HWorldCommand.h"
#include "game/world/WorldTables.h"
#include "game/world/kingdom/HKingCommand.h"
#include "game/world/kingdom/KingdomMessages.h"
#include "game/world/kingdom/views/KingdomList.h"
#include "game/world/kingdom/views/KingdomRow.h"
#include "net/ProxyManager.h"
#include "ui/icons/QVIcons.h"
#include "ui/screens/Mediator.h"

/// What the king can give to lords of his kingdom, and how many have got it.
class KingdomGrantView : public KingdomList<SHOW_KINGDOM_GRANT_VIEW> {
public:
    KingdomGrantView() : KingdomList("kingdom_grants") {}

private:
    void request() const override {
        _GPHP<HKingProxy>()->requestReadKingGrant(_GPHC<HWorldCommand>()->getKingdom());
    }

    void addRows(QVScrollList& list) override {
        // Grants without a reward are left out, as `createRow` takes its icon from the first item.
        for (const auto& [id, grant] : kingdomRewards)
            if (!grant.reward.empty()) list.addBindNode(std::string(id), createRow(std::string(id), grant));
    }

    std::unique_ptr<Node> createRow(const std::string& id, const KingdomRewardRow& grant) {
        // The table's key is text, the receivers are stored by number: "12" finds 12. A key that
        // is no whole number gives 0, the same rule as in `Read_King_Grant::read`.
        const int number = int(text::toWhole(id).value_or(0));
        std::string contents;
        for (const auto& [code, count] : grant.reward)
            contents += text::of(contents.empty() ? "" : ", ", item::getNameById(code), " ", count);
        const auto& given = _GPHC<HKingCommand>()->getData().kingGrantData;
        const auto found = given.find(number);
        // Counts entries, so a lord who is listed twice counts twice.
        const int receivers = found == given.end() ? 0 : int(found->second.list.size());
        KingdomRowOptions row{.name = "grant_" + id,
                              .icon = createIcon({.id = grant.reward.front().first}, {.skipEvent = true}),
                              .title = _T("kingdom_grant_" + id),
                              .about = Finished{contents},
                              .state = _T("kingdom_grant_receivers", receivers)};
        // The button for the names appears to everybody, but only when there are names to show.
        if (receivers > 0)
            row.second = {"kingdom_grant_names",
                          [number] { _GSN(SHOW_KINGDOM_GRANT_NAME_LIST_VIEW{number}); }};
        if (_GPHC<HKingCommand>()->isKing())
            row.first = {"kingdom_grant_give", forWhom(*this, options(), [number](const std::string& uid) {
                             _GPHP<HKingProxy>()->requestKingGrant(number, uid);
                         })};
        return createKingdomRow(std::move(row));
    }
};

static const ScreenRow<Mediator<KingdomGrantView, void, SC_READ_KING_GRANT>> row{ScreenTable::World, 25};
