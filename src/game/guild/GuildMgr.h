#pragma once

#include "core/player/User.h"
#include "game/guild/boss/GuildBoss.h"
#include "game/guild/help/GuildAssistance.h"
#include "game/guild/members/GuildMembership.h"
#include "game/guild/technology/GuildTechnology.h"
#include "ui/scenes/MgrBase.h"

#include <string>
#include <string_view>

/// What the older screens and other features ask of the guild. The state itself is `HGuildCommand`'s, but for
/// boss, store and technology. Some operations here have no caller yet. The rooms:
class GuildMgr : public MgrBase {
public:
    GuildMembership membership;  ///< finding, entering, running and leaving a guild
    GuildAssistance help;        ///< members and the goddess shorten works; gifts
    GuildTechnology technology;  ///< donations, and the store that they pay for
    GuildBoss boss;

    void init() override;
    void onLogin(const LoginData& login, Done done) override;

    /// Asks the server for the player's guild. `done` isn't called on a refusal, which the player reads.
    void refreshGuildMainInfo(std::function<void()> done);
    /// Whether the player has been let into a guild and doesn't know yet. True once.
    bool takeWelcome() const;

    bool isMember() const;
    bool isGuildPresident() const;
    bool isGuildVicePresident() const;
    /// 9, 8, 7 or 1, by the server's word for it.
    static int getStatusValue(std::string_view word);
    /// 1 to 4, from the president to a member: no `G_M_Status`.
    static Words getStrFromStatus(int n);
    std::string getUnionID() const;
    std::string getUnionName() const;
    std::string getUnionSword() const;
    std::string getUnionFlagId() const;       ///< empty without a guild
    std::string getUnionFlagResName() const;  ///< its picture

private:
    void writeGuildInfo() const;

    bool isWarNoticeSent_ = false;
};

inline constexpr Module<GuildMgr> gGuildMgr;
