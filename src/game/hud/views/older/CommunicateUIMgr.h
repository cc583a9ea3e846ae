#pragma once

#include "base/ByName.h"
#include "core/player/User.h"
#include "ui/scenes/MgrBase.h"

#include <set>
#include <string>

class CommunicateUIView;
class ItemUIView;

/// Finds the older main screen, and remembers for it what lasts as long as the login. No scene asks for that
/// screen: `MainUIView` has taken its place.
class CommunicateUIMgr : public MgrBase {
public:
    /// The screen needs no data of its own; others bind to an empty record.
    void onLogin(const LoginData& login, Done done) override;

    /// Opens the screen in the current scene, unless it is open.
    CommunicateUIView& createUIViewInstance() const;
    CommunicateUIView* getUIViewInstance() const;
    void clearUIView() const;
    /// See `CommunicateUIView::setCurrentScene`.
    void setCurrentScene(int kind) const;

    /// Whether the newcomers' login gift has opened by itself.
    bool isNotFirstInit() const { return wasShown_; }
    void setIsNotFirstInit(bool was) { wasShown_ = was; }

    ByName<Weak<ItemUIView>> icons;     ///< the newest of each name
    std::set<std::string> tappedIcons;  ///< by name; they glow no more
    bool TIPS_RES_OVERFLOW = true;      ///< the prompt about full stores is still due
    bool HAS_SHOW_RECOMMEND_GUILD = false;

private:
    bool wasShown_ = false;
};

inline constexpr Module<CommunicateUIMgr> gCommunicateUIMgr;
