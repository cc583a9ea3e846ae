/*
 * Builds the rows that the lists of titles and grants share, and decides what the king's button
 * does. Both get all they need from the caller and keep no state.
 */
#include "game/world/kingdom/views/KingdomRow.h"

#include "game/guild/GuildMessages.h"
#include "game/world/kingdom/KingdomMessages.h"
#include "ui/screens/NotificationCenter.h"
#include "ui/screens/UiBaseNode.h"
#include "ui/widgets/QVButton.h"

std::unique_ptr<Layout> createKingdomRow(KingdomRowOptions options) {
    auto row = Layout::load("kingdomRow.layout");
    row->setName(options.name);
    if (options.icon) row->part("icon").add(std::move(options.icon)).align(anchor::centre, {});
    row->part<Label>("name").setText(options.title);
    row->part<Label>("desc").setText(options.about);
    row->part<Label>("state").setText(options.state);
    // A button without a text is left as the layout has it, without a handler.
    const auto show = [&](const char* part, const KingdomRowOptions::Button& button) {
        if (!button.text) return;
        auto& shown = row->part<QVButton>(part);
        shown.setVisible(true);
        shown.setText(button.text);
        shown.onClicked(button.clicked);
    };
    show("btnFirst", options.first);
    show("btnSecond", options.second);
    return row;
}

std::function<void()> forWhom(UiBaseNode& list, const KingsFavour& favour,
                              std::function<void(const std::string& uid)> give) {
    // The handler keeps a reference to the list, so it must not outlive that screen.
    if (favour.uid.empty())
        return [&list] {
            list.removeUI();
            _GSN(SHOW_GUILD_MEMBER_VIEW{});
        };
    // Copies the uid, so the handler doesn't depend on `favour` staying alive.
    return [uid = favour.uid, give = std::move(give)] { give(uid); };
}
