/*
 * Plays the result of a hero's advance as a chain of timed steps: title, header for the kind of
 * advance, power, attributes, unlocked skill, button. Each step starts the next through `after`,
 * and the header and skill steps return how long to wait, so the order lies in these calls and not
 * in one timeline. All steps read the same constant advance_, taken from the message that opened
 * the view. The callbacks are collected in callBacks_ and run when the button is clicked.
 */
#include "core/language/LangManager.h"
#include "core/messages/Questions.h"
#include "engine/layout/Layout.h"
#include "engine/layout/LayoutBox.h"
#include "engine/nodes/Sprite.h"
#include "engine/widgets/ListView.h"
#include "game/guide/GuideMessages.h"
#include "game/hero/HeroAttributes.h"
#include "game/hero/MilitaryTables.h"
#include "game/hero/SkillTables.h"
#include "game/hero/views/HeroViewTools.h"
#include "ui/icons/QVCommonIcon.h"
#include "ui/prompts/QVMask.h"
#include "ui/screens/Controls.h"
#include "ui/screens/Views.h"
#include "ui/widgets/QVAtlasNum.h"
#include "ui/widgets/QVButton.h"

namespace {

// Indexed by the type of the advance less one, so the order must follow the values of
// HeroAdvance's types, which must start at 1.
constexpr const char* titles[] = {"word_ASu", "word_RSS", "H_Breach_tips7"};

/// Seconds.
constexpr float beat = 0.2f, slideTime = 0.1f, slowTime = 0.5f, countTime = 0.25f;
// Offsets from the final place, at which a part starts its slide.
constexpr Vec2 fromAbove{0, 100}, fromRight{350, 0}, fromLeft{-350, 0};
// The distance between the centres of two neighbouring stars.
constexpr float starGap = 50;

/// Shows a part of the layout, which comes to its place from so far away.
void slideIn(Node& part, Vec2 from, float seconds) {
    // The place in the layout is the goal, so it is read before the part is moved away. A part at
    // 10, 20 that comes from above starts at 10, 120.
    const Vec2 place = part.position();
    part.setVisible(true);
    part.setPosition(place + from);
    part.run(act::moveTo(seconds, place));
}

/// A light crosses from one place to another and reveals a node.
void flash(Node& light, Vec2 to, float seconds, Node& revealed) {
    // The node is revealed when the light arrives, and the light hides after that. The node is
    // held by reference, so it must live until then.
    light.setVisible(true);
    light.run(act::sequence(
        {act::moveTo(seconds, to), act::call([&revealed] { revealed.setVisible(true); }), act::hide()}));
}

/// Tells, step by step, what a new rank, star or quality has changed. Only its button closes it.
class ChangeHeroView : public QVPanelBase {
public:
    // The list starts with the callback of the first message; onOpenedAgain appends the later
    // ones.
    explicit ChangeHeroView(const ChangeHero& change)
        : QVPanelBase({.closesOutside = false}), advance_(change.advance), callBacks_{change.callBack} {}

private:
    void createBase() override {
        auto& ground = make<QVMask>(MaskOptions{.alpha = 255});
        ground.align(anchor::centre, size().at(anchor::centre));
        page_ = &add(Layout::load("heroChange.layout"));
        Node& room = page_->part("bustRoom");
        room.add(heroView::createBust(advance_.id, room.size()));
        after(beat, [this] { createTitle(); });
    }

    /// Whoever waits for a second result is called with the first, so that no screen waits for ever.
    void onOpenedAgain(const ViewArguments& arguments) override {
        // Only the callback is taken from the later message. The advance on show stays that of the
        // first.
        callBacks_.push_back(arguments.as<ChangeHero>().callBack);
    }
    bool isShared() const override { return true; }

    Label& label(std::string_view name) const { return page_->part<Label>(name); }

