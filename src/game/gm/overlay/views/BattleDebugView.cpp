#include "battle/BattleBase.h"
#include "core/DebugSwitches.h"
#include "core/messages/Questions.h"
#include "engine/Engine.h"
#include "engine/layout/Layout.h"
#include "game/gm/BattleDebugMessages.h"
#include "game/hero/ConfigManager.h"
#include "game/stage/BattleMusicMgr.h"
#include "game/stage/BattleScreenMessages.h"
#include "game/stage/UserBattleMgr.h"
#include "ui/lists/QVDropDownList.h"
#include "ui/screens/BaseView.h"
#include "ui/screens/Views.h"
#include "ui/widgets/QVSliderBar.h"

namespace {

/// Above the layer by which the player drags the map.
constexpr int viewOrder = 200;

/// A button that turns one of the battle's switches on and off. The switch outlasts the battle.
struct Toggle {
    const char *button, *name, *offText, *onText;
};
constexpr Toggle toggles[] = {{"btnMove", "noMove", "停止移动", "word_StartMoving"},
                              {"btnAttack", "noAttack", "word_StopAttack", "word_StartAttack"},
                              {"btnHurt", "noHurt", "skill_name_BF36", "word_injured"}};

struct SliderRow {
    const char* place;
    double most, first;
    void (*apply)(Color& tint, int value);
};
constexpr SliderRow sliders[] = {
    {"hue", 360, 1, [](Color&, int value) { tell(SetBattleHue{float(value)}); }},
    {"red", 255, 255, [](Color& tint, int value) { tint.r = std::uint8_t(value); }},
    {"green", 255, 255, [](Color& tint, int value) { tint.g = std::uint8_t(value); }},
    {"blue", 255, 255, [](Color& tint, int value) { tint.b = std::uint8_t(value); }},
    {"soundLimit", 50, 10, [](Color&, int value) { gBattleMusicMgr->maxEffectInSecond = value; }},
    {"soundCycle", 2000, 200, [](Color&, int value) { gBattleMusicMgr->cycleLoop = value; }}};

std::vector<std::string> buffIds() {
    std::vector<std::string> ids;
    for (int buff = 20; buff <= 37; ++buff) ids.push_back(text::of("BF", buff, "_1"));
    return ids;
}

/// Lies over a battle and steers it, between two frames.
class BattleDebugView : public BaseView {
public:
    explicit BattleDebugView(BattleDebugOverlay overlay) : heroIds_(std::move(overlay.heroIds)) {}

    void init() override {
        setSize(engine().screen());
        page_ = &add(Layout::load("battleDebug.layout"));
        button("btnAgain").onClicked([] {
            tell(RemoveBattleReference{});
            gBattleMgr->testFights.enterFormation();
        });
        button("btnReload").onClicked([] {
            if (gConfig->reload()) log::info("重新加载配置文件成功");
        });
        for (const Toggle& toggle : toggles) bind(toggle);
        button("btnSkill1").onClicked([this] { useSkill(1); });
        button("btnSkill2").onClicked([this] { useSkill(2); });
        button("btnSide").onClicked([this] {
            isEnemy_ = !isEnemy_;
            button("btnSide").setText(isEnemy_ ? "word_switch1" : "word_switch2");
        });
        button("btnUltimate").onClicked([] {
            if (auto* battle = gBattleMgr->runningBattle()) battle->debugEnemyUltimate();
        });
        for (const SliderRow& slider : sliders) add(slider);
        addLists();
    }
    void onOpened() override { setOrder(viewOrder); }

private:
    QVButton& button(const char* name) { return page_->part<QVButton>(name); }

    void bind(const Toggle& toggle) {
        const auto show = [this, toggle] {
            button(toggle.button).setText((*gDebug)[toggle.name] ? toggle.onText : toggle.offText);
        };
        button(toggle.button).onClicked([toggle, show] {
            gDebug->set(toggle.name, !(*gDebug)[toggle.name]);
            show();
        });
        show();
    }

    void useSkill(int number) {
        if (auto* battle = gBattleMgr->runningBattle())
            battle->debugActiveSkill(isEnemy_, currentHero_, number);
    }

    using Node::add;
    void add(const SliderRow& row) {
        const auto change = [this, apply = row.apply](QVSliderBar& slider, double value) {
            if (!slider.parent()) return;  // the first value changes nothing
            const Color before = tint_;
            apply(tint_, int(value));
            if (tint_ != before) tell(SetBattleHumanColor{tint_});
        };
        page_->part(row.place).make<QVSliderBar>(
            SliderInfo{.maxNum = row.most, .num = row.first, .callback = change});
    }

    void addLists() {
        const std::vector<std::string> buffs = buffIds();
        addList("buffs", "battleDebug_buff", buffs).selected.connect(scope(), [buffs](int chosen) {
            const std::string& id = buffs.at(chosen - 1);
            log::info("buffId = ", id);
            if (auto* battle = gBattleMgr->runningBattle()) battle->debugBuff(id);
        });
        if (heroIds_.empty()) return;
        currentHero_ = heroIds_.back();
        auto& heroes = addList("heroes", Finished{currentHero_}, heroIds_);
        heroes.onItemSelect(int(heroIds_.size()));
        heroes.selected.connect(scope(), [this](int chosen) { currentHero_ = heroIds_.at(chosen - 1); });
    }

    QVDropDownList& addList(const char* place, Words top, const std::vector<std::string>& ids) {
        const auto small = [](Words text) {
            return LabelText(LabelOptions{.text = std::move(text), .size = QVFont::qv_14});
        };
        std::vector<LabelText> rows;
        for (const std::string& id : ids) rows.push_back(small(Finished{id}));
        return page_->part(place).add(createDropDownList({.text = std::move(rows),
                                                          .topText = small(std::move(top)),
                                                          .size = {100, 30},
                                                          .topBg = "bar.png",
                                                          .itemBg = "bar.png"}));
    }

    const std::vector<std::string> heroIds_;
    std::string currentHero_;
    bool isEnemy_ = false;
    Color tint_;
    Layout* page_ = nullptr;
};

const ViewRow<BattleDebugView> row{"app.battle.display.BattleDebugView", BattleDebugOverlay{{"H1", "H2"}}};

}  // namespace
