/*
 * Shows gained things on a panel and flies their icons to the controls that count them. `show`
 * lays out the row, and a frame later `send` picks a goal for each icon by scene and kind. The
 * first landing calls `finish`, which removes the view; the cleanup that follows carries out the
 * duties, meaning the callbacks and equipment messages of each reward handed to this view. Duties
 * are collected apart from `reward_` because further rewards may arrive while one is on show.
 */
#include "ui/rewards/GainRewardView.h"

#include "base/Guard.h"
#include "base/Log.h"
#include "core/language/LangManager.h"
#include "core/messages/Questions.h"
#include "core/player/PlayerMessages.h"
#include "core/player/SessionStart.h"
#include "core/tables/ItemTable.h"
#include "engine/Engine.h"
#include "engine/nodes/Sprite.h"
#include "ui/effects/AnimationManager.h"
#include "ui/icons/QVIcons.h"
#include "ui/rewards/RewardMessages.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"

#include <algorithm>

namespace {

const ViewRow<GainRewardView> row{"app.gainReward.view.GainRewardView",
                                  GainReward{Data::map({{"G", 500}, {"PW2", 1}})}};

constexpr float flightTime = 0.5f;
constexpr float iconStep = 90;
constexpr Vec2 besideTarget{50, 50};

// Reads both forms of a reward: the map {"G": 500} gives ("G", 500), and a list element {"id":
// "G", "num": 500} gives the same.
std::vector<std::pair<std::string, double>> entriesOf(const Data& rewards) {
    std::vector<std::pair<std::string, double>> entries;
    rewards.each([&](std::string_view code, const Data& entry) {
        if (entry.isContainer())
            entries.emplace_back(entry["id"].text(), entry["num"].number());
        else
            entries.emplace_back(code, entry.number());
    });
    return entries;
}

bool isEquipment(const std::string& id) { return items[id].type == ITEM_TYPE::EQ; }

/// The control swells for a moment.
void pulse(Node& control, bool isDiamond) {
    // The animation ends at a fixed scale, not at the one it found, so the resting scale here has
    // to match the control's own.
    const float rest = isDiamond ? 0.3f : 1, most = isDiamond ? 0.5f : 1.2f;
    control.run(act::sequence({act::scaleTo(0.05f, most), act::scaleTo(0.05f, rest)}));
}

const SessionStart gains("gains", {[](const Scope& session) {
                             gQuestions->obey<ShowGain>(session, [](const ShowGain& gain) {
                                 if (gSceneMgr->hasScene())
                                     gSceneMgr->getScene().openView(GainReward{gain.rewards});
                             });
                         }});

}  // namespace

void GainRewardView::show() {
    // Taken before the push, so it is the index of the new duty. An index stays valid when the
    // vector grows.
    shownDuty_ = duties_.size();
    duties_.push_back({reward_.done, reward_.equip});
    const float panelHeight = createPanel();
    const float lift = reward_.toGuild ? 105 : 105 - panelHeight / 2;
    const auto entries = entriesOf(reward_.rewards);
    if (entries.empty()) {
        log::info("no reward to show");
        after(0, [this] { finish(); });
    }
    // A row that would run off the screen, as from many boxes at once, is drawn smaller.
    const float scale =
        engine().screen().width / std::max(engine().screen().width, iconStep * float(entries.size()));
    // The row is centred on 0: three icons start at -90. Ten icons on a screen 720 wide get the
    // scale 720 / 900 = 0.8, so a step of 72 and a start at -324.
    float x = -iconStep * scale * (float(entries.size()) - 1) / 2;
    for (const auto& [id, count] : entries) {
        Node& icon = createIcon(id, count, {x, lift});
        // Multiplied, because the icon may already have a scale of its own.
        icon.setScale(icon.scale() * scale);
        x += iconStep * scale;
    }
}

/// Its height counts also when it is not seen.
float GainRewardView::createPanel() {
    auto& panel = make<Sprite>("gainReward_bg.png");
    const Vec2 middle = panel.size().at(anchor::centre);
    panel.make<Sprite>(text::of("task_getReward_", gLanguage->getNowLang(), ".png")).setPosition({330, 188});
    panel.add(gAnimation->getPlayAnimationOnce("task_reward", {})).setPosition(middle - Vec2{0, 15});
    panel.setVisible(!reward_.flyOnly);
    if (reward_.noFrame)
        panel.remove();
    else
        panel_ = panel;
    return panel.size().height;
}

