#pragma once

#include "ui/screens/UiBaseNode.h"

class Layout;

struct SHOW_BIND_ACCOUNT_VIEW {};
struct REMOVE_BIND_ACCOUNT_VIEW {};

/// Binds an account to the uid of a player, for tests on the servers of the house.
class BindAccountTestView : public UiScreen<SHOW_BIND_ACCOUNT_VIEW> {
private:
    void build() override;
    void bindAccount(const Layout& page);
};
