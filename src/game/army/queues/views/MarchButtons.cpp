/*
 * Ties six named buttons to the orders of a march through one table, which serves both functions:
 * one binds the presses, the other shows what getOrders offers. A press finds the march by its id
 * at that moment, so a page may outlive the march it was made for.
 */
#include "game/army/queues/views/MarchButtons.h"

#include "core/messages/SoundMessages.h"
#include "engine/layout/Layout.h"
#include "game/world/SWorldCommand.h"
#include "game/world/map/MapFocus.h"
#include "game/world/marches/MarchQueueInfoMgr.h"
#include "game/world/orders/OrdersToMarches.h"
#include "net/ProxyManager.h"
#include "ui/screens/NotificationCenter.h"
#include "ui/widgets/QVButton.h"

namespace {

using March = const MarchQueueDataStruct&;

// Fits an order that returns nothing to the table's press; its true makes the page close.
template <void (*open)(March)>
bool leadTo(March march) {
    open(march);
    return true;
}

struct Button {
    const char* name;
    bool MarchOrders::*isOffered;
    bool (*press)(March);  ///< false: the screen stays
};
constexpr Button buttons[] = {
    {"btnGetInfo", &MarchOrders::inspect, leadTo<showMarchInfo>},
    {"btnAccelerate", &MarchOrders::accelerate,
     [](March march) {
         marchAccelerate({.marchId = march.marchId});
         return false;
     }},
    {"btnGo", &MarchOrders::goTo, leadTo<marchGoto>},
    {"btnRecall", &MarchOrders::recall, leadTo<marchRecall>},
    {"btnBack", &MarchOrders::back, marchBack},
    {"btnDismiss", &MarchOrders::dismiss, [](March march) { return marchMassDismiss(march.massId); }},
};

}  // namespace

void bindMarchButtons(const Layout& page, const std::string& marchId, std::function<void()> close) {
    // Capturing the table's row by reference holds, because the table lives as long as the
    // program. The id and close are copied.
    for (const Button& button : buttons)
        page.part<QVButton>(button.name).onClicked([marchId, close, &button] {
            const auto& marches = _GPSC<SWorldCommand>()->marchQueueData();
            const auto found = marches.find(marchId);
            if (found == marches.end()) return;  // it is over
            // Copying the pointer keeps the march alive while press runs, even if the order takes
            // it out of the map.
            const auto march = found->second;    // an order may end it
            if (button.press(*march)) close();
            _GSN(PLAY_DEFAULT_MUSIC{});
        });
}

void showMarchButtons(const Layout& page, const MarchQueueDataStruct& march) {
    const MarchOrders offered = MarchQueueInfoMgr::getOrders(march);
    for (const Button& button : buttons) page.part(button.name).setVisible(offered.*button.isOffered);
}
