#pragma once

#include "base/Data.h"
#include "base/Registry.h"
#include "base/TypeName.h"
#include "core/Services.h"
#include "core/messages/Done.h"

#include <concepts>
#include <cstdint>
#include <map>
#include <vector>

/// Any event, for listeners that know it by its text name only, as config tables do.
class PlotEvent {
public:
    template <class Event>
    explicit PlotEvent(const Event& event)
        : name_(typeName<Event>()), event_(&event), fields_(fieldsOfAny<Event>) {}

    std::string_view name() const { return name_; }
    /// A field of the event in the form that tables compare: views and tasks appear as their ids.
    Data field(std::string_view name) const { return fields_(event_)[name]; }
    template <class Event>
    const Event& as() const {
        return *static_cast<const Event*>(event_);
    }

    /// Makes events known by their text names, in the source file beside their header:
    /// `const PlotEvent::Names<EnterView, ExitView> names;`
    struct Known {};
    template <class Event>
    struct Name : Registry<Known>::Entry {
        Name() : Entry(std::string(typeName<Event>()), {}) {}
    };
    template <class... Events>
    struct Names : Name<Events>... {};

private:
    template <class Event>
    static Data fieldsOfAny(const void* event) {
        if constexpr (requires(const Event& e) { e.fields(); })
            return static_cast<const Event*>(event)->fields();
        else
            return {};
    }

    std::string_view name_;
    const void* event_;
    Data (*fields_)(const void* event);
};

/// What a listener may return: whether it wants to hear the event again.
enum class Listening { GoesOn, Ends };

/// The game-wide event bus, between parts that do not know each other. A sender may wait for listeners that
/// need time: they keep the `Done` that they get.
///
///     gEvent->addTaskListener<EnterCity>(scope(), [this](const EnterCity& city) { … });
///     gEvent->addTaskListener<BattleEnd>(scope(), [this](const BattleEnd& end, Done done) { … });
///     gEvent->addTaskListener<EnterScene>(scope(), [](const EnterScene&) { …; return Listening::Ends; });
///     gEvent->dispatchTaskEvent(BattleEnd{.result = 1}, {scope(), [this] { showResult(); }});
///
/// Listeners are called in the order of adding. One that fails is logged and counts as not waiting.
class GlobalEvent {
public:
    using ListenerId = std::uint64_t;
    using Listener = std::function<void(const PlotEvent& event, Done done)>;

    template <class Event, class Function>
    ListenerId addTaskListener(const Scope& owner, Function listener) {
        return add(owner, typeName<Event>(),
                   [listener = std::move(listener)](const PlotEvent& event, Done done) mutable {
                       return heardBy([&] {
                           if constexpr (std::invocable<Function&, const Event&, Done>)
                               return listener(event.as<Event>(), std::move(done));
                           else
                               return listener(event.as<Event>());
                       });
                   });
    }
    /// Listens to an event that a table names by text. An unknown name logs an error and returns 0.
    ListenerId addTaskListener(const Scope& owner, std::string_view name, Listener listener);
    void removeTaskListener(ListenerId id);

    /// Sends the event. `completion` is done when every listener that kept its `Done` has used it; at once if
    /// none did.
    template <class Event>
    void dispatchTaskEvent(const Event& event, Done completion = {}) {
        dispatch(PlotEvent(event), std::move(completion));
    }

    template <class Event>
    bool hasEvent() const {
        return countOf(typeName<Event>()) > 0;
    }
    /// Logs the listeners of each event.
    void getEventInfo() const;

private:
    using Hear = std::function<Listening(const PlotEvent& event, Done done)>;
    struct Entry {
        ListenerId id;
        Scope::Watch owner;
        Hear hear;
    };
    using Entries = std::vector<std::shared_ptr<Entry>>;

    template <class Call>
    static Listening heardBy(Call call) {
        if constexpr (std::same_as<decltype(call()), Listening>)
            return call();
        else
            return call(), Listening::GoesOn;
    }
    ListenerId add(const Scope& owner, std::string_view name, Hear hear);
    void dispatch(const PlotEvent& event, Done completion);
    std::size_t countOf(std::string_view name) const;

    std::map<std::string, Entries, std::less<>> listeners_;
    ListenerId lastId_ = 0;
};

inline constexpr Service<GlobalEvent> gEvent;
