#include "game/world/WorldTables.h"
#include "game/world/kingdom/HKingCommand.h"
#include "game/world/kingdom/KingdomMessages.h"
#include "game/world/kingdom/views/KingdomEnchanceCell.h"
#include "net/ProxyManager.h"
#include "ui/dialogs/ListFrame.h"
#include "ui/lists/QVScrollList.h"
#include "ui/screens/Mediator.h"

/// The buffs that the king can order for everybody.
class KingdomEnhanceView : public UiScreen<SHOW_KINGDOM_ENHANCE_VIEW> {
    void build() override {
        auto& list = createListFrame(*this, "kingdom_enhance", [this] { removeUI(); });
        _GPHP<HKingProxy>()->requestReadKingEnhance(options().kingdom);
        const bool isKing = _GPHC<HKingCommand>()->isKing();
        for (const auto& [key, buff] : kingdomBuffs) {
            const std::string id(key);
            if (buff.consume.empty()) continue;
            auto cell =
                std::make_unique<KingdomEnchanceCell>(KingEnhanceCell{buff.consume.front().first, id});
            if (isKing) cell->offerUse([id] { _GSN(SHOW_USE_ENCHANCE_ITEM_VIEW{id}); });
            list.addBindNode(id, std::move(cell));
        }
        list.layout();
    }
};

static const ScreenRow<Mediator<KingdomEnhanceView>> row{ScreenTable::World, 23};
