/*
 * Shows one technology as a screen: its effect and, below the top level, either the needs and
 * prices of the next level or the progress of its research. Control runs through refreshUI, which
 * throws the old page away, loads a fresh one and ends in one of three states. The first build, a
 * message that names another technology and the end of a countdown all lead there. The buttons
 * send requests to the server and close screens by notification, and the mediator passes
 * UPDATE_TECHNOLOGYVIEW on to the view while it is shown.
 */
#include "core/Timer.h"
#include "core/language/TimeTexts.h"
#include "core/messages/Questions.h"
#include "core/messages/SoundMessages.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "game/city/BuildingMessages.h"
#include "game/city/BuildingTable.h"
#include "game/city/BuildingTexts.h"
#include "game/city/CityMessages.h"
#include "game/city/CityMgr.h"
#include "game/city/Costs.h"
#include "game/items/lists/ItemListMessages.h"
#include "game/research/HTechnologyCommand.h"
#include "game/research/TechnologyMgr.h"
#include "game/research/TechnologyTable.h"
#include "game/research/views/ResearchNeeds.h"
#include "game/research/views/ResearchTexts.h"
#include "game/research/views/RunningResearch.h"
#include "game/research/views/TechnologyNode.h"
#include "net/ProxyManager.h"
#include "ui/prompts/Prompts.h"
#include "ui/scenes/BaseScene.h"
#include "ui/screens/Mediator.h"
#include "ui/widgets/QVButton.h"
#include "ui/widgets/QVProgressBar.h"
#include "ui/widgets/QVRichText.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr float effectWidth = 715;

bool isInCity() { return gSceneMgr->getScene().getSceneId() == SceneId::CityScene; }

/// The institute's screen takes the trees with it.
void leaveInstitute() {
    _GSN(REMOVE_TECHNOLOGYVIEW{});
    _GSN(REMOVE_RESEARCHINSTITUTEVIEW{});
}

// Closes both screens straight after sending the request, without waiting here for an answer. Only
// the city scene has the building to look at, so elsewhere the last step is left out.
void study(const std::string& id, int lv) {
    _GPHP<HTechnologyProxy>()->requestStudyTechnology({.tech_id = id, .tech_lv = lv});
    leaveInstitute();
    if (isInCity()) tell(LookAtPlace{.build_id = building::institute, .duration = 0.3f, .offset = {0, 150}});
}

void studyAtOnce(const std::string& id, int lv) {
    // The button for this stays enabled on a locked technology, so the check happens at the tap. A
    // refusal leaves the screen open, with its list of needs still in view.
    if (!TechnologyMgr::checkTechnologyUnLock(id, lv)) return showMsg("word_locked");
    _GPHP<HTechnologyProxy>()->requestImmediatelyStudyTechnology({.tech_id = id});
    _GSN(REMOVE_TECHNOLOGYVIEW{});
}

void upgradeInstitute() {
    // From another scene a tap only leads to the city. The screens are neither closed nor opened
    // here, and the player has to tap again there.
    if (!isInCity()) return gSceneMgr->enterMainCity();
    leaveInstitute();
    // Without an institute the lookup gives null, and the tap then only closes the screens.
    if (const Building* building = gCityMgr->buildings.getBuildingByBuildId(building::institute))
        gSceneMgr->getScene().openView(BuildLvUpCommon{building->build_idu});
}

void openSpeedUps() {
    // Speeds up whichever research is running, which need not be the one on the screen. That lets
    // the list of needs use it too, when another technology is in the way.
    const std::string id = runningTechnology();
    if (id.empty()) return;
    _GSN(SHOW_USE_ITEM_LIST_VIEW{
        .show_type = SHOW_USE_ITEM_LIST_VIEW::UnderCountDown,
        .item_type = ITEM_TYPE::SPDR,
        .work = {HTechnologyCommand::getTimerID(id), _GPHC<HTechnologyCommand>()->getIdu()},
        .need_num = TechnologyMgr::secondsLeft(id)});
}

/// One technology: what its next level gives and needs, or how far its research has come.
class TechnologyShowView : public UiScreen<SHOW_TECHNOLOGYVIEW> {
public:
    /// Draws the screen anew, for another technology if one is given.
    void refreshUI(std::optional<std::string> id = {}) {
        // Without an id the former one stays, so a plain call redraws the same technology.
        if (id) id_ = std::move(*id);
        if (page_) page_->remove();
        page_ = add(Layout::load("techShowView.layout"));
        // Wired before the rows are looked up, so that the page can be closed even when the table
        // has no row for this level.
        onClick("btnClose", [] { _GSN(REMOVE_TECHNOLOGYVIEW{}); });
        const int lv = TechnologyMgr::shownLevel(id_);
        const TechnologyRow* present = technologies::getConfigByIdLv(id_, lv);
        if (!present) return;

        page_->part("about").setVisible(true);
        setText("labelTitle", lv > 0 ? withLevel(technologyName(id_), lv) : technologyName(id_));
        setText("labelDesc", technologyName(id_));
        page_->part<Sprite>("icon").setPicture(technologyIcon(present->mb_pic_key));
        onClick("effectBtn", [this, lv] { _GSN(SHOW_TECHNOLOGYEFFECTVIEW{id_, lv}); });

        const TechnologyRow* next = technologies::getConfigByIdLv(id_, lv + 1);
        // The top level and a missing next row end alike: the present effect and the label, with
        // neither buttons nor needs.
        if (lv >= technologies::getMaxLvById(id_) || !next) {
            showEffect("Watchtower_35", lv);
            return page_->part("labelMaxLv").setVisible(true);
        }
        // The heading promises an upgrade, so the effect is that of the next level while the title
        // still names the present one. At level 3 the title says 3 and the text describes 4.
        showEffect("castle_upEffect", lv + 1);
        page_->part("buttons").setVisible(true);
        TechnologyMgr::checkTechUpgrading(id_) ? showProgress(*next) : showNeeds(*next, lv + 1);
    }

private:
    void build() override {
        _GSN(PLAY_DEFAULT_MUSIC{});
        refreshUI(options().id);
    }

