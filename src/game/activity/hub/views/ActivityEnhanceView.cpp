/*
 * Fills a window with one card for each way to strengthen the lord, in a row that scrolls
 * sideways, and shows a card's rules as a tip. A card raises `asked` with its button and its text.
 * The window then opens the tip and lays a cover over itself, and a touch on that cover takes both
 * away again.
 */
#include "engine/layout/Layout.h"
#include "game/activity/ActivityMessages.h"
#include "game/activity/hub/views/StrengthenCard.h"
#include "ui/dialogs/QVCommonFrame.h"
#include "ui/screens/Views.h"
#include "ui/tips/QVIconTips.h"

/// The ways to a stronger lord.
class ActivityEnhanceView : public QVCommonFrame {
public:
    ActivityEnhanceView() : QVCommonFrame({.title = "word_eF", .style = FRAME_STYLE::eBig}) {}

    void onClose() override {
        // The tip is shown through `gTips` and not as a child of this window, so it is taken away
        // before the window closes.
        closeRule();
        QVCommonFrame::onClose();
    }

private:
    void createBase() override {
        constexpr float step = 258;
        auto& cards = content().make<HubCards>(content().size(), step);
        for (const StrengthenWay* way : strengthenWays()) {
            auto card = std::make_unique<StrengthenCard>(*way, [this] { onClose(); });
            card->asked.connect(scope(),
                                [this](Node& button, const Finished& rule) { showRule(button, rule); });
            cards.addCard(std::move(card));
        }
    }

    /// The next touch closes the rule and does nothing else.
    void showRule(Node& button, const Finished& rule) {
        gTips->show({.data = LabelTips{.label = rule}, .obj = button, .bolClick = true});
        Node& cover = make<Node>();
        cover.setName("ruleCover");
        cover.setSize(size());
        cover.onTouch([this](const Touch&) {
            closeRule();
            return TouchAnswer::Claim;
        });
        cover_ = cover;
    }

    void closeRule() {
        // Without an open rule there is nothing to do, so onClose can call this at any time.
        if (!cover_) return;
        cover_->remove();
        gTips->close();
    }

    Weak<Node> cover_;  ///< as long as a rule is open
};

static const ViewRow<ActivityEnhanceView> row{"app.Activity.view.ActivityEnhanceView", ActivityEnhance{}};
