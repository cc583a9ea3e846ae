#pragma once

#include "game/mail/MailRecords.h"

/// The armies of a battle, over the report that tells of it.
struct SHOW_BATTLE_FIGHTDETAILVIEW {
    AM_ReadDataStruct report;
};
