#pragma once

#include "core/player/ModuleBase.h"
#include "core/player/User.h"
#include "game/notices/NoticeText.h"
#include "game/notices/SystemNoticeRecord.h"
#include "game/notices/SystemNoticeTable.h"

#include <array>
#include <deque>

/// What the server wants everybody to hear, in the ways that the notice's row names. Notices that come during
/// a battle wait for the city or the world map.
class SystemNoticeMgr : public ModuleBase {
public:
    void init() override;

    void pushNewNotice(const SystemNoticeDataStruct& record);
    /// As the gate sends it. The same push may be handed over twice; two equal ones are two notices.
    void receive(const Data& push);
    /// Those that came while no scene could show them.
    void showNotice();
    /// A broadcast has run over the screen. One that was cut off by a change of scene begins again.
    void nextBroadCast();

private:
    struct Notice {
        const SystemNoticeRow* row;
        std::vector<std::string> para;
        NoticeText text;
    };

    void showChat() const;
    void showBroadCast() const;

    enum Kind { Chat = 1, Broadcast, Prompt, Box, GuildHelp };
    std::array<std::deque<Notice>, GuildHelp + 1> noticeList_;
    Data lastMsg_;
};

inline constexpr Module<SystemNoticeMgr> gSystemNotices;
