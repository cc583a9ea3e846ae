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

namespace {

class LoginNoticeView : public BaseView {
public:
    explicit LoginNoticeView(const LoginNotice& notice) : content_(notice.content) {}

    void init() override {
        auto& page = add(Layout::load("LoginNotice.layout"));
        setSize(page.size());
        page.onTap([] {});  // what lies behind waits
        page.part<QVButton>("bg.btnClose").onClicked([this] {
            _GSN(PLAY_DEFAULT_MUSIC{});
            gSceneMgr->getScene().removeView(*this);
        });
        auto& list = page.part<ListView>("ListView");
        list.addRow(createPage());
        list.scrollToTop();
        constexpr std::size_t scrollsFrom = 800;  // bytes
        list.setTouchable(content_.size() >= scrollsFrom);
    }

private:
    std::unique_ptr<Node> createPage() const {
        constexpr Size size{708, 800};
        auto row = std::make_unique<Node>();
        row->setSize(size);
        row->add(createLabel({.text = Finished{content_},
                              .color = QVColor::ricewhite,
                              .box = size,
                              .verticalAlign = VerticalAlign::Top}))
            .align(anchor::leftTop, {0, size.height});
        return row;
    }

    std::string content_;
};

const ViewRow<LoginNoticeView> row{
    "app.VO.LoginNotice",
    LoginNotice{"Welcome back!\n\nThe bridges of the north are open again. Send your army "
                "there for wood and stone.\n\nThe tavern calls heroes for free "
                "once a day."}};

}  // namespace
