/*
 * Stands between the choice of a rally's target and the choice of its army. Each button closes
 * this screen and opens the one for the army, with the target and the chosen wait; nothing is sent
 * to the server from here.
 */
#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "game/world/WorldMessages.h"
#include "game/world/orders/views/TargetLine.h"
#include "ui/screens/Mediator.h"
#include "ui/widgets/QVButton.h"

/// For how long a rally waits for others, before its leader chooses his own army.
class MassView : public UiScreen<SHOW_MASSVIEW> {
    void build() override {
        Layout& page = add(Layout::load("massView.layout"));
        page.part<QVButton>("btnClose").onClicked([this] { removeUI(); });
        MarchTarget target = options();
        target.marchType = March_Type::MARCH_TP_RALLY_ATK;
        showTarget(page, target);
        // It depends on the soldiers who will go.
        for (const char* part : {"clock", "time"}) page.part(part).setVisible(false);
        // Each number also names its button in the layout, from "btnWait5" to "btnWait60", so a
        // new wait needs a button there too.
        for (const int minutes : {5, 10, 30, 60}) {
            auto& button = page.part<QVButton>(text::of("btnWait", minutes));
            button.setText(_T("rally_minutes", minutes));
            button.onClicked([this, target, minutes] {
                removeUI();
                SHOW_ACTIONVIEW army{target};
                // The wait is handed on in seconds: 10 minutes become 600.
                army.lastTime = minutes * 60;
                _GSN(army);
            });
        }
    }
};

static const ScreenRow<Mediator<MassView>> row{ScreenTable::World, 13, {{{1, {146, 262}}}}};
