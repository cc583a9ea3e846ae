/*
 * Lays the page over the boss's map and keeps it current through signals. A changed ranking
 * refills both ranking panels, entering the fight or a change of bosses redraws the big boss's
 * health, and a changed view rewrites the inspire bonus. Taps go the other way: to the manager, to
 * other views, or out through quit, which the owner of the HUD has to handle.
 */
#include "game/arena/boss/views/WorldBossHud.h"

#include "core/ServerClock.h"
#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "engine/widgets/Bar.h"
#include "game/arena/boss/WorldBossMgr.h"
#include "game/arena/boss/WorldBossTables.h"
#include "game/arena/boss/views/WorldBossMapView.h"
#include "game/arena/boss/views/WorldBossRankView.h"
#include "game/chat/ChatMessages.h"
#include "game/formation/FormationMessages.h"
#include "ui/widgets/CountDown.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>

// page_ has to be set before mapView_, which is made inside one of its parts; the order of the
// members in the class sees to that.
WorldBossHud::WorldBossHud()
    : page_(add(Layout::load("worldBossHud.layout"))),
      mapView_(&page_.part("map").make<WorldBossMapView>(gWorldBossMgr->ground().size())) {
    mapView_->align(anchor::leftBottom, {});
    // Who taps there doesn't mean the ground behind.
    for (Node* panel : {static_cast<Node*>(mapView_), &page_.part("bossGround"), &page_.part("clockGround")})
        panel->onTap([] {});
    bindButtons();

    WorldBossFight& fight = gWorldBossMgr->fight;
    auto& lords = page_.part("lords").make<WorldBossRankView>();
    auto& guilds = page_.part("guilds").make<WorldBossRankView>();
    lords.setTitle("WB_tips32");
    guilds.setTitle("WB_tips33");
    guilds.setIsPercentHarm(true);
    // Both panels are nodes below page_, so the references stay good after the constructor has
    // returned.
    fight.rankingChanged.connect(scope(), [&] {
        lords.update(gWorldBossMgr->fight.lords());
        guilds.update(gWorldBossMgr->fight.guilds());
    });

    fight.entered.connect(scope(), [this] { showBigBoss(); });
    fight.bossesChanged.connect(scope(), [this] { showBigBoss(); });
    gWorldBossMgr->viewChanged.connect(scope(), [this] { showBonus(); });
    // Called by hand, as viewChanged reports later changes only. Health and rankings wait for the
    // signals of the fight.
    showBonus();
    countDownTo(page_.part<Label>("timeLeft"), getServerTime() + gWorldBossMgr->getLeftTime());
}

void WorldBossHud::bindButtons() {
    const std::pair<const char*, std::function<void()>> buttons[] = {
        {"btnBack", [this] { quit(); }},
        {"btnFormation", [] { gSceneMgr->getScene().openViewEx(FormationNor{}); }},
        {"btnInspire", [] { gWorldBossMgr->inspire(); }},
        {"btnChat", [] { gSceneMgr->getScene().openView(Chat{}); }},
    };
    for (const auto& [name, act] : buttons) page_.part<QVButton>(name).onClicked(act);
}

void WorldBossHud::showBonus() {
    const int bonus = worldBossRules::inspireBonus(gWorldBossMgr->view().inspire_num);
    page_.part<Label>("bonus").setText(Finished{text::of(_TC("WB_tips12"), " ", bonus, "%")});
}

void WorldBossHud::showBigBoss() {
    const MapBoss* boss = gWorldBossMgr->fight.bigBoss();
    // Without a big boss the texts and the bar keep what they showed last.
    if (!boss) return;
    page_.part<Label>("bossName").setText(_T("boss_name_" + boss->BossId));
    page_.part<Label>("bossLevel").setText(Finished{text::of("Lv.", boss->BossLv)});
    page_.part<Label>("bossHealth")
        .setText(Finished{text::of(std::max<std::int64_t>(0, boss->BossHp), "/", boss->BossHpMax)});
    // It empties from the left, and light rides on that end.
    auto& bar = page_.part<Bar>("health");
    // The negative scale mirrors the bar, so what is left clings to the right end. With a share of
    // 0.25 and a width of 200 the light sits at 200 * 0.75 = 150, where the filled part begins.
    bar.setScale({-1, 1});
    bar.setShare(boss->share());
    page_.part("healthEnd").setPosition({bar.size().width * (1 - boss->share()), bar.size().height / 2});
}