    void createTitle() {
        label("title").setText(titles[advance_.type - 1]);
        slideIn(page_->part("titlePlate"), fromAbove, beat);
        after(beat, [this] {
            // The chosen header starts its own animation at once and returns the delay before the
            // power follows.
            const float seconds = advance_.type == HeroAdvance::Military ? createMilitary()
                                  : advance_.type == HeroAdvance::Star   ? createStar()
                                                                         : createQuality();
            after(seconds, [this] { createSword(); });
        });
    }

    // --- The headers. Each returns the seconds until the power follows.

    float createMilitary() {
        // A promotion is taken as a single rank, so the rank before is the new one less one. The
        // new rank stays hidden until the light reaches it.
        page_->part("change").setVisible(true);
        heroView::showRank(label("change.before"), advance_.militaryLv - 1);
        Label& after = label("change.after");
        heroView::showRank(after, advance_.militaryLv);
        after.setVisible(false);
        flash(page_->part("change.flash"), after.position(), beat, after);
        return beat;
    }

    // Both qualities are written at once; the longer wait gives time to read them.
    float createQuality() {
        page_->part("change").setVisible(true);
        heroView::showQuality(label("change.before"), advance_.oldQuailty);
        heroView::showQuality(label("change.after"), advance_.quality);
        return slowTime;
    }

    // Rebuilds the whole new row of stars, not just the added one. For three stars the places are
    // -50, 0 and 50.
    float createStar() {
        Node& row = page_->part("newStars");
        for (int i = 0; i < advance_.star; ++i) {
            const Vec2 place{starGap * (float(i) - float(advance_.star - 1) / 2), 0};
            auto& star = row.make<Sprite>("star_com_light.png");
            star.setPosition(place + fromAbove);
            star.setScale(2);
            star.setVisible(false);
            // The stars start one beat apart. The third waits 0.4 s, falls for 0.2 s at double
            // size and shrinks for another 0.2 s.
            const float delay = beat * float(i);
            star.run(act::sequence(
                {act::wait(delay), act::show(), act::moveTo(beat, place), act::scaleTo(beat, 1)}));
            // The sparkle plays where the star lands, two beats after its start, which is when the
            // star has shrunk to its normal size.
            auto& sparkle = row.make<Sprite>(Picture());
            sparkle.setPosition(place);
            sparkle.run(act::sequence(
                {act::wait(delay + 2 * beat), heroView::playEffect("dungeon_win_star"), act::remove()}));
        }
        // This is shorter than the whole animation: with three stars the power follows after 0.6
        // s, while the last star is still shrinking until 0.8 s.
        return beat * float(advance_.star);
    }

    // --- Power and attributes

    QVAtlasNum& addNumber(std::string_view part, std::int64_t number) const {
        auto& digits = page_->part(part).add(createAtlasNum({.num = double(number)}));
        digits.setAnchor(anchor::left);
        return digits;
    }

    // The old power slides in together with the attribute rows. If there are rows, the gain waits
    // 0.5 s for their lights to cross; otherwise it follows without a pause. The new number starts
    // at 0, and the skill step comes 0.25 s later, with the button after the time that step
    // returns.
    void createSword() {
        addNumber("swordBefore", advance_.sword);
        slideIn(page_->part("power"), fromRight, slideTime);
        after(createAttrList() ? slowTime : 0, [this] {
            page_->part("power.gain").setVisible(true);
            addNumber("swordAfter", 0).setNum(double(advance_.upSword), true);
            after(countTime, [this] { after(createUnlockSkill(), [this] { createButton(); }); });
        });
    }

    // A promotion brings its two lists along in the message. For a star or a quality they are
    // worked out here from the old and the new pair of star and quality.
    hero::RankLines getAttrData() const {
        if (advance_.type == HeroAdvance::Military) return {advance_.old_arr, advance_.new_arr};
        return {hero::getGrowthRows(advance_.id, advance_.oldStar, advance_.oldQuailty),
                hero::getGrowthRows(advance_.id, advance_.star, advance_.quality)};
    }

