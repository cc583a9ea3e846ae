/*
 * Lists a wonder's effects from the local table, one row for each pair of target and attribute.
 * Nothing is asked of the server, so the page is filled once and never refreshed.
 */
#include "engine/layout/Layout.h"
#include "engine/widgets/ListView.h"
#include "game/world/kingdom/KingdomMessages.h"
#include "game/world/kingdom/KingdomTitles.h"
#include "game/world/kingdom/views/WonderBlessCell.h"
#include "ui/screens/Mediator.h"
#include "ui/widgets/QVButton.h"

/// What a wonder gives to its holders.
class TipsWonderMainView : public UiScreen<SHOW_TIPS_WONDER_MAIN_VIEW> {
    void build() override {
        Layout& page = add(Layout::load("wonderBlessings.layout"));
        page.part<QVButton>("btnClose").onClicked([this] { removeUI(); });
        // Targets come in the order of the map's keys. Shares of 0 get a row too, unlike in
        // `describeEffects`.
        for (const auto& [target, effects] : getWonderBuff(text::of(options().wonderId)))
            for (const auto& [effect, share] : effects.entries())
                page.part<ListView>("blessings")
                    .addRow(std::make_unique<WonderBlessCell>(
                        WonderBlessCell::Options{target, std::string(effect), share.number()}));
    }
};

static const ScreenRow<Mediator<TipsWonderMainView>> row{ScreenTable::World, 28};
