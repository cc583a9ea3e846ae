#pragma once

#include "engine/device/Phone.h"

#include <map>
#include <optional>
#include <string>

class LocalStore;

/// A computer in the place of the phone: it has a browser, a name and a language, and nothing behind `call`.
class DesktopPhone : public Phone {
public:
    explicit DesktopPhone(LocalStore& store) : store_(store) {}

    std::string system() const override { return "windows"; }
    std::string deviceName() const override;
    std::string deviceId() const override;
    std::string language() const override;
    void quit() override;

    /// For this run only.
    void keepSecret(const std::string& name, const std::string& secret) override { secrets_[name] = secret; }
    std::optional<std::string> secret(const std::string& name) const override;

    std::optional<Data> call(const PhoneCall& call) override;

protected:
    std::string reachability() const override { return "wifi"; }
    void browse(const std::string& address) override;

private:
    LocalStore& store_;
    std::map<std::string, std::string> secrets_;
};
