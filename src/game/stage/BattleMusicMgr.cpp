/*
 * Keeps the sounds of a battle from piling up. playEffectLimited checks the switches, finds the
 * file and puts an entry into one of two queues, one for the heroes' skills and one for the rest.
 * Nothing is heard until update, which lets entries wait, start and age. As long as an entry is
 * queued, its file isn't taken into that queue again, and both queues share one count of admitted
 * sounds per time window. While a skill sound runs, sounds that start from the other queue are
 * turned down.
 */
#include "game/stage/BattleMusicMgr.h"

#include "core/SystemSetting.h"
#include "engine/Engine.h"
#include "engine/Resources.h"
#include "game/stage/settings/BattleSetMgr.h"
#include "ui/sound/MusicManager.h"

#include <algorithm>
#include <span>

namespace {

using Settings = BattleSoundSettings;
using Switch = bool Settings::*;

constexpr const char *soldierFolder = "music/soldier/", *heroFolder = "music/hero/";
// With 4 attackers the march is still heard; from 5 on, move sounds are refused.
constexpr int mostAttackersForMarch = 4;
constexpr int duckedVolume = 20, heroPriority = 100;

// The duration is not the length of the file: it is the time after the start during which the same
// file is refused. It is only a default, as the settings may hold another for the file.
struct Kind {
    Switch isOn;  ///< null: always
    const char* folder;
    double duration;        ///< milliseconds
    int Settings::*volume;  ///< null: the player's effect volume
    bool isSkill = false;   ///< goes to the heroes' queue
};

/// In the order of `BattleSound`.
constexpr Kind kinds[] = {
    {&Settings::canPlayMoveEffect, soldierFolder, 200, &Settings::soldierVolume},
    {&Settings::canPlayAtkEffect, soldierFolder, 120, &Settings::soldierVolume},
    {&Settings::canPlayHeroAtkEffect, heroFolder, 120, &Settings::heroVolume},
    {nullptr, soldierFolder, 500, nullptr},
    {&Settings::canPlayDieEffect, soldierFolder, 120, &Settings::soldierVolume},
    {&Settings::canPlayBlockEffect, soldierFolder, 120, &Settings::soldierVolume},
    {&Settings::canPlayAtkedEffect, soldierFolder, 120, &Settings::soldierVolume},
    {nullptr, heroFolder, 360, &Settings::heroVolume, true},
    {nullptr, heroFolder, 360, &Settings::heroVolume, true},
};
const Kind& rowOf(BattleSound kind) { return kinds[static_cast<int>(kind)]; }

constexpr Switch soldierTypes[] = {&Settings::canPlayInfantrymanEffect, &Settings::canPlayBowmanEffect,
                                   &Settings::canPlayCavalrymanEffect, &Settings::canPlayMagicmanEffect,
                                   &Settings::canPlayPikemanEffect};
constexpr Switch skillTypes[] = {&Settings::canPlaySkill1Effect, &Settings::canPlaySkill2Effect,
                                 &Settings::canPlayUltimateEffect};

/// The switch of a type that counts from 1; null for a type that has none.
Switch switchOf(std::span<const Switch> types, int type) {
    // Of the five soldier types, 1 gives the first switch and 5 the last; 0 and 6 give null.
    return type >= 1 && type <= std::ssize(types) ? types[type - 1] : nullptr;
}

/// Milliseconds by which a file waits, so that it is heard when the blow is seen.
constexpr std::pair<std::string_view, double> delayTime[] = {
    {"music/hero/MH1_atk.mp3", 300},        {"music/hero/MH2_atk.mp3", 300},
    {"music/hero/MH8_atk.mp3", 300},        {"music/hero/MH9_atk.mp3", 300},
    {"music/hero/MH14_atk.mp3", 300},       {"music/hero/MH16_atk.mp3", 300},
    {"music/hero/MH11_3_prepare.mp3", 500}, {"music/hero/MH13_3_prepare.mp3", 500},
    {"music/hero/MH20_3_prepare.mp3", 500}, {"music/hero/MH25_3_prepare.mp3", 500},
    {"music/hero/MH24_3_prepare.mp3", 300}, {"music/hero/MH30_3_prepare.mp3", 100},
    {"music/hero/MH4_3_hit.mp3", 500}};

double secondsToWait(std::string_view path) {
    // The whole path has to match, folder included. An entry of 500 gives 0.5 seconds.
    for (const auto& [delayed, milliseconds] : delayTime)
        if (delayed == path) return milliseconds / 1000;
    return 0;
}

Sound play(const std::string& path, std::optional<int> percent) {
    Sound sound = gMusic->playEffect(path);
    // The conversion to float comes before the division, as 20 / 100 in whole numbers is 0. A
    // percentage of 20 and a player's volume of 0.5 give 0.1.
    if (percent) sound.setVolume(float(*percent) / 100 * gSystemSetting->getEffectMusicRealVol());
    return sound;
}

void preload(const std::vector<std::string>& heroModels) {
    const Resources& files = engine().resources();
    std::vector<std::string> wanted = files.list(soldierFolder);
    for (const std::string& file : files.list(heroFolder)) {
        const auto owns = [&](const std::string& model) {
            // The underscore ends the model's name: "MH1" owns "MH1_atk.mp3" but not
            // "MH11_3_prepare.mp3".
            return file.starts_with(heroFolder + model + '_');
        };
        if (std::any_of(heroModels.begin(), heroModels.end(), owns)) wanted.push_back(file);
    }
    for (const std::string& file : wanted) engine().machine().sound.preload(*files.find(file));
}

}  // namespace

