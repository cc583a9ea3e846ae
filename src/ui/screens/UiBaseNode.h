#pragma once

#include "ui/screens/ViewNode.h"

/// A mediator screen of the city or the world. It exists, hidden and empty, as long as the scene does. A
/// notification shows it, and it builds its content from the current state; hiding it destroys the content.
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
    /// At a button that closes it: with the sound of a click.
    void closeByButton();
    /// Brings a shown screen up to date.
    virtual void refershUI() {}

protected:
    void open();
    virtual void build() = 0;

    /// Dialogs have a dark layer behind them, and a tap on it closes them. Other screens remove it.
    void removeBgLayer();
    /// For a part of the scene over which dialogs lie. It has no dark layer, and to show it again changes
    /// nothing.
    void stayBelow();
    /// What lies behind stays bright: the map behind a card.
    void lightenBgLayer();
    void setIsCloseInTouchOutView(bool closes) { closesOutside_ = closes; }
    /// Sends `EnterView`; for screens with an opening animation that the tutorial waits for.
    void onEnterViewFinsh() { tellEntered(); }
    /// The scope for the content's bindings and listeners. It ends when the screen is hidden; `scope()` ends
    /// with the scene.
    const Scope& contentScope() const { return contentScope_; }

    std::string usualViewId() const override;
    bool covers() const override { return isShown_ && !staysBelow_; }
    /// Whether a wish to show the screen has an effect. One that lies under another makes way for it.
    bool isReadyToShow();

private:
    void tapOutside();

    Scope contentScope_;
    Weak<Node> dimLayer_;
    bool isShown_ = false;
    bool closesOutside_ = true;
    bool staysBelow_ = false;
};

/// A mediator screen that the notification `Show` opens.
template <class Show>
class UiScreen : public UiBaseNode {
public:
    using ShownBy = Show;

    /// Shows the screen, or brings it to the top with the new options. Returns false, and does nothing, if it
    /// is there already.
    bool showUI(const Show& options) {
        if (!isReadyToShow()) return false;
        options_ = options;
        open();
        return true;
    }

protected:
    const Show& options() const { return options_; }

private:
    Show options_;
};
