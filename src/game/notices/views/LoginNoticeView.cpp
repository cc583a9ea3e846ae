// What the server tells at the login: a page of text, shown over the login screen.

#include "core/messages/SoundMessages.h"
#include "engine/layout/Layout.h"
#include "engine/widgets/ListView.h"
#include "game/notices/NoticeMessages.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/screens/NotificationCenter.h"
#include "ui/screens/Views.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>

namespace {

// Copies the content out of the notice and builds the whole page once, in init().
class LoginNoticeView : public BaseView {
public:
    explicit LoginNoticeView(const LoginNotice& notice) : content_(notice.content) {}

    void init() override {
        auto& page = add(Layout::load("LoginNotice.layout"));
        setSize(page.size());
        page.onTap([] {});  // what lies behind waits
        page.part<QVButton>("bg.btnClose").onClicked([this] {
            _GSN(PLAY_DEFAULT_MUSIC{});
            // Comes last, because it takes away the view that this handler and its button belong
            // to.
            gSceneMgr->getScene().removeView(*this);
        });
        auto& list = page.part<ListView>("ListView");
        constexpr float leastHeight = 800;
        constexpr std::size_t scrollsFrom = 800;  // bytes
        // The box fixes only the width; the height that the text then takes decides the size of
        // the row and whether it scrolls.
        auto text = createLabel(
            {.text = Finished{content_}, .color = QVColor::ricewhite, .box = {list.size().width, 0}});
        // A text 300 high still gets a row of 800, one of 1200 a row of 1200.
        const Size size{list.size().width, std::max(text->size().height, leastHeight)};
        // Either sign is enough. Bytes are not characters: at three bytes each, 267 characters
        // reach the limit.
        const bool isLong = text->size().height > list.size().height || content_.size() >= scrollsFrom;
        auto row = std::make_unique<Node>();
        row->setSize(size);
        // Heights count from the bottom, so the row's full height puts the text at its top. Its
        // size must be read before this move.
        row->add(std::move(text)).align(anchor::leftTop, {0, size.height});
        list.addRow(std::move(row));
        list.scrollToTop();
        // A short text holds still, even where its row is higher than the list.
        list.setTouchable(isLong);
    }

private:
    std::string content_;
};

const ViewRow<LoginNoticeView> row{
    "app.VO.LoginNotice",
    LoginNotice{"Welcome back!\n\nThe bridges of the north are open again. Send your army "
                "there for wood and stone.\n\nThe tavern calls heroes for free "
                "once a day."}};

}  // namespace
