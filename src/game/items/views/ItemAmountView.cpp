#include "game/items/views/ItemAmountView.h"

#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Sprite.h"
#include "ui/icons/QVIcons.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>
#include <utility>

static constexpr Size panelSize{520, 175};

ItemAmountView::ItemAmountView(Words title, std::string id, ItemAmountChosen done, Words buttonText)
    : QVCommonFrame({.title = std::move(title), .style = FRAME_STYLE::eMin}),
      id_(std::move(id)),
      done_(std::move(done)),
      buttonText_(std::move(buttonText)) {}

void ItemAmountView::createBase() {
    range_ = range();
    const auto [width, height] = content().size();
    Node& panel = content().make<NineSlice>("new_scale9_90_right_texture.png", panelSize);
    panel.align(anchor::top, {width / 2, height - 4});
    panel.add(createIcon({.id = id_})).align(anchor::centre, {60, 120});
    for (const float y : {70.0f, 0.0f})
        panel.make<NineSlice>("line_one_pixel.png", Size{panelSize.width - 10, 1})
            .setPosition({panelSize.width / 2, y});
    createTexts(panel);

    button_ = &content().add(createButton(
        {.images = ButtonImages::green(),
         .text = LabelOptions{.text = buttonText_, .color = {240, 227, 176}, .shadow = QVColor::black}}));
    button_->align(anchor::bottom, {width / 2, 12});
    button_->setName("btnOk");
    button_->onClicked([this] { confirm(count_); });

    slider_ = &panel.make<QVSliderBar>(SliderInfo{.interval = double(range_.step),
                                                  .maxNum = double(range_.most),
                                                  .num = double(range_.first),
                                                  .minNum = double(range_.least),
                                                  .callback = [this](QVSliderBar&, double value) {
                                                      if (slider_) setCount(int(value));
                                                  }});
    slider_->setNumVisible(false);
    slider_->setPosition({panelSize.width / 2 - 100, 35});
    setCount(range_.first);
}

void ItemAmountView::setCount(int count) {
    count_ = range_.most < range_.least ? 0 : std::clamp(count, range_.least, range_.cap);
    slider_->setBarValueNoCallBack(count_);
    slider_->setAddButtonEnabled(count_ < range_.cap);
    button_->setIsEnabled(count_ > 0);
    showCount(count_);
}

void ItemAmountView::onClose() {
    const auto done = std::exchange(done_, nullptr);
    QVCommonFrame::onClose();
    if (done) done({});
}

void ItemAmountView::finish() {
    done_ = nullptr;
    QVCommonFrame::onClose();
}

Label& addPriceLine(Node& panel, const Words& caption, const char* image, float height) {
    auto& text = panel.add(createLabel({.text = caption, .color = QVColor::ricewhite}));
    text.setPosition({120, height});
    auto& picture = panel.make<Sprite>(image);
    picture.setScale(28 / picture.size().height);
    picture.align(anchor::left, {text.box().right() + 8, height});
    auto& number = panel.add(createLabel({.color = QVColor::ricewhite}));
    number.setPosition({picture.box().right() + 5, height});
    return number;
}
