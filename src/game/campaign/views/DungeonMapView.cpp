/*
 * Shows the campaign's land as a wide picture to scroll, with a tile for each chapter and tabs for
 * the ordinary and the elite difficulty. The constructor settles the lead stage, difficulty and
 * chapter before anything is drawn, and the later steps only read them. A tab changes the
 * difficulty and hands the tiles their chapters anew, and a change of stars also refreshes them.
 * Tapping a tile opens the chapter's dialog above the map. The lead stage lives in the campaign
 * manager, where that dialog reads it too, and is reset when the map is cleaned up.
 */
#include "core/language/LangManager.h"
#include "core/messages/Questions.h"
#include "core/messages/SoundMessages.h"
#include "core/player/GuideState.h"
#include "core/player/SessionStart.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/ColorLayer.h"
#include "game/campaign/CampaignMessages.h"
#include "game/campaign/ChapterMessages.h"
#include "game/campaign/DungeonMgr.h"
#include "game/campaign/StageRuleTables.h"
#include "game/campaign/views/MapPictures.h"
#include "game/campaign/views/MapTile.h"
#include "game/lord/UserLordMgr.h"
#include "game/redtips/RedTips.h"
#include "game/redtips/views/RedTipWidgets.h"
#include "game/task/TaskTables.h"
#include "game/update/Updater.h"
#include "ui/dialogs/QVPanelBase.h"
#include "ui/effects/GuideArrow.h"
#include "ui/screens/Controls.h"
#include "ui/screens/NotificationCenter.h"
#include "ui/widgets/QVTabBar.h"

#include <algorithm>
#include <limits>
#include <numeric>

namespace {

constexpr float MAP_CEL_SIZE = 256;
constexpr int cellRows = 3;
constexpr auto GUIDE_STAGE_ID = "CP1_1";

/// How much of the land a package has.
struct Extent {
    Size size;
    // The columns must cover the width: 17 * 256 = 4352 for 4300, and 6 * 256 = 1536 exactly.
    // lastChapter is the highest chapter index that still gets a tile.
    int columns, lastChapter;
};
constexpr Extent fullPackage{{4300, 768}, 17, std::numeric_limits<int>::max()},
    smallPackage{{1536, 768}, 6, 12};

/// See `DungeonMap`.
class DungeonMapView : public QVPanelBase {
public:
    // The extent is chosen once. A package that arrives while the map is open shows its land at
    // the next opening.
    explicit DungeonMapView(const DungeonMap& wanted)
        : QVPanelBase({.addMask = false, .needScale = false}),
          extent_(gUpdater->isNeedDownloadPackage() ? smallPackage : fullPackage),
          bAutoOpen_(wanted.bAutoOpen) {
        registerViewType(FULL_VIEW);
        choose(wanted);
    }

    void onClose() override {
        gDungeonMgr->setCurLeadTaskId();
        gLordMgr->showNewLevel();
        QVPanelBase::onClose();
    }

private:
    /// Sets the lead stage, and the difficulty and the chapter to show.
    void choose(const DungeonMap& wanted) {
        // Stored first, so that it is what the manager returns below when the message names no
        // stageId. The lead is therefore stageId, then lead_stage, then the one stored earlier,
        // and for a map that opens by itself the stage to fight.
        if (!wanted.lead_stage.empty()) gDungeonMgr->setCurLeadStageId(wanted.lead_stage);
        type_ = wanted.type.value_or(gDungeonMgr->getCurDungeonType());
        const StageRow* toFight = gDungeonMgr->progress().getCurFightStage(type_, wanted.chapterId);
        std::string lead = wanted.stageId.empty() ? gDungeonMgr->getCurLeadStageId() : wanted.stageId;
        if (lead.empty() && bAutoOpen_ && toFight) lead = toFight->id;
        // Written back because leadChapter and the chapter's dialog ask the manager and not this
        // view.
        gDungeonMgr->setCurLeadStageId(lead);
        hasLead_ = !lead.empty();

        // The stage found decides over the message: an elite lead stage shows the elite tab even
        // if the ordinary difficulty was asked for. Without a stage, the message's chapter
        // remains.
        const StageRow* stage = hasLead_ ? barrier::getDTypeAndCIdBySId(lead) : toFight;
        if (stage) type_ = stage->type;
        selected_ = stage ? stage->chapter : wanted.chapterId;
    }

