/*
 * Builds a card from a layout and puts cards side by side in a row that scrolls sideways. A touch
 * on a card raises `touched`, by which the row moves the frame of light to it, while a tap on the
 * picture or the button leads on.
 */
#include "game/activity/hub/views/HubCard.h"

#include "engine/drawing/Shader.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "ui/widgets/QVButton.h"

HubCard::HubCard(const char* layout, const std::string& image, const Words& title)
    : page_(add(Layout::load(layout))) {
    setSize(page_.size());
    setLooksFirst(true);
    // The answer is `Look` and not `Claim`, which leaves the touch to the picture and the button.
    onTouch([this](const Touch&) {
        touched();
        return TouchAnswer::Look;
    });
    page_.part<Sprite>("picture").setPicture(image);
    page_.part<Label>("title").setText(title);
}

void HubCard::setSelected(bool on) { page_.part("light").setVisible(on); }

void HubCard::leadOn(const std::function<void()>& go) {
    page_.part("picture").onTap(go);
    page_.part<QVButton>("btnGo").onClicked(go);
}

void HubCard::setOpen(bool isOpen) {
    auto& picture = page_.part<Sprite>("picture");
    picture.setShader(isOpen ? nullptr : Shader::grey());
    picture.setTouchable(isOpen);
    page_.part<QVButton>("btnGo").setIsEnabled(isOpen);
    // This keeps a closed card from raising `touched`. It can still be selected as the first card,
    // since addCard does that without a touch.
    setTouchable(isOpen);
}

HubCards::HubCards(Size size, float step)
    : ScrollView({.size = size, .direction = ScrollDirection::Horizontal}), step_(step) {}

void HubCards::addCard(std::unique_ptr<HubCard> made) {
    constexpr float margin = 25;
    HubCard& card = content().add(std::move(made));
    ++count_;
    // All cards are taken to be as wide as this one. With a step of 258, three cards of 240 and a
    // view of 1000, the gap is 18, the row is 756 wide and begins at 122; five cards need 1272 and
    // begin at the margin of 25.
    const float gap = step_ - card.size().width, width = step_ * float(count_) - gap;
    float left = std::max(margin, (view().width - width) / 2);  // a few stand in the middle
    content().setSize({left + width + gap, view().height});
    // Each new card changes where a centred row begins, so the earlier ones are placed again too.
    for (const auto& each : content().children()) {
        each->align(anchor::leftBottom, {left, (view().height - each->size().height) / 2});
        left += step_;
    }
    card.touched.connect(scope(), [this, &card] { select(card); });
    if (count_ == 1) select(card);
}

void HubCards::clear() {
    content().removeChildren();
    // From zero, the next card to be added counts as the first and is selected again.
    count_ = 0;
}

void HubCards::select(HubCard& card) {
    if (selected_) selected_->setSelected(false);
    selected_ = card;
    card.setSelected(true);
}
