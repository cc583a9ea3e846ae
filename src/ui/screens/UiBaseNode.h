#pragma once

#include "ui/screens/ViewNode.h"

/// A screen of the city or the world. It stands hidden and empty for the whole visit of the scene; a
/// notification shows it, and then it builds its content from the present state. Hidden again, it throws the
/// content away.
///
///     class ShipView : public UiScreen<SHOW_SHIPVIEW> {
///         void build() override { … options().ship … }
///         void refershUI() override;
///     };
///     const ScreenRow<Mediator<ShipView, REMOVE_SHIPVIEW, UPDATE_SHIPVIEW>> row{ScreenTable::City, 17};
class UiBaseNode : public ViewNode {
public:
    bool isShowUI() const { return isShown_; }
    virtual void removeUI();
    /// Brings a shown screen up to date.
    virtual void refershUI() {}

protected:
    void open();
    virtual void build() = 0;

    /// Dialogs have a dark layer behind them, and a tap on it closes them. Other screens remove it.
    void removeBgLayer();
    void setIsCloseInTouchOutView(bool closes) { closesOutside_ = closes; }
    /// For screens with an opening that the tutorial waits for.
    void onEnterViewFinsh() { tellEntered(); }
    /// For bindings and listeners of the content: ends when the screen is hidden, `scope()` with the scene.
    const Scope& contentScope() const { return contentScope_; }

    std::string usualViewId() const override;

private:
    void tapOutside();

    Scope contentScope_;
    Weak<Node> dimLayer_;
    bool isShown_ = false;
    bool closesOutside_ = true;
};

/// A screen that this notification shows.
template <class Show>
class UiScreen : public UiBaseNode {
public:
    using ShownBy = Show;

    /// A screen that is shown stays as it is.
    void showUI(const Show& options) {
        if (isShowUI()) return;
        options_ = options;
        open();
    }

protected:
    const Show& options() const { return options_; }

private:
    Show options_;
};
