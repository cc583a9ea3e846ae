/*
 * Runs a lottery with cards as a chain of states. The prizes from the server become cards lying
 * face up; the button turns them down and gathers them, after which one tap picks a card. The
 * server's answer is written onto that card before it turns up again, so the prize doesn't depend
 * on the card tapped. `state_` decides what a tap does and whether the view may close, and `won_`
 * turns the button from shuffling to leaving.
 */
#include "base/Undo.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "game/vip/VipMgr.h"
#include "game/vip/VipViewMessages.h"
#include "ui/dialogs/QVCommonFrame.h"
#include "ui/effects/AnimationManager.h"
#include "ui/icons/QVIcons.h"
#include "ui/rewards/GetItemActionFactory.h"
#include "ui/screens/Views.h"
#include "ui/tips/QVIconTips.h"
#include "ui/widgets/QVButton.h"

#include <vector>

namespace {

constexpr float turnSeconds = 0.5f, turnedSeconds = 1, moveSeconds = 0.2f;
constexpr Vec2 firstCard{84, 177}, middle{219, 312};
constexpr float apart = 135;

/// A prize that can be turned face down.
class PrizeCard : public Node {
public:
    explicit PrizeCard(const VipPrize& prize)
        : face_(&make<Sprite>("vipLotteryBack.png")),
          icon_(&add(createIcon({.id = prize.item_id, .num = prize.item_num}), 1)),
          item_(prize.item_id) {}

    /// The card is edge-on half-way, when the other side comes into sight.
    void turn(bool toFront, std::function<void()> done = {}) {
        run(act::turnOver(turnSeconds, toFront ? 180 : 0, toFront ? 0 : 180));
        // With a turn of 0.5 s the cover changes after 0.25 s. It lies at order 2, above the icon
        // at 1. The checks on cover_ keep a card from getting a second cover or losing one that it
        // doesn't have.
        after(turnSeconds / 2, [this, toFront] {
            if (toFront && cover_)
                std::exchange(cover_, nullptr)->remove();
            else if (!toFront && !cover_)
                cover_ = &add(std::make_unique<Sprite>("vipLotteryFront.png"), 2);
        });
        if (done) after(turnSeconds, std::move(done));
    }
    // Must come before the card is turned up, or the old prize would be seen. item_ changes along
    // with the icon because the tip reads it.
    void show(const VipPrize& prize) {
        item_ = prize.item_id;
        icon_->data().id = prize.item_id;
        icon_->data().num = prize.item_num;
    }
    void showTip() { gTips->show({.data = ItemTips{item_}, .obj = *icon_}); }
    Icon<ItemIconData>& icon() { return *icon_; }

private:
    Sprite* face_;
    Icon<ItemIconData>* icon_;
    Sprite* cover_ = nullptr;
    std::string item_;
};

/// Nine cards of which the player turns one. Whichever he takes, the server has drawn the prize.
class VipLotteryView : public QVCommonFrame {
public:
    explicit VipLotteryView(const VipLottery& lottery)
        : QVCommonFrame({.title = "VIP_tips1", .style = FRAME_STYLE::eMidEx1}), type_(lottery.type) {}

    void onClose() override {
        // While a draw is under way the view stays open, so that the answer still finds its card.
        if (state_ != State::Drawing) QVCommonFrame::onClose();
    }

private:
    enum class State { FaceUp, Shuffling, Ready, Drawing, Over };

    void createBase() override {
        const Layout& page = content().add(Layout::load("vipLottery.layout"));
        room_ = &page.part("cards");
        button_ = &page.part<QVButton>("btnShuffle");
        button_->onClicked([this] { won_ ? onClose() : doShuffle(); });
        gVipMgr->getVipLotteryItems(type_, {scope(), [this](const auto& prizes) { createCards(prizes); }});
    }

    /// Column by column, from the bottom left.
    void createCards(const std::vector<VipPrize>& prizes) {
        for (std::size_t i = 0; i < prizes.size(); ++i) {
            auto& card = room_->make<PrizeCard>(prizes[i]);
            card.setName(text::of("card", i + 1));
            // Index 4, for example, gives column 1 and row 1: {84 + 135, 177 + 135} = {219, 312},
            // which is `middle`.
            card.setPosition(firstCard + Vec2{apart * float(i / 3), apart * float(i % 3)});
            card.icon().onClicked([this, &card] { onTapped(card); });
            cards_.push_back(&card);
        }
        button_->setIsEnabled(!cards_.empty());
    }

    void doShuffle() {
        // The button comes back only in showPrize(), so there is one shuffle per view.
        button_->setIsEnabled(false);
        state_ = State::Shuffling;
        for (PrizeCard* card : cards_) {
            card->turn(false);
            // One second is longer than the turn of 0.5 s, so the cards lie face down before they
            // move. Each returns to the place it had.
            card->after(turnedSeconds, [card] {
                const Vec2 home = card->position();
                card->run(act::sequence({act::moveTo(moveSeconds, middle), act::moveTo(moveSeconds, home)}));
            });
        }
        // 1 + 2 * 0.2 = 1.4 s, when the last card is home again.
        after(turnedSeconds + 2 * moveSeconds, [this] { state_ = State::Ready; });
    }

    void onTapped(PrizeCard& card) {
        if (state_ == State::Ready) return pick(card);
        // Face-down cards give nothing away: once the cards are ready, only the card with the
        // prize shows a tip.
        if (state_ == State::FaceUp || state_ == State::Shuffling || &card == won_) card.showTip();
    }

    void pick(PrizeCard& card) {
        // Set before the request, so that a second tap can't pick another card.
        state_ = State::Drawing;
        // If no prize comes, this action ends the draw and lets the view close again; forget()
        // calls it off once the prize is there.
        const Undo wait(scope(), [this] { state_ = State::Over; });
        gVipMgr->getVipLotteryItem(type_, {scope(), [this, &card, wait](const VipPrize& prize) {
                                               wait.forget();
                                               showPrize(card, prize);
                                           }});
    }

    void showPrize(PrizeCard& card, const VipPrize& prize) {
        card.show(prize);
        // `prize` is copied because this runs only after the turn, when the answer may be gone.
        // Until then the state stays Drawing, so the view can't close before the reward is queued.
        card.turn(true, [this, &card, prize] {
            won_ = &card;
            state_ = State::Over;
            card.add(gAnimation->getPlayingAnimation("task_reward"), 3);
            button_->setText("word_out");
            button_->setIsEnabled(true);
            queueReward(Data::map({{prize.item_id, prize.item_num}}));
        });
    }

    const int type_;
    State state_ = State::FaceUp;
    Node* room_ = nullptr;
    QVButton* button_ = nullptr;
    std::vector<PrizeCard*> cards_;
    PrizeCard* won_ = nullptr;  ///< shows the prize
};

const ViewRow<VipLotteryView> row{"app.vip.view.VipLotteryView", VipLottery{}};

}  // namespace
