// What explains the talent tree: the points, and the levels of one talent.

#include "core/language/LangManager.h"
#include "engine/Engine.h"
#include "engine/layout/Layout.h"
#include "game/lord/talent/HLordTalentCommand.h"
#include "game/lord/talent/TalentMessages.h"
#include "game/lord/talent/TalentTable.h"
#include "game/lord/talent/views/TalentLevelList.h"
#include "net/ProxyManager.h"
#include "ui/dialogs/FrameLayout.h"
#include "ui/screens/Mediator.h"
#include "ui/widgets/QVButton.h"

namespace {

/// A tap anywhere closes it.
class TipsTalentView : public UiScreen<SHOW_TIPSTALENTVIEW> {
    void build() override {
        removeBgLayer();
        const Size screen = engine().screen();
        // A node of the screen's size takes the tap, so closing doesn't depend on where the tip
        // is. The tip hangs below it as a child and goes with it.
        Node& everywhere = make<Node>();
        everywhere.setSize(screen);
        everywhere.onTap([this] { removeUI(); });
        Layout& tip = everywhere.add(Layout::load("pointTipNode.layout"));
        // The middle of the screen's left half: on a screen of 1200 x 800 the tip is centred at
        // 300, 400.
        tip.align(anchor::centre, {screen.width / 4, screen.height / 2});
        tip.part<Label>("numLabel")
            .setText(Finished{text::of(_GPHC<HLordTalentCommand>()->getLordTalentPoints())});
    }
};

/// Stays until it is closed by its button.
class TipsExplainTalentView : public UiScreen<SHOW_TIPSEXPLAINTALENTVIEW> {
    void build() override {
        removeBgLayer();
        setIsCloseInTouchOutView(false);
        auto& frame = add(Layout::load("zintBigFrame.layout")).part<FrameLayout>("panel");
        // The same id and lv choose the title here and the marked row of the list below.
        frame.title().setText(_T(talents::getConfigByIdLv(options().id, options().lv).name_key));
        frame.closeButton().onClicked([] { _GSN(REMOVE_TIPSEXPLAINTALENTVIEW{}); });
        // This node merely lends its anchor and position. The list becomes a child of the frame
        // instead, as inside this node the ground would cover it.
        const Node& place = frame.content();  // it lies under the frame's ground
        frame.make<TalentLevelList>(options().id, options().lv).align(place.anchor(), place.position());
    }
};

const ScreenRow<Mediator<TipsTalentView, REMOVE_TIPSTALENTVIEW>> points{ScreenTable::Common, 5};
const ScreenRow<Mediator<TipsExplainTalentView, REMOVE_TIPSEXPLAINTALENTVIEW>> levels{
    ScreenTable::Common, 6, {"G1", 3}};

}  // namespace
