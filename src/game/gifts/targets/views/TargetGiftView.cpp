/*
 * Shows the present goal of `TargetGiftMgr` and lets the player follow it or take its reward. Each
 * `changed` of the manager runs `refresh`, which looks the goal up by its id, swaps the model only
 * for another name and sets the button from the goal's action and conditions. The view remembers
 * just the shown name, so a press asks the manager for the goal anew.
 */
#include "game/gifts/targets/views/TargetGiftView.h"

#include "core/language/LangManager.h"
#include "engine/Engine.h"
#include "engine/drawing/Pictures.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "game/gifts/targets/TargetGiftMgr.h"
#include "game/gifts/targets/TargetModelTable.h"
#include "game/gifts/targets/TargetTable.h"
#include "game/hud/JumpEntryMgr.h"
#include "ui/effects/AnimationManager.h"
#include "ui/widgets/QVButton.h"

namespace {

constexpr float effectRate = 0.08f, glowRate = 0.04f;  // seconds a frame

class TargetGiftView : public Node {
public:
    TargetGiftView() : page_(&add(Layout::load("targetGift.layout"))) {
        setName("targetGift");
        setSize(page_->size());
        page_->part("glow").add(gAnimation->getPlayingAnimation("tatget_eft_rwd", glowRate));
        page_->part<QVButton>("button").onClicked([] { press(); });
        gTargetGiftMgr->changed.connect(scope(), [this] { refresh(); });
        refresh();
    }

private:
    void refresh() {
        const int id = gTargetGiftMgr->currentId();
        const TargetRow* goal = targets.find(text::of(id));
        // The id is -1 before the chain has begun and beyond the table after its end; the view
        // then stays as it is.
        if (!goal) return;
        if (shown_ != goal->name) showModel(goal->name);
        shown_ = goal->name;

        // A goal with `None` never opens the button, even with its conditions met, as the manager
        // passes it without a press.
        const bool isOpen = goal->action != TargetRow::None && TargetGiftMgr::isReached(*goal);
        auto& button = page_->part<QVButton>("button");
        button.setIsEnabled(isOpen);
        button.setText(!isOpen ? Words() : goal->action == TargetRow::Go ? "word_goTo" : "word_receive");
        page_->part("glow").setVisible(isOpen && goal->action == TargetRow::Receive);
        page_->part("locked").setVisible(!isOpen);
        page_->part<Label>("level").setText(Finished{text::of(_T("Lv_tips").text, goal->lord_lv)});
    }

    void showModel(const std::string& name) {
        const TargetModelRow& model = targetModels[name];
        // With no picture named in the row, the goal H_MT gets "target_model_H_MT".
        const std::string own = model.picture.empty() ? "target_model_" + name : model.picture;
        Node& place = page_->part("model");
        place.removeChildren();
        auto& picture = place.make<Sprite>(engine().pictures().get(own, "target_model_H_BOX4"));
        picture.setScale(model.scale);
        picture.setFlipped(model.flip, false);
        picture.setAnchor({model.foot, 0});
        showEffect(page_->part("below"), model.effect + "_bot");
        showEffect(page_->part("above"), model.effect + "_top");
        page_->part<Label>("name").setText(Words::key("TRT_" + name));
    }

    static void showEffect(Node& place, const std::string& animation) {
        // Emptied even if the new animation is missing, or the last goal's effect would stay
        // around the new model.
        place.removeChildren();
        if (animationTable.find(animation)) place.add(gAnimation->getPlayingAnimation(animation, effectRate));
    }

    static void press() {
        const TargetRow& goal = targets[gTargetGiftMgr->currentId()];
        if (goal.action == TargetRow::Receive) return gTargetGiftMgr->claim();
        if (goal.pass_r == "LEVEL_GIFT") gJumpEntryMgr->goTo("activity_gather");
    }

    Layout* page_;
    std::string shown_;  ///< the name of the goal whose model stands there
};

}  // namespace

std::unique_ptr<Node> newTargetGiftView() { return std::make_unique<TargetGiftView>(); }
