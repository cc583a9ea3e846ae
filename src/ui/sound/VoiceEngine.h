#pragma once

#include "base/Signal.h"
#include "core/Services.h"

#include <memory>
#include <optional>
#include <string>

/// The interface of a voice-chat SDK. The integer codes are the SDK's own.
class VoiceKit {
public:
    virtual ~VoiceKit() = default;
    virtual int init(const std::string& key, const std::string& secret) = 0;
    virtual int unInit() = 0;
    virtual void setSpeakerMute(bool mute) = 0;
    virtual bool getSpeakerMute() const = 0;
    virtual void setMicrophoneMute(bool mute) = 0;
    virtual bool getMicrophoneMute() const = 0;
    virtual void setVolume(int volume) = 0;
    virtual int getVolume() const = 0;
    virtual void setUseMobileNetworkEnabled(bool enabled) = 0;
    virtual bool getUseMobileNetworkEnabled() const = 0;
    virtual int getState() const = 0;
    virtual int joinConference(const std::string& room) = 0;
    virtual int leaveConference(const std::string& room) = 0;

    Signal<int, int> event;            ///< type, error
    Signal<int, int> conferenceEvent;  ///< type and error, for a room
};

/// The client's access to voice chat. In a build without a kit, or an edition without its key, every call
/// does nothing and returns nullopt.
class voiceEngine {
public:
    explicit voiceEngine(std::unique_ptr<VoiceKit> kit = nullptr);
    ~voiceEngine();
    void init();

    bool isSDKValid() const { return kit_ != nullptr; }
    /// `gVoice->call(&VoiceKit::joinConference, "room")`
    template <class Result, class Self, class... Wanted, class... Given>
    auto call(Result (Self::*operation)(Wanted...), Given&&... given) {
        if constexpr (std::is_void_v<Result>) {
            if (kit_) ((*kit_).*operation)(std::forward<Given>(given)...);
        } else {
            return kit_ ? std::optional<Result>(((*kit_).*operation)(std::forward<Given>(given)...))
                        : std::nullopt;
        }
    }
    template <class Result>
    std::optional<Result> call(Result (VoiceKit::*question)() const) const {
        return kit_ ? std::optional<Result>(((*kit_).*question)()) : std::nullopt;
    }

    Signal<int, int> event, conferenceEvent;

private:
    std::unique_ptr<VoiceKit> kit_;
    Scope scope_;
};

inline constexpr Service<voiceEngine> gVoice;
