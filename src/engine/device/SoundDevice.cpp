#include "engine/device/SoundDevice.h"

#include "base/Log.h"
#include "base/Worker.h"

#include <SDL.h>
#include <SDL_mixer.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <cstdint>
#include <mutex>
#include <unordered_map>
#include <utility>

namespace {

constexpr int rate = 44100;
constexpr int bytesPerSecond = rate * 2 * 2;  // two sides of 16 bits
constexpr int samplesAhead = 512;             // 12 ms: with more the click lags behind the finger

int toMixer(float gain) { return static_cast<int>(std::lround(gain * MIX_MAX_VOLUME)); }

/// The open audio device. A machine without one gets SDL's silent driver, which keeps time all the same.
class Speakers {
public:
    Speakers() {
        Mix_Init(MIX_INIT_MP3);
        if (!open()) {
            log::warn("No sound: ", SDL_GetError());
            SDL_SetHintWithPriority(SDL_HINT_AUDIODRIVER, "dummy", SDL_HINT_OVERRIDE);
            open();
            SDL_ResetHint(SDL_HINT_AUDIODRIVER);
        }
    }
    ~Speakers() {
        Mix_CloseAudio();
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
        Mix_Quit();
    }
    Speakers(const Speakers&) = delete;
    Speakers& operator=(const Speakers&) = delete;

    // --- From any thread; nothing when the file can't be read. The mixer finds its decoders at the first
    // file of a kind, and two at once would break its lists.
    Mix_Chunk* loadEffect(const std::string& path) {
        const std::lock_guard lock(loading_);
        return Mix_LoadWAV(path.c_str());
    }
    Mix_Music* loadMusic(const std::string& path) {
        const std::lock_guard lock(loading_);
        return Mix_LoadMUS(path.c_str());
    }

private:
    std::mutex loading_;

    static bool open() {
        if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0) return false;
        if (Mix_OpenAudio(rate, AUDIO_S16SYS, 2, samplesAhead) == 0) return true;
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
        return false;
    }
};

/// Effects ready to be mixed; those that were not played for the longest time make room for others.
class EffectCache {
public:
    using Effect = std::shared_ptr<Mix_Chunk>;

    explicit EffectCache(Speakers& speakers) : speakers_(speakers) {}

    /// From any thread. Empty for a file that can't be read.
    Effect get(const std::string& path) {
        {
            const std::lock_guard lock(mutex_);
            if (const auto known = entries_.find(path); known != entries_.end()) {
                known->second.lastUse = ++uses_;
                return known->second.effect;
            }
        }
        Effect effect(speakers_.loadEffect(path), [](Mix_Chunk* chunk) { Mix_FreeChunk(chunk); });
        const std::lock_guard lock(mutex_);
        const auto [entry, isNew] = entries_.try_emplace(path, Entry{std::move(effect), ++uses_});
        const Effect result = entry->second.effect;
        if (isNew) {
            if (!result) log::warn("Sound ", path, " can't be read: ", Mix_GetError());
            size_ += sizeOf(result);
            makeRoom();
        }
        return result;
    }

private:
    static constexpr std::size_t most = 32u << 20;  // three minutes

    struct Entry {
        Effect effect;
        std::uint64_t lastUse;
    };

    static std::size_t sizeOf(const Effect& effect) { return effect ? effect->alen : 0; }

    void makeRoom() {
        while (size_ > most && entries_.size() > 1) {
            const auto oldest = std::min_element(entries_.begin(), entries_.end(), [](auto& a, auto& b) {
                return a.second.lastUse < b.second.lastUse;
            });
            size_ -= sizeOf(oldest->second.effect);
            entries_.erase(oldest);
        }
    }

    Speakers& speakers_;
    std::mutex mutex_;
    std::unordered_map<std::string, Entry> entries_;
    std::size_t size_ = 0;
    std::uint64_t uses_ = 0;
};

class MixerSoundDevice final : public SoundDevice {
public:
    MixerSoundDevice() { Mix_AllocateChannels(static_cast<int>(effects_.size())); }
    ~MixerSoundDevice() override { stopAll(); }

    Sound playMusic(const std::string& path, float volume) override {
        volume = validGain(volume);
        stopMusic();
        music_.reset(speakers_.loadMusic(path));
        Mix_VolumeMusic(toMixer(volume));
        if (!music_ || Mix_PlayMusic(music_.get(), -1) != 0) {
            log::warn("Music ", path, " can't be played: ", Mix_GetError());
            return {};
        }
        musicId_ = ++lastId_;
        musicVolume_ = volume;
        return Sound(*this, musicId_);
    }

