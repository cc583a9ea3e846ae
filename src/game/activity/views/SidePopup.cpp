/*
 * Places a panel beside a node in screen coordinates and lays it on a ground as large as the
 * screen, whose touch handler removes both.
 */
#include "game/activity/views/SidePopup.h"

#include "engine/Engine.h"
#include "engine/nodes/Node.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"

#include <algorithm>
#include <utility>

void popBeside(const Node& anchor, std::unique_ptr<Node> panel) {
    const Size size = panel->size(), screen = engine().screen();
    const Vec2 corner = anchor.toScreen({0, 0});
    const float top = corner.y + anchor.size().height;
    const float right = std::min(corner.x + anchor.size().width, screen.width - size.width);
    // A panel 300 wide beside a node at x = 500 starts at 200; at x = 200 it goes to the right,
    // held inside the screen.
    panel->align({0, 0}, {corner.x >= size.width ? corner.x - size.width : right,
                          top > size.height ? top - size.height : size.height / 2 + 20});
    // Keeps touches on the panel from closing it.
    panel->onTouch([](const Touch&) { return TouchAnswer::Claim; });

    auto ground = std::make_unique<Node>();
    ground->setSize(screen);
    ground->add(std::move(panel));
    Node& all = gSceneMgr->addTopView(std::move(ground), SceneMgr::MASK_TIPS);
    all.onTouch([&all](const Touch&) {
        all.remove();
        return TouchAnswer::Claim;
    });
}