    void createBase() override {
        make<ColorLayer>(QVColor::black, size());
        // The map is added before the layout, so the footer and tabs lie above the land. It also
        // has to exist before the tabs, because choosing a difficulty may scroll it.
        createMap();
        page_ = &add(Layout::load("dungeonMap.layout"));
        page_->part("footer").onTouch([](const Touch&) { return TouchAnswer::Claim; });
        auto& back = page_->part<QVButton>("btnBack").onClicked([this] { onClose(); });
        createTabs();
        refreshTiles();

        gControls->registerControlID("btn_back_city", {.ctrl = back});
        // Asks before reading, since the brackets would add an empty entry for a missing tile.
        if (tiles_.contains(GUIDE_STAGE_ID))
            gControls->registerControlID("btn_dungeonmap_chapter_1", {.ctrl = *tiles_[GUIDE_STAGE_ID]});
        // Serves stars that change later; the delayed call below serves a record that is already
        // there.
        gDungeonMgr->changed.connect(scope(), [this] { followStars(); });
        after(0, [this] { followStars(); });  // a chapter that opens by itself must lie above the map
    }

    void onNodeEvent(NodeEvent event) override {
        QVPanelBase::onNodeEvent(event);
        // Also covers a map that goes away without onClose, which does not reset the lead stage.
        if (event == NodeEvent::Cleanup) clearLead_();
    }

    // --- The land

    void createMap() {
        window_ = &make<ScrollView>(ScrollViewOptions{.size = {size().width, extent_.size.height},
                                                      .direction = ScrollDirection::Horizontal,
                                                      .bounce = false});
        window_->setName("land");
        window_->align(anchor::centre, size().at(anchor::centre));
        map_ = &window_->content();
        map_->setSize(extent_.size);

        for (const ChapterRow* chapter : barrier_chapter::getData()) {
            // The chapters of several difficulties can share a place on the land. The first one
            // makes the tile, and refreshTiles later gives it the chapter of the difficulty shown.
            if (chapter->index > extent_.lastChapter || tiles_.contains(chapter->iconName)) continue;
            MapTile& tile = MapTile::addTo(*map_, *chapter);
            tile.clicked.connect(scope(), [this](const ChapterRow& tapped) { openChapter(tapped); });
            tiles_[chapter->iconName] = &tile;
        }
        lookAt(selected_);
        // The offset is negative when scrolled, so this is the land's x in the middle of the
        // window: 1000 wide and scrolled by 300 gives 500 + 300 = 800.
        addCells(size().width / 2 - window_->offset().x);
    }

    void lookAt(const std::string& chapter) {
        const MapTile* tile = tileOf(chapter);
        const float wanted = tile ? tile->getTileCenterPos().x - size().width / 2 : 0;
        // Keeps the window on the land. With 4300 of land and a window of 1300, left stays within
        // 0 and 3000. If the window is wider than the land the upper limit is negative, and the
        // outer max brings it back to 0.
        const float left = std::max(0.0f, std::min(wanted, extent_.size.width - size().width));
        window_->setOffset({-left, 0});
    }

