/*
 * Builds a box with a message, buttons and, if the options ask for them, rewards or a check box,
 * and reports each tapped button through `answered`. The background panel comes first, because the
 * message, the check box and the width at which text wraps are all measured against it. A tick
 * reaches the prompt marks either at once or when the box is cleaned up, depending on its key.
 * `createMsgBox` asks those marks before it builds anything, so a remembered tick means that no
 * box appears at all.
 */
#include "ui/dialogs/QVMsgBox.h"

#include "core/language/LangManager.h"
#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Sprite.h"
#include "engine/text/RichText.h"
#include "engine/widgets/CheckBox.h"
#include "ui/dialogs/ShowQuestion.h"
#include "ui/icons/QVIcons.h"
#include "ui/prompts/PromptMarks.h"
#include "ui/screens/Controls.h"
#include "ui/widgets/QVTextInput.h"

#include <algorithm>

namespace {

constexpr float panelHeight = 170;

// The buttons stand in this order from left to right, which also decides their tags. Only the OK
// of a query is marked as confirming. A lone button counts as a yes anyway, and with two buttons
// of the other types neither does, unless `btns` or `setConfirmed` says so.
std::vector<MsgBoxButton> buttonsOf(MsgBoxType type) {
    const auto red = [](const char* text) {
        return MsgBoxButton{{.images = ButtonImages::red(), .text = text}};
    };
    const auto green = [](Words text) {
        return MsgBoxButton{{.images = ButtonImages::green(), .text = text}};
    };
    switch (type) {
        case MsgBoxType::eConfirm:
            return {green("word_ok")};
        case MsgBoxType::eQuery:
            return {{{.images = ButtonImages::red(), .text = "word_ok"}, true}, green("word_cancel")};
        case MsgBoxType::eUpdateForce:
            return {red("word_toUpdate")};
        case MsgBoxType::eUpdateNormal:
            return {red("word_EG"), green("word_toUpdate")};
        case MsgBoxType::eNonWifi:
            return {red("word_out"), green("word_toUpdate")};
        case MsgBoxType::eUpdateFinish:
            return {red("word_receive")};
        case MsgBoxType::eLvUpVip:
            return {green(Finished{_T("word_upgrade").text + _T("word_VIP").text})};
        case MsgBoxType::eUseDiamond:
            return {green({})};
    }
    // Every named type has returned by now; the empty list is for a value outside the enumeration.
    return {};
}

bool isUpdate(MsgBoxType type) {
    return type == MsgBoxType::eUpdateForce || type == MsgBoxType::eUpdateNormal ||
           type == MsgBoxType::eUpdateFinish;
}

/// Questions that are ticked from the start, and whose mark only a confirmed box changes.
bool isTickedFromTheStart(const std::string& key) {
    // The comparison is exact, so a key that merely starts like one of these isn't ticked. That is
    // why the arena and expedition keys are listed besides the shorter one.
    static constexpr std::string_view keys[] = {
        "promp_key_dungeon_purchase_raids", "format_hero_lack_prompt_key",
        "format_hero_lack_prompt_key_arena", "format_hero_lack_prompt_key_expedition"};
    return std::find(std::begin(keys), std::end(keys), key) != std::end(keys);
}

FrameOptions frameOf(const MsgBoxOptions& options) {
    return {.title = options.titleName, .style = options.style};
}

}  // namespace

// An answer given because of "don't ask again" has no box, so a receiver can call this in either
// case.
void MsgBoxAnswer::close() const {
    if (box) box->onClose();
}

// The base class is initialised before `box_`, so `frameOf` still reads the title and style from
// options that haven't been moved yet.
QVMsgBox::QVMsgBox(MsgBoxOptions options) : QVCommonFrame(frameOf(options)), box_(std::move(options)) {
    if (box_.isOfToday) endWithDay(*this);
}

void QVMsgBox::createBase() {
    const Size room = content().size();
    const char* image = box_.type == MsgBoxType::eConfirm ? "complete_ransparent_80_80.png"
                                                          : "new_scale9_90_fillet_texture.png";
    panel_ = &contentBackground()->make<NineSlice>(image, Size{room.width - 6, panelHeight});
    panel_->align(anchor::top, {room.width / 2, room.height - 5});
    panel_->setOpacity(229.5f);
    panel_->make<NineSlice>("new_scale9_transverse_line.png", Size{panel_->size().width - 6, 2})
        .setPosition({panel_->size().width / 2, 0});
    createContent();
}

// The buttons have to exist before the check box: a box that opens ticked calls `onTicked` while
// it is being built, and that may enable `buttons_.back()`.
void QVMsgBox::createContent() {
    createText();
    createButtons();
    if (isUpdate(box_.type)) createRewards();
    if (!box_.prompt_key.empty()) createCheckBox();
}

// --- The message