    /// False when there is no row to show.
    bool createAttrList() {
        page_->part("attributeBox").setVisible(true);
        auto& list = page_->part<ListView>("changes");
        const auto [before, now] = getAttrData();
        // The lists are paired by index, and the loop ends with the shorter one. A row whose new
        // value is 0 or less is skipped, so 0 to 0 never shows.
        for (std::size_t i = 0; i < before.size() && i < now.size(); ++i) {
            if (now[i].value <= 0) continue;
            auto row = Layout::load("heroChangeRow.layout");
            row->part<Label>("name").setText(Finished{now[i].name + ":"});
            row->part<Label>("before").setText(Finished{text::ofNumber(before[i].value)});
            row->part<Label>("after").setText(Finished{text::ofNumber(now[i].value)});
            // The row's gain appears when its light has reached the right edge.
            flash(row->part("flash"), row->size().at(anchor::right), slowTime, row->part("gain"));
            list.addRow(std::move(row));
        }
        return list.rowCount() > 0;
    }

    // --- What has opened. Each returns the seconds until the button follows.

    float createUnlockSkill() {
        // A new quality opens nothing here, so its button follows at once.
        if (advance_.type == HeroAdvance::Military) return showRankRewards();
        return advance_.type == HeroAdvance::Star ? showLegionSkill() : 0;
    }

    // The troop limit is shown for every new rank, the skill only if this rank opens one.
    float showRankRewards() {
        const int limit = hero_military::getConfigById_LV(advance_.id, advance_.militaryLv).army_limit;
        label("troops.limit").setText(Finished{text::of("+", limit)});
        auto& troops = page_->part<LayoutBox>("troops");
        troops.setVisible(true);
        // Laid out after the text is set, since the number decides the width.
        troops.layOut();

        const std::string skill = skill::openedByRank(advance_.id, advance_.militaryLv);
        if (skill.empty()) return 0;
        page_->part("skillIcon").add(createCommonIcon({.icon = skill + "_80_80.png", .skill = true}));
        slideIn(page_->part("skillIcon"), fromLeft, slowTime);
        label("newSkill.name").setText(_TC("name_" + skill));
        label("newSkill.effect").setText(_T("desc_" + skill));
        slideIn(page_->part("newSkill"), fromRight, slideTime);
        // The icon takes 0.5 s and the text 0.1 s, so the longer of the two is returned.
        return slowTime;
    }

    float showLegionSkill() {
        // The skill depends on both star and quality; an empty name means that nothing opened, and
        // the button needn't wait.
        const std::string skill = skill::openedByStar(advance_.id, advance_.star, advance_.quality);
        if (skill.empty()) return 0;
        label("newLegionSkill.name").setText(_T("new_legion_name_" + skill));
        label("newLegionSkill.effect")
            .setText(
                Finished{text::of(_T("new_legion_desc_" + skill), "+", skill::getLegionValueText(skill))});
        slideIn(page_->part("newLegionSkill"), fromRight, slideTime);
        return slideTime;
    }

    // The button gets its handler and its control only at the end of the chain, so the dialog
    // can't be confirmed halfway through.
    void createButton() {
        auto& button = page_->part<QVButton>("btnConfirm");
        button.setVisible(true);
        button.onClicked([this] {
            tell(ClickHeroLvUpMilitaryShowViewComfirmBtn{advance_.id});
            onClose();
            // The list is emptied before the first call, so each callback runs once even if the
            // handler is reached again. A message may come without a callback, hence the test.
            for (const auto& callBack : std::exchange(callBacks_, {}))
                if (callBack) callBack();
        });
        gControls->registerControlID("btn_quickLvUp_confirm", {button});
    }

    const HeroAdvance advance_;
    std::vector<std::function<void()>> callBacks_;
    Layout* page_ = nullptr;
};

const ViewRow<ChangeHeroView> row{
    "app.hero.view.ChangeHeroView",
    ChangeHero{{.type = HeroAdvance::Star, .id = "H1", .sword = 880, .upSword = 1080, .star = 2}}};

}  // namespace