    /// Those nearest to `x` are loaded first.
    void addCells(float x) {
        std::vector<int> columns(std::size_t(extent_.columns));
        std::iota(columns.begin(), columns.end(), 0);
        // Compares the middles of the columns: for x = 800, column 3 has its middle at 896 and is
        // 96 away, column 2 at 640 is 160 away, so 3 comes first.
        std::ranges::sort(columns, {},
                          [x](int column) { return std::abs((float(column) + 0.5f) * MAP_CEL_SIZE - x); });
        // Row 0 is the top one: with a height of 768 its lower edge is at 768 - 256 = 512, and row
        // 2 ends at 0.
        for (const int column : columns)
            for (int row = 0; row < cellRows; ++row)
                addGround(*map_, text::of("30001_", row, "_", column, ".png"),
                          {float(column) * MAP_CEL_SIZE, extent_.size.height - float(row + 1) * MAP_CEL_SIZE,
                           MAP_CEL_SIZE, MAP_CEL_SIZE});
    }

    /// The tile on which a chapter of any difficulty stands; null without one.
    MapTile* tileOf(const std::string& chapter) const {
        const auto found = tiles_.find(barrier_chapter::getConfigById(chapter).iconName);
        return found == tiles_.end() ? nullptr : found->second;
    }

    // --- Difficulties

    void createTabs() {
        Node& area = page_->part("tabs");
        // The tabs must stand in the order of the enum's values, since a type is cast to a tab's
        // index and back.
        auto& tabs = area.add(createTabBar({.data = {{DungeonMgr::getDungeonModelName(DUNGEON_TYPE::NOR)},
                                                     {DungeonMgr::getDungeonModelName(DUNGEON_TYPE::ELITE)}},
                                            .size = area.size()}));
        const auto addDot = [&](DUNGEON_TYPE type, const char* name, RedTip& tip) {
            Node& tab = tabs.getBtnByIndex(int(type));
            tab.setName(name);
            RedTipPoint& dot = tab.add(std::make_unique<RedTipPoint>(), 10);
            dot.setName("dot");
            dot.setPosition(tab.size().at(anchor::rightTop) - Vec2{12, 8});
            dot.bind(tip);
        };
        addDot(DUNGEON_TYPE::NOR, "tabNormal", gRedTips->campaign.ordinary);
        addDot(DUNGEON_TYPE::ELITE, "tabElite", gRedTips->campaign.elite);
        tabs.tabClicked.connect(scope(), [this](int tab) { showDifficulty(DUNGEON_TYPE(tab)); });
        tabs.setSelectIndex(int(type_));  // the hero chapters have none
    }

    void showDifficulty(DUNGEON_TYPE type) {
        // Compared before type_ changes. Choosing the difficulty already shown leaves the land
        // where it is, which keeps the place that createMap looked up.
        if (type != type_) lookAt(gDungeonMgr->progress().getCurFightChapterId(type).id);
        type_ = type;
        gDungeonMgr->setCurDungeonType(type);
        page_->part<Label>("about").setText(type == DUNGEON_TYPE::NOR ? "Maincity_1_74" : "Maincity_1_75");
        page_->part<Label>("staminaTip")
            .setText(Finished{text::of(_T("word_tips"), "：",
                                       _T("copy_tips17", barrier_general::getConfigById(type).P_win))});
        refreshTiles();
    }

    // --- Tiles

    /// For the first record, and for any other with different stars.
    void followStars() {
        // stars_ is empty until the first record, and an empty optional differs from any record,
        // even one without stars. Later signals that leave the stars unchanged end here.
        if (!gDungeonMgr->hasRecord() || stars_ == gDungeonMgr->record().dungeon) return;
        stars_ = gDungeonMgr->record().dungeon;
        refreshTiles();
        if (MapTile* tile = bAutoOpen_ ? tileOf(selected_) : nullptr) tile->onClicked();
    }

    void refreshTiles() {
        std::map<std::string, const ChapterRow*> chapters;
        for (const ChapterRow* chapter : barrier_chapter::getDungeonDataByType(type_))
            chapters[chapter->iconName] = chapter;
        // A tile without a chapter in this difficulty gets null, because the brackets add an empty
        // entry for it.
        for (const auto& [id, tile] : tiles_) tile->setChapter(chapters[id]);
        showSwords();
        placeGuideArrow();
    }

