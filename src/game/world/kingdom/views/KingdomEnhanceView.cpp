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
        list_ = &createListFrame(*this, "kingdom_enhance", [this] { removeUI(); });
        _GPHP<HKingProxy>()->requestReadKingEnhance(options().kingdom);
        refershUI();
    }

public:
    void refershUI() override {
        list_->clearBindItem();
        const bool isKing = _GPHC<HKingCommand>()->isKing();
        for (const auto& [key, buff] : kingdomBuffs) {
            const std::string id(key);
            if (buff.consume.empty()) continue;
            auto cell =
                std::make_unique<KingdomEnchanceCell>(KingEnhanceCell{buff.consume.front().first, id});
            if (isKing) cell->offerUse([id] { _GSN(SHOW_USE_ENCHANCE_ITEM_VIEW{id}); });
            list_->addBindNode(id, std::move(cell));
        }
        list_->layout();
    }

private:
    QVScrollList* list_ = nullptr;
};

static const ScreenRow<Mediator<KingdomEnhanceView, void, SC_KINGDOM_ENHANCE_DATA>> row{ScreenTable::World,
                                                                                        23};
