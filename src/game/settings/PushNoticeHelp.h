#pragma once

#include "core/LorwickConfig.h"
#include "core/player/ModuleBase.h"
#include "core/player/User.h"

#include <optional>
#include <string>
#include <vector>

struct CancelNotice;
struct PushNotice;

/// Hands over to the phone what it shall tell the player later, without the game: a building is finished, a
/// summon is free. Only for kinds that he has switched on.
class PushNoticeHelp : public ModuleBase {
public:
    void init() override;

    /// Without it nothing reaches the phone, and the player isn't asked.
    bool isOpen = OPEN_LOCAL_PUSH_NOTICE;

private:
    struct Notice {
        int tag = 1;                 ///< apart from others of its kind
        std::optional<double> time;  ///< on the server's clock; none is now
        std::string tips;            ///< none: the text of the kind
    };

    void check(const PushNotice& order) const;
    std::vector<Notice> noticesOf(const PushNotice& order) const;
    void pushNoticeById(PN_ID id, const Notice& notice) const;
    void cancelNoticeById(const CancelNotice& order) const;
    void cancelAllNotice() const;
};

inline constexpr Module<PushNoticeHelp> gPushNotices;
