/*
 * Lets the wall's screens reach the parts of a layout by name, to set texts, numbers and gauges
 * and to wire buttons. The constructor loads the layout, lets its frame claim touches and wires
 * the close button through onButton() like the others.
 */
#include "game/wall/views/WallPage.h"

#include "base/Text.h"
#include "core/messages/SoundMessages.h"
#include "engine/widgets/Bar.h"
#include "ui/dialogs/FrameLayout.h"
#include "ui/screens/NotificationCenter.h"
#include "ui/widgets/QVButton.h"
#include "ui/widgets/QVSliderBar.h"

#include <utility>

WallPage::WallPage(std::string_view file, std::function<void()> close) : layout_(&add(Layout::load(file))) {
    part("frame").onTouch([](const Touch&) { return TouchAnswer::Claim; });
    onButton("btnClose", std::move(close));
}

void WallPage::setText(std::string_view label, const Words& text) const { part<Label>(label).setText(text); }

void WallPage::setNumber(std::string_view label, double number) const {
    setText(label, Finished{text::of(number)});
}

void WallPage::setGauge(std::string_view gauge, const WallFigure& figure) const {
    // Label and bar come from the same figure: 40 of 800 gives "40/800" and a share of 0.05.
    setText(text::of(gauge, ".labelDes"), textOf(figure));
    part<Bar>(text::of(gauge, ".LoadingBar")).setShare(shareOf(figure));
}

void WallPage::onButton(std::string_view button, std::function<void()> action) const {
    // The lambda owns the action and doesn't capture the page.
    part<QVButton>(button).onClicked([action = std::move(action)] {
        action();
        playClick();
    });
}

Finished textOf(const WallFigure& figure) { return {text::of(figure.value, "/", figure.limit)}; }
// Without the check, a limit of 0 would be divided by.
float shareOf(const WallFigure& figure) { return figure.limit > 0 ? float(figure.value / figure.limit) : 0; }
void playClick() { _GSN(PLAY_DEFAULT_MUSIC{}); }

QVSliderBar& addCountSlider(Node& place, int first, int most, std::function<void(int)> chosen) {
    // The slider counts in doubles; the cast cuts off the fraction, so 3.9 reaches `chosen` as 3.
    return place.make<QVSliderBar>(SliderInfo{
        .maxNum = double(most),
        .num = double(first),
        .minNum = 0,
        .callback = [chosen = std::move(chosen)](QVSliderBar&, double count) { chosen(int(count)); }});
}