// The delayed call copies `id`, as the entry it comes from is gone with `show` by then.
Node& GainRewardView::createIcon(const std::string& id, double count, Vec2 place) {
    IconOptions options{.isBgNotSwallow = true};
    if (reward_.flyOnly && item::isCurrency(id)) options = {.style = ICON_TYPE::ITEM_NO_RRAME};
    Node& icon = add(::createIcon({.id = id, .num = count}, options), 1);
    icon.setName("reward_" + id);
    icon.setPosition(place);
    // In the next frame, when the scene has put the pop-up in its place.
    icon.after(0, [this, &icon, id] { send(icon, id); });
    return icon;
}

// Battle has a fixed goal for everything, other scenes one for equipment. For the rest the main
// screen is asked where the thing is counted.
void GainRewardView::send(Node& icon, const std::string& id) {
    constexpr float look = 1;  // time to read the panel
    const auto [width, height] = engine().screen();
    const SceneId scene = gSceneMgr->getScene().getSceneId();
    if (scene == SceneId::BattleScene)
        return fly(icon, look, Vec2{width / 2 + 235, 45} + besideTarget, [this] { finish(); });
    if (isEquipment(id))
        return fly(icon, look, Vec2{20, height - 90} + besideTarget, [this] {
            // With nothing but equipment the callback of this reward is dropped, while its `equip`
            // message is still sent.
            const auto entries = entriesOf(reward_.rewards);
            // Other rewards beside it still have somebody waiting for them.
            if (std::all_of(entries.begin(), entries.end(),
                            [](auto& entry) { return isEquipment(entry.first); }))
                duties_[shownDuty_].done = nullptr;
            finish();
        });

    const bool hasMainScreen = scene == SceneId::CityScene || scene == SceneId::WorldScene;
    // Three answers are possible: no target, a target whose control does not exist at the moment,
    // and a control to fly to.
    const auto target =
        hasMainScreen ? ask(RewardTarget{reward_.toGuild ? "UNION" : id, reward_.isFashion}) : std::nullopt;
    // Ends the view at once; its duties are still done in the cleanup.
    if (!target) return finish();
    // Icons that only fly have no panel to read and land after 0.5 seconds, the others after 1.5.
    const float wait = reward_.flyOnly ? 0 : look;
    const Weak<Node> control = *target;
    // With nowhere to fly, the icon stays in place for as long as the flight would have taken.
    if (!control) return void(icon.after(wait + flightTime, [this] { finish(); }));
    // Each icon plans this for its take-off, so the panel may be gone already; with `noFrame` it
    // was never set.
    icon.after(wait, [this] {
        if (panel_) panel_->remove();
    });
    // The control is held weakly because it can disappear during the flight.
    fly(icon, wait, control->screenPosition() + (id == "D" ? Vec2{} : besideTarget), [this, control, id] {
        if (control) pulse(*control.get(), id == "D");
        finish();
    });
}

// The way is measured now, before the wait, and in screen coordinates. Since only the difference
// counts, the place need not be converted into the view's own coordinates.
void GainRewardView::fly(Node& icon, float wait, Vec2 to, std::function<void()> landed) {
    icon.run(act::sequence({act::wait(wait), act::moveBy(flightTime, to - icon.screenPosition()),
                            act::call(std::move(landed))}));
}

/// An answer's items are already in flight when its own handler comes to show them on a panel.
void GainRewardView::onOpenedAgain(const ViewArguments& arguments) {
    const auto& reward = arguments.as<GainReward>();
    // Unless a panel replaces mere flying icons, the new reward is not drawn; only its duty is
    // added and done when this view ends.
    if (!reward_.flyOnly || reward.flyOnly) return duties_.push_back({reward.done, reward.equip});
    // Takes the flying icons away together with their pending actions. Their duty stays in
    // `duties_`, and `show` appends the new one.
    removeChildren();
    reward_ = reward;
    show();
}

/// The first icon to land ends the others' flights, too. A scene that is about to end takes it along.
void GainRewardView::finish() {
    BaseScene& scene = gSceneMgr->getScene();
    // The check covers a view that is no longer in the scene, as when another icon has ended it
    // before.
    if (isInside(scene)) scene.removeView(*this);
}

void GainRewardView::onNodeEvent(NodeEvent event) {
    BaseView::onNodeEvent(event);
    // Without a scene the session ends, and what was to follow with it.
    if (event == NodeEvent::Cleanup && engine().scene()) doDuties();
}

void GainRewardView::doDuties() {
    // The list is emptied before anything runs, so a callback that adds a duty does not disturb
    // the loop. Duties run in the order of their arrival, the equipment message before the
    // callback.
    for (const auto& [done, equip] : std::exchange(duties_, {})) {
        if (equip) tell(*equip);
        if (done) guarded("after a reward", [&] { done(); });
    }
}
