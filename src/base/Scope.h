#pragma once

#include <memory>

/// Whoever wants to be called back later hands over its scope. When the scope ends, the calls promised to
/// it fall silent: nobody has to unsubscribe, and nothing reaches an object that is gone.
class Scope {
public:
    /// What the calling side keeps: cheap to copy, true while the owner of the scope is there.
    class Watch {
    public:
        Watch() = default;
        explicit operator bool() const { return !life_.expired(); }

    private:
        friend class Scope;
        explicit Watch(std::weak_ptr<char> life) : life_(std::move(life)) {}
        std::weak_ptr<char> life_;
    };

    Scope() : life_(std::make_shared<char>()) {}
    Scope(const Scope&) = delete;
    Scope& operator=(const Scope&) = delete;

    Watch watch() const { return Watch(life_); }

    /// Ends every call promised so far. The scope can be handed out again at once.
    void end() { life_ = std::make_shared<char>(); }

private:
    std::shared_ptr<char> life_;
};

/// A handle on an object that somebody else owns and may remove: empty from then on.
/// The object shows its life by a member `scope()`.
template <class T>
class Weak {
public:
    Weak() = default;
    Weak(T& object) : object_(&object), watch_(object.scope().watch()) {}
    Weak(T* object) {
        if (object) *this = Weak(*object);
    }

    T* get() const { return watch_ ? object_ : nullptr; }
    T* operator->() const { return get(); }
    explicit operator bool() const { return get() != nullptr; }

private:
    T* object_ = nullptr;
    Scope::Watch watch_;
};
