/*
 * Builds the page of the login gifts for newcomers and registers its tab. The constructor makes a
 * card for each row, then opens the day that `firstDay` picks and scrolls to it. A tap on a card
 * runs `showPanel`, which builds that day's panel anew; its button claims through `GiftMgr`, and
 * the answer leads to `showClaimed`, which greys the card and moves on to another day. Days count
 * from 1 and stand at index day - 1 in both `rows_` and `cards_`.
 */
#include "core/language/LangManager.h"
#include "core/player/User.h"
#include "core/tables/ItemTable.h"
#include "engine/layout/Layout.h"
#include "engine/text/RichText.h"
#include "engine/widgets/ScrollView.h"
#include "game/activity/welfare/views/RewardCentreTabs.h"
#include "game/gifts/GiftMgr.h"
#include "game/gifts/LoginGiftTables.h"
#include "game/redtips/RedTips.h"
#include "game/redtips/views/RedTipWidgets.h"
#include "game/task/views/GoalOffers.h"
#include "ui/icons/QVIcons.h"
#include "ui/rewards/RewardIcons.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>

namespace {

constexpr float cardWidth = 154, scrollSeconds = 0.2f;
constexpr int cardsInSight = 5;

void addLine(Node& place, const Finished& markup, float size) {
    auto line = std::make_unique<RichText>(RichTextOptions{.size = size, .color = QVColor::ricewhite});
    line->setMarkup(markup.text);
    line->shrinkTo(place.size().width);
    place.add(std::move(line)).align(anchor::centre, place.size().at(anchor::centre));
}

/// A newcomer's gifts: a strip of days, and below it what the chosen day brings.
class NewLoginGiftView : public Node {
public:
    explicit NewLoginGiftView(Size room)
        : rows_(getNoviceLogins()), page_(&add(Layout::load("noviceLogin.layout"))) {
        setSize(room);
        page_->part<Sprite>("title").setPicture(_S("new_login_title_%s.png"));
        addLine(page_->part("days"), _TM("LOGINNOVICE_tips1", gGiftMgr->noviceDays()), QVFont::qv_18);
        addLine(page_->part("hint"), _T("LOGINNOVICE_tips3"), QVFont::qv_16);

        strip_ = &page_->part<ScrollView>("strip");
        strip_->content().setSize({cardWidth * float(rows_.size()), strip_->view().height});
        for (const NoviceLoginRow& row : rows_) addCard(row);
        flips("btnEarlier", -cardsInSight);
        flips("btnLater", cardsInSight);
        strip_->moved.connect(scope(), [this] { updateFlips(); });

        const int day = firstDay();
        showPanel(day);
        scroll(day - 1);
        updateFlips();
    }

private:
    /// That of the last login, or the first whose gift has not been taken.
    int firstDay() const {
        // The table must have a row, or the clamp's upper bound would lie below its lower one.
        const int last = int(rows_.size()), reached = std::clamp(gGiftMgr->noviceDays(), 1, last);
        if (!isTaken(reached)) return reached;
        // With day 4 reached and taken but day 2 left over, 2 is chosen; with 1 to 4 taken it is
        // 5, which is still to come.
        for (int day = 1; day <= last; ++day)
            if (!isTaken(day)) return day;
        return std::min(reached + 1, last);
    }
    static bool isTaken(int day) { return gGiftMgr->noviceGiftState(day) == GiftState::Taken; }

    // --- The strip

    void addCard(const NoviceLoginRow& row) {
        // The condition gives both the place in the strip and the index into `cards_`, so the rows
        // must run from day 1, in order and without gaps.
        const int day = row.condition;
        // The card shows just the first item of the reward, which therefore must not be empty; the
        // panel shows them all.
        const auto& [code, count] = row.reward.front();
        Layout& card = strip_->content().add(Layout::load("noviceLoginDay.layout"));
        card.setName(text::of("day", day));
        card.setPosition({cardWidth * float(day - 1), 0});
        card.part<Label>("title").setText(_T("word_manyday", day));
        card.part<Label>("name").setText(item::getNameById(code));
        Node& place = card.part("icon");
        auto& icon = place.add(
            createIcon({.id = code, .num = count, .bGary = isTaken(day)}, {.skipEvent = true, .grey = true}));
        icon.align(anchor::centre, place.size().at(anchor::centre));
        card.part("dot").make<RedTipPoint>().bind(gRedTips->welfare.noviceDays.at(text::of(day)));
        card.onTap([this, day] { showPanel(day); });
        cards_.push_back({&card, &icon});
    }