    static const std::string& leadChapter() {
        return barrier::getConfigById(gDungeonMgr->getCurLeadStageId()).chapter;
    }

    void showSwords() {
        for (const auto& [id, tile] : tiles_) {
            // With a lead, the sword marks only the lead's chapter, once that is unlocked; without
            // one, it marks the unfinished tiles. isUnlocked is asked first because a tile may
            // have no chapter to read.
            const bool isNext =
                hasLead_ ? tile->isUnlocked() && tile->chapter()->id == leadChapter() : tile->isUnfinished();
            tile->showSword(isNext && !isCovered_);
        }
    }

    void placeGuideArrow() {
        if (!isGuideOver()) return;
        MapTile* target = tileOf(leadChapter());
        // A lead chapter that is locked or has no tile gives way to the chapter to fight now. If
        // that is no use either, an existing arrow is hidden and kept for later.
        if (!target || !target->isUnlocked())
            target = tileOf(gDungeonMgr->progress().getCurFightChapterId(type_).id);
        const bool hasTarget = target && target->isUnlocked();
        if (hasTarget && !arrow_) {
            arrow_ = &map_->add(std::make_unique<GuideArrow>(GuideArrowOptions{.target = {0, 60}}), 101);
            arrow_->setName("chapterArrow");
        }
        if (hasTarget) arrow_->setPosition(target->getTileCenterPos());
        if (arrow_) arrow_->showRd(hasTarget);
    }

    void openChapter(const ChapterRow& chapter) {
        // The cast is not checked, so the view registered for ChapterDetail must derive from
        // QVPanelBase.
        auto* detail = static_cast<QVPanelBase*>(gSceneMgr->getScene().openViewEx(ChapterDetail{chapter.id}));
        // Without a dialog no `closed` would ever come, and the swords would stay hidden.
        if (!detail) return;
        isCovered_ = true;
        showSwords();
        detail->closed.connect(scope(), [this] {
            isCovered_ = false;
            refreshTiles();  // a sweep may have raised the lord's level
        });
        _GSN(PLAY_DEFAULT_MUSIC{});
    }

    const Extent extent_;
    const bool bAutoOpen_;
    /// The session may end before the map does.
    const Scoped<> clearLead_{gDungeonMgr->scope(), [mgr = &*gDungeonMgr] { mgr->setCurLeadStageId(); }};
    DUNGEON_TYPE type_ = DUNGEON_TYPE::NOR;
    // A chapter id set only by `choose`. Changing tabs does not touch it, so an automatic opening
    // still goes to the chapter first wanted.
    std::string selected_;
    bool hasLead_ = false;
    bool isCovered_ = false;  ///< by a chapter's dialog
    // The stars at the last refresh by followStars, kept to tell a real change from other signals.
    std::optional<ByName<int>> stars_;
    std::map<std::string, MapTile*> tiles_;  ///< by tile id
    ScrollView* window_ = nullptr;
    Node* map_ = nullptr;
    Layout* page_ = nullptr;
    GuideArrow* arrow_ = nullptr;
};

const ViewRow<DungeonMapView> row{"app.View.dungeon.DungeonMap", DungeonMap{}};

void openInDifficulty(const RunToTransferMatrix& way) {
    const auto needs = taskRowOf(way.taskId).getNeeds();
    // A task that names needs leads to the first one's key, taken as a stage. Otherwise only the
    // difficulty is passed on, and `choose` finds the chapter.
    gSceneMgr->getScene().openViewEx(needs.empty() ? DungeonMap{.type = way.type}
                                                   : DungeonMap{.stageId = needs.front().first});
}
// The order is registered anew with each session's scope, so it does not outlast that session.
const SessionStart orders("chapter map", {[](const Scope& session) {
                              gQuestions->obey<RunToTransferMatrix>(session, openInDifficulty);
                          }});

}  // namespace
