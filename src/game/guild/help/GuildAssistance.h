#pragma once

#include "base/Scope.h"
#include "base/Signal.h"
#include "core/messages/Done.h"
#include "game/guild/GuildRequest.h"

#include <string>

/// What members and the goddess do for a member's works, and the boxes that all get when one of them buys
/// diamonds.
class GuildAssistance {
public:
    GuildAssistance();
    /// `done` is called once the requests are known, or when the server doesn't tell them.
    void onLogin(int gifts, Done done);

    // --- Helping and asking. The list itself is `HGuildCommand::getHelpList`.
    void checkGroupHelp(GuildAnswered<Get_Guild_Help_List> done = {}) const;
    void askGroupHelp(int build_idu, G_H_Help type, GuildAnswered<Ask_Guild_Help> done = {}) const;
    void helpOne(const std::string& fid, G_H_Help type, const std::string& build_idu,
                 GuildAnswered<Help_One> done = {}) const;
    /// A success is told once the list has come anew.
    void helpAll(std::function<void(bool hasHelped)> done = {}) const;
    void checkHelpLog(GuildAnswered<All_Help_Log> done) const;
    void lvUpGodness(GuildAnswered<Raise_Goddess> done = {}) const;

    bool IsHaveNeedHelp() const;  ///< somebody else has asked
    int getHelpAllNum() const;    ///< members who have asked, the player included

    // --- Gifts. Refusals are only shown.
    void getGiftView(GuildAnswered<Guild_Gift_View> done = {}) const;
    void getOneGift(const GuildGiftDataStruct& gift, GuildAnswered<Open_Guild_Gift> done) const;
    void clearGift(const GuildGiftDataStruct& gift, GuildAnswered<Delete_Guild_Gift> done = {}) const;
    void cleanAllGift(GuildAnswered<Delete_All_Guild_Gifts> done = {}) const;
    /// Boxes that the player can open still.
    int getUnionCanGetGiftNum() const;
    /// New boxes, as they were pushed.
    Signal<const std::vector<GuildGiftDataStruct>&> gotGifts;

private:
    /// Then nothing offers to help all any more.
    void tellIfAllAreHelped() const;
    void takeHelp(const Data& info);
    void takeRequest(const Data& info);
    void takeGifts(const Data& info);

    int newGifts_ = 0;  ///< since the list was asked for; before that all of them
    Scope scope_;
};