    void showEffect(const char* heading, int lv) {
        auto& effect = page_->part("effect").add(createRichText(
            {.fontColor = QVColor::ricewhite, .width = effectWidth, .lineEnds = LineEnds::BetweenWords}));
        // Both texts are escaped because the string is parsed as markup. A "<" in a translation
        // would otherwise be read as the start of a tag.
        effect.setString(text::of("<font color=#B18201>", text::escaped(_TC(heading).text), " </font>",
                                  text::escaped(technologyEffect(id_, lv).text)));
        effect.setAnchor(anchor::leftTop);
    }

    void showProgress(const TechnologyRow& next) {
        page_->part("progress").setVisible(true);
        page_->part<QVButton>("btnRight").setText("castle_acceleration");
        setText("btnLeft.caption", _T("castle_cImmediately"));
        onClick("btnRight", openSpeedUps);
        page_->part<QVButton>("btnLeft").onClicked(
            [this] { offerToFinish(contentScope(), id_, [] { _GSN(REMOVE_TECHNOLOGYVIEW{}); }); });

        // A research that the server lets run longer than the table says still has a bar that moves.
        const double total =
            std::max(next.need_time, gTimer->getTotalCount(HTechnologyCommand::getTimerID(id_)));
        auto& bar = page_->part<QVProgressBar>("bar");
        followResearch(bar, id_, [this, &bar, total](double left) {
            // refreshUI removes the page that holds the bar, so the callback has to return here
            // and not touch the bar again.
            if (left <= 0) return refreshUI();
            bar.setTime(std::floor(left));
            // With 600 seconds in the table and 900 on the timer, 750 seconds left give 750 / 900,
            // about 0.83. The table's time alone would give 1.25, more than a full bar.
            bar.updateSale(float(std::floor(left) / total));
            setText("num", {text::of(finishPrice(id_))});
        });
    }

    void showNeeds(const TechnologyRow& next, int lv) {
        page_->part("study").setVisible(true);
        setText("labellvrequire", _TC("word_reR"));
        // The list takes its size from the placeholder in the layout. A tap on a prerequisite
        // sends UPDATE_TECHNOLOGYVIEW, which comes back through the mediator to refreshUI and
        // replaces this page by that technology's.
        Node& place = page_->part("needsPlace");
        place
            .make<ResearchNeeds>(ResearchNeedsOptions{
                .size = place.size(),
                .toInstitute = upgradeInstitute,
                .toPrerequisite = [](const std::string& id) { _GSN(UPDATE_TECHNOLOGYVIEW{id}); },
                .toSpeedUp = openSpeedUps})
            .createNeedItem(next);

        // A copy in which only the time is replaced, so that the diamond price is reckoned from
        // the sped-up time and not from the table's. The table's time is still shown beside it.
        Cost cost = next.cost();
        cost.need_time = TechnologyMgr::spedUpTime(next.need_time);
        setText("originTime", {getTimeString(next.need_time)});
        setText("nowTime", {getTimeString(cost.need_time)});
        setText("num", {text::of(getNeedDiamond(cost))});
        page_->part<QVButton>("btnLeft").onClicked([id = id_, lv] { studyAtOnce(id, lv); });
        // This button is checked when the page is drawn, the one for studying at once when it is
        // tapped. Both keep copies of the id and level, so they ask for what was drawn even if id_
        // changes.
        page_->part<QVButton>("btnRight")
            .onClicked([id = id_, lv] { study(id, lv); })
            .setIsEnabled(TechnologyMgr::checkTechnologyCanStudy(id_, lv));
    }

    void setText(const char* label, const Finished& text) const { page_->part<Label>(label).setText(text); }
    /// For the buttons that sound a click.
    void onClick(const char* button, std::function<void()> act) const {
        page_->part<QVButton>(button).onClicked([act = std::move(act)] {
            act();
            // Comes after the action, which may have closed the screen, and so uses no member of
            // the view.
            _GSN(PLAY_DEFAULT_MUSIC{});
        });
    }

    std::string id_;
    // Empty until the first refreshUI, which therefore tests it before removing the old page.
    Weak<Layout> page_;
};

class TechnologyShowMediator : public Mediator<TechnologyShowView, REMOVE_TECHNOLOGYVIEW> {
    using Mediator::Mediator;

    void registerAllNotificationCode() override {
        Mediator::registerAllNotificationCode();
        whileShown<UPDATE_TECHNOLOGYVIEW>(
            [this](const auto& update) { getView().refreshUI(update.tech_id); });
    }
};

const ScreenRow<TechnologyShowMediator> row{ScreenTable::Common, 94, {"TCM4"}};

}  // namespace
