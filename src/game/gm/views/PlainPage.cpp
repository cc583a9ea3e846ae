/*
 * Sizes the view first, since the ground takes its size from it, and adds the ground before the
 * page so that the page lies over it.
 */
#include "game/gm/views/PlainPage.h"

#include "engine/Engine.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/ColorLayer.h"
#include "ui/screens/BaseView.h"
#include "ui/widgets/QVButton.h"

Layout& openPlainPage(BaseView& view, const char* layout, Color ground) {
    view.setSize(engine().screen());
    view.make<ColorLayer>(ground, view.size());
    view.onTouch([](const Touch&) { return TouchAnswer::Claim; });
    Layout& page = view.add(Layout::load(layout));
    // The button is optional; without one, closing is left to the caller.
    if (page.find("btnClose"))
        page.part<QVButton>("btnClose").onClicked([&view] { gSceneMgr->getScene().removeView(view); });
    return page;
}
