/*
 * Plays one background music and any number of effects by name, where a name is either a short
 * battle name from the table or a file name. Names are turned into resource paths, and the sound
 * device gets a volume that comes from the system settings. `init` ties the manager to those
 * settings and to the phone, so that music follows a changed volume and all sound pauses in the
 * background.
 */
#include "ui/sound/MusicManager.h"

#include "base/Log.h"
#include "core/SystemSetting.h"
#include "engine/Engine.h"
#include "engine/Resources.h"
#include "engine/device/Phone.h"

#include <algorithm>
#include <iterator>
#include <string_view>

namespace {

// Played in place of music whose file is not found.
constexpr const char* spareMusic = "castle.mp3";

constexpr std::pair<std::string_view, std::string_view> battleSounds[] = {
    {"bgm_1", "battleBgm_1.mp3"},
    {"bgm_2", "battleBgm_2.mp3"},
    {"bgm_3", "battleBgm_3.mp3"},
    {"bgm_4", "battleBgm_4.mp3"},
    {"bgm_5", "battleBgm_5.mp3"},
    {"bgm_6", "battleBgm_6.mp3"},
    {"bgm_7", "battleBgm_7.mp3"},
    {"block_1", "block_01.mp3"},
    {"block_2", "block_02.mp3"},
    {"block_3", "block_03.mp3"},
    {"die_horse_1", "die_horse_01.mp3"},
    {"die_horse_2", "die_horse_02.mp3"},
    {"die_man_1", "die_men_01.mp3"},
    {"die_man_2", "die_men_02.mp3"},
    {"footman_1", "sword_01.mp3"},
    {"footman_2", "sword_02.mp3"},
    {"footman_3", "sword_03.mp3"},
    {"footman_atk", "sword_atk.mp3"},
    {"footman_atked", "sword_atked.mp3"},
    {"footman_move", "sword_move.mp3"},
    {"bowman_1", "arrow_01.mp3"},
    {"bowman_2", "arrow_02.mp3"},
    {"bowman_3", "arrow_03.mp3"},
    {"bowman_atk", "arrow_atk.mp3"},
    {"bowman_atked", "arrow_atked.mp3"},
    {"bowman_move", "arrow_move.mp3"},
    {"cavalryman_1", "horse_01.mp3"},
    {"cavalryman_2", "horse_02.mp3"},
    {"cavalryman_3", "horse_03.mp3"},
    {"cavalryman_atk", "horse_atk.mp3"},
    {"cavalryman_atked", "horse_atked.mp3"},
    {"cavalryman_move", "horse_move.mp3"},
    {"magicman_1", "magic_01.mp3"},
    {"magicman_2", "magic_02.mp3"},
    {"magicman_3", "magic_03.mp3"},
    {"magicman_atk", "magic_atk.mp3"},
    {"magicman_atked", "magic_atked.mp3"},
    {"magicman_move", "magic_move.mp3"},
    {"pikeman_1", "gun_01.mp3"},
    {"pikeman_2", "gun_02.mp3"},
    {"pikeman_3", "gun_03.mp3"},
    {"pikeman_atk", "gun_atk.mp3"},
    {"pikeman_atked", "gun_atked.mp3"},
    {"pikeman_move", "gun_move.mp3"}};

// "footman_1" is looked up as "sword_01.mp3", while "castle.mp3" is not in the table and is looked
// up as it stands. The result is empty if the resources have no such file.
std::string pathOf(std::string_view name) {
    const auto* found = std::find_if(std::begin(battleSounds), std::end(battleSounds),
                                     [name](const auto& sound) { return sound.first == name; });
    return engine().resources().find(found != std::end(battleSounds) ? found->second : name).value_or("");
}

SoundDevice& device() { return engine().machine().sound; }

}  // namespace

void MusicManager::init() {
    // The new value is ignored: setting the same share again reads the current volume from the
    // settings. That way one function serves both the switch and the level.
    const auto followSettings = [this](auto) { setBackgroundMusicVolume(share_); };
    gSystemSetting->bind<bool>(setting::bgMusic, scope_, followSettings);
    gSystemSetting->bind<int>(setting::bgMusicVol, scope_, followSettings);

    Phone& phone = engine().machine().phone;
    phone.listen(
        scope_, Phone::toBackground, [this](const std::string&) { pauseAllMusic(); }, Phone::musicFirst);
    phone.listen(
        scope_, Phone::toForeground, [this](const std::string&) { resumeAllMusic(); }, Phone::musicFirst);
}

void MusicManager::playMusic(const std::string& name) {
    // Music that is already playing goes on instead of starting over.
    if (!musicAllowed_ || name == playing_) return;
    const std::string path = pathOf(name);
    if (path.empty()) {
        // The comparison ends the recursion when the spare file is missing too; what plays then
        // stays as it is. After a successful fallback `playing_` holds the spare name, so asking
        // for the missing music again does not restart it.
        if (name != spareMusic) playMusic(spareMusic);
        return;
    }
    // A share set for the previous music does not carry over to the new one.
    share_ = usualShare;
    // The volume is a product: a share of 0.5 at a setting of 0.8 plays at 0.4.
    music_ = device().playMusic(path, share_ * gSystemSetting->getBgMusicRealVol());
    // If the device could not start it, the name stays empty and the next call tries again.
    playing_ = music_ ? name : "";
}

void MusicManager::setBackgroundMusicVolume(float share) {
    // Kept for `followSettings`, which applies it again when the player changes the volume.
    share_ = share;
    music_.setVolume(share * gSystemSetting->getBgMusicRealVol());
}

void MusicManager::stopMusic() {
    device().stopAll();
    music_ = {};
    // Otherwise `playMusic` would take the same name for music that still plays and ignore it.
    playing_.clear();
    log::info("MusicManager  stopMusic");
}

Sound MusicManager::playEffect(const std::string& name) const {
    const std::string path = effectsAllowed_ ? pathOf(name) : "";
    // The volume is read once, at the start; `init` binds nothing that would adjust a running
    // effect. With effects off, or without a file, the caller gets an empty `Sound`.
    return path.empty() ? Sound() : device().playEffect(path, gSystemSetting->getEffectMusicRealVol());
}

void MusicManager::stopEffect(const std::string& name) const {
    if (effectsAllowed_) device().stopEffects(pathOf(name));
}

void MusicManager::loadBattleMusic() const {
    // Loads the music and effects of the table ahead of the battle; files that the resources lack
    // are passed over.
    for (const auto& [name, file] : battleSounds)
        if (const auto path = engine().resources().find(file)) device().preload(*path);
    log::info("MusicManager  loadBattleMusic");
}

void MusicManager::pauseAllMusic() const {
    // Concerns the whole device, effects included, and leaves `playing_` alone, so the music can
    // go on after `resumeAllMusic`.
    device().pauseAll();
    log::info("MusicManager  pauseAllMusic");
}

void MusicManager::resumeAllMusic() const {
    device().resumeAll();
    log::info("MusicManager  resumeAllMusic");
}
