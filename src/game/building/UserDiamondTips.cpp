/*
 * Asks for a yes before diamonds are spent and then calls what the asker has handed in.
 * `useDiamonds` is the way in: it opens the dialog, or goes straight to the check of the diamonds
 * if the player has turned this question off. In the dialog the green button leads to `confirm`,
 * which makes the same check, stores the tick, closes the dialog and only then runs the callback.
 */
#include "game/building/UserDiamondTips.h"

#include "base/Text.h"
#include "engine/CheckBox.h"
#include "engine/NineSlice.h"
#include "engine/RichText.h"
#include "engine/Sprite.h"
#include "game/core/BaseScene.h"
#include "game/core/Controls.h"
#include "game/core/SceneMgr.h"
#include "game/core/Views.h"
#include "game/shop/DiamondPrice.h"
#include "game/ui/LangManager.h"
#include "game/ui/PromptMarks.h"
#include "game/ui/QVButton.h"

#include <utility>

static const ViewRow<UserDiamondTips> row{"app.city.view.UserDiamondTips",
                                          DiamondQuestion{.price = 100, .promt_key = "sample"}};

UserDiamondTips::UserDiamondTips(DiamondQuestion question)
    : QVCommonFrame({.title = "word_prompt", .style = FRAME_STYLE::eMin}), question_(std::move(question)) {}

void UserDiamondTips::createBase() {
    const auto [width, height] = content().size();
    Node& panel = content().make<NineSlice>("new_scale9_90_fillet_texture.png", Size{width - 6, 170});
    panel.align(anchor::top, {width / 2, height - 5});
    panel.make<NineSlice>("new_scale9_transverse_line.png", Size{panel.size().width - 6, 2})
        .setPosition({panel.size().width / 2, 0});

    // The asker's own look wins; the colour given here is the default for a text that names none.
    const LabelOptions look = question_.text.options({.color = QVColor::ricewhite});
    auto& text = panel.make<RichText>(RichTextOptions{.size = look.size, .color = look.color, .width = 400});
    const Words& words = question_.text.isEmpty() ? Words("castle_diamondAcceleration") : look.text;
    text.setMarkup("<div align='center'>" + markupOf(words) + "</div>");
    text.align(anchor::centre, {panel.size().width / 2, 105});

    // Without the box `tick_` stays null, which `rememberTick` allows for.
    if (question_.canTurnOff) createCheckBox(panel);
    createButton();
}

void UserDiamondTips::createCheckBox(Node& panel) {
    auto& label = panel.add(createLabel({.text = "word_nPrompt", .color = QVColor::ricewhite}));
    label.align(anchor::centre, {panel.size().width / 2 + 20, 25});
    tick_ = &panel.make<CheckBox>(CheckBoxOptions{.image = "button_groupbtn_normal.png",
                                                  .checkedImage = "button_groupbtn_pressed.png"});
    // Placed from the label's left edge, so the label has to be aligned first; its width depends
    // on the language.
    tick_->align(anchor::right, {label.box().x - 8, 25});
    tick_->setName("tick");
}

void UserDiamondTips::createButton() {
    auto& button = content().add(::createButton({.images = ButtonImages::green()}));
    button.align(anchor::bottom, {content().size().width / 2, 12});
    button.setName("btnOk");
    button.onClicked([this] { confirm(); });
    // The id is the same whatever the question is about.
    gControls->registerControlID("btn_barracks_diamond_quick", {.ctrl = button});
    if (!question_.showsPrice)
        return button.setLabel(PushButton::State::Normal, {.text = "word_ok", .color = QVColor::ricewhite});

    const float middle = button.size().height / 2;
    auto& icon = button.add(std::make_unique<Sprite>(question_.item + "_40_40.png"), 2);
    auto& price = button.add(
        createLabel({.text = Finished{text::of(question_.price)}, .color = QVColor::ricewhite}), 2);
    // Icon, gap of 5 and price are centred as one block: an icon of 40 and a price of 30 make 75,
    // so on a button 175 wide the block goes from 50 to 125.
    const float whole = icon.size().width + 5 + price.size().width;
    icon.align(anchor::left, {(button.size().width - whole) / 2, middle});
    price.align(anchor::right, {(button.size().width + whole) / 2, middle});
}

void UserDiamondTips::confirm() {
    const auto leave = [this] {
        rememberTick();
        remove();
    };
    // If the check fails, nothing is confirmed here. It gets `leave` as well, so that it can close
    // the dialog itself.
    if (!checkDiamonds(scope(), question_.price, leave)) return;
    // Copied first, because `leave` removes the dialog and `question_` may go with it.
    const auto confirmed = question_.confirmed;
    leave();
    if (confirmed) confirmed();
}

void UserDiamondTips::rememberTick() const {
    if (tick_ && tick_->isChecked()) gPromptMarks->addPromtKey(question_.promt_key);
}

void useDiamonds(const Scope& owner, const DiamondQuestion& question) {
    // The mark is kept by `promt_key`, so a tick in one feature also silences others with the same
    // key. The dialog makes its own check when the player confirms, hence the return without one.
    if (!gPromptMarks->isDoNotPrompt(question.promt_key)) {
        gSceneMgr->getScene().openView(question);
        return;
    }
    if (checkDiamonds(owner, question.price) && question.confirmed) question.confirmed();
}
