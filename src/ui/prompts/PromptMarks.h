#pragma once

#include "core/Services.h"

#include <map>
#include <optional>
#include <string>

/// The questions that the player doesn't want to be asked again until the next login.
class PromptMarks {
public:
    void addPromtKey(const std::string& key) { marks_[key] = true; }
    void removePromtKey(const std::string& key) { marks_[key] = false; }
    /// Returns nullopt for a question that the player has not decided yet.
    std::optional<bool> getPromtKeyOnCash(const std::string& key) const {
        const auto found = marks_.find(key);
        return found != marks_.end() ? std::optional(found->second) : std::nullopt;
    }
    bool isDoNotPrompt(const std::string& key) const { return getPromtKeyOnCash(key).value_or(false); }

private:
    std::map<std::string, bool> marks_;
};

inline constexpr Service<PromptMarks> gPromptMarks;
