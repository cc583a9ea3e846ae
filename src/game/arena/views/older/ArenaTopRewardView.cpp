/*
 * Fills a small dialog from the award it was given: the old and new rank, the places gained and
 * the diamonds. All of it is set once in createBase from a copy of the award, and the button does
 * no more than call onClose, so no request is sent from here.
 */
#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "engine/layout/LayoutBox.h"
#include "engine/nodes/Sprite.h"
#include "game/arena/ArenaViewMessages.h"
#include "ui/dialogs/QVPanelBase.h"
#include "ui/screens/Views.h"
#include "ui/widgets/QVAtlasNum.h"
#include "ui/widgets/QVButton.h"

#include <tuple>

namespace {

/// Diamonds for a rank that the player has never had before. Nothing opens it.
class ArenaTopRewardView : public QVPanelBase {
public:
    explicit ArenaTopRewardView(const ArenaTopReward& award)
        : QVPanelBase({.size = Size{480, 330}}), award_(award) {}

private:
    void createBase() override {
        const Layout& page = add(Layout::load("arenaTopReward.layout"));
        page.part<Sprite>("title").setPicture(_S("Top_Reward_%s.png"));
        // The first word is the prefix of the layout's parts: "before" fills "before.caption" and
        // "before.rank".
        for (const auto& [line, key, rank] : {std::tuple{"before", "arena_rankBefore", award_.rank_history},
                                              {"now", "arena_tips33", award_.rank_now}}) {
            page.part<Label>(text::of(line, ".caption")).setText(_TC(key));
            page.part(text::of(line, ".rank"))
                .add(createAtlasNum({.num = double(rank)}))
                .align(anchor::left, {});
        }
        // A better rank is a smaller number, so the old one comes first: from 121 to 87 gives
        // "(34)".
        page.part<Label>("rise").setText(Finished{text::of("(", award_.rank_history - award_.rank_now, ")")});
        page.part<Label>("diamonds").setText(Finished{text::ofNumber(award_.diamond)});
        // The line is arranged after the number is set, as its width depends on the digits.
        page.part<LayoutBox>("prize").layOut();
        page.part<QVButton>("getBtn").onClicked([this] { onClose(); });
    }

    const ArenaTopReward award_;
};

const ViewRow<ArenaTopRewardView> row{"app.arena.view.ArenaTopReward", ArenaTopReward{121, 87, 150}};

}  // namespace
