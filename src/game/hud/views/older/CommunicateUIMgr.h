#pragma once

#include "base/Scope.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/MgrBase.h"

#include <functional>
#include <memory>

/// The main screen of older versions of the game.
class CommunicateUIView : public Node {
public:
    virtual void setCurrentScene(BaseScene& scene) = 0;
    virtual void refreshUIView() = 0;
};

/// Holds that screen. Nothing creates this manager, and no scene shows the screen: `MainUIView` has taken its
/// place.
class CommunicateUIMgr : public MgrBase {
public:
    using Make = std::function<std::unique_ptr<CommunicateUIView>()>;

    /// The screen needs no data of its own; others bind to an empty record.
    void onLogin(const LoginData& login, Done done) override;

    CommunicateUIView& createUIViewInstance(const Make& make);
    CommunicateUIView* getUIViewInstance() const { return view_.get(); }
    void clearUIView() { view_.reset(); }
    void setCurrentScene(BaseScene& scene);

    bool isNotFirstInit() const { return wasShown_; }
    void setIsNotFirstInit(bool was) { wasShown_ = was; }

private:
    std::unique_ptr<CommunicateUIView> view_;
    bool wasShown_ = false;
};
