#pragma once

#include "base/Data.h"
#include "base/Registry.h"
#include "core/Services.h"
#include "game/redtips/RedTip.h"
#include "game/redtips/RedTipMessages.h"
#include "ui/screens/NotificationCenter.h"

#include <array>
#include <map>
#include <set>
#include <string>
#include <string_view>
#include <vector>

/// Counts for single things, by their ids.
using RedTipDetails = std::map<std::string, RedTip, std::less<>>;

struct MailTips {
    RedTip totalNums{_GSN<REDTIP_MAIL_UNREAD_TOTAL_NUMS>, RedTip::Tells::Sums};
    RedTip systemNums{totalNums, _GSN<REDTIP_MAIL_UNREAD_SYSTEM_TOTAL_NUMS>};
    RedTip personNums{totalNums, _GSN<REDTIP_MAIL_UNREAD_PERSON_TOTAL_NUMS>};
    RedTip battleNums{totalNums, _GSN<REDTIP_MAIL_UNREAD_BATTLE_TOTAL_NUMS>};
};

struct LordTips {
    RedTip totalNums{_GSN<REDTIP_LORD_IN_MAIN_UI_VIEW>};
    RedTip talentData{totalNums};
    RedTip needChangeName{totalNums};
    RedTip equipData{totalNums};
    RedTip suitData{totalNums};
    RedTipDetails suits;  ///< parts of `suitData`
    RedTip gemData{totalNums};
    RedTip canInsertNums{gemData};
    RedTip canComposeNums{gemData};
    RedTip canForgingNums{gemData};
    RedTip mountData{totalNums};
    RedTip canNormal{mountData};
    RedTip canLevelUp{canNormal};
    RedTip canSpecial{mountData};
    RedTip canExchange{canSpecial};
};

struct OneHeroTips {
    explicit OneHeroTips(RedTip& total) : totalNums(total) {}

    RedTip totalNums;
    RedTip soulStone{totalNums};
    RedTip legionSkill{totalNums};
    std::array<RedTip, 5> equip{RedTip{totalNums}, RedTip{totalNums}, RedTip{totalNums}, RedTip{totalNums},
                                RedTip{totalNums}};
    RedTip advancedMilitary{totalNums};
    RedTip heroStar{totalNums};
    RedTip heroBreach{totalNums};
};
struct HeroTips {
    RedTip totalNums{_GSN<REDTIP_HERO_IN_MAIN_UI_VIEW>};
    std::map<std::string, OneHeroTips, std::less<>> heroes;
};

struct GuildTips {
    RedTip totalNums{_GSN<REDTIP_GUILD_IN_MAIN_UI_VIEW>};
    RedTip helpNums{totalNums, _GSN<REDTIP_GUILD_HELP_NUMS>};
    RedTip giftNums{totalNums, _GSN<REDTIP_GUILD_GIFT_NUMS>};
    RedTip applyNums{totalNums, _GSN<REDTIP_GUILD_APPLY_NUMS>};
    RedTip msgNums{totalNums, _GSN<REDTIP_GUILD_MSG_NUMS>};
    RedTip massAttack{totalNums, _GSN<REDTIP_GUILD_MASSATTACK_NUMS>};
    RedTip massDefense{totalNums, _GSN<REDTIP_GUILD_MASSDEFENSE_NUMS>};
};

struct WelfareTips {
    RedTip totalNums{_GSN<REDTIP_WELFARE_NUMS>};
    RedTip levelGift{totalNums};
    RedTip newPlayerGift{totalNums};  ///< 1 or 0, set by its owner after the days
    RedTipDetails noviceDays;         ///< parts of `newPlayerGift`
    RedTip taskDaily{totalNums};      ///< 1 or 0, set by its owner after the boxes
    RedTipDetails dailyBoxes;         ///< parts of `taskDaily`
    RedTip rewardLogins{totalNums};
    RedTip rewardLogin{rewardLogins};
    RedTip rewardOnline{rewardLogins};
    RedTip inviteFriend{totalNums};
    RedTip vipGift{totalNums};
    RedTip vip_reward{vipGift};
    RedTip vip_lottery;  ///< part of no total, since no button leads to the lottery
    RedTip monthGift{totalNums};
    RedTip ordinary{monthGift};
    RedTip extreme{monthGift};
    RedTip giftCode{totalNums};
};

struct ActivityTips {
    RedTip totalNums;
    RedTip arenaNums{totalNums};
};

/// Of the hub that leads to everything that makes the player stronger.
struct EnhanceTips {
    RedTip totalNums;
    RedTip gemNums{totalNums};   ///< follows `LordTips::gemData`
    RedTip suitNums{totalNums};  ///< follows `LordTips::suitData`
    RedTip equipNums{totalNums};
};

/// A chapter of the campaign whose rewards can be claimed.
struct ChapterTips {
    explicit ChapterTips(RedTip& total) : totalNums(total) {}

    RedTip totalNums;
    RedTip star{totalNums};
    RedTip boss{totalNums};  ///< 1 while a box of any of its boss stages waits
    std::set<std::string, std::less<>> bossStages;
};
struct CampaignTips {
    RedTip totalNums;
    RedTip ordinary{totalNums}, elite{totalNums};
    std::map<std::string, ChapterTips, std::less<>> chapters;
};

/// What waits for the player, by feature: the counts behind all badges.
///
///     gRedTips->guild.helpNums.set(3);
///     badge.bind(gRedTips->lord.talentData);
class RedTips {
public:
    RedTips();

    MailTips mail;
    LordTips lord;
    HeroTips hero;
    GuildTips guild;
    WelfareTips welfare;
    ActivityTips activity;
    EnhanceTips enhance;
    CampaignTips campaign;
    std::array<RedTip, 2> sevenDays;  ///< of the first and the second event
    RedTip achievementNums;
    RedTip marchNums{_GSN<RED_TIP_MARCH_NUMS>};
    RedTip guildChatNums{_GSN<REDTIP_CHAT_UNREAD_GUILD_CHAT_NUMS>};
    RedTip worldChatNums{_GSN<REDTIP_CHAT_UNREAD_WORLD_CHAT_NUMS>};
    RedTip buffNums{_GSN<REDTIP_INCREASE_TOTAL_NUMS>};

    /// New counts of the server: a list of {"k": which, "v": count}.
    void onRecvRedTips(const Data& list);
    /// Those that the basic info brings for a member of a guild.
    void setGuildTipsOnLogin(const Data& tipNum);
    /// The player has left his guild.
    void cleanGuildRedTip();

    /// Until then every count stays 0.
    bool hasLord() const { return hasLord_; }
    /// Told at the login. Only then the tables are read that `RedTipKeys` need.
    void setHasLord(bool has);

private:
    bool hasLord_ = false;
    bool hasCheckedCampaign_ = false;
    Scope scope_;
};

inline constexpr Service<RedTips> gRedTips;

/// Which things have counts of their own. Stands in a file of the feature that has the table:
///
///     const RedTipKeys keys{"heroes", [](RedTips& tips) {
///         for (const auto& [id, row] : heroSoulstones) tips.hero.heroes.try_emplace(id,
///         tips.hero.totalNums);
///     }};
using RedTipKeys = Registry<void (*)(RedTips&)>::Entry;
