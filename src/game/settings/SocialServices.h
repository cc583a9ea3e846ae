#pragma once

#include <string_view>
#include <vector>

/// A service whose accounts players can sign in with.
struct SocialService {
    int login;             ///< its number in the settings; 0 is a guest
    const char* bindType;  ///< `AccountBindType`
    const char* name;      ///< a text key
    const char* icon;
    std::vector<std::string_view> channels;  ///< editions that offer it
};

/// Those of this edition, in the order of their buttons.
std::vector<const SocialService*> socialServices();
