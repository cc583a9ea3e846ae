#pragma once

#include "base/Scope.h"
#include "core/Services.h"
#include "engine/device/SoundDevice.h"

#include <string>

/// Plays the music and the sounds of the game, by file name or by the names of the battle's sounds. How loud
/// they are follows the player's settings; while the game is in the background all is quiet.
class MusicManager {
public:
    void init();

    /// Loops a piece until another one is played. A piece that is already playing is not restarted.
    void playMusic(const std::string& name);
    /// Sets the volume as a fraction of the player's setting, until the next piece.
    void setBackgroundMusicVolume(float share);
    /// What plays now, for screens that set its volume themselves.
    const Sound& bgMusic() const { return music_; }
    /// Stops the music and all playing effects.
    void stopMusic();

    /// Plays a sound once. Returns an empty handle if there is no such sound.
    Sound playEffect(const std::string& name) const;
    void stopEffect(const std::string& name) const;
    /// Reads all sounds of a battle ahead of it.
    void loadBattleMusic() const;

    void pauseAllMusic() const;
    void resumeAllMusic() const;

    /// Switches beside the player's volumes. They keep new sounds from starting; those playing go on.
    void allowMusic(bool allowed) { musicAllowed_ = allowed; }
    void allowEffects(bool allowed) { effectsAllowed_ = allowed; }
    bool areEffectsAllowed() const { return effectsAllowed_; }

private:
    static constexpr float usualShare = 0.7f;

    Sound music_;
    float share_ = usualShare;  ///< of the player's setting
    std::string playing_;       ///< the piece's name as the caller wrote it
    bool musicAllowed_ = true;
    bool effectsAllowed_ = true;
    Scope scope_;
};

inline constexpr Service<MusicManager> gMusic;
