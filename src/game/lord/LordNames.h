#pragma once

#include "base/Scope.h"

#include <functional>
#include <string>

/// Changes the lord's name and nickname. The server takes the card, or its price in diamonds.
class LordNames {
public:
    /// Gets "success", or the text key of a refusal, which has been shown already.
    using Answered = std::function<void(const std::string& msg)>;

    /// The new name is kept also when `owner` has ended before the answer. `guideId` is the tutorial's step.
    void changeName(const std::string& name, const std::string& guideId, const Scope& owner,
                    Answered answered);
    void changeNickName(const std::string& name, const Scope& owner, Answered answered);

    /// Diamonds for the cards that change the name and the nickname.
    static double getCNCost();
    static double getCN2Cost();

private:
    Scope scope_;
};
