#pragma once

#include "game/notices/NoticeMessages.h"
#include "ui/screens/UiBaseNode.h"

/// A strip in the upper part of the screen, over which one broadcast runs.
class SystemNoticeBroadcastView : public UiScreen<SHOW_SYSTEM_NOTICE_BROADCAST_VIEW> {
private:
    void build() override;
};
