/*
 * Stands in for a real voice kit: it keeps the key and secret it was opened with, the rooms it has
 * joined and not left, and the speaker's mute state, so that a test can read them back. The
 * remaining setters drop their value.
 */
#pragma once

#include "ui/sound/VoiceEngine.h"

#include <set>

/// Voice chat in the hands of a test.
struct FakeKit : VoiceKit {
    int init(const std::string& key, const std::string& secret) override {
        opened = key + "/" + secret;
        return 0;
    }
    int unInit() override { return 0; }
    void setSpeakerMute(bool mute) override { isMute = mute; }
    bool getSpeakerMute() const override { return isMute; }
    void setMicrophoneMute(bool) override {}
    bool getMicrophoneMute() const override { return false; }
    void setVolume(int) override {}
    int getVolume() const override { return 0; }
    void setUseMobileNetworkEnabled(bool) override {}
    bool getUseMobileNetworkEnabled() const override { return false; }
    int getState() const override { return 0; }
    // The result is the length of the room's name, so a test sees both argument and result pass
    // through: "room" gives 4.
    int joinConference(const std::string& room) override {
        rooms.insert(room);
        return int(room.size());
    }
    int leaveConference(const std::string& room) override {
        rooms.erase(room);
        return 0;
    }

    std::string opened;
    std::set<std::string> rooms;  ///< that it is in
    bool isMute = false;
};
