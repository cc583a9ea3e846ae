/*
 * Shows the screen with the row of all suits. Opening it builds the layout, places the row in the
 * ground node and fills it; a refresh fills the same row again. Filling throws away the old cells
 * and makes new ones from the current record, while the scroll position is kept. The arrow buttons
 * move the row sideways, and the row at the end registers the screen with its messages.
 */
#include "core/language/LangManager.h"
#include "core/messages/SoundMessages.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "engine/widgets/ScrollView.h"
#include "game/lord/FineryMessages.h"
#include "game/lord/LordMessages.h"
#include "game/lord/suit/SuitMessages.h"
#include "game/lord/suit/SuitMgr.h"
#include "game/lord/suit/views/LordSuitCell.h"
#include "ui/screens/Mediator.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>

namespace {

/// All suits side by side. Those of which something can be raised stand first.
class SuitRowView : public ScrollView {
public:
    explicit SuitRowView(Size size) : ScrollView({.size = size, .direction = ScrollDirection::Horizontal}) {}

    void fill() {
        constexpr float pitch = 260;
        struct Place {
            // False sorts before true, so suits that can be raised now come first, and within both
            // groups the table's sort decides.
            bool waits;
            int sort;
            std::string suit;
        };
        std::vector<Place> places;
        for (const auto& [id, row] : lordSuits)
            places.push_back({!SuitMgr::checkSuitRedDot(id), row.sort, id});
        std::ranges::sort(places, {}, [](const Place& place) { return std::pair(place.waits, place.sort); });
        // Read before the cells are removed, and put back once the content has its new size.
        const Vec2 scrolled = offset();
        content().removeChildren();
        float x = 0;
        for (const Place& place : places) {
            content().make<LordSuitCell>(place.suit).setPosition({x, 0});
            x += pitch;
        }
        // Five suits take 5 * 260 = 1300. The content is never narrower than the view, even when
        // there are few suits.
        content().setSize({std::max(x, size().width), size().height});
        setOffset(withinEnds({scrolled.x, 0}));
    }

    /// By three suits, or as far as there are any.
    void turn(int direction) {
        // Three times the pitch of 260 used in fill; the two numbers must change together.
        constexpr float way = 780, seconds = 0.3f;
        // Direction 1 lowers the offset by 780, which moves the content left and brings later
        // suits into view. withinEnds stops it at either end.
        scrollTo(withinEnds(offset() - Vec2{way * float(direction), 0}), seconds);
        _GSN(PLAY_DEFAULT_MUSIC{});
    }
};

class LordSuitView : public UiScreen<SHOW_LORD_SUIT_VIEW> {
public:
    // Needs build to have run, because suits_ is null until then.
    void refershUI() override { suits_->fill(); }

private:
    void build() override {
        const Layout& page = add(Layout::load("lord_suit_view.layout"));
        page.part<QVButton>("btnClose").onClicked([] {
            _GSN(REMOVE_LORD_SUIT_VIEW{});
            _GSN(PLAY_DEFAULT_MUSIC{});
        });
        page.part<Sprite>("banner").setPicture(text::of("new_suit_", gLanguage->getNowLang(), ".png"));
        Node& ground = page.part("bg");
        // The ground node owns the row; suits_ merely points to it.
        suits_ = &ground.make<SuitRowView>(ground.size());
        suits_->setName("suits");
        page.part<QVButton>("leftBtn").onClicked([this] { suits_->turn(-1); });
        page.part<QVButton>("rightBtn").onClicked([this] { suits_->turn(1); });
        suits_->fill();
    }

    SuitRowView* suits_ = nullptr;
};

const ScreenRow<Mediator<LordSuitView, REMOVE_LORD_SUIT_VIEW, REFRESH_LORD_SUIT_VIEW>> row{
    ScreenTable::Common, 70};

}  // namespace
