/*
 * Shows a box in which the player has to type a given word, and reports whether it was typed. The
 * OK button goes through confirm, which may refuse and keep the box open, while the close button
 * answers no directly.
 */
#include "ui/dialogs/QVCommonVertifyFrame.h"

#include "core/language/LangManager.h"
#include "engine/nodes/NineSlice.h"
#include "ui/dialogs/FramePieces.h"
#include "ui/screens/Views.h"
#include "ui/widgets/QVButton.h"
#include "ui/widgets/QVTextInput.h"

#include <algorithm>
#include <cctype>

namespace {

const ViewRow<QVCommonVertifyFrame> row{"app.ui.QVCommonVertifyFrame",
                                        TypedConfirmation{.prompt = "guild_dissolutionT"}};

// Words of different length never match, because both ends are given to std::equal. The characters
// are taken as unsigned char since std::tolower is undefined for negative values; the comparison
// goes byte by byte.
bool isSameWord(std::string_view a, std::string_view b, bool ignoreCase) {
    return std::equal(a.begin(), a.end(), b.begin(), b.end(), [=](unsigned char x, unsigned char y) {
        return x == y || (ignoreCase && std::tolower(x) == std::tolower(y));
    });
}

}  // namespace

void QVCommonVertifyFrame::createBase() {
    Node& outside = make<Node>();
    outside.setSize(size());
    // A tap beside the box closes it without calling `answered`, unlike the close button, which
    // reports false.
    outside.onTap([this] { remove(); });

    Node& box = make<Node>();
    box.setPosition(size().at(anchor::centre));
    createBody(box);
}

void QVCommonVertifyFrame::createBody(Node& box) {
    Node& ground = addFramePieces(box, smallFrame("up_red_frame.png", 147));
    // Children of the backing count from its lower left corner, so {270, 141} is about the middle
    // of its 540 x 280. What is added to the box itself counts from the box's middle.
    ground.make<NineSlice>("new_scale9_85_texture.png", Size{517, 242}).setPosition({270, 141});
    ground.make<NineSlice>("new_scale9_inner_frame.png", Size{520, 246}).setPosition({270, 141});

    box.add(createLabel({.text = "word_prompt", .color = {247, 217, 146}, .align = Align::Centre}))
        .setPosition({0, 150});
    box
        .add(createLabel(
            {.text = question_.prompt, .color = {240, 227, 176}, .box = {448, 48}, .align = Align::Centre}))
        .align(anchor::top, {0, 85});
    auto& close = box.add(createButton({.images = {"close_btn_normal.png", "close_btn_press.png"}}));
    close.align(anchor::top, {240, 150});
    close.setName("btnClose");
    close.onClicked([this] { answer(false); });

    input_ = &box.add(createTextInput({.size = {241, 48},
                                       .image = "new_scale9_one_black_down.png",
                                       .placeholder = _T("word_typeToConfirm", question_.word),
                                       .color = QVColor::ricewhite,
                                       .limit = 50}));
    input_->align(anchor::centre, {});
    input_->setName("input");
    box.make<NineSlice>("new_scale9_transverse_line.png", Size{515, 1}).setPosition({-6, -53});

    auto& ok =
        box.add(createButton({.images = {"button_green_127_44_normal.png", "button_green_127_44_pressed.png",
                                         "button_red_127_44_disabled.png"},
                              .text = "word_ok"}));
    ok.setPosition({0, -92});
    ok.setName("btnOk");
    ok.onClicked([this] { confirm(); });
}

void QVCommonVertifyFrame::confirm() {
    const bool typed = isSameWord(input_->text(), question_.word, question_.ignoreCase);
    // A wrong word with mustMatch does nothing here, so the player can try again; without
    // mustMatch it is reported as false.
    if (typed || !question_.mustMatch) answer(typed);
}

void QVCommonVertifyFrame::answer(bool typed) {
    remove();
    if (question_.answered) question_.answered(typed);
}
