#pragma once

#include "localserver/Actions.h"

#include <string>

namespace localserver {

inline constexpr int worldChannel = 1, guildChannel = 2;
inline constexpr std::size_t longestLine = 500;

/// The last lines of the world, or of a guild. Each has its author's `uid`, `content`, `lang`, `time` in
/// seconds and `msgId`; clients get more of the author.
Data chatHistory(Caller& caller, const std::string& gid = {});
/// With the guild that has talked there.
void forgetChat(Caller& caller, const std::string& gid);

/// Adds a line to the history of the channel, and tells it everybody who reads there.
void addChatLine(Caller& caller, int channel, const std::string& uid, const std::string& content);

/// Somebody will answer the line that the player has just written there.
void awaitAnswer(Caller& caller, int channel);

/// Why the player can't write this there; nothing when he can.
const char* refuseChatLine(Caller& caller, int channel, const std::string& content);

/// A lord as the chat names him: name, portrait, guild, grade and VIP. Nothing for an unknown one.
Data chatAuthor(Caller& caller, const std::string& uid);

/// The latest lines of the world or of the player's guild, to both chats.
void tellHistory(Caller& caller, int channel);

}  // namespace localserver
