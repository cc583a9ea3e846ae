#include "core/Edition.h"
#include "game/gm/GmMessages.h"
#include "ui/dialogs/QVCommonFrame.h"
#include "ui/screens/Views.h"
#include "ui/widgets/QVCheckBoxGroup.h"

namespace {

/// One box to tick: the next start takes its files from the update server of the house.
class SelectSeverDebugView : public QVCommonFrame {
public:
    SelectSeverDebugView() : QVCommonFrame({.title = "选择服务器", .style = FRAME_STYLE::eBig}) {}

private:
    void createBase() override {
        constexpr float margin = 10;
        auto& group = content().add(createCheckBoxGroup(
            {.isRadio = CHECK_BOX_GROUP_TYPE::eCheckBox,
             .direction = Flow::Down,
             .groupBtns = {{.images = {"button_groupbtn_normal.png", "button_groupbtn_pressed.png"}}}}));
        group.getButtonAt(1).setName("localFiles");
        group.align(anchor::leftTop, content().size().at(anchor::leftTop) + Vec2{margin, -margin});
        auto& text =
            content().add(createLabel({.text = Finished{"使用内网资源服"}, .color = QVColor::green}));
        text.setPosition({group.box().x + group.box().width + margin, group.box().centre().y});
        if (takesLocalFiles()) group.setCheckedAt(1);
        group.selectChanged.connect(scope(), [](const auto& change) { takeLocalFiles(change.isSelected); });
    }
};
const ViewRow<SelectSeverDebugView> row{"app.login.SelectServerDebug", SelectServerDebug{}};

}  // namespace
