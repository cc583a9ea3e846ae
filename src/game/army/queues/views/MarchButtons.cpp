#include "game/army/queues/views/MarchButtons.h"

#include "core/messages/SoundMessages.h"
#include "engine/layout/Layout.h"
#include "game/world/WorldMessages.h"
#include "game/world/marches/MarchQueueInfoMgr.h"
#include "ui/screens/NotificationCenter.h"
#include "ui/widgets/QVButton.h"

namespace {

using March = const MarchQueueDataStruct&;

struct Button {
    const char* name;
    bool MarchOrders::*isOffered;
    void (*send)(March);
    bool leadsElsewhere = true;
};
constexpr Button buttons[] = {
    {"btnGetInfo", &MarchOrders::inspect, [](March march) { _GSN(LEGION_MARCH_INFO_SHOW{march}); }},
    {"btnAccelerate", &MarchOrders::accelerate,
     [](March march) { _GSN(LEGION_MARCH_ACCELERATE{{.marchId = march.marchId}}); }, false},
    {"btnGo", &MarchOrders::goTo, [](March march) { _GSN(LEGION_MARCH_GOTO{march}); }},
    {"btnRecall", &MarchOrders::recall, [](March march) { _GSN(LEGION_MARCH_RECALL{march.marchId}); }},
    {"btnBack", &MarchOrders::back, [](March march) { _GSN(LEGION_MARCH_BACK{march}); }},
    {"btnDismiss", &MarchOrders::dismiss, [](March march) { _GSN(LEGION_MARCH_DISMISS{march.massId}); }},
};

}  // namespace

void showMarchButtons(const Layout& page, const MarchQueueDataStruct& march, std::function<void()> close) {
    const MarchOrders offered = MarchQueueInfoMgr::getOrders(march);
    for (const Button& button : buttons) {
        auto& part = page.part<QVButton>(button.name);
        part.setVisible(offered.*button.isOffered);
        part.onClicked([march, close, &button] {
            button.send(march);
            if (button.leadsElsewhere) close();
            _GSN(PLAY_DEFAULT_MUSIC{});
        });
    }
}
