/*
 * Builds three question boxes about heroes or soldiers that are lacking before a battle, and
 * registers each under a view name. question() puts the options together, PopView turns a box of
 * the kit into a small view, and the answer goes to the callback that came with the request. The
 * three classes differ only in texts, buttons and the kind of box.
 */
#include "core/language/LangManager.h"
#include "game/formation/LackPopMessages.h"
#include "game/shop/views/QVPurchaseMsgBox.h"
#include "ui/screens/Views.h"

namespace {

// `confirms` is independent of the colour: a red button can be the one that confirms.
MsgBoxButton green(Words text, bool confirms = false) {
    return {{.images = ButtonImages::green(), .text = std::move(text)}, confirms};
}
MsgBoxButton red(Words text, bool confirms = false) {
    return {{.images = ButtonImages::red(), .text = std::move(text)}, confirms};
}

// `note` may be null; the box then keeps its single text and its default text type. The note is
// looked up here with _TB, while the message goes in as its key.
MsgBoxOptions question(const char* message, const char* note, std::vector<MsgBoxButton> buttons,
                       const std::string& prompt_key) {
    MsgBoxOptions box{
        .text = message, .type = MsgBoxType::eQuery, .btns = std::move(buttons), .prompt_key = prompt_key};
    if (note) {
        box.secondText = _TB(note);
        box.textType = MsgBoxTextType::eTwoNormal;
    }
    return box;
}

/// One of the kit's boxes as a small view of the scene's stack.
template <class Box>
class PopView : public Box {
protected:
    template <class Options>
    PopView(Options options, std::function<void(const MsgBoxAnswer&)> callback) : Box(std::move(options)) {
        this->registerViewType(BaseView::SMALL_VIEW);
        // A request without a callback is allowed; its answer then has no listener from here.
        if (callback) this->answered.connect(this->scope(), std::move(callback));
    }

    /// A message with a note moves up, clear of the check box, which has a higher order.
    void createContent() override {
        constexpr float lift = 30;
        // The base makes the labels, so it has to run before they can be moved.
        Box::createContent();
        if (this->box_.textType != MsgBoxTextType::eTwoNormal) return;
        // Looks only at direct children of the panel. The cast gives null for whatever is no
        // label, and labels with another order stay in place.
        for (const auto& child : this->panel().children())
            if (dynamic_cast<Label*>(child.get()) && child->order() == 0)
                child->setPosition(child->position() + Vec2{0, lift});
    }
};

}  // namespace

class LackHeroPopView : public PopView<QVMsgBox> {
public:
    // Without a note, createContent() leaves the message where the kit puts it.
    explicit LackHeroPopView(const LackHeroPop& pop)
        : PopView(question("formation_tips6", nullptr, {green("word_battle", true), red("word_cancel")},
                           pop.prompt_key),
                  pop.callback) {}
};

class LackSoldierPopView : public PopView<QVMsgBox> {
public:
    // Here the red button confirms and the green one, which comes first, doesn't.
    explicit LackSoldierPopView(const LackSoldierPop& pop)
        : PopView(question("castle_tips10", "formation_tips4",
                           {green("word_adjustS"), red("word_battle", true)}, pop.prompt_key),
                  pop.callback) {}
};

class SupplySoldierPopView : public PopView<QVPurchaseMsgBox> {
public:
    // Neither button is marked as confirming, and the green one gets no text here. The id and
    // number of the needed item go to the purchase box beside the question.
    explicit SupplySoldierPopView(const SupplySoldierPop& pop)
        : PopView(PurchaseOptions{question("formation_tips3", "Expedition_tips15",
                                           {green({}), red("word_battle")}, pop.prompt_key),
                                  pop.needItem.id, pop.needItem.num},
                  pop.callback) {}
};

// These rows are static objects: their constructors run at start-up, and nothing in the file calls
// them.
static const ViewRow<LackHeroPopView> heroRow{"app.battle.formation.ext.LackHeroPopView",
                                              LackHeroPop{"format_hero_lack_prompt_key"}};
static const ViewRow<LackSoldierPopView> soldierRow{"app.battle.formation.ext.LackSoldierPopView",
                                                    LackSoldierPop{"format_soldier_lack_prompt_key"}};
static const ViewRow<SupplySoldierPopView> supplyRow{"app.battle.formation.ext.SupplySoldierPopView",
                                                     SupplySoldierPop{.needItem = {.num = 16}}};
