#pragma once

#include "base/Data.h"
#include "base/Mailbox.h"
#include "base/Scope.h"
#include "base/Signal.h"

#include <functional>
#include <map>
#include <optional>
#include <string>
#include <vector>

/// A call into the phone's own code.
struct PhoneCall {
    std::string object;  ///< the class
    std::string method;
    std::vector<Data> arguments;  ///< on iOS one map, or none
    std::string signature;        ///< on Android: types of arguments and result, as "(ILjava/lang/String;)V"
};

/// The device that the game runs on. Store, sign-in, sharing, remote push, analytics and whatever else only a
/// phone has go through `call` out and `listen` in; a desktop answers none of it.
class Phone {
public:
    using Listener = std::function<void(const std::string& text)>;

    /// The two events of the app itself, for `listen`.
    static constexpr const char* toBackground = "APP_ENTER_BACKGROUND_EVENT";
    static constexpr const char* toForeground = "APP_ENTER_FOREGROUND_EVENT";
    /// Who hears them before all others.
    static constexpr int musicFirst = 2, timersNext = 1;

    virtual ~Phone() = default;

    virtual std::string system() const = 0;  ///< "android", "ios", or "windows" for every desktop
    virtual std::string deviceName() const = 0;
    virtual std::string deviceId() const = 0;  ///< never empty and never another: guest accounts hang on it
    virtual std::string language() const = 0;  ///< in two letters
    std::string networkKind();                 ///< "wifi", "3g", "wan" or "no"
    /// Three figures in KB for the developers' displays; zeros where nobody measures.
    void memoryFigures(const Scope& owner, std::function<void(int, int, int)> receive);

    /// Shows a page in the system's browser. Only http and https leave the game.
    void open(const std::string& address);
    virtual void quit() = 0;

    /// What must not lie in the local store: passwords and tokens.
    virtual void keepSecret(const std::string& name, const std::string& secret) = 0;
    virtual std::optional<std::string> secret(const std::string& name) const = 0;

    bool copyToClipboard(const std::string& text);
    void pushNotice(const std::string& json);  ///< a notice that the phone shows later, without the game
    void cancelNotice(const std::string& json);

    /// Empty when there is no such code or it failed; holds nothing when it has no result.
    virtual std::optional<Data> call(const PhoneCall& call) = 0;
    /// Functions travel as numbers: whoever gets this one may call the listener, also more than once.
    int handle(const Scope& owner, Listener listener);
    /// What the phone's code calls by name, with one text. Higher priorities hear it first.
    void listen(const Scope& owner, const std::string& name, Listener listener, int priority = 0);
    /// What the phone's code asks by name. The newest one answers.
    void answer(const Scope& owner, const std::string& name, std::function<std::string()> answer);

    // --- The phone's side, from any thread. The game hears it with the next frame.
    void raise(const std::string& name, const std::string& text = {});
    void callBack(int handle, const std::string& text);
    /// The answer comes on the game's thread, and is empty when nobody gives one.
    void ask(const std::string& name, Listener receive);

    /// Hands out what has come in since the last frame.
    void deliver() { arrivals_.deliver(); }

protected:
    virtual std::string reachability() const = 0;
    virtual void browse(const std::string& address) = 0;

private:
    std::map<std::string, Signal<const std::string&>> listeners_;
    std::map<std::string, Signal<std::string&>> answerers_;
    std::map<int, Signal<const std::string&>> handles_;
    int lastHandle_ = 0;
    Mailbox arrivals_;
};
