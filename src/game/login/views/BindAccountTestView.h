#pragma once

#include "game/login/LoginToolMessages.h"
#include "ui/screens/UiBaseNode.h"

class Layout;

/// Binds an account to the uid of a player, for tests on the servers of the house.
class BindAccountTestView : public UiScreen<SHOW_BIND_ACCOUNT_VIEW> {
private:
    void build() override;
    void bindAccount(const Layout& page);
};
