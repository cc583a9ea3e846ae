#include "game/vip/VipMessages.h"
#include "game/vip/views/VipGiftPage.h"
#include "ui/dialogs/QVCommonFrame.h"
#include "ui/screens/Views.h"

namespace {

/// The window with the gifts of the VIP levels.
class VipGiftView : public QVCommonFrame {
public:
    VipGiftView() : QVCommonFrame({.title = "word_VIPGIFT", .style = FRAME_STYLE::eBig}) {}

private:
    void createBase() override { content().make<VipGiftPage>(content().size()); }
};

const ViewRow<VipGiftView> row{"app.vip.view.VipGiftView", VipGift{}};

}  // namespace
