/*
 * Offers a button for each research branch, and a tap opens the older tree of that branch in the
 * current scene.
 */
#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "game/research/InstituteMessages.h"
#include "game/research/views/Branches.h"
#include "ui/dialogs/QVCommonFrame.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/widgets/QVButton.h"

namespace {

/// The older choice between the four trees.
class InstituteNewView : public QVCommonFrame {
public:
    InstituteNewView() : QVCommonFrame({.title = _T("castle_scienceLv", 3), .style = FRAME_STYLE::eBig}) {}

private:
    void createBase() override {
        const Layout& page = content().add(Layout::load("instituteNew.layout"));
        for (const Branch& branch : branches) {
            // Ties the table to the layout: type 2 needs a button "branch2" with a part "caption".
            // A new row in the table therefore needs a matching part in the layout.
            const std::string name = text::of("branch", int(branch.type));
            page.part<Label>(name + ".caption").setText(branch.title);
            // The reference leads to the row in the table itself, not to a copy made by the loop,
            // so it still holds after the loop ends.
            page.part<QVButton>(name).onClicked(
                [&branch] { gSceneMgr->getScene().openView(TechnologyMain{branch.type}); });
        }
    }
};

const ViewRow<InstituteNewView> row{"app.city.view.InstituteNewView", InstituteNew{}};

}  // namespace
