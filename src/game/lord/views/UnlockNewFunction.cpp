/*
 * Announces new functions with their icons and then sends each icon to its place on the main
 * screen. createBase sets up one cell for each function, onScaleOver plays an effect on all of
 * them, and the end of the last effect calls onClose. That hides the notice and starts the flights
 * one after another. The notice itself has to live on, as it holds the timers and the list of
 * functions, until the last landing calls the closing of the base class.
 */
#include "engine/Engine.h"
#include "engine/drawing/Pictures.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "game/lord/LordViewMessages.h"
#include "game/lord/views/FunctionIcons.h"
#include "ui/dialogs/QVPanelBase.h"
#include "ui/effects/AnimationManager.h"
#include "ui/prompts/QVMask.h"
#include "ui/rewards/GetItemActionFactory.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/screens/Views.h"
#include "ui/widgets/QVLabel.h"

#include <utility>

namespace {

/// Shows the icons of new functions for a moment, then flies each to its button on the main screen. It takes
/// no taps and closes by itself.
class UnlockNewFunction : public QVPanelBase {
public:
    explicit UnlockNewFunction(NewFunctions news)
        : QVPanelBase({.closesOutside = false}), functions_(std::move(news.functions)) {}

    /// Hides the notice. It stays until the last icon has landed.
    void onClose() override {
        constexpr float apart = 0.5f;
        // Closing may be asked for again while the icons fly; a second round of flights must not
        // start.
        if (std::exchange(isClosing_, true)) return;
        setVisible(false);
        flyOut(0);
        // The first icon leaves at once and the others follow at steps of half a second: with
        // three functions at 0, 0.5 and 1.
        for (std::size_t i = 1; i < functions_.size(); ++i) after(apart * float(i), [this, i] { flyOut(i); });
    }

private:
    // The rest relies on at least one function: onScaleOver takes the last cell and onClose flies
    // out the first icon without a test.
    bool checkPrecondition() override { return !functions_.empty(); }

    void createBase() override {
        make<QVMask>(MaskOptions{.alpha = 200}).align(anchor::centre, size().at(anchor::centre));
        auto& page = add(Layout::load("unlockNewFunction.layout"));
        row_ = &page.part("functions");
        for (const NewFunctions::Function& function : functions_) {
            Node& cell = row_->make<Node>();
            cell.setName(function.id);
            cell.make<Sprite>(function.img);
            auto& name = cell.add(createLabel({.text = Words::key("word_" + function.id),
                                               .size = QVFont::qv_22,
                                               .color = QVColor::ricewhite,
                                               .align = Align::Centre}));
            name.setName("name");
            name.setPosition({0, -62});
        }
        spreadFunctions(*row_, page.part("ground").size().width);
    }

    void onScaleOver() override {
        // The sheet is loaded before the effects that are named after it are created.
        engine().pictures().loadSheet("unlock_new_function.plist");
        for (const auto& cell : row_->children()) {
            AnimationManager::Once once;
            // All effects start together, and just one of them may close the notice.
            if (cell == row_->children().back()) once.done = [this] { onClose(); };
            cell->add(gAnimation->getPlayAnimationOnce("unlock_new_function", once));
        }
    }

    // Opening it again must not bring back a notice whose icons are under way.
    void showEffect() override { setVisible(!isClosing_); }

    void flyOut(std::size_t index) {
        constexpr float lastRest = 0.1f;
        // The icon doesn't belong to the notice and may outlast it, hence the weak reference. All
        // flights are given the same time, so the icon that left last also lands last.
        const auto landed = [notice = Weak<UnlockNewFunction>(*this),
                             isLast = index + 1 == functions_.size()] {
            // Names the base class because onClose of this class returns at once when `isClosing_`
            // is set.
            if (notice && isLast) notice->after(lastRest, [notice] { notice->QVPanelBase::onClose(); });
        };
        const NewFunctions::Function& function = functions_[index];
        auto icon =
            GetItemActionFactory::createUnlockActionNode(function.img, function.pos, {.seconds = 1}, landed);
        // The icon goes into the layer of the scene, since as a child of the hidden notice it
        // would be hidden too.
        gSceneMgr->getScene().getUILayer().add(std::move(icon), order()).setName("flying_" + function.id);
    }

    const std::vector<NewFunctions::Function> functions_;
    Node* row_ = nullptr;
    bool isClosing_ = false;
};

const ViewRow<UnlockNewFunction> row{"app.lord.view.UnlockNewFunction",
                                     NewFunctions{{{"UNION", "FC_ICON_UNION1.png", {860, 47}},
                                                   {"FORMATION", "FC_ICON_FORMATION1.png", {933, 42}}}}};

}  // namespace
