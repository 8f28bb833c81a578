/*
 * Builds the jointed body and brings it back to its rest pose. One table gives each limb its
 * picture, parent, depth and joints, and both the building and the reset read it. As limbs are
 * children of limbs, turning an upper arm carries the lower arm and all that hangs on it. Moods
 * cover the face for a while, and ending one shows the face again.
 */
#include "Classes/avatar/Person.h"

#include "Classes/data/design/Gender.h"
#include "engine/system/Device.h"
#include "engine/system/Log.h"

using namespace engine;

// --- The bare body

namespace {
struct Bone {
    std::string_view picture; // arms begin with the gender
    std::optional<Limb> parent;
    int z;
    Person::Joint man, woman;
    bool isArm = false;
};
} // namespace

// By Limb
static const Bone& boneOf(Limb limb) {
    static const Bone bones[limbCount] = {
        {"Body.png", {}, 1, {{0.5f, 0.5f}, {0, 40}}, {{0.5f, 0.5f}, {0, 40}}},
        {"Head.png", Limb::Body, 4, {{0.5f, 0.6f}, {25, 169}}, {{0.5f, 0.6f}, {25, 169}}},
        {"LeftArm_Upper.png",
         Limb::Body,
         -1,
         {{0.771f, 0.873f}, {11, 71}},
         {{0.771f, 0.873f}, {11, 71}},
         true},
        {"LeftArm_Lower.png",
         Limb::LeftUpperArm,
         2,
         {{0.833f, 0.926f}, {11.5f, 7}},
         {{0.833f, 0.926f}, {8, 7}},
         true},
        {"RightArm_Upper.png",
         Limb::Body,
         5,
         {{0.276f, 0.902f}, {42, 70}},
         {{0.276f, 0.902f}, {42, 69}},
         true},
        {"RightArm_Lower.png",
         Limb::RightUpperArm,
         6,
         {{0.208f, 0.892f}, {16, 7.5f}},
         {{0.208f, 0.892f}, {16, 8}},
         true},
        {"LeftLeg_Upper.png", Limb::Body, 1, {{0.481f, 0.883f}, {14, 12}}, {{0.481f, 0.883f}, {14, 12}}},
        {"LeftLeg_Lower.png",
         Limb::LeftUpperLeg,
         0,
         {{0.586f, 0.898f}, {12, 7}},
         {{0.586f, 0.898f}, {12, 7}}},
        {"RightLeg_Upper.png", Limb::Body, 1, {{0.426f, 0.85f}, {38, 12}}, {{0.426f, 0.85f}, {38, 12}}},
        {"RightLeg_Lower.png",
         Limb::RightUpperLeg,
         0,
         {{0.515f, 0.891f}, {16, 9}},
         {{0.515f, 0.891f}, {16, 9}}}};
    // The table must keep the order of `Limb`, as the enum value is the index.
    return bones[static_cast<int>(limb)];
}

const Person::Joint& Person::joint(Limb which, int gender) {
    const Bone& bone = boneOf(which);
    // Any gender but male gets the woman's joints.
    return gender == genderMale ? bone.man : bone.woman;
}

constexpr float headScale = 0.95f;

Person::Person(int itsGender) : gender(itsGender), rootNode_(make<Node>()) {
    // Gives each entry its kind before anything is worn, since a default one would hold none.
    for (const ClothingKind kind : clothingKinds) worn_[static_cast<int>(kind)].kind = kind;
    buildBody();
    setAvatar();
    add(rootNode_);
}

// Walks the limbs in enum order, which puts every parent before its children; a child is added to
// a sprite that must already exist.
void Person::buildBody() {
    for (int i = 0; i < limbCount; ++i) {
        const Limb which = static_cast<Limb>(i);
        const Bone& bone = boneOf(which);
        const std::string start = !bone.isArm ? "" : gender == genderMale ? "Male_" : "Female_";
        const bool drawn = !bone.isArm || hasGender();
        Sprite* sprite = drawn ? Sprite::frame(start + std::string(bone.picture)) : nullptr;
        // An empty sprite stands in for arms of a figure without gender and for missing pictures,
        // so every limb can be used without a null check.
        limbs_[i] = sprite ? sprite : make<Sprite>();
        (bone.parent ? limb(*bone.parent) : rootNode())->add(limbs_[i], bone.z);
        limbs_[i]->setAnchor(joint(which, gender).anchor);
        limbs_[i]->setPosition(joint(which, gender).place);
    }
    limb(Limb::Head)->setScale(headScale);
}

void Person::setAvatar() {
    rootNode_->setY(36);
    removeHat();
    static constexpr const char* moods[] = {"clap", "happy", "angry", "yes"};
    // A random one of the four, drawn anew at each call.
    status = moods[dice().below(4)];
}

// Resets anchor, position and turn from the table, since gestures may have changed any of them.
// Skin, clothes and the root node's place are left as they are.
void Person::initAvatar() {
    isBlinking_ = false;
    for (int i = 0; i < limbCount; ++i) {
        const Joint& rest = joint(static_cast<Limb>(i), gender);
        limbs_[i]->setAnchor(rest.anchor);
        limbs_[i]->setPosition(rest.place);
        limbs_[i]->setRotation(0);
    }
    limb(Limb::Head)->setScale(headScale);
    if (isCharacterSelect) log("캐릭터 선택창입니다.");
    if (face()) face()->rest();
    faceAction_end();
}

// Only makes the face visible and removes the mood; unlike `Face::rest` it leaves pictures and
// positions alone. It can be called when no mood shows.
void Person::faceAction_end() {
    isFaceBusy_ = false;
    if (Face* shown = face()) {
        shown->setVisible(true);
        if (shown->eyes()) shown->eyes()->setVisible(true);
        if (shown->mouth()) shown->mouth()->setVisible(true);
    }
    if (Node* mood = limb(Limb::Head)->child(moodTag)) mood->remove();
}

Node* Person::actionHolder(int number) {
    // Numbers outside 1 to 7 throw `std::out_of_range`, 0 included, as -1 turns into a huge index.
    auto& holder = actionHolders_.at(number - 1);
    // Made on first use and kept, so the same number gives the same node from then on.
    if (!holder) {
        holder = make<Node>();
        add(holder);
    }
    return holder;
}
