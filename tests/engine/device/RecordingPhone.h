#pragma once

#include "engine/device/Phone.h"

#include <map>
#include <optional>
#include <string>
#include <vector>

/// A phone in the hands of a test: it answers what the test tells it and keeps what it was asked, in order.
/// What a real phone would report, the test reports with `raise` and `callBack`.
class RecordingPhone final : public Phone {
public:
    std::string kind = "windows";
    std::string named = "test phone";
    std::string id = "0123456789abcdef0123456789abcdef";
    std::string speaks = "en";
    std::string network = "wifi";
    std::map<std::string, Data> answers;  ///< results by the method's name; calls without one fail
    std::map<std::string, std::string> secrets;

    std::vector<PhoneCall> calls;
    std::vector<std::string> opened;  ///< addresses
    bool left = false;

    std::string system() const override { return kind; }
    std::string deviceName() const override { return named; }
    std::string deviceId() const override { return id; }
    std::string language() const override { return speaks; }
    void quit() override { left = true; }

    void keepSecret(const std::string& name, const std::string& secret) override { secrets[name] = secret; }
    std::optional<std::string> secret(const std::string& name) const override {
        const auto found = secrets.find(name);
        return found == secrets.end() ? std::nullopt : std::optional(found->second);
    }

    std::optional<Data> call(const PhoneCall& call) override {
        calls.push_back(call);
        const auto answer = answers.find(call.method);
        return answer == answers.end() ? std::nullopt : std::optional(answer->second);
    }

protected:
    std::string reachability() const override { return network; }
    void browse(const std::string& address) override { opened.push_back(address); }
};