void BattleMusicMgr::init(const std::vector<std::string>& heroModels) {
    soldierQueue_.clear();
    heroQueue_.clear();
    attackingNum_ = 0;
    maxEffectInSecond = usualCap;
    cycleLoop = usualWindow;
    windowTime_ = 0;
    preload(heroModels);
}

// --- Requests

bool BattleMusicMgr::playEffectLimited(BattleSound kind, const std::string& file, BattleSoundSource source) {
    if (!settings.mayPlay(file) || isMuted(kind, source)) return false;
    const Kind& row = rowOf(kind);
    const std::string* path = findPath(file, row.folder);
    if (!path) return false;
    // True is returned here alone, for a kind that is switched off. A queued sound and one refused
    // for another reason both give false.
    if (row.isOn && !(settings.*row.isOn)) return true;
    if (kind == BattleSound::move && attackingNum_ > mostAttackersForMarch) return false;

    // A duration already stored for the file wins over the row's, so the first kind that gets a
    // new file this far sets it.
    const auto [duration, isNew] = settings.musicDuration.try_emplace(file, row.duration);
    if (isNew) settings.fileAdded(file);
    enqueue(row.isSkill ? heroQueue_ : soldierQueue_, *path, duration->second,
            row.volume ? std::optional(settings.*row.volume) : std::nullopt);
    return false;
}

bool BattleMusicMgr::isMuted(BattleSound kind, BattleSoundSource source) const {
    if (source.soldierType) {
        const Switch ofType = switchOf(soldierTypes, *source.soldierType);
        if (!gBattleSetMgr->isOn(BattleSwitch::canPlaySoldierEffect) || (ofType && !(settings.*ofType)))
            return true;
    }
    // Only skill kinds look at `type`. One outside 1 to 3 has no switch, and the heroes' general
    // switch isn't asked then.
    const Switch ofSkill = rowOf(kind).isSkill ? switchOf(skillTypes, source.type.value_or(0)) : nullptr;
    return ofSkill && !(gBattleSetMgr->isOn(BattleSwitch::canPlayHeroEffect) && settings.*ofSkill);
}

/// Null for a missing file. A file keeps the folder in which it was found first.
const std::string* BattleMusicMgr::findPath(const std::string& file, const char* folder) {
    if (const auto known = settings.fullPath.find(file); known != settings.fullPath.end())
        return &known->second;
    std::string path = folder + file;
    // A missing file isn't remembered, so it is looked up again at the next request.
    return engine().resources().has(path) ? &(settings.fullPath[file] = std::move(path)) : nullptr;
}

void BattleMusicMgr::enqueue(Queue& queue, const std::string& path, double milliseconds,
                             std::optional<int> volume) {
    // Comes before the count, so that repeats don't use up the cap.
    if (std::any_of(queue.begin(), queue.end(), [&](const Entry& entry) { return entry.path == path; }))
        return;
    // A sound above the cap is dropped, not put off: with a cap of 3, the fourth file in a window
    // is lost.
    if (++admitted_ > maxEffectInSecond) return;
    queue.push_back(
        {.path = path, .volume = volume, .delay = secondsToWait(path), .leftTime = milliseconds / 1000});
}

// --- Time

/// An entry takes one step in an update: it waits, or starts, or ages.
template <class Start>
void BattleMusicMgr::advance(Queue& queue, double dt, Start start) {
    // With a delay of 0.3, 0.12 left and updates of 0.25 seconds, an entry waits twice, starts in
    // the third update and is removed in the fourth. `start` must not add to the queue, as that
    // could invalidate `entry`.
    for (auto entry = queue.begin(); entry != queue.end();) {
        bool isOver = false;
        if (entry->delay > 0) {
            entry->delay -= dt;
        } else if (!entry->started) {
            entry->started = true;
            start(*entry);
        } else {
            entry->leftTime -= dt;
            isOver = entry->leftTime <= 0;
        }
        entry = isOver ? queue.erase(entry) : entry + 1;
    }
}

void BattleMusicMgr::update(double dt) {
    elapsed_ += dt;
    windowTime_ += dt;
    // Read before the heroes' queue advances, so a skill sound that starts now turns the others
    // down from the next update on.
    const bool heroSounds = elapsed_ < ultimateTime_;
    if (windowTime_ > cycleLoop / 1000.0) {
        windowTime_ = 0;
        admitted_ = 0;
    }
    advance(heroQueue_, dt, [this](const Entry& entry) {
        Sound sound = play(entry.path, entry.volume);
        sound.setPriority(heroPriority);
        // A later, shorter sound doesn't cut the time: one of 2 seconds begun at 10 holds until
        // 12, even if one of 0.5 begins at 11.
        ultimateTime_ = std::max(ultimateTime_, elapsed_ + sound.milliseconds() / 1000.0);
    });
    advance(soldierQueue_, dt,
            [heroSounds](const Entry& entry) { play(entry.path, heroSounds ? duckedVolume : entry.volume); });
}
