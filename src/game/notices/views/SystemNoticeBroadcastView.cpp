#include "game/notices/views/SystemNoticeBroadcastView.h"

#include "core/messages/Questions.h"
#include "engine/Engine.h"
#include "engine/nodes/ClipBox.h"
#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Sprite.h"
#include "engine/text/RichText.h"
#include "game/notices/NoticeMessages.h"
#include "game/notices/SystemNoticeMgr.h"
#include "ui/screens/Mediator.h"
#include "ui/widgets/QVColor.h"

namespace {

class StripMediator : public Mediator<SystemNoticeBroadcastView, REMOVE_SYSTEM_NOTICE_BROADCAST_VIEW> {
public:
    using Mediator::Mediator;

    void registerAllNotificationCode() override {
        Mediator::registerAllNotificationCode();
        gQuestions->answer<IsBroadcastStripFree>(
            getView().scope(), [&strip = getView()](const auto&) { return !strip.isShowUI(); });
    }
};
const ScreenRow<StripMediator> row{ScreenTable::Common, 81, {.content = "…"}};

constexpr Size strip{500, 40}, window{450, 40};
constexpr float speed = 75;  // points a second

}  // namespace

void SystemNoticeBroadcastView::build() {
    removeBgLayer();
    const Size screen = engine().screen();
    auto& ground = make<NineSlice>("new_scale9_60_circle_texture.png", strip);
    ground.align(anchor::left, {screen.width / 2 - strip.width / 2, screen.height * 0.7f});
    ground.make<Sprite>("icon_small_horn.png").align(anchor::left, {15, strip.height / 2});

    auto& clip = ground.make<ClipBox>(Rect{0, 0, window.width, window.height});
    clip.setPosition({strip.width - window.width, 0});
    auto& text = clip.make<RichText>(RichTextOptions{.color = QVColor::ricewhite});
    text.setMarkup(options().content);
    text.setAnchor(anchor::left);
    text.setName("broadcast");
    text.setPosition({window.width, window.height / 2});
    const float way = window.width + text.size().width;
    text.run(act::sequence({act::moveBy(way / speed, {-way, 0}), act::call([] {
                                _GSN(REMOVE_SYSTEM_NOTICE_BROADCAST_VIEW{});
                                gSystemNotices->nextBroadCast();
                            })}));
}
