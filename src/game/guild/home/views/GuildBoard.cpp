/*
 * Shows the messages written to one guild and sends new ones. The constructor loads the page,
 * starts listening for the board's data and then asks for it; each answer replaces the whole list
 * through show. A message sent from the field isn't added here by hand, so it appears with the
 * next board data that arrives.
 */
#include "game/guild/home/views/GuildBoard.h"

#include "core/ServerClock.h"
#include "core/language/TimeTexts.h"
#include "core/messages/Questions.h"
#include "core/messages/SoundMessages.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "engine/widgets/ListView.h"
#include "engine/widgets/TextField.h"
#include "game/chat/ChatMessages.h"
#include "game/guild/GuildLooks.h"
#include "game/guild/GuildMessages.h"
#include "game/guild/HGuildProxy.h"
#include "game/guild/views/GuildCard.h"
#include "game/guild/views/TranslatableText.h"
#include "net/ProxyManager.h"
#include "ui/screens/NotificationCenter.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>
#include <cmath>

namespace {

std::unique_ptr<Node> createRow(const GuildDiplomacyDataStruct& message) {
    constexpr float gap = 10;
    // The sender's name and the time together tell one message from another for showTranslatable,
    // as the record's fields used here hold no id of their own.
    const std::string id = text::of(message.userName, "_", message.time);
    auto row = Layout::load("guildMessageLayout.layout");
    row->setName("message_" + message.userUidk);
    row->part<Sprite>("flag").setPicture(guildFlagPicture(message.guildFlag));
    auto& guild = row->part<Label>("guild");
    guild.setText(Finished{withGuildTag(message.guildShortName, message.guildName)});
    auto& name = row->part<Label>("name");
    name.setText(Finished{message.userName});
    // The name follows the guild's text, whose width differs from row to row, so that text has to
    // be set before its size is read. A guild label 120 wide puts the name 130 to the right of the
    // label's position.
    name.setPosition(guild.position() + Vec2{guild.size().width + gap, 0});
    row->part<Label>("time").setText(Finished{changeTimeFormat(std::floor(getServerTime() - message.time))});
    showTranslatable(*row, id, message.msg);
    row->part("writer").onTap([uidk = message.userUidk] { openLordProfile(uidk); });
    return row;
}

}  // namespace

GuildBoard::GuildBoard(const std::string& gid) : page_(add(Layout::load("guildBoard.layout"))) {
    setSize(page_.size());
    auto& input = page_.part<TextField>("input");
    // The guild's id is copied into the handler, since the constructor's argument is gone by the
    // time of a tap. The field can be held by reference because it belongs to the same page as the
    // button.
    page_.part<QVButton>("chatBtn").onClicked([gid, &input] {
        _GPHP<HGuildProxy>()->requestReleaseDiplomacyMsg(input.text(), gid);
        input.setText("");
        _GSN(PLAY_DEFAULT_MUSIC{});
    });
    // The listener is in place before the request goes out, so the answer can't be missed. The
    // scope ties it to this node, whose page it writes to.
    gNotificationCenter->addEventListener<SC_RECV_DIPLOMACY_DATA>(
        scope(), [this](const SC_RECV_DIPLOMACY_DATA& board) { show(board.info); });
    _GPHP<HGuildProxy>()->requestAllDiplomacyMsg(gid);
}

void GuildBoard::show(const std::vector<GuildDiplomacyDataStruct>& messages) const {
    // If nobody answers the question, the set is empty and no message is left out.
    const std::set<std::string> blocked = ask(BlockedPlayers{}).value_or(std::set<std::string>{});
    auto& list = page_.part<ListView>("ListView");
    list.removeRows();
    for (const GuildDiplomacyDataStruct& message : messages)
        if (!blocked.contains(message.userUidk)) list.addRow(createRow(message));
    // This counts rows and not messages, so a board with messages only from blocked players also
    // shows as empty.
    page_.part("noMessage").setVisible(list.rowCount() == 0);
    // Content of 300 in a view of 400 gives an offset of 100; content of 1000 would give -600 and
    // is held at 0.
    list.setOffset({0, std::max(0.0f, list.view().height - list.content().size().height)});  // the newest
}
