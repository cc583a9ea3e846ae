#pragma once

#include <string>
#include <string_view>
#include <utility>
#include <vector>

/// One reading of outside data: notes what is wrong, and where.
class Reading {
public:
    /// Whole numbers with a fraction are a slip in files of our own; servers reckon, and theirs are rounded.
    enum class Fractions { Refused, Rounded };
    explicit Reading(std::string place, Fractions fractions = Fractions::Refused)
        : place_(std::move(place)), fractions_(fractions) {}
    bool rounds() const { return fractions_ == Fractions::Rounded; }

    /// Notes "soldier, row S3, attack: not a number". Always false, so that a reader can end with it.
    bool problem(std::string_view what);
    /// An entry of a list without which the rest is as good. Always false, too.
    bool leaveOut(std::string_view why);
    /// Something is missing without which the whole is no good: called `lack`, or like the last problem.
    /// Always false, too.
    bool refuse(std::string_view lack);
    /// What was missing first.
    const std::string& refusal() const { return refusal_; }
    /// The present place is a field that nobody reads: a slip in files of our own, usual in answers of the
    /// server.
    void unknownField() { unknownFields_.push_back(path()); }

    bool isClean() const { return problems_.empty(); }
    const std::vector<std::string>& problems() const { return problems_; }
    const std::vector<std::string>& unknownFields() const { return unknownFields_; }
    const std::string& place() const { return place_; }
    void logProblems() const;
    void logUnknownFields() const;

    /// A further step of the place for as long as it lives.
    class Step {
    public:
        Step(Reading& reading, std::string_view name) : reading_(reading) { reading_.steps_.push_back(name); }
        ~Step() { reading_.steps_.pop_back(); }
        Step(const Step&) = delete;
        Step& operator=(const Step&) = delete;

    private:
        Reading& reading_;
    };

private:
    std::string path() const;
    std::string describe(std::string_view what) const;

    std::string place_;
    Fractions fractions_;
    std::vector<std::string_view> steps_;
    std::vector<std::string> problems_;
    std::vector<std::string> leftOut_;
    std::vector<std::string> unknownFields_;
    std::string refusal_;
};
