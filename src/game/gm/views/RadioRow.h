#pragma once

#include "ui/widgets/QVButton.h"

#include <functional>
#include <vector>

/// Round buttons, of which the chosen one shows the pressed picture.
inline const ButtonImages RADIO_BUTTON_IMAGES{"RadioButtonOff.png", "RadioButtonOn.png",
                                              "RadioButtonOffDisabled.png"};

/// Fills a place with radio buttons over their names. `chosen` hears the number of a button, from 1, when
/// another one is taken; not the one that is selected at first.
void addRadioRow(Node& place, const std::vector<Words>& names, int selected, std::function<void(int)> chosen);
