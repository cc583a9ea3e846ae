// What the server tells at the login: a page of text, shown over the login screen.

#include "engine/Layout.h"
#include "engine/ListView.h"
#include "game/core/BaseScene.h"
#include "game/core/NotificationCenter.h"
#include "game/core/SceneMgr.h"
#include "game/core/SoundMessages.h"
#include "game/core/Views.h"
#include "game/hud/HudMessages.h"
#include "game/ui/QVButton.h"

namespace {

// A single text page in a list, which is there only so that long texts can scroll. The view keeps
// its own copy of the text, so the notice it was made from may go.
class LoginNoticeView : public BaseView {
public:
    explicit LoginNoticeView(const LoginNotice& notice) : content_(notice.content) {}

    void init() override {
        auto& page = add(Layout::load("LoginNotice.layout"));
        setSize(page.size());
        page.onTap([] {});  // what lies behind waits
        page.part<QVButton>("bg.btnClose").onClicked([this] {
            _GSN(PLAY_DEFAULT_MUSIC{});
            // Comes last, as the handler belongs to a button inside the view being removed.
            gSceneMgr->getScene().removeView(*this);
        });
        auto& list = page.part<ListView>("ListView");
        list.addRow(createPage());
        list.scrollToTop();
        constexpr std::size_t scrollsFrom = 800;  // bytes
        // The length stands in for the height of the text: 799 bytes stay fixed, 800 can be
        // dragged. Letters of several bytes reach the mark with fewer characters.
        list.setTouchable(content_.size() >= scrollsFrom);
    }

private:
    std::unique_ptr<Node> createPage() const {
        // The label fills the whole row and is aligned to its top, so a short text starts at the
        // upper edge.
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

const ViewRow<LoginNoticeView> row{"app.VO.LoginNotice", LoginNotice{"Welcome back!"}};

}  // namespace
