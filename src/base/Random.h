#pragma once

#include <cstdint>
#include <utility>

/// Random numbers from a whole-number seed: the same on every machine, and good from neighbouring seeds too.
/// The battle and what is only for show never share one.
class Random {
public:
    explicit Random(std::uint64_t seed) : state_(seed) {}

    /// From 1 to `most`.
    int upTo(int most) {
        return most < 1 ? 1 : 1 + static_cast<int>((next() >> 32) * static_cast<std::uint64_t>(most) >> 32);
    }
    int between(int least, int most) { return least - 1 + upTo(most - least + 1); }
    /// From 0 to just below 1.
    double share() { return static_cast<double>(next() >> 11) / 9007199254740992.0; }

    template <class List>
    void shuffle(List& list) {
        for (std::size_t left = list.size(); left > 1; --left)
            std::swap(list[left - 1], list[static_cast<std::size_t>(upTo(static_cast<int>(left))) - 1]);
    }

private:
    std::uint64_t next() {  // SplitMix64
        std::uint64_t x = state_ += 0x9E3779B97F4A7C15;
        x = (x ^ x >> 30) * 0xBF58476D1CE4E5B9;
        x = (x ^ x >> 27) * 0x94D049BB133111EB;
        return x ^ x >> 31;
    }

    std::uint64_t state_;
};
