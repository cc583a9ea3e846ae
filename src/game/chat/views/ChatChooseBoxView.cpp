/*
 * Opens a box for one chat line, from which the player can look up its author, block him or go to
 * the place that the line names. All it needs arrives in the options. The place is optional and
 * decides whether the position button is shown and where the block button stands.
 */
#include "core/language/LangManager.h"
#include "core/messages/SoundMessages.h"
#include "engine/layout/Layout.h"
#include "game/chat/ChatMessages.h"
#include "game/chat/views/BlockButton.h"
#include "game/lord/UserLordMgr.h"
#include "game/lord/profile/ProfileMessages.h"
#include "game/world/map/MapFocus.h"
#include "ui/screens/Mediator.h"
#include "ui/widgets/QVButton.h"

namespace {

/// What can be done about a line in the chat and the lord who wrote it.
class ChatChooseBoxView : public UiScreen<SHOW_CHATCHOOSEBOX_VIEW> {
    void build() override {
        auto& page = add(Layout::load("chatChoose.layout"));
        // Binds a button so that its sound plays before its action. The action is moved into the
        // handler, which therefore doesn't depend on this local helper.
        const auto onButton = [&page](const char* name, std::function<void()> act) {
            page.part<QVButton>(name).onClicked([act = std::move(act)] {
                _GSN(PLAY_DEFAULT_MUSIC{});
                act();
            });
        };
        const auto close = [] { _GSN(REMOVE_CHATCHOOSEBOX_VIEW{}); };
        onButton("btnName", [uid = options().uid] { gLordMgr->openView(CheckLord{uid}); });
        onButton("btnCancel", close);
        onButton("btnClose", close);
        page.part<QVButton>("btnName").setText(Finished{options().userId});
        auto& block = page.part<QVButton>("btnBlock");
        bindBlockButton(block, options().uid);

        auto& go = page.part<QVButton>("btnPosition");
        go.setVisible(options().position.has_value());
        // The block button takes the free spot of the hidden one. Leaving here also guards the
        // lines below, which read the position without checking it.
        if (!options().position) return block.setPosition(go.position());
        const auto& [kingdom, cell] = *options().position;
        // Kingdom 1 and cell 120, 240 give the translated word followed by " K:1 X:120 Y:240".
        go.setText(Finished{text::of(_T("word_goTo").text, " K:", kingdom, " X:", cell.x, " Y:", cell.y)});
        // The map moves first, then the chat closes, and last this box, to which the pressed
        // button belongs.
        onButton("btnPosition", [place = *options().position, close] {
            meshIdGoto(place);
            _GSN(REMOVE_CHATBOX_VIEW{});
            close();
        });
    }
};

const ScreenRow<Mediator<ChatChooseBoxView, REMOVE_CHATCHOOSEBOX_VIEW>> row{
    ScreenTable::Common, 67, {"Ysolde", "u2", MapPlace{1, {128, 256}}}};

}  // namespace
