/*
 * Builds a sliding notice in one of two forms, chosen by `isLabel`: one text alone, or an icon,
 * two texts and a button. The constructor passes form and data to `SlidingNotice` and then adds
 * the contents.
 */
#include "ui/prompts/QVFloatMsgView.h"

#include "ui/icons/QVIcons.h"
#include "ui/widgets/QVLabel.h"

#include <utility>

namespace {

bool isAboutEquipment(const std::string& id) { return id == "FM_NEW_MOUNT" || id == "FM_NEW_LORD_EQ"; }

Data toldOf(const FloatMsgOptions& options) {
    return Data::map({{"id", options.id}, {"eqId", options.eqId}, {"type", options.isLabel ? "label" : ""}});
}

}  // namespace

QVFloatMsgView& QVFloatMsgView::show(FloatMsgOptions options) {
    // The cast relies on `SlidingNotice::show` returning the very notice it was given.
    return static_cast<QVFloatMsgView&>(
        SlidingNotice::show(std::make_unique<QVFloatMsgView>(std::move(options))));
}

// The base is built before `options_`, so it still reads `options` before they are moved away.
QVFloatMsgView::QVFloatMsgView(FloatMsgOptions options)
    : SlidingNotice(options.isLabel ? Form::Low : Form::Full, toldOf(options)), options_(std::move(options)) {
    if (options_.isLabel)
        add(createLabel({.text = options_.text1, .color = QVColor::orange, .box = {265, 100}}))
            .align(anchor::left, {-150, 30});
    else
        createFullForm();
}

void QVFloatMsgView::createFullForm() {
    // Equipment messages take their icon from `eqId` and show no count.
    const bool hasCount = !isAboutEquipment(options_.id);
    ItemIconData item{.id = hasCount ? options_.id : options_.eqId};
    if (hasCount && options_.num) item.num = *options_.num;
    add(createIcon(item, {.skipEvent = true})).align(anchor::left, {10 - width / 2, 142});

    auto& first = add(createLabel({.text = options_.text1, .color = QVColor::orange, .box = {180, 0}}));
    first.align(anchor::leftTop, {-65, 172});
    // Starts where the first text ends, however many lines that has: a height of 40 gives 132.
    add(createLabel({.text = options_.text2, .color = QVColor::ricewhite}))
        .align(anchor::leftTop, {-65, 172 - first.size().height});
    addButton(options_.btntext, [this] {
        // Read at the click, so the callback can be set after the notice is shown. The copy lasts
        // even if the callback replaces `clicked_`.
        if (const auto clicked = clicked_) clicked();
    });
}
