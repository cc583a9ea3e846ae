#pragma once

#include "core/Edition.h"

#include <string_view>

/// What builds are made for. A desktop has the channel "Win32", which is none of these.
struct ChannelType {
    static constexpr const char* PLATFORM_CleanPackage = "CleanPackage";
    static constexpr const char* PLATFORM_IOS = "IOS";
    static constexpr const char* PLATFORM_Quorlan = "Quorlan";
    static constexpr const char* PLATFORM_QZONE = "QQ";
    static constexpr const char* PLATFORM_Russia = "Russia";
    static constexpr const char* PLATFORM_WINDOWS = "Windows";
    static constexpr const char* PLATFORM_ZINTTirrel = "ZINTTirrel";
    static constexpr const char* PLATFORM_ZINTPasko = "ZINTPasko";
    static constexpr const char* PLATFORM_ZintGooglePlay = "ZintGooglePlay";
};

/// Whether the game plays as the edition for this channel.
inline bool isChannel(std::string_view channel) { return gEdition->GAME_CHANNEL == channel; }

/// The editions of partners, who sign the players in and sell to them in their own ways.
inline bool isPartner() {
    return isChannel(ChannelType::PLATFORM_ZINTPasko) || isChannel(ChannelType::PLATFORM_ZINTTirrel);
}
