/*
 * Shows two lists of servers, the player's own and all of them, and restarts the game on the one
 * that is clicked. The page starts from its bare layout; askForServers() requests the data, and
 * fill() builds both lists when it arrives.
 */
#include "base/Text.h"
#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "game/gm/GmMgr.h"
#include "game/settings/Restarts.h"
#include "game/settings/views/SettingPages.h"
#include "ui/lists/QVScrollList.h"
#include "ui/widgets/QVButton.h"

namespace {

// A server has two ids: players read `front_id`, while `back_id` names the button and is what the
// restart needs.
std::unique_ptr<QVButton> makeButton(const ServerInfo::Server& server, std::string text, const char* plate) {
    auto button = createButton(
        {.images = ButtonImages::plate(plate), .text = Finished{std::move(text)}, .size = QVFont::qv_18});
    button->setName(text::of("server_", server.back_id));
    // Copies the id alone, so a later click doesn't depend on `server`, which is only borrowed.
    button->onClicked([id = server.back_id] { restartOnServer(id); });
    return button;
}

/// A cell as large as the list wants it, with the button in its middle.
std::unique_ptr<Node> makeCell(std::unique_ptr<QVButton> button) {
    auto cell = std::make_unique<Node>();
    cell->setSize({button->size().width + 10, button->size().height + 10});
    cell->add(std::move(button)).align(anchor::centre, cell->size().at(anchor::centre));
    return cell;
}

void fill(Layout& page, const ServerInfo& info) {
    const auto list = [&page](const char* place) -> QVScrollList& {
        Node& area = page.part(place);
        // Without this, each refresh would lay a new list over the old one.
        area.removeChildren();
        auto& made = area.make<QVScrollList>(ScrollListOptions{.viewSize = area.size()});
        made.setPosition({0, area.size().height});
        return made;
    };
    // Both lambdas below use this local by reference, so the cells have to be made before fill()
    // returns.
    bool isFirst = true;
    list("ownServers").initWithArray(info.user_server, [&](const ServerInfo::Server& server) {
        auto button =
            makeButton(server, text::of(server.front_id, " (", _T("copy_lordUnlock", server.lv).text, ")"),
                       "grey_230_50");
        // The exchange gives true once and false from then on, so only the first of the player's
        // servers is shown as selected.
        button->setIsSelected(std::exchange(isFirst, false));
        return makeCell(std::move(button));
    });
    // Set again, because the first list has used it up; here it puts the "new" icon on the first
    // server.
    isFirst = true;
    list("allServers").initWithArray(info.server, [&](const ServerInfo::Server& server) {
        auto button = makeButton(server, server.front_id, "grey_160_50");
        if (std::exchange(isFirst, false))
            button->make<Sprite>("icon_new.png")
                .setPosition(button->size().at(anchor::rightTop) - Vec2{14, 14});
        return makeCell(std::move(button));
    });
}

std::unique_ptr<Node> makePage() { return Layout::load("change_server_view.layout"); }

/// The lists stay as they are until there are new ones.
void askForServers(Node& page) {
    // The page may be closed before the answer comes, so it is held weakly and checked. The cast
    // is right because makePage() returns a Layout.
    gGmMgr->getServerInfo([shown = Weak<Layout>(static_cast<Layout&>(page))](const ServerInfo& info) {
        if (shown) fill(*shown.get(), info);
    });
}

const SettingPages::Entry page(
    "server", {.row = 7, .title = {"word_SVCH_MB"}, .make = makePage, .refresh = askForServers});

}  // namespace
