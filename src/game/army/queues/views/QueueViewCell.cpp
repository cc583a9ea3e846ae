/*
 * Draws the strips of the queue panel, one for an idle queue and one for a running entry. A
 * running strip holds a copy of its entry, which readEntry() replaces before update() redraws and
 * before a tap acts. The constructor draws straight from the entry it was given. The owner of the
 * strip has to take it away once update() returns false.
 */
#include "game/army/queues/views/QueueViewCell.h"

#include "core/language/LangManager.h"
#include "core/language/TimeTexts.h"
#include "core/messages/SoundMessages.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/ColorLayer.h"
#include "engine/text/RichText.h"
#include "ui/screens/NotificationCenter.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>

namespace {

constexpr float margin = 8;

}  // namespace

QueueStrip::QueueStrip(const QueueKind& kind, Color color)
    : NineSlice("new_scale9_60_circle_texture.png", QueueViewCellSize),
      kind_(kind),
      labelDes_(make<RichText>(RichTextOptions{.size = QVFont::qv_14, .color = color})) {
    setAnchor(anchor::leftTop);
    setOpacity(204);
    // The ground alone is too faint for small text over a sunlit map.
    add(std::make_unique<ColorLayer>(Color{0, 0, 0, 140}, Size{size().width - 4, size().height - 4}), -1)
        .setPosition({2, 2});
    labelDes_.setName("labelDes");
    labelDes_.align(anchor::left, {margin, size().height / 2});
}

void QueueStrip::setLine(const Finished& markup, float right) {
    labelDes_.setMarkup(markup.text);
    const float room = right - margin;
    // With a room of 200, a text 250 wide is scaled to 200 / 250 = 0.8, while one 120 wide gets
    // 200 / 200 = 1, so short texts are not enlarged.
    labelDes_.setScale(room / std::max(room, labelDes_.size().width));
}

QueueFreeViewCell::QueueFreeViewCell(const QueueKind& kind) : QueueStrip(kind, QVColor::ricewhite) {
    setName(text::of("QueueFreeViewCell", int(kind.type)));
    setLine(_TM(kind.idleText), size().width - margin);
    onTap(kind.toWork);
}

QueueViewCell::QueueViewCell(const QueueKind& kind, QueueEntry entry, Text text)
    : QueueStrip(kind, QVColor::grassgreen),
      entry_(std::move(entry)),
      parts_(add(Layout::load("queueViewCell.layout"))) {
    setName(kind.name);
    parts_.part<QVButton>("clickButton").onClicked([this] { onClickButton(); });
    onTap([this] { onClickButton(); });
    show(text);
}

bool QueueViewCell::readEntry() {
    auto present = kind().find(key());
    // When the record is gone, only a kind dropped at refresh keeps its strip, and entry_ then
    // still holds the last copy.
    if (!present) return kind().dropped == QueueKind::Dropped::AtRefresh;
    entry_ = std::move(*present);
    return kind().shows(entry_);
}

bool QueueViewCell::update(Text text) {
    if (!readEntry()) return false;
    show(text);
    return true;
}

void QueueViewCell::show(Text text) {
    const double left = entry_.secondsLeft();
    auto& leftTime = parts_.part<Label>("leftTime");
    leftTime.setText(Finished{getShortTimeString(left)});

    Finished line = entry_.info;
    if (left == 0 && kind().completeText) line = _TM(kind().completeText);
    if (left > 0 && text == Text::QueueName) line = _TM(text::of("queue_type_", int(kind().type)));
    // The time is set before this, so the limit comes from the label as it now stands.
    setLine(line, leftTime.box().x - margin / 2);

    auto& button = parts_.part<QVButton>("clickButton");
    button.setVisible(bool(entry_.press));
    const bool isComplete = left == 0 || entry_.isFree;
    // Stores the new look and compares it with the old one, so the pictures change only when the
    // look does. A strip that starts out running returns here and keeps the pictures of its
    // layout.
    if (std::exchange(looksComplete_, isComplete) == isComplete) return;
    using enum PushButton::State;
    button.setImage(Normal, isComplete ? "complete1.png" : "btn_right_normal.png");
    for (const auto state : {Pressed, Disabled})
        button.setImage(state, isComplete ? "complete2.png" : "btn_right_press.png");
}

void QueueViewCell::onClickButton() {
    // A copy, because what the button sets off may refresh this strip.
    if (const auto press = readEntry() ? entry_.press : nullptr) press();
    _GSN(PLAY_DEFAULT_MUSIC{});
}
