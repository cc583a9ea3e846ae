/*
 * Shows a ranking screen with tab buttons and one content cell per tab, made when the tab is first
 * selected and hidden afterwards rather than removed. Building the page selects the first tab;
 * later the buttons and, while the screen is shown, UPDATE_RANKVIEW messages passed on by the
 * mediator end in the same select.
 */
#include "core/messages/SoundMessages.h"
#include "engine/layout/Layout.h"
#include "game/chat/ChatMessages.h"
#include "game/rank/views/RankViewCell.h"
#include "ui/screens/Mediator.h"
#include "ui/widgets/QVButton.h"

#include <array>

namespace {

/// The lords and guilds of the own server and of the world, by several measures. The third tab has no button.
class RankView : public UiScreen<SHOW_RANKVIEW> {
public:
    void select(int tab) {
        if (tab < 1 || tab > int(std::size(buttons))) return;
        // The reference lets a new cell land in its slot, so a second visit finds it with its
        // lists as they were.
        auto& content = contents_[tab - 1];
        if (!content) content = &page_->part("content").make<RankViewCell>(tab);
        shown_ = content;
        for (int other = 1; other <= int(std::size(buttons)); ++other) {
            page_->part<QVButton>(buttons[other - 1]).setIsEnabled(other != tab);
            if (contents_[other - 1]) contents_[other - 1]->setVisible(other == tab);
        }
    }
    void select(const UPDATE_RANKVIEW& choice) {
        // The tab goes first, because the type is a position within the cell that is then shown.
        select(choice.index);
        if (shown_) shown_->setType(choice.type);
    }

private:
    static constexpr const char* buttons[] = {"tab1", "tab2", "tab3"};

    void build() override {
        // Cells made under an earlier page are forgotten, so select makes new ones in the page
        // loaded next.
        contents_ = {};
        page_ = &add(Layout::load("rank_main_view.layout"));
        page_->part<QVButton>("btnClose").onClicked([] {
            _GSN(PLAY_DEFAULT_MUSIC{});
            _GSN(REMOVE_RANKVIEW{});
        });
        for (int tab = 1; tab <= int(std::size(buttons)); ++tab)
            page_->part<QVButton>(buttons[tab - 1]).onClicked([this, tab] {
                _GSN(PLAY_DEFAULT_MUSIC{});
                select(tab);
            });
        select(1);
    }

    Layout* page_ = nullptr;
    std::array<RankViewCell*, std::size(buttons)> contents_{};
    RankViewCell* shown_ = nullptr;
};

class RankMediator : public Mediator<RankView, REMOVE_RANKVIEW> {
public:
    using Mediator::Mediator;
    void registerAllNotificationCode() override {
        Mediator::registerAllNotificationCode();
        whileShown<UPDATE_RANKVIEW>([this](const auto& choice) { getView().select(choice); });
    }
};

const ScreenRow<RankMediator> row{ScreenTable::Common, 78};

}  // namespace
