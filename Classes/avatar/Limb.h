#pragma once

// The parts of a bare figure. Upper arms, upper legs and the head hang on the body, lower ones on the upper
// ones.
enum class Limb {
    Body,
    Head,
    LeftUpperArm,
    LeftLowerArm,
    RightUpperArm,
    RightLowerArm,
    LeftUpperLeg,
    LeftLowerLeg,
    RightUpperLeg,
    RightLowerLeg,
};
constexpr int limbCount = 10;
