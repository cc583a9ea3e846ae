/*
 * Fills the dismissal page from the options of the message that opened it, and sends the count
 * chosen on the slider as a request.
 */
#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "game/army/SoldierMessages.h"
#include "game/army/barracks/HBarracksCommand.h"
#include "game/army/views/SoldierParts.h"
#include "net/ProxyManager.h"
#include "ui/screens/Mediator.h"
#include "ui/widgets/QVButton.h"

/// Asks how many soldiers of a kind are to go. It closes before the server has answered.
class FireSoldierView : public UiScreen<SHOW_FIRESOLDIERVIEW> {
    void build() override {
        const auto& [id, num] = options();
        Layout& page = add(Layout::load("soldierFireView.layout"));
        page.part<QVButton>("btnClose").onClicked([] { _GSN(REMOVE_FIRESOLDIERVIEW{}); });
        page.part<Label>("numLabel").setText(_TC("word_number"));
        // The number serves as start and limit alike, so with 300 the slider begins with all 300
        // chosen.
        showDismissal(page, {.soldier_id = id, .num = num, .most = num, .fire = [this](int count) {
                                 // The request goes out before the screen is told to close,
                                 // because it still reads the options of this screen.
                                 _GPHP<HBarracksProxy>()->requestFireSoldier(options().id, count);
                                 _GSN(REMOVE_FIRESOLDIERVIEW{});
                             }});
    }
};

static const ScreenRow<Mediator<FireSoldierView, REMOVE_FIRESOLDIERVIEW>> row{
    ScreenTable::City, 4, {"S1", 300}};