    /// A file that nobody preloaded is read here, about 1 ms for a second of sound: the caller may want to
    /// know its length at once.
    Sound playEffect(const std::string& path, float volume) override {
        volume = validGain(volume);
        auto sound = cache_.get(path);
        if (!sound) return {};
        const int channel = freeChannel();
        Mix_HaltChannel(channel);
        Mix_Volume(channel, toMixer(volume));
        if (Mix_PlayChannel(channel, sound.get(), 0) < 0) return {};
        effects_[channel] = {++lastId_, path, std::move(sound), volume, 0};
        return Sound(*this, lastId_);
    }

    void preload(const std::string& path) override {
        reader_.add([this, path] { cache_.get(path); });
    }

    void stopEffects(const std::string& path) override {
        for (std::size_t channel = 0; channel < effects_.size(); ++channel)
            if (effects_[channel].path == path) Mix_HaltChannel(static_cast<int>(channel));
    }
    void stopMusic() override {
        Mix_HaltMusic();
        musicId_ = 0;
    }
    void stopAll() override {
        stopMusic();
        Mix_HaltChannel(-1);
    }
    void pauseAll() override {
        Mix_PauseMusic();
        Mix_Pause(-1);
    }
    void resumeAll() override {
        Mix_ResumeMusic();
        Mix_Resume(-1);
    }

protected:
    int lengthOf(int id) const override {
        if (id == musicId_) return static_cast<int>(std::lround(Mix_MusicDuration(music_.get()) * 1000));
        const auto effect =
            std::find_if(effects_.begin(), effects_.end(), [id](auto& one) { return one.id == id; });
        return effect == effects_.end() ? 0 : static_cast<int>(effect->sound->alen * 1000.0 / bytesPerSecond);
    }

    float volumeOf(int id) const override {
        if (id == musicId_) return musicVolume_;
        const int channel = channelOf(id);
        return channel < 0 ? 0 : effects_[channel].volume;
    }

    void setVolume(int id, float gain) override {
        if (id == musicId_) {
            musicVolume_ = gain;
            Mix_VolumeMusic(toMixer(gain));
        } else if (const int channel = channelOf(id); channel >= 0) {
            effects_[channel].volume = gain;
            Mix_Volume(channel, toMixer(gain));
        }
    }

    void setPriority(int id, int priority) override {
        if (const int channel = channelOf(id); channel >= 0) effects_[channel].priority = priority;
    }

    /// The mixer takes the number of rounds only at the start, so the sound starts anew: nobody hears that
    /// right after the first start.
    void loop(int id) override {
        const int channel = channelOf(id);
        if (channel < 0 || std::exchange(effects_[channel].loops, true)) return;
        Mix_PlayChannel(channel, effects_[channel].sound.get(), -1);
    }

    void stop(int id) override {
        if (id == musicId_) return stopMusic();
        if (const int channel = channelOf(id); channel >= 0) Mix_HaltChannel(channel);
    }

private:
    struct Effect {
        int id = 0;
        std::string path;
        EffectCache::Effect sound;
        float volume = 1;
        int priority = 0;
        bool loops = false;
    };
    struct FreeMusic {
        void operator()(Mix_Music* music) const { Mix_FreeMusic(music); }
    };

    /// The channel that still plays this sound, or -1.
    int channelOf(int id) const {
        for (std::size_t channel = 0; channel < effects_.size(); ++channel)
            if (effects_[channel].id == id) return Mix_Playing(static_cast<int>(channel)) ? channel : -1;
        return -1;
    }

    int freeChannel() const {
        const auto order = [](const Effect& effect) { return std::pair(effect.priority, effect.id); };
        int least = 0;
        for (int channel = 0; channel < static_cast<int>(effects_.size()); ++channel) {
            if (!Mix_Playing(channel)) return channel;
            if (order(effects_[channel]) < order(effects_[least])) least = channel;
        }
        return least;
    }

    Speakers speakers_;
    EffectCache cache_{speakers_};
    std::array<Effect, 64> effects_;  ///< by channel; also the last one that ended there
    std::unique_ptr<Mix_Music, FreeMusic> music_;
    int musicId_ = 0;
    float musicVolume_ = 1;
    int lastId_ = 0;
    Worker reader_;
};

}  // namespace

std::unique_ptr<SoundDevice> openSoundDevice() { return std::make_unique<MixerSoundDevice>(); }