void QVMsgBox::createText() {
    const Size room = panel_->size();
    const bool hasRewards = isUpdate(box_.type);
    // For the update types the message rises to make room for the rewards: in the panel of 170
    // points its centre is at 120 instead of 85. The type decides this, even if the reward list is
    // empty. Rich text and the input field don't use this point.
    const Vec2 middle{room.width / 2, hasRewards ? room.height - 50 : room.height / 2};
    switch (box_.textType) {
        case MsgBoxTextType::eNormal:
            message_ = &panel_->add(createLabel(fitted(box_.text, QVColor::ricewhite)));
            message_->align(anchor::centre, middle);
            break;
        case MsgBoxTextType::eTwoNormal: {
            auto& first = panel_->add(createLabel(fitted(box_.text, QVColor::ricewhite)));
            first.align(anchor::centre, middle);
            // The distance depends on the height of the first text, so one that wraps pushes the
            // second further down. With a first text 40 high, the second is centred at 85 - 40 - 5
            // = 40.
            panel_->add(createLabel(fitted(box_.secondText, QVColor::green)))
                .align(anchor::centre, {room.width / 2, room.height / 2 - first.size().height - 5});
            break;
        }
        case MsgBoxTextType::eRichText: {
            const LabelOptions look = box_.text.onDark({.color = QVColor::ricewhite});
            auto& text = panel_->add(std::make_unique<RichText>(RichTextOptions{
                                         .size = look.size, .color = look.color, .width = room.width - 20}),
                                     1);
            const std::string markup = markupOf(look.text);
            const bool isCentred = markup.find("br") != markup.npos;
            text.setMarkup(isCentred ? "<div align='center'>" + markup + "</div>" : markup);
            text.align(anchor::centre, room.at(anchor::centre));
            break;
        }
        case MsgBoxTextType::eInPut:
            message_ = &panel_->add(createLabel(box_.text.onDark({.color = QVColor::ricewhite})));
            message_->align(anchor::leftBottom, room.at(anchor::centre) + Vec2{-130, 10});
            input_ = &panel_->add(createTextInput({.size = {200, 30}, .limit = 30}));
            input_->setPosition(room.at(anchor::centre) - Vec2{0, 20});
            input_->setName("input");
            break;
    }
}

/// Text that is wider than the panel wraps.
LabelOptions QVMsgBox::fitted(const LabelText& text, Color color) const {
    LabelOptions options = text.onDark({.color = color, .align = Align::Centre});
    const float widest = panel_->size().width - 10;
    // A box that the caller has set is kept. Otherwise the text is measured without wrapping
    // first: in a panel 500 wide, a text of 489 points stays as it is, and one of 490 or more gets
    // a box 490 wide.
    if (options.box == Size{} && Label::measure(options).width >= widest) options.box.width = widest;
    return options;
}

void QVMsgBox::setString(const Words& text) {
    // Only the normal and the input type set `message_`, so with rich text or two texts this does
    // nothing.
    if (!message_) return;
    LabelOptions options = message_->options();
    options.text = text;
    // The old box has to go, or `fitted` would take the width left by an earlier long text for the
    // caller's wish and wouldn't measure the new one.
    options.box = {};
    message_->setOptions(fitted(options, options.color));
}

std::string QVMsgBox::getInputLabel() const { return input_ ? input_->text() : ""; }

// --- The buttons

void QVMsgBox::createButtons() {
    // The list grows to the longer of the two, then the caller's buttons overwrite it from the
    // front. A query with one entry in `btns` loses its OK, including the `confirms` of that
    // button, and keeps its cancel. The result is stored because `onBtnClicked` looks up
    // `confirms` there.
    std::vector<MsgBoxButton> buttons = buttonsOf(box_.type);
    buttons.resize(std::max(buttons.size(), box_.btns.size()));
    std::copy(box_.btns.begin(), box_.btns.end(), buttons.begin());
    box_.btns = std::move(buttons);

    // The buttons share the width, less 20 on either side, in equal slots and stand in the middle
    // of them. With 540 points and two buttons, a slot is 250 wide and the centres are at 145 and
    // 395.
    const float slot = (content().size().width - 40) / box_.btns.size();
    for (std::size_t i = 0; i < box_.btns.size(); ++i) {
        auto& button = content().add(createButton(box_.btns[i].look), 1);
        button.align(anchor::bottom, {20 + (i + 0.5f) * slot, 15});
        button.onClicked([this, tag = int(i) + 1] { onBtnClicked(tag); });
        button.setName(text::of("btn", i + 1));
        if (box_.isEnableBtn) button.setIsEnabled(false);
        if (box_.diamondNum) addPrice(button);
        buttons_.push_back(&button);
    }
    if (gControls) gControls->registerControlID("btn_msgbox_confirm", {.ctrl = *buttons_.front()});
}

void QVMsgBox::addPrice(QVButton& button) const {
    const Vec2 middle = button.size().at(anchor::centre);
    auto& icon = button.add(std::make_unique<Sprite>("D_40_40.png"), 2);
    icon.align(anchor::right, middle - Vec2{5, 0});
    icon.setName("priceIcon");
    button.add(createLabel({.text = Finished{*box_.diamondNum}, .color = QVColor::ricewhite}), 2)
        .setPosition(middle + Vec2{5, 0});
}

