#pragma once

#include "base/Registry.h"
#include "base/TypeName.h"
#include "ui/screens/NotificationCenter.h"
#include "ui/screens/UiBaseNode.h"

#include <functional>
#include <memory>
#include <type_traits>

/// Shows, hides and redraws a screen as notifications ask. One that does more adds its own:
///
///     class MainUIMediator : public Mediator<MainUIView, REMOVE_MAINUIVIEW> {
///         void registerAllNotificationCode() override {
///             Mediator::registerAllNotificationCode();
///             whileShown<LORD_LEVEL_UP>([this](const auto&) { getView().onLordLevelUp(); });
///         }
///     };
///
/// A screen that only closes itself passes `void` for `Remove`.
template <class View, class Remove = void, class... Redraw>
class Mediator : public UiBaseMediator {
public:
    using ViewType = View;

    explicit Mediator(View& view) : view_(view) {}

    void registerAllNotificationCode() override {
        using Show = typename View::ShownBy;
        registerNotificationCode<Show>([this](const Show& options) { view_.showUI(options); });
        if constexpr (!std::is_void_v<Remove>)
            registerNotificationCode<Remove>([this](const Remove&) { view_.removeUI(); });
        (whileShown<Redraw>([this](const Redraw&) { view_.refershUI(); }), ...);
    }

protected:
    View& getView() const { return view_; }
    template <class Code, class Function>
    void registerNotificationCode(Function listener) {
        gNotificationCenter->addEventListener<Code>(view_.scope(), std::move(listener));
    }
    template <class Code, class Function>
    void whileShown(Function listener) {
        registerNotificationCode<Code>([this, listener = std::move(listener)](const Code& code) {
            if (view_.isShowUI()) listener(code);
        });
    }

private:
    View& view_;
};

struct ScreenKind {
    ScreenTable table;
    int row;
    std::unique_ptr<UiBaseNode> (*make)();
    std::unique_ptr<UiBaseMediator> (*mediate)(UiBaseNode& view);
    std::function<void()> showSample;  ///< for the test that shows all screens
};

/// Every mediator screen, by the name of its class.
using Screens = Registry<ScreenKind>;

/// Registers a mediator screen, in its own source file: the scene that has it, and `row`, its position in the
/// order in which that scene creates its screens.
template <class MediatorClass>
struct ScreenRow : Screens::Entry {
    using View = typename MediatorClass::ViewType;

    using Show = typename View::ShownBy;

    ScreenRow(ScreenTable table, int row, Show sample = {})
        : Entry(std::string(typeName<View>()), {table, row, make, mediate, [sample = std::move(sample)] {
                                                    gNotificationCenter->sendNotification(sample);
                                                }}) {}

private:
    static std::unique_ptr<UiBaseNode> make() { return std::make_unique<View>(); }
    static std::unique_ptr<UiBaseMediator> mediate(UiBaseNode& view) {
        return std::make_unique<MediatorClass>(static_cast<View&>(view));
    }
};
