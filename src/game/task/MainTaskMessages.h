#pragma once

/// The present main task is complete, and its reward has not been taken.
struct IsMainTaskRewardWaiting {
    using Answer = bool;
};