// Tags count from 1, so the entry is one lower. `confirmed_` stays true after a yes, as the box
// may remain open for more taps, while the answer describes this tap alone. The flag has to be set
// before the signal: a receiver may override it with `setConfirmed` or close the box, and
// `rememberTick` reads it at the end.
void QVMsgBox::onBtnClicked(int button) {
    const bool confirms = buttons_.size() == 1 || box_.btns[button - 1].confirms;
    confirmed_ = confirmed_ || confirms;
    answered({.btnTag = button, .confirmed = confirms, .box = this});
}

// The row is centred on x = 275 whatever its length: two rewards take 190 points, so their icons
// start at 180 and 275.
void QVMsgBox::createRewards() {
    constexpr float apart = 95;
    const float width = apart * float(box_.reward_list.size());
    float left = 275 - width / 2;
    for (const auto& [id, count] : box_.reward_list) {
        auto& icon =
            content().add(createIcon({.id = id, .num = count}, {.tips = ShowTips{.data = ItemTips{id}}}), 1);
        icon.align(anchor::leftBottom, {left, 95});
        left += apart;
    }
}

// --- Not to be asked again

void QVMsgBox::createCheckBox() {
    // The label comes first because the check box needs its name and its width. Beside a label 120
    // wide, the left edge of the check box is 60 + 60 = 120 points left of the middle.
    tickLabel_ = &panel_->add(createLabel({.text = box_.tipsName, .color = box_.tipsNameColor}), 2);
    const Vec2 middle{panel_->size().width / 2, 20};
    tickLabel_->align(anchor::centre, middle);
    tickLabel_->setName("tickWords");
    const CheckBoxOptions look{.image = "button_groupbtn_normal.png",
                               .checkedImage = "button_groupbtn_pressed.png",
                               .words = tickLabel_->name()};
    tick_ = &panel_->add(std::make_unique<CheckBox>(look), 2);
    tick_->align(anchor::left, middle - Vec2{tickLabel_->size().width / 2 + 60, 0});
    tick_->setName("tick");
    tick_->changed.connect(scope(), [this](bool ticked) { onTicked(ticked); });

    if (gPromptMarks && isTickedFromTheStart(box_.prompt_key) &&
        !gPromptMarks->getPromtKeyOnCash(box_.prompt_key)) {
        tick_->setChecked(true);
        onTicked(true);
    }
}

// This only hides it: a tick that is set still counts when the box goes. `untick` takes it back.
void QVMsgBox::hideCheckBox() {
    if (!tick_) return;
    tick_->setVisible(false);
    tickLabel_->setVisible(false);
}

void QVMsgBox::untick() {
    if (!tick_ || !tick_->isChecked()) return;
    tick_->setChecked(false);
    onTicked(false);
}

// Other keys are marked as soon as they are ticked. For those ticked from the start a tick stores
// nothing yet, or merely opening the box would already count; it waits for `rememberTick`.
// Unticking removes the mark at once for both kinds.
void QVMsgBox::onTicked(bool ticked) {
    if (box_.isEnableBtn) buttons_.back()->setIsEnabled(ticked);
    if (!gPromptMarks) return;
    if (!ticked)
        gPromptMarks->removePromtKey(box_.prompt_key);
    else if (!isTickedFromTheStart(box_.prompt_key))
        gPromptMarks->addPromtKey(box_.prompt_key);
}

/// A tick counts only with a yes, however the box goes.
void QVMsgBox::rememberTick() const {
    // A key ticked from the start hasn't been marked by its tick, so it is added here after a yes.
    // Any other key was marked on ticking, so here the mark is only taken back if no yes came.
    if (!tick_ || !gPromptMarks) return;
    if (isTickedFromTheStart(box_.prompt_key)) {
        if (confirmed_ && tick_->isChecked()) gPromptMarks->addPromtKey(box_.prompt_key);
    } else if (!confirmed_) {
        gPromptMarks->removePromtKey(box_.prompt_key);
    }
}

void QVMsgBox::onNodeEvent(NodeEvent event) {
    if (event == NodeEvent::Cleanup) rememberTick();
    QVCommonFrame::onNodeEvent(event);
}

// --- Asking

QVMsgBox* createMsgBox(MsgBoxOptions options) {
    if (gPromptMarks && gPromptMarks->isDoNotPrompt(options.prompt_key)) return nullptr;
    Node* parent = options.parent;
    const std::optional<int> order = options.zorder;
    QVMsgBox& box = showDialog(std::make_unique<QVMsgBox>(std::move(options)), parent, order);
    box.answered.connect(box.scope(), [](const MsgBoxAnswer& answer) { answer.close(); });
    return &box;
}

QVMsgBox* createMsgBox(const Scope& owner, MsgBoxOptions options,
                       std::function<void(const MsgBoxAnswer&)> answered) {
    if (gPromptMarks && gPromptMarks->isDoNotPrompt(options.prompt_key)) {
        // The receiver runs before this function returns, with button 0 and no box, so it must not
        // rely on the returned pointer.
        answered({.confirmed = true, .bNotPrompt = true});
        return nullptr;
    }
    Node* parent = options.parent;
    const std::optional<int> order = options.zorder;
    return &showQuestion(owner, std::make_unique<QVMsgBox>(std::move(options)), std::move(answered), parent,
                         order);
}
