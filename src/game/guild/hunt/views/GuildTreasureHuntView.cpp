/*
 * Lays the prizes out in a circle and runs a light around them after each draw. Taps and new days
 * go to gTreasureHunt, whose signals come back here: changed redraws the counts, and drawn starts
 * the spin. The spin keeps its state in draw_, waits_ and isOnLottery_, steps by a delayed call to
 * itself, and ends by opening the rewards.
 */
#include "game/guild/hunt/views/GuildTreasureHuntView.h"

#include "core/language/LangManager.h"
#include "core/messages/GlobalEvent.h"
#include "core/player/NewDay.h"
#include "engine/Engine.h"
#include "engine/drawing/Pictures.h"
#include "engine/layout/Layout.h"
#include "engine/layout/LayoutBox.h"
#include "engine/nodes/Sprite.h"
#include "game/guild/GuildTables.h"
#include "ui/dialogs/RulesView.h"
#include "ui/effects/AnimationManager.h"
#include "ui/icons/QVIcons.h"
#include "ui/rewards/RewardMessages.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/widgets/QVButton.h"

#include <cmath>
#include <numbers>

GuildTreasureHuntView::GuildTreasureHuntView() : page_(add(Layout::load("guildTreasureHunt.layout"))) {
    setSize(page_.size());
    createWheel();
    // The sheet is loaded first, since the animation on the next line goes by the same name.
    engine().pictures().loadSheet("GuildLottory");
    page_.part("glow").add(gAnimation->getPlayingAnimation("GuildLottory", 0.1f));
    page_.part<Label>("drawsCaption").setText(_TC("copy_frequency"));
    page_.part<Label>("priceCaption").setText(_TC("word_consumption"));
    page_.part<Label>("price").setText(Finished{text::of(guildRules::getLotteryPrice())});
    page_.part<LayoutBox>("priceLine").layOut();
    page_.part<QVButton>("btnRules").onClicked([] {
        showRules(
            {.data = {"union_TH_rule_tips"}, .textType = RulesTextType::eHtml, .titleName = "word_prompt"});
    });
    page_.part<QVButton>("btnDraw").onClicked([this] {
        // While the light runs a tap does nothing, as a second draw would overwrite the draw_ and
        // waits_ of the running spin.
        if (!isOnLottery_) gTreasureHunt->draw();
    });
    // Both signals are connected before the request at the end, so its answer finds its listener.
    // After a draw, changed comes before drawn, so the new counts are already on the page when the
    // light starts.
    gTreasureHunt->changed.connect(scope(), [this] { refresh(); });
    gTreasureHunt->drawn.connect(scope(), [this](const auto& draw) { startLotteryAction(draw); });
    gEvent->addTaskListener<NewDay>(scope(), [](const auto&) { gTreasureHunt->view(); });
    // Shows the counts held so far until the server's answer replaces them.
    refresh();
    gTreasureHunt->view();
}

void GuildTreasureHuntView::createWheel() {
    constexpr float radius = 190, placeScale = 0.84f;
    Node& wheel = page_.part("wheel");
    const auto& entries = TreasureHunt::wheel();
    for (std::size_t index = 0; index < entries.size(); ++index) {
        const float angle = 2 * std::numbers::pi_v<float> * float(index) / float(entries.size());
        Layout& place = wheel.add(Layout::load("guildHuntPlace.layout"));
        place.setName(text::of("place", index + 1));
        place.setScale(placeScale);
        // Sine goes to x and cosine to y, so the first place gets the offset (0, 190). Of 8 places
        // the third has a quarter turn and gets (190, 0).
        place.align(anchor::centre, {radius * std::sin(angle), radius * std::cos(angle)});
        // Only the first item of an entry is shown, so each entry needs at least one.
        const auto& [id, count] = entries[index].item.front();
        place.part("icon")
            .add(createIcon({.id = id, .num = count}, {.size = ICON_SIZE::S70_70, .tips = ShowTips{}}))
            .align(anchor::centre, {});
        // Added in the order of the wheel: places_[0] is the place the server calls 1.
        places_.push_back({&place.part("light"), &place.part("won")});
    }
}

void GuildTreasureHuntView::refresh() {
    const HuntCounts& counts = gTreasureHunt->counts();
    page_.part<Label>("draws").setText(Finished{text::of(counts.today_num, "/", counts.max)});
    // The same comparison as in draw(), so the price is red exactly when a draw would be refused
    // for lack of honour.
    page_.part<Label>("price").setColor(guildRules::getLotteryPrice() > counts.honor ? QVColor::red
                                                                                     : QVColor::ricewhite);
    page_.part<Label>("honor").setText(Finished{text::of(counts.honor)});
    // Laid out after the text has changed, because its width may differ with the new number.
    page_.part<LayoutBox>("honorLine").layOut();
}

// --- The spin

void GuildTreasureHuntView::startLotteryAction(const Lottery::Answer& draw) {
    // Copied, because the spin and the rewards need the draw long after the signal's reference has
    // ended.
    draw_ = draw;
    for (const auto& [light, frame] : places_)
        for (Node* mark : {light, frame}) mark->setVisible(false);
    // A place that is not on the wheel, such as 0, skips the spin but still shows what was won.
    // This also covers a wheel without places, which spin could not divide by.
    if (draw.index < 1 || draw.index > std::ssize(places_)) return showWon();
    waits_ = TreasureHunt::waits(int(places_.size()), draw.index);
    isOnLottery_ = true;
    spin(0);
}

void GuildTreasureHuntView::spin(std::size_t move) {
    if (move < waits_.size()) {
        // Move 0 lights the first place, and the remainder wraps the count around. With 10 places
        // and a win at 3, move 72 is the last and lights index 2, the third place.
        for (std::size_t index = 0; index < places_.size(); ++index)
            places_[index].light->setVisible(index == move % places_.size());
        return void(after(waits_[move], [this, move] { spin(move + 1); }));
    }
    // Reached when all waits are used up; index counts from 1, hence the subtraction.
    places_[draw_.index - 1].frame->setVisible(true);  // the light stays on it
    isOnLottery_ = false;
    showWon();
}

void GuildTreasureHuntView::showWon() {
    // The items were put in the bag before the spin began, so this only gathers id and count for
    // display.
    Data rewards = Data::map();
    for (const auto& [id, count] : draw_.item_list) rewards.set(id, count);
    gSceneMgr->getScene().openView(GainReward{rewards});
}
