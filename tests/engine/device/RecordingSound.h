#pragma once

#include "engine/device/SoundDevice.h"

#include <map>
#include <string>
#include <vector>

/// Stays silent and remembers every sound with what became of it.
class RecordingSound final : public SoundDevice {
public:
    struct Played {
        std::string path;
        bool music = false;
        float volume = 1;
        int priority = 0;
        bool looping = false;
        bool playing = true;  ///< until it is stopped: here no sound comes to its end
    };

    std::vector<Played> played;  ///< in the order of starting
    std::vector<std::string> preloaded;
    std::map<std::string, int> milliseconds;  ///< lengths by path, else 1000
    bool paused = false;
    bool broken = false;  ///< a device that can't play: no sound, no handle

    /// The path of the music that plays, or nothing.
    std::string music() const {
        for (const Played& sound : played)
            if (sound.music && sound.playing) return sound.path;
        return {};
    }

    Sound playMusic(const std::string& path, float volume) override {
        stopMusic();
        return start({.path = path, .music = true, .volume = volume, .looping = true});
    }
    Sound playEffect(const std::string& path, float volume) override {
        return start({.path = path, .volume = volume});
    }
    void preload(const std::string& path) override { preloaded.push_back(path); }

    void stopEffects(const std::string& path) override {
        for (Played& sound : played)
            if (!sound.music && sound.path == path) sound.playing = false;
    }
    void stopMusic() override {
        for (Played& sound : played)
            if (sound.music) sound.playing = false;
    }
    void stopAll() override {
        for (Played& sound : played) sound.playing = false;
    }
    void pauseAll() override { paused = true; }
    void resumeAll() override { paused = false; }

protected:
    int lengthOf(int id) const override {
        const auto found = milliseconds.find(played[id].path);
        return found == milliseconds.end() ? 1000 : found->second;
    }
    float volumeOf(int id) const override { return played[id].volume; }
    void setVolume(int id, float gain) override { played[id].volume = gain; }
    void setPriority(int id, int priority) override { played[id].priority = priority; }
    void loop(int id) override { played[id].looping = true; }
    void stop(int id) override { played[id].playing = false; }

private:
    Sound start(Played sound) {
        if (broken) return {};
        played.push_back(std::move(sound));
        return Sound(*this, static_cast<int>(played.size()) - 1);
    }
};
