/*
 * Lists the kingdom's buffs that have a price, one `KingdomEnchanceCell` each. The rows come from
 * the table `kingdomBuffs`, not from the server, whose answer matters only for the times that the
 * cells show. Ordering is not done here: the king's button opens the screen that names the cost.
 */
#include "game/world/WorldTables.h"
#include "game/world/kingdom/HKingCommand.h"
#include "game/world/kingdom/KingdomMessages.h"
#include "game/world/kingdom/views/KingdomEnchanceCell.h"
#include "game/world/kingdom/views/KingdomList.h"
#include "net/ProxyManager.h"
#include "ui/screens/Mediator.h"

/// The buffs that the king can order for everybody.
class KingdomEnhanceView : public KingdomList<SHOW_KINGDOM_ENHANCE_VIEW> {
public:
    KingdomEnhanceView() : KingdomList("kingdom_enhance") {}

private:
    void request() const override { _GPHP<HKingProxy>()->requestReadKingEnhance(options().kingdom); }

    void addRows(QVScrollList& list) override {
        const bool isKing = _GPHC<HKingCommand>()->isKing();
        for (const auto& [key, buff] : kingdomBuffs) {
            const std::string id(key);
            // Must come before `front()` below, which needs at least one item. Only the first item
            // is shown as the icon.
            if (buff.consume.empty()) continue;
            auto cell =
                std::make_unique<KingdomEnchanceCell>(KingEnhanceCell{buff.consume.front().first, id});
            if (isKing) cell->offerUse([id] { _GSN(SHOW_USE_ENCHANCE_ITEM_VIEW{id}); });
            list.addBindNode(id, std::move(cell));
        }
    }
};

static const ScreenRow<Mediator<KingdomEnhanceView, void, SC_KINGDOM_ENHANCE_DATA>> row{ScreenTable::World,
                                                                                        23};
