#include "game/guild/boss/views/GuildBossActivityView.h"

#include "core/language/LangManager.h"
#include "core/language/TimeTexts.h"
#include "core/messages/GlobalEvent.h"
#include "core/player/NewDay.h"
#include "engine/Engine.h"
#include "engine/drawing/Pictures.h"
#include "engine/layout/Layout.h"
#include "engine/layout/LayoutBox.h"
#include "engine/nodes/Sprite.h"
#include "engine/widgets/Bar.h"
#include "game/guild/GuildMgr.h"
#include "game/guild/boss/GuildBossMessages.h"
#include "game/guild/boss/GuildBossTables.h"
#include "game/guild/boss/views/GuildBossPrizes.h"
#include "game/hero/HeroTable.h"
#include "game/shop/Purchase.h"
#include "game/stage/result/views/HarmRankPanel.h"
#include "ui/dialogs/QVMsgBox.h"
#include "ui/dialogs/RulesView.h"
#include "ui/dialogs/UserDiamondTips.h"
#include "ui/effects/AnimationManager.h"
#include "ui/lists/ListInArea.h"
#include "ui/prompts/PromptMarks.h"
#include "ui/prompts/Prompts.h"
#include "ui/screens/Views.h"
#include "ui/widgets/QVAtlasNum.h"

#include <algorithm>
#include <cmath>

namespace {

const ViewRow<GuildBossActivityView> row{"app.View.Guild.GuildBossActivityView", GuildBossActivity{}};

constexpr float tapTolerance = 10;

/// Lies over the whole content and takes all touches.
Node& coverWith(Node& content) {
    Node& cover = content.make<Node>();
    cover.setSize(content.size());
    return cover;
}

}  // namespace

GuildBossActivityView::GuildBossActivityView(GuildBossActivity options)
    : GuildFrame({.title = Finished{_T("word_guild").text + " BOSS"}, .style = FRAME_STYLE::eBig}),
      options_(std::move(options)),
      boss_(gGuildMgr->boss) {}

void GuildBossActivityView::createBase() {
    boss_.getGroupActivityView(whileOpen([this] { build(); }));
}

void GuildBossActivityView::build() {
    constexpr float callDelay = 1;
    page_ = &content().add(Layout::load("guildBossActivity.layout"));
    for (const auto& [caption, key] : {std::pair("costCaption", "word_consumption"),
                                       {"scoreCaption", "word_CurrentOwned"},
                                       {"stayCaption", "union_boss_startActivity"}})
        page_->part<Label>(caption).setText(_TC(key));
    page_->part<Label>("needScore").setText(Finished{text::of(guildBossRules::getNeedScore())});
    page_->part("fire").add(gAnimation->getPlayingAnimation("battle_sword_fire", 0.05f));
    bindButtons();
    boss_.changed.connect(scope(), [this] { refresh(); });
    gEvent->addTaskListener<NewDay>(scope(), [this](const auto&) { boss_.getGroupActivityView(); });
    every(1, [this] { refreshTimes(); });
    refresh();
    if (options_.onLoaded) after(callDelay, options_.onLoaded);
}

void GuildBossActivityView::bindButtons() {
    const std::pair<const char*, std::function<void()>> buttons[] = {
        {"btnLayer", [this] { openLayerList(); }},
        {"btnSummon", [this] { summonHandler(); }},
        {"btnAddSummon", [this] { addSummonTime(); }},
        {"btnOverview", [] { gSceneMgr->getScene().openView(GuildBossOver{}); }},
        {"btnHarmRank", [this] { openHarmRank(); }},
        {"btnInspire", [this] { boss_.inspire(); }},
        {"btnClear", [this] { clearTimeHandler(); }},
        {"btnBattle", [this] { boss_.chanllengeGuildBoss(); }},
    };
    for (const auto& [name, act] : buttons) page_->part<QVButton>(name).onClicked(act);
    for (int rank = 1; rank <= 4; ++rank)
        page_->part<QVButton>(text::of("btnRank", rank)).onClicked([this, rank] {
            openGuildBossRankReward(layerNum_, rank);
        });
    page_->part("rules").onTap([] {
        RulesOptions rules;
        for (int number = 1; number <= 7; ++number)
            rules.data.push_back(_T(text::of("union_activity_tips", number)));
        showRules(std::move(rules));
    });
}

// --- What is known of the boss

void GuildBossActivityView::refresh() {
    const GuildBossRecord& boss = boss_.state();
    const bool isAlive = boss.boss_hp > 0 && boss.boss_hp_max > 0;
    if (std::exchange(toldLevel_, boss.now_level) != boss.now_level) pickLayer(boss.now_level);
    showFigure();
    page_->part<Label>("name").setText(boss.boss_id.empty() ? Finished{} : _T(heroes[boss.boss_id].name));
    for (const char* part : {"health", "btnHarmRank", "btnInspire", "bonus"})
        page_->part(part).setVisible(isAlive);
    if (isAlive) {
        const double share = boss.boss_hp / boss.boss_hp_max;
        page_->part<Bar>("healthRing").setShare(float(share));
        page_->part<Label>("healthShare").setText(Finished{text::of(std::ceil(100 * share), "%")});
    }
    const double bonus = std::round(boss.inspire_num * guildBossRules::getInspireRate() * 100);
    page_->part<Label>("bonus").setText(Finished{text::of("+", bonus, "%")});

    showSummonsLeft();
    auto& score = page_->part<Label>("groupScore");
    score.setText(Finished{text::of(boss_.getGroupScore())});
    score.setColor(boss_.getGroupScore() < guildBossRules::getNeedScore() ? QVColor::red
                                                                          : QVColor::ricewhite);
    for (const char* line : {"costLine", "scoreLine"}) page_->part<LayoutBox>(line).layOut();
    refreshTimes();
}

