/*
 * Keeps a one-line preview of the chosen channel up to date in a small bar. Both a change of
 * channel and a change of the history lead to showNewest(), which throws the old text away and
 * builds one from the last record. runsFor() turns that record into coloured runs, and
 * createChatText() makes its links work as they do in the full window.
 */
#include "engine/Engine.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/ClipBox.h"
#include "game/chat/ChatMessages.h"
#include "game/chat/older/ChatMgr.h"
#include "game/chat/older/OlderChatMessages.h"
#include "game/chat/older/SystemNoticeHelp.h"
#include "game/chat/older/views/ChatRow.h"
#include "ui/screens/Views.h"
#include "ui/widgets/QVButton.h"

namespace {

std::vector<RichRun> runsFor(const ChatRecord& record) {
    const bool isOfGuild = record.chat_type == CHAT_CHANNEL_TYPE::GUILD;
    FormattedNotice notice = formatChatRecord(record);
    std::vector<RichRun> runs;
    if (record.tp == CHAT_MSG_TYPE::CHAT_MSG) {
        // Within the guild channel the guild's name would be the same on each line, so it is left
        // out.
        if (!isOfGuild && !record.g_name.empty())
            runs.push_back({.text = text::of('[', record.g_name, ']'), .color = QVColor::gold});
        runs.push_back({.text = text::of('[', record.name, ']'), .color = QVColor::orange});
        // Only runs without a colour are filled in, so those that formatChatRecord() has coloured
        // keep theirs.
        for (RichRun& run : notice.content)
            if (!run.color) run.color = QVColor::ricewhite;
    } else {
        // Outside the guild channel the title has no colour of its own and takes the one that
        // showNewest() gives to the whole text.
        runs.push_back({.text = text::of('[', notice.title, ']')});
        if (isOfGuild) runs.back().color = QVColor::green;
    }
    std::ranges::move(notice.content, std::back_inserter(runs));
    return runs;
}

/// A bar with the newest line of the channel that the player has chosen last.
class ChatMiniView : public BaseView {
public:
    void init() override {
        gChatMgr->open();
        page_ = &add(Layout::load("chatMiniBar.layout"));
        setSize(page_->size());
        page_->part<QVButton>("btnChat").onClicked([] { gSceneMgr->getScene().openView(Chat{}); });
        const Size place = page_->part("line").size();
        text_ = &page_->part("line").make<ClipBox>(Rect{0, 0, place.width, place.height});
        gChatMgr->channelChosen.connect(scope(), [this] { showNewest(); });
        // The number of the changed channel is ignored: a change in another one merely draws the
        // same line again.
        gChatMgr->history.changed.connect(scope(), [this](int) { showNewest(); });
        showNewest();
    }
    void onOpened() override {
        constexpr float fromRight = 695, height = 120;
        setOrder(-1);
        align(anchor::left, {engine().screen().width - fromRight, height});
    }

private:
    void showNewest() {
        const auto& lines = gChatMgr->history.lines(gChatMgr->channelIndex());
        // The old text goes before the check for an empty channel, or it would stay on the bar
        // after a switch to a channel without lines.
        text_->removeChildren();
        page_->part("ground").setVisible(!lines.empty());
        if (lines.empty()) return;
        // No width is given, so a long line isn't wrapped to the bar; the ClipBox bounds what is
        // seen of it.
        auto& text = text_->add(createChatText(lines.back(), runsFor(*lines.back()),
                                               {.size = QVFont::qv_18, .color = QVColor::coppergold}));
        text.align(anchor::left, {0, text_->size().height / 2});
        text.setName("newest");
    }

    Layout* page_ = nullptr;
    ClipBox* text_ = nullptr;
};

const ViewRow<ChatMiniView> row{"app.View.chat.ChatMiniView", ChatMiniBar{}};

}  // namespace