    void scroll(int cards) {
        const float end = strip_->content().size().width - strip_->view().width;
        // Offsets run from 0 at the left down to `-end`. With 1078 of content in a view of 770,
        // `end` is 308, and a flip of five cards from 0 asks for -770 but stops at -308. The
        // content must not be narrower than the view, or the bounds would be reversed.
        const float offset = strip_->offset().x - cardWidth * float(cards);
        strip_->scrollTo({std::clamp(offset, -end, 0.0f), 0}, scrollSeconds);
    }
    void flips(const char* button, int cards) {
        page_->part<QVButton>(button).onClicked([this, cards] { scroll(cards); });
    }
    void updateFlips() {
        page_->part<QVButton>("btnEarlier").setIsEnabled(!strip_->isAtLeft());
        page_->part<QVButton>("btnLater").setIsEnabled(!strip_->isAtRight());
    }

    // --- The chosen day

    void showPanel(int day) {
        for (int each = 1; each <= std::ssize(cards_); ++each)
            cards_[each - 1].card->part("glow").setVisible(each == day);
        Node& place = page_->part("panel");
        place.removeChildren();
        Layout& panel = place.add(Layout::load("noviceLoginPanel.layout"));
        panel.part<Label>("title").setText(
            Finished{_T("word_manyday", day).text + " " + _T("word_CanReceive").text});
        panel.part("rewards").add(createRewardIcons(rows_.at(day - 1).reward, {.gap = 34}));
        const GiftState state = gGiftMgr->noviceGiftState(day);
        auto& button = panel.part<QVButton>("btnClaim");
        showClaim(button, panel.part("received"), state);
        button.onClicked([this, day] {
            // The answer carries the day that was asked for, since the player may have tapped
            // another card by then.
            gGiftMgr->getNewLoginReward(day, {scope(), [this, day] { showClaimed(day); }});
        });
    }

    void showClaimed(int day) {
        // The card isn't built anew, so its icon has to learn of the claim here.
        cards_.at(day - 1).icon->data().bGary = true;
        const int next = firstDay();
        showPanel(next);
        const float start = cardWidth * float(next - 1), end = start + cardWidth;
        // Moves only as far as it takes to bring the whole card into sight. The card of day 6
        // spans 770 to 924, so in a view of 770 the offset must lie between -770 and -154: 0
        // becomes -154, while -300 stays.
        strip_->scrollTo({std::clamp(strip_->offset().x, -start, strip_->view().width - end), 0},
                         scrollSeconds);
    }

    struct Card {
        Layout* card;
        Icon<ItemIconData>* icon;
    };
    const std::vector<NoviceLoginRow> rows_;
    Layout* page_;
    ScrollView* strip_;
    std::vector<Card> cards_;
};

// Without "noobView" in the player's data there is no tab, whatever the gifts' states; an empty
// table gives none either.
bool hasGifts() {
    const auto rows = getNoviceLogins();
    return gUser->getModuleData("actorInfo").has("noobView") &&
           std::ranges::any_of(rows, [](const NoviceLoginRow& row) {
               return gGiftMgr->noviceGiftState(row.condition) != GiftState::Taken;
           });
}

const RewardCentreTabs::Entry tab{"LOGINNOVICE",
                                  {"word_LOGINNOVICE_MB", createCentrePage<NewLoginGiftView>,
                                   []() -> RedTip& { return gRedTips->welfare.newPlayerGift; }, hasGifts}};

}  // namespace
