#pragma once

#include <memory>
#include <stdexcept>
#include <string>
#include <typeinfo>
#include <unordered_map>
#include <utility>
#include <vector>

/// Owns the single-instance objects, and destroys them in the reverse order of their creation.
///
/// The running `Game` is one set of services; the `Session` of a login is another, created later and searched
/// first. `Service<T>` accessors such as `gEvent` look in the sets that exist at the moment.
class Services {
public:
    Services();
    ~Services();
    Services(const Services&) = delete;
    Services& operator=(const Services&) = delete;

    /// Creates the service, then calls its `init()` if it has one; by then `find` already returns it.
    template <class T, class... Arguments>
    T& make(Arguments&&... arguments) {
        auto owned = std::make_shared<T>(std::forward<Arguments>(arguments)...);
        T& made = *owned;
        add(&key<T>, std::move(owned));
        if constexpr (requires { made.init(); }) made.init();
        return made;
    }

    /// Returns null if no such service exists.
    template <class T>
    static T* find() {
        return static_cast<T*>(find(&key<T>));
    }

private:
    using Key = const char*;
    template <class T>
    static constexpr char key = 0;

    void add(Key key, std::shared_ptr<void> service);
    static void* find(Key key);

    Services* outer_;
    std::vector<std::pair<Key, std::shared_ptr<void>>> inOrder_;
    std::unordered_map<Key, void*> byKey_;
};

/// The global accessor of a service: `inline constexpr Service<GlobalEvent> gEvent;` beside the class.
template <class T>
struct Service {
    T* get() const { return Services::find<T>(); }
    explicit operator bool() const { return get() != nullptr; }
    T& operator*() const {
        if (T* service = get()) return *service;
        throw std::logic_error(std::string("no such service stands now: ") + typeid(T).name());
    }
    T* operator->() const { return &**this; }
};
