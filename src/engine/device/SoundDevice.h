#pragma once

#include <memory>
#include <string>

class SoundDevice;

/// Whoever asks for three times the volume gets the full one.
constexpr float validGain(float gain) { return gain > 0 ? (gain < 1 ? gain : 1) : 0; }

/// The handle of a sound that was started. Where nothing could be played it is empty. Every call is harmless,
/// also after the sound has ended or the device has given its channel to another one.
class Sound {
public:
    Sound() = default;
    Sound(SoundDevice& device, int id) : device_(&device), id_(id) {}

    explicit operator bool() const { return device_ != nullptr; }

    int milliseconds() const;  ///< length of the whole sound
    float volume() const;
    void setVolume(float gain);  ///< 0 to 1; whatever lies outside is cut
    /// With all channels busy, the oldest sound of the lowest priority makes room for a new one.
    void setPriority(int priority);
    void loop();  ///< from now on it starts again at its end
    void stop();

private:
    SoundDevice* device_ = nullptr;
    int id_ = 0;
};

/// Plays one piece of music, which loops, and many effects at once. Takes paths; what a file holds decides
/// how it is read, not its ending. A file that is missing or damaged is silence and a line in the log.
class SoundDevice {
public:
    virtual ~SoundDevice() = default;

    /// Replaces the music that plays.
    virtual Sound playMusic(const std::string& path, float volume = 1) = 0;
    virtual Sound playEffect(const std::string& path, float volume = 1) = 0;
    /// Reads an effect ahead of its first use, so that it starts without a delay.
    virtual void preload(const std::string& path) = 0;

    virtual void stopEffects(const std::string& path) = 0;  ///< all that play this file
    virtual void stopMusic() = 0;
    virtual void stopAll() = 0;
    virtual void pauseAll() = 0;
    virtual void resumeAll() = 0;

protected:
    friend class Sound;
    virtual int lengthOf(int id) const = 0;
    virtual float volumeOf(int id) const = 0;
    virtual void setVolume(int id, float gain) = 0;
    virtual void setPriority(int id, int priority) = 0;
    virtual void loop(int id) = 0;
    virtual void stop(int id) = 0;
};

/// What the machine has: its loudspeakers, or silence with the same handles where there are none.
std::unique_ptr<SoundDevice> openSoundDevice();

inline int Sound::milliseconds() const { return device_ ? device_->lengthOf(id_) : 0; }
inline float Sound::volume() const { return device_ ? device_->volumeOf(id_) : 0; }
inline void Sound::setVolume(float gain) {
    if (device_) device_->setVolume(id_, validGain(gain));
}
inline void Sound::setPriority(int priority) {
    if (device_) device_->setPriority(id_, priority);
}
inline void Sound::loop() {
    if (device_) device_->loop(id_);
}
inline void Sound::stop() {
    if (device_) device_->stop(id_);
}
