#pragma once

#include "base/Scope.h"
#include "core/Services.h"

#include <array>
#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

/// A sound file, ready to be played by an emitter.
class SoundData {
public:
    virtual ~SoundData() = default;
    virtual bool isReady() const = 0;
};

/// The interface of a sound engine with emitters. Groups are passed as a bit mask: bit 2 is group 2.
class EmitterEngine {
public:
    using Handle = int;

    virtual ~EmitterEngine() = default;
    virtual std::shared_ptr<SoundData> load(const std::string& path, int decoder, int group) = 0;
    virtual Handle create(const std::shared_ptr<SoundData>& data) = 0;
    virtual void destroy(Handle emitter) = 0;
    virtual void play(Handle emitter, int first, int third) = 0;
    virtual void stop(Handle emitter) = 0;
    virtual void setCursor(Handle emitter, double seconds) = 0;
    virtual void setGain(Handle emitter, float gain, float fadeTime) = 0;
    virtual void setPitch(Handle emitter, float pitch, float second) = 0;
    virtual void setPriority(Handle emitter, int priority) = 0;
    virtual void setGroup(Handle emitter, int group) = 0;
    virtual void setParameter(Handle emitter, int parameter, float value) = 0;
    virtual bool isPlaying(Handle emitter) const = 0;
    virtual bool isDone(Handle emitter) const = 0;

    virtual void setGroupGain(std::uint32_t groups, float gain, float fadeTime) = 0;
    virtual float getGroupGain(int group) const = 0;
    virtual void stopGroups(std::uint32_t groups) = 0;
    virtual void pauseGroups(std::uint32_t groups) = 0;
    virtual void resumeGroups(std::uint32_t groups) = 0;
    virtual void suspend() = 0;
    virtual void resume() = 0;
};

/// Loads sounds for emitters and controls their groups. A build without an `EmitterEngine` has no such
/// service; battle sounds then go through `gMusic`.
class EmitterSoundManger {
public:
    enum FormatTypes {
        k_nDecoderTypeInvalid = -1,
        k_nDecoderTypeRAW,
        k_nDecoderTypeMSWav,
        k_nDecoderTypeStbVorbis,
        k_nDecoderTypeMPC8,
        k_nDecoderTypeInteractiveMusic,
        k_nDecoderTypeBCWav,
    };
    enum SoundGroupId {
        k_nSoundGroupId_default,
        k_nSoundGroupId_bgm,
        k_nSoundGroupId_sfx,
        k_nSoundGroupId_max = 32
    };

    explicit EmitterSoundManger(std::unique_ptr<EmitterEngine> engine) : engine_(std::move(engine)) {}

    void setGroupVolume(float volume, int groupId);
    float getGroupVolume(int groupId) const;
    void stopGroupSound(int groupId);
    void suspendSound() { engine_->pauseGroups(allGroups); }
    void resumeSound() { engine_->resumeGroups(allGroups); }
    void suspendEngine() { engine_->suspend(); }
    void resumeEngine() { engine_->resume(); }

    /// Returns null for a file that can't be played. Data that somebody still holds are not loaded again.
    std::shared_ptr<SoundData> loadSndData(const std::string& path, FormatTypes format = k_nDecoderTypeMPC8,
                                           int groupId = k_nSoundGroupId_bgm);

    EmitterEngine& getEngine() const { return *engine_; }

private:
    static constexpr std::uint32_t allGroups = ~0u;

    std::unique_ptr<EmitterEngine> engine_;
    std::array<std::map<std::string, std::weak_ptr<SoundData>>, k_nSoundGroupId_max> mDataHandleList;
};

inline constexpr Service<EmitterSoundManger> gEmitterSoundManger;

/// One sound that is played.
class EmitterMusic {
public:
    EmitterMusic(std::shared_ptr<SoundData> data, int groupId);
    ~EmitterMusic() { clear(); }
    EmitterMusic(const EmitterMusic&) = delete;
    EmitterMusic& operator=(const EmitterMusic&) = delete;

    void play(int first = 0, double startTime = 0, int third = 0);
    void stop();
    void setVolume(float gain);
    void setPitch(float pitch, float second);
    void setPriority(int priority);
    bool isPlay() const;
    bool isDone() const;
    /// Adds a callback for the end of the sound; it is called at once if the sound is already over.
    void waitDone(std::function<void()> callback);
    /// Ends the sound; every later call does nothing.
    void clear();

private:
    void poll();

    std::shared_ptr<SoundData> data_;
    int emitter_ = 0;
    bool isThere_ = true;
    std::uint64_t timer_ = 0;
    std::vector<std::function<void()>> waiting_;
    Scope scope_;
};
