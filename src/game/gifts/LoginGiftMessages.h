#pragma once

/// Sets the red dots of the newcomers' login gifts from the days that can be claimed.
struct HandleNoobLoginGiftRedDot {};
