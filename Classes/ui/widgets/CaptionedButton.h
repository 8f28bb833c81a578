#pragma once

#include "Classes/ui/widgets/Controls.h"

// Puts a button on the node, and gives what its screen adds to its controls. The names of its pictures go on
// with "1.png", and with "2.png" while it is pressed. A caption that is too long for it is made smaller.
Control captionedButton(engine::Node& on, const std::string& pictures, engine::Node* caption,
                        const engine::Placing& placing, std::function<void()> tapped);
