/*
 * Holds the battle's switches in memory, on the device and, for sounds, in the music managers.
 * `switches` ties each BattleSwitch to its storage key, its default and an optional function;
 * set() goes through all three steps, while setEffect() only reads storage back into `on_`.
 */
#include "game/stage/settings/BattleSetMgr.h"

#include "core/LocalData.h"
#include "game/stage/BattleMusicMgr.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/sound/MusicManager.h"

namespace {

const ModuleRow<BattleSetMgr> row{15, "battleSetMgr", "app.View.Battle.BattleSetMgr", AtLogin::Yes};

void switchMusic(bool on) {
    // Recorded before the returns below, so the choice holds even if there is no scene to play
    // music for.
    gBattleMusicMgr->settings.canPlayBattleBgMusic = on;
    if (!on) return gMusic->stopMusic();
    if (!gSceneMgr->hasScene()) return;
    const SceneId scene = gSceneMgr->getScene().getSceneId();
    // Scenes other than these two start no music here.
    if (scene == SceneId::CityScene) gMusic->playMusic("castle.mp3");
    if (scene == SceneId::BattleScene) gMusic->playMusic("warbg.mp3");
}

void switchEffects(bool on) { gMusic->allowEffects(on); }

template <bool BattleSoundSettings::*kind>
void switchKind(bool on) {
    gBattleMusicMgr->settings.*kind = on;
}

struct SwitchRow {
    LocalNumber stored;  ///< only 1 is on
    void (*passOn)(bool on) = nullptr;
};

/// In the order of `BattleSwitch`.
constexpr SwitchRow switches[] = {
    {{"AUTO_ADJUST_EFFECT", 0}},
    {{"DROP_BLOOD_EFFECT", 1}},
    {{"SHOW_ATTACK_EFFECT", 1}},
    {{"SHOW_BUFF_EFFECT", 1}},
    {{"SHOW_HERO_EFFECT", 1}},
    {{"SHOW_BLOOD_BAR", 1}},
    {{"SHOW_HERO_SOUND", 1}},
    {{"SHOW_SOLDIER_SOUND", 1}},
    {{"MUSIC_EFFECT", 1}, switchEffects},
    {{"BattleSetView", 1}, switchMusic},
    {{"PLAY_ATK_EFFECT", 1}, switchKind<&BattleSoundSettings::canPlayAtkEffect>},
    {{"PLAY_MOVE_EFFECT", 1}, switchKind<&BattleSoundSettings::canPlayMoveEffect>},
    {{"PLAY_DIE_EFFECT", 1}, switchKind<&BattleSoundSettings::canPlayDieEffect>},
    {{"IS_CAMERA_FOLLOW", 1}},
    {{"IS_BUFF_SHOW", 1}},
    {{"IS_FPS_SHOW", 1}},
};
// Catches a missing or extra row, but not two rows in the wrong order: the enum's value is the
// index.
static_assert(std::ssize(switches) == static_cast<int>(BattleSwitch::count));

}  // namespace

void BattleSetMgr::set(BattleSwitch which, bool on) {
    const int index = static_cast<int>(which);
    on_[index] = on;
    gLocal->set(switches[index].stored, on ? 1 : 0);
    if (switches[index].passOn) switches[index].passOn(on);
}

// Calls no `passOn`, so reading the switches again neither starts nor stops a sound.
void BattleSetMgr::setEffect() {
    for (std::size_t index = 0; index < on_.size(); ++index)
        on_[index] = gLocal->get(switches[index].stored) == 1;
}
