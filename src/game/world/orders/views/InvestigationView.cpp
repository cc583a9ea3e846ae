/*
 * Shows the target and the march time for a scout, and sends him through requestMarch, which
 * closes the screen once he is on his way.
 */
#include "engine/layout/Layout.h"
#include "game/world/WorldMessages.h"
#include "game/world/orders/OrdersToMarches.h"
#include "game/world/orders/views/TargetLine.h"
#include "ui/screens/Mediator.h"
#include "ui/widgets/QVButton.h"

/// Sends a scout.
class InvestigationView : public UiScreen<SHOW_INVESTIGATIONVIEW> {
    void build() override {
        Layout& page = add(Layout::load("investigationView.layout"));
        page.part<QVButton>("btnClose").onClicked([this] { removeUI(); });
        MarchTarget target = options();
        // The type is set on a copy of the options before anything reads it, so that the target
        // line, the march time and the order all speak of scouting.
        target.marchType = March_Type::MARCH_TP_SCOUT;
        showTarget(page, target);
        showMarchTime(page, target);
        page.part<QVButton>("btnScout").onClicked([this, target] {
            requestMarch({.tp = target.marchType, .k = target.kingdom, .target = target.meshId},
                         {contentScope(), [this] { removeUI(); }});
        });
    }
};

static const ScreenRow<Mediator<InvestigationView>> row{ScreenTable::World, 7, {{{1, {146, 262}}}}};
