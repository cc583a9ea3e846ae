#pragma once

/// The choice of the wounded who are to be cured.
struct Hospital {};
