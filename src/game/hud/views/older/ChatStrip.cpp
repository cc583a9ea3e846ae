/*
 * Follows one channel of the chat data and rebuilds a short list from it whenever the channel
 * changes. The messages are filtered by kind, sorted by time and cut to the newest two, and each
 * one then becomes a row of sender and text. The text is shortened until the row fits the list's
 * width.
 */
#include "game/hud/views/older/ChatStrip.h"

#include "base/Text.h"
#include "engine/widgets/ListView.h"
#include "game/chat/older/OlderChatRecords.h"
#include "game/chat/older/SystemNoticeHelp.h"
#include "game/hud/JumpEntryMgr.h"
#include "game/hud/views/PlayerGauges.h"
#include "ui/widgets/QVButton.h"
#include "ui/widgets/QVRichText.h"

#include <algorithm>

namespace {

constexpr const char* guildChannel = "2";
constexpr int CHAT_MSG = 1;
constexpr std::size_t shownMessages = 2;

std::unique_ptr<Node> createChatMsgNode(const Data& stored, float width) {
    constexpr float besideButton = 40, margin = 50;
    // The body is tried at 40 bytes, then 36 and so on down to 4, until the line fits into the
    // width less the margin. The sender is never cut.
    constexpr std::size_t shortBytes = 40, fewerBytes = 4;
    // The type may be replaced below, so that is done on a copy and not on the channel's own
    // message.
    Data message = stored.clone();
    if (message["keyTp"].whole() == 1) message.set("type", message["feedType"]);
    const ChatRecordPtr record = readChatRecord(message);
    // A message that yields no record is shown with its raw content.
    const std::string body = record ? formatChatRecord(*record).plain() : message["content"].text();
    const std::string guild = message.has("g_name") ? "【" + message["g_name"].text() + ":】" : "";
    const std::string sender = guild + "【" + message["name"].text() + "】";

    auto row = std::make_unique<Node>();
    auto& line = row->add(createRichText({.fontSize = QVFont::qv_18, .fontColor = QVColor::ricewhite}));
    line.setRuns({{.text = sender + body}});
    // The strip of a narrow screen has room for fewer bytes.
    for (auto bytes = shortBytes; bytes > 0 && line.size().width > width - margin; bytes -= fewerBytes)
        line.setRuns({{.text = sender + text::cut(body, bytes) + "..."}});
    line.setName("chatLine");
    line.align(anchor::leftBottom, {besideButton, 0});
    row->setSize({width, line.size().height});
    return row;
}

}  // namespace

ChatStrip::ChatStrip(const Data& channels) : page_(add(Layout::load("olderChat.layout"))) {
    page_.part<QVButton>("btnChat").onClicked([] { gJumpEntryMgr->goTo("chat"); });
    Node& place = page_.part("chatPlace");
    auto& list = place.make<ListView>(ListViewOptions{.size = place.size()});
    list.setName("chatList");
    list.setSwallows(false);
    // Anything but a container leaves the present rows standing.
    follow(scope(), channels, guildChannel, [this](const Data& messages) {
        if (messages.isContainer()) updateChatList(messages);
    });
}

void ChatStrip::updateChatList(const Data& messages) {
    auto newest = messages.values();
    std::erase_if(newest, [](const Data& message) { return message["tp"].whole() != CHAT_MSG; });
    // The sort is stable, so messages of the same time keep their order.
    std::ranges::stable_sort(newest, std::greater(),
                             [](const Data& message) { return message["mtime"].number(); });
    // Without the minimum, a single message would be padded to two with empty data.
    newest.resize(std::min(newest.size(), shownMessages));

    auto& list = page_.part<ListView>("chatList");
    list.removeRows();
    for (const Data& message : newest) list.addRow(createChatMsgNode(message, list.size().width));
}
