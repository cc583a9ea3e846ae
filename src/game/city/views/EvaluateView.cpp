/*
 * Asks the player for an opinion of the game and carries the answer to the server. judgeIsFirst()
 * decides whether to open the panel, by a date and a mark kept in local data. The panel has two
 * lines to tap, whose meaning depends on hasAnswered_: first they stand for liking or not, then
 * for rating or putting it off. Liking turns the upper line into five stars; the other answers
 * close the panel.
 */
#include "game/city/views/EvaluateView.h"

#include "core/Edition.h"
#include "core/LocalData.h"
#include "core/ServerClock.h"
#include "core/language/TimeTexts.h"
#include "engine/Engine.h"
#include "engine/device/Phone.h"
#include "engine/nodes/Sprite.h"
#include "game/city/CityMgr.h"
#include "ui/prompts/Prompts.h"
#include "ui/widgets/OpacityTouchArea.h"
#include "ui/widgets/QVButton.h"

namespace {

const ViewRow<EvaluateView> row{"app.city.view.EvaluateView", EvaluateGame{}};

constexpr const char* lastDay = "OPEN_DATE_EVALUATE";
constexpr Color blue{0, 120, 255};
constexpr int starsThatLeadToTheStore = 4;

Phone& phone() { return engine().machine().phone; }

/// Each version of the game asks anew where stores count by versions.
std::string answeredKey() {
    return phone().system() == "ios" ? "haveEvaluated" + gEdition->PKG_VERSION : "haveEvaluated";
}

struct ReportAnswer {
    static constexpr auto action = "UserAction.statIos";
    int type;
    Data fields() const { return Data::map({{"type", type}, {"ver", gEdition->PKG_VERSION}}); }
    struct Answer {};
};

}  // namespace

void judgeIsFirst() {
    const std::string today = getTimeString(getServerTime(), TimeForm::Date);
    if (gLocal->getData(lastDay).text() == today) return;
    // The day is noted before the mark is looked up, so the check runs once per date of the server
    // clock, whatever it finds.
    gLocal->writeData(lastDay, today);
    if (!gLocal->getData(answeredKey()).truth()) gCityMgr->openView(EvaluateGame{});
}

void EvaluateView::createBase() {
    auto& ground = make<Sprite>("evaluate_bg.png");
    ground.setPosition(size().at(anchor::centre));
    const float middle = ground.size().width / 2;
    const auto line = [&](float y, const char* text, Color color) {
        Label& label = ground.add(createLabel({.text = text, .color = color, .align = Align::Centre}));
        label.setPosition({middle, y});
        // The label belongs to the ground; the members that keep this pointer do not own it.
        return &label;
    };
    title_ = line(190, "evaluate_you_like", QVColor::black);
    upper_ = line(115, "word_like", blue);
    lower_ = line(45, "word_unlike", blue);

    // The areas lie over the lines at the same heights and stay there when the words change.
    const auto area = [&](const char* name, float y, void (EvaluateView::*tapped)()) {
        auto& box = ground.make<OpacityTouchArea>(
            TouchAreaOptions{.size = {350, 50}, .callback = [this, tapped] { (this->*tapped)(); }});
        box.align(anchor::centre, {middle, y});
        box.setName(name);
    };
    area("upper", 115, &EvaluateView::tapUpper);
    area("lower", 45, &EvaluateView::tapLower);
}

void EvaluateView::tapUpper() { answer(hasAnswered_ ? Answer::Rates : Answer::Likes); }

void EvaluateView::tapLower() { answer(hasAnswered_ ? Answer::Later : Answer::Dislikes); }

void EvaluateView::answer(Answer answer) {
    // Set before showStars(), so that the next tap on the lower line means Later.
    hasAnswered_ = true;
    gCityMgr->requests.send(ReportAnswer{static_cast<int>(answer)});
    // Any answer sets the mark, a dislike too, and the question is not opened again under this
    // key.
    gLocal->writeData(answeredKey(), 1);
    // The only answer that leaves the panel open.
    if (answer == Answer::Likes) return showStars();
    if (answer == Answer::Rates && phone().system() == "android") phone().call({"goToGoogleMarket"});
    onClose();
}

void EvaluateView::showStars() {
    title_->setText("evaluate_good");
    lower_->setText("evaluate_later");
    upper_->setVisible(false);
    for (int star = 1; star <= 5; ++star) {
        auto& button = upper_->parent()->add(createButton({.images = "evaluate_unchoosed_star.png"}), 1);
        // The third star takes the place of the upper line, the others stand 60 apart: the first
        // at -120, the fifth at +120.
        button.align(anchor::centre, upper_->position() + Vec2{float(star - 3) * 60, 0});
        button.setName(text::of("star", star));
        button.onClicked([this, star] { rate(star); });
    }
}

void EvaluateView::rate(int stars) {
    // Four or five stars count as Rates. With fewer, no further report is sent; the mark was
    // already written when the player chose Likes.
    if (stars >= starsThatLeadToTheStore) return answer(Answer::Rates);
    showMsg("evaluate_thanks");
    onClose();
}
