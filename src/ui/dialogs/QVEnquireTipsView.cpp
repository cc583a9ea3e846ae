/*
 * Asks a question with an OK button and, if wanted, a cancel button, and emits the result once
 * through `answered`. Each way out ends in answer: OK passes true, while cancel and the frame's
 * close button go through onClose, which derives the answer from the options.
 */
#include "ui/dialogs/QVEnquireTipsView.h"

#include "base/Guard.h"
#include "core/language/LangManager.h"
#include "engine/Engine.h"
#include "engine/nodes/NineSlice.h"
#include "engine/text/RichText.h"
#include "ui/dialogs/ShowQuestion.h"
#include "ui/widgets/QVButton.h"

QVEnquireTipsView::QVEnquireTipsView(EnquiryOptions options)
    : QVCommonFrame({.title = "word_prompt", .style = FRAME_STYLE::eMin}), enquiry_(std::move(options)) {}

void QVEnquireTipsView::createBase() {
    createText();
    // The frame is 560 wide, so two buttons stand at 185 and 375, and a single one at 280.
    const float middle = size().width / 2, apart = enquiry_.hasCancel ? 95 : 0;
    auto& ok = add(createButton({.images = enquiry_.hasCancel ? ButtonImages::red() : ButtonImages::green(),
                                 .text = enquiry_.okText}),
                   10);
    ok.align(anchor::top, {middle - apart, 80});
    ok.setName("btnOk");
    ok.onClicked([this] { answer(true); });
    if (!enquiry_.hasCancel) return;
    auto& cancel = add(createButton({.images = ButtonImages::green(), .text = enquiry_.cancelText}), 10);
    cancel.align(anchor::top, {middle + apart, 80});
    cancel.setName("btnCancel");
    cancel.onClicked([this] { onClose(); });
}

void QVEnquireTipsView::createText() {
    constexpr Size box{510, 170};
    auto& panel = make<NineSlice>("new_scale9_90_fillet_texture.png", Size{517, box.height});
    panel.setPosition({280, 178});
    const Vec2 middle = panel.size().at(anchor::centre);
    if (enquiry_.markup) {
        auto& text = panel.make<RichText>(RichTextOptions{.color = QVColor::ricewhite, .width = 400});
        text.setMarkup(markupOf(enquiry_.text));
        text.align(anchor::centre, middle);
    } else {
        panel
            .add(createLabel({.text = enquiry_.text,
                              .color = QVColor::ricewhite,
                              .box = box,
                              .align = Align::Centre,
                              .verticalAlign = VerticalAlign::Middle}))
            .setPosition(middle);
    }
}

// Closing means no if there is a cancel button. Without one it means yes for plain text, but still
// no for markup, where only the OK button gives true.
void QVEnquireTipsView::onClose() { answer(!enquiry_.hasCancel && !enquiry_.markup); }

void QVEnquireTipsView::answer(bool yes) {
    // A box that has left its parent has been answered already, so a second press or a late close
    // is ignored.
    if (!parent()) return;
    remove();
    guarded("answer to a question", [&] { answered(yes); });
}

QVEnquireTipsView& createEnquiry(const Scope& owner, EnquiryOptions options,
                                 std::function<void(bool yes)> answered) {
    // Read before the call below, because the order in which arguments are evaluated is
    // unspecified and `options` is moved from in one of them.
    const int level = options.level;
    return showQuestion(owner, std::make_unique<QVEnquireTipsView>(std::move(options)), std::move(answered),
                        engine().scene(), level);
}
