/*
 * Runs notices across a strip one at a time, in a loop driven by the end of each run. play() takes
 * the next notice from gChatMgr, playStaticMessage() fills the strip with it, and replay() runs it
 * as often as asked before calling play() again. An empty queue ends the loop by hiding the strip,
 * and noticesCame starts it again. A strip opened with a text of its own runs that before it looks
 * at the queue.
 */
#include "game/chat/older/views/BroadcastView.h"

#include "core/messages/GlobalEvent.h"
#include "engine/Engine.h"
#include "engine/layout/Layout.h"
#include "game/chat/older/ChatMgr.h"
#include "game/chat/older/SystemNoticeHelp.h"
#include "ui/screens/Views.h"
#include "ui/widgets/RunningText.h"

static const ViewRow<BroadcastView> row{"app.View.broadcast.BroadcastView",
                                        NoticeMarquee{"The wonders open tonight!"}};

void BroadcastView::init() {
    page_ = &add(Layout::load("noticeMarquee.layout"));
    setSize(page_->size());
    const auto follow = [this](const std::string& link) {
        gEvent->dispatchTaskEvent(CHAT_EVENT_ON_LINK_CLICKED{link, notice_});
    };
    text_ = &page_->part("place").make<RunningText>(
        Size{}, RichTextOptions{.color = QVColor::coppergold, .onLink = follow});
    text_->text().setName("notice");
    gChatMgr->noticesCame.connect(scope(), [this] {
        // A visible strip is still busy and reaches the new notice through replay(). Calling
        // play() then would cut the running text short.
        if (!isVisible()) play();
    });
    if (options_.first.empty()) return play();
    playStaticMessage({}, {{.text = options_.first}});
}

void BroadcastView::onOpened() {
    constexpr float height = 496;
    setOrder(SceneMgr::LOADING_LEVEL);
    align(anchor::bottom, {engine().screen().width / 2, height});
}

void BroadcastView::play() {
    notice_ = gChatMgr->notices.takeNext();
    if (!notice_) return setVisible(false);
    FormattedNotice formatted = formatChatRecord(*notice_);
    playStaticMessage(formatted.title, std::move(formatted.content), notice_->replay);
}

void BroadcastView::playStaticMessage(const std::string& title, std::vector<RichRun> content, int count) {
    setVisible(true);
    auto& head = page_->part<Label>("head");
    head.setText(Finished{title.empty() ? "" : inBrackets(title) + ":"});

    constexpr float margin = 5;
    // Measured after the head has its new words, because the text begins where the title ends.
    const float start = head.box().right() + margin;
    text_->setPosition({start, 0});
    text_->setWindow({size().width - margin - start, size().height});
    text_->text().setRuns(std::move(content));
    replay(count);
}

void BroadcastView::replay(int times) {
    // A count of 2 runs the text twice, then the call with 0 fetches the next notice. A count of 0
    // or less moves on at once.
    if (times <= 0) return play();
    text_->run([this, times] { replay(times - 1); });
}
