#include "core/language/LangManager.h"
#include "engine/Engine.h"
#include "engine/layout/Layout.h"
#include "game/chat/older/ChatMgr.h"
#include "game/chat/older/OlderChatMessages.h"
#include "game/chat/older/SystemNoticeHelp.h"
#include "ui/screens/Views.h"
#include "ui/widgets/RunningText.h"

namespace {

/// The strip over which the notices of the older chat run, one after the other. It hides when there is none.
class BroadcastView : public BaseView {
public:
    void init() override {
        page_ = &add(Layout::load("noticeMarquee.layout"));
        setSize(page_->size());
        text_ =
            &page_->part("place").make<RunningText>(Size{}, RichTextOptions{.color = QVColor::coppergold});
        text_->setName("notice");
        gChatMgr->noticesCame.connect(scope(), [this] {
            if (!isVisible()) play();
        });
        play();
    }
    void onOpened() override {
        constexpr float height = 496;
        setOrder(SceneMgr::LOADING_LEVEL);
        align(anchor::bottom, {engine().screen().width / 2, height});
    }

private:
    void play() {
        const ChatRecordPtr notice = gChatMgr->notices.takeNext();
        setVisible(notice != nullptr);
        if (!notice) return;
        FormattedNotice formatted = formatChatRecord(*notice);
        auto& head = page_->part<Label>("head");
        head.setText(Finished{"【" + formatted.title + "】:"});

        constexpr float margin = 5;
        const float start = head.box().right();
        text_->setPosition({start, 0});
        text_->setWindow({size().width - margin - start, size().height});
        text_->text().setRuns(std::move(formatted.content));
        replay(notice->replay);
    }
    void replay(int times) {
        if (times <= 0) return play();
        text_->run([this, times] { replay(times - 1); });
    }

    Layout* page_ = nullptr;
    RunningText* text_ = nullptr;
};

const ViewRow<BroadcastView> row{"app.View.broadcast.BroadcastView", NoticeMarquee{}};

}  // namespace