void GuildBossActivityView::refreshTimes() {
    const double stays = boss_.getBossTime(), waits = boss_.getReviveTime();
    const bool canFight = stays > 0 && boss_.state().boss_hp > 0;
    page_->part("stayTime").setVisible(stays > 0);
    page_->part("noCall").setVisible(stays <= 0);
    page_->part<Label>("stayLeft").setText(Finished{getTimeString(stays)});
    page_->part("revive").setVisible(waits > 0);
    page_->part<Label>("reviveLeft").setText(Finished{getTimeString(waits)});
    page_->part("btnClear").setVisible(waits > 0);
    page_->part("btnBattle").setVisible(waits <= 0);
    page_->part<QVButton>("btnBattle").setIsEnabled(canFight);
    page_->part("fire").setVisible(waits <= 0 && canFight);
}

void GuildBossActivityView::showFigure() {
    const std::string id = boss_.state().boss_id.empty() ? "CH13" : boss_.state().boss_id;
    if (std::exchange(figure_, id) == id) return;
    Node& place = page_->part("figure");
    place.removeChildren();
    engine().pictures().loadSheet("hero_" + id);
    place.add(gAnimation->getPlayingAnimation("hero_" + id, 0.15f)).align(anchor::bottom, {});
}

void GuildBossActivityView::showSummonsLeft() {
    Node& place = page_->part("summonsLeft");
    place.removeChildren();
    auto& digits = place.add(createAtlasNum({.num = double(boss_.getSummonsLeft())}));
    digits.align(anchor::leftBottom, {});
    place.setSize(digits.size());
    page_->part("btnAddSummon").setVisible(boss_.canBuySummon());
    page_->part<LayoutBox>("summonsLine").layOut();
}

// --- Floors and ranks

void GuildBossActivityView::pickLayer(int level) {
    layerNum_ = level;
    page_->part<Label>("layer").setText(_T("word_theNumber", level));
    showGuildBossPrizes(*page_, level);
}

void GuildBossActivityView::openLayerList() {
    constexpr int mostSeen = 5;
    constexpr float rowHeight = 70;
    if (layers_) return layers_->remove();
    const int last = std::max(1, boss_.state().max_level);
    Node& cover = coverWith(content());
    cover.onTap([&cover] { cover.remove(); });
    layers_ = cover;

    const Node& place = page_->part("layersAt");
    const Size size{place.size().width, rowHeight * float(std::min(last, mostSeen))};
    Node& ground = cover.make<NineSlice>("new_scale9_tips.png", size);
    ground.setName("layers");
    ground.align(anchor::leftTop, place.position());
    QVScrollList& list = addListIn(ground);
    for (int level = last; level >= 1; --level) {
        auto line = Layout::load("guildBossLayer.layout");
        line->setName(text::of("layer", level));
        line->part<Label>("name").setText(_T("word_theNumber", level));
        line->setSwallows(false);
        line->onTap(
            [this, level] {
                pickLayer(level);
                if (layers_) layers_->remove();
            },
            tapTolerance);
        list.addBindNode(text::of(level), std::move(line));
    }
    list.layout();
}

void GuildBossActivityView::openHarmRank() {
    boss_.checkBossHarmRank([this, me = scope().watch()](const auto& reply) {
        if (!me) return;
        if (harmRank_) harmRank_->remove();
        Node& cover = coverWith(content());
        cover.onTap([&cover] { cover.remove(); });
        harmRank_ = cover;
        Layout& panel = cover.add(createHarmRankPanel(reply.answer));
        panel.setName("harmRank");
        if (!reply.answer.my_rank)
            panel.part<Label>("myRank").setText(
                Finished{text::of(_TC("island_myRank"), " ", _T("rankingList_tips2"))});
        panel.align(anchor::centre, cover.size().at(anchor::centre));
    });
}

// --- Orders

void GuildBossActivityView::summonHandler() {
    if (const auto reason = boss_.whyNoSummon()) return showMsg(*reason);
    createMsgBox(scope(),
                 {.text = _T("union_boss_tips5", layerNum_), .prompt_key = "union_summon_boss_prompt_key"},
                 [this](const MsgBoxAnswer& answer) {
                     if (answer.confirmed || answer.bNotPrompt) boss_.summonGroupBoss(layerNum_);
                     answer.close();
                 });
}

void GuildBossActivityView::addSummonTime() {
    constexpr auto promptKey = "boss_purchase_summon_time";
    const int price = guildBossRules::getPurchasePrice();
    if (!boss_.canBuySummon()) return showMsg("msg_code_236");
    if (gPromptMarks->isDoNotPrompt(promptKey) && !hasDiamondsOrTopsUp(scope(), price, [this] { onClose(); }))
        return;
    spendDiamonds(
        scope(),
        {.price = double(price), .text = "castle_upgradeImm", .promptKey = promptKey, .isOfToday = true},
        [this] { boss_.addSummonBoss(); });
}

void GuildBossActivityView::clearTimeHandler() {
    spendDiamonds(scope(),
                  {.price = double(guildBossRules::getDiamondByTime(boss_.getReviveTime())),
                   .text = "castle_upgradeImm",
                   .promptKey = "clear_revive_time_prompt_key"},
                  [this] { boss_.clearReviveTime(); });
}
