/*
 * Runs one system notice as moving text through a strip with a horn icon, then asks the notice
 * manager for the next. The registered row ties the view to its mediator, which answers the
 * question whether the strip is free.
 */
#include "game/notices/views/SystemNoticeBroadcastView.h"

#include "core/messages/Questions.h"
#include "engine/Engine.h"
#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Sprite.h"
#include "game/notices/NoticeMessages.h"
#include "game/notices/SystemNoticeMgr.h"
#include "ui/screens/Mediator.h"
#include "ui/widgets/QVColor.h"
#include "ui/widgets/RunningText.h"

namespace {

class StripMediator : public Mediator<SystemNoticeBroadcastView, REMOVE_SYSTEM_NOTICE_BROADCAST_VIEW> {
public:
    using Mediator::Mediator;

    void registerAllNotificationCode() override {
        Mediator::registerAllNotificationCode();
        // The lambda holds the view by reference, so the answer is bound to the view's scope.
        gQuestions->answer<IsBroadcastStripFree>(
            getView().scope(), [&strip = getView()](const auto&) { return !strip.isShowUI(); });
    }
};
const ScreenRow<StripMediator> row{
    ScreenTable::Common, 81, {.content = "Ravens of the Pass hold the Fortress of Blades!"}};

constexpr Size strip{500, 40}, window{450, 40};

}  // namespace

void SystemNoticeBroadcastView::build() {
    stayBelow();
    const Size screen = engine().screen();
    auto& ground = make<NineSlice>("new_scale9_60_circle_texture.png", strip);
    ground.align(anchor::left, {screen.width / 2 - strip.width / 2, screen.height * 0.7f});
    ground.make<Sprite>("icon_small_horn.png").align(anchor::left, {15, strip.height / 2});

    auto& text = ground.make<RunningText>(window, RichTextOptions{.color = QVColor::ricewhite});
    // The text window starts at x = 500 - 450 = 50, which leaves the left end of the strip to the
    // horn.
    text.setPosition({strip.width - window.width, 0});
    text.text().setMarkup(options().content);
    text.text().setName("broadcast");
    text.run([] {
        // The removal goes out before the next notice is asked for.
        _GSN(REMOVE_SYSTEM_NOTICE_BROADCAST_VIEW{});
        gSystemNotices->nextBroadCast();
    });
}
