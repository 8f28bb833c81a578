#pragma once

// The usual buttons. Each is put on the node, and gives what its screen adds to its controls.

#include "Classes/ui/widgets/Controls.h"
#include "Classes/ui/widgets/Layout.h"
#include "Classes/ui/widgets/Style.h"

// The names of its pictures go on with "1.png", and with "2.png" while it is pressed. It needs no caption;
// one that is too long for it is made smaller.
Control captionedButton(engine::Node& on, const std::string& pictures, engine::Label* caption,
                        const engine::Placing& placing, std::function<void()> tapped = nullptr);
// At the corner of a panel. It darkens to this grey while it is pressed.
Control closingCross(engine::Node& on, const engine::Placing& placing, std::function<void()> tapped,
                     uint8_t grey = 200);
