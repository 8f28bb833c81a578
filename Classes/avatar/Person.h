#pragma once

// The jointed figure that stands for every human of the game.

#include "Classes/avatar/Clothes.h"
#include "Classes/avatar/Look.h"
#include "Classes/data/design/Gender.h"

// A bare body of limbs, the clothes that hang on them, and the gestures that move them. A figure of no gender
// has no arms and shows no clothes.
class Person : public engine::Node {
public:
    explicit Person(int gender);

    const int gender; // 1 male, 2 female

    // --- Who it is and what it does. Floors and gestures share the status; it is compared as a whole.
    std::string status; // "sit", "getTip", "waiting", "angryaction", "consumer" and others
    std::string cardUuid;
    int skill1 = 0;                 // of a regular guest
    bool isCharacterSelect = false; // shown where the player's figure is chosen for the first time

    // --- Body
    // Carries all of it. Its x-scale, below 0, makes the figure face the other way.
    engine::Node* rootNode() const { return rootNode_; }
    engine::Sprite* limb(Limb which) const { return limbs_[static_cast<int>(which)]; }
    // Where a limb hangs and what it turns about.
    struct Joint {
        engine::Vec2 anchor, place;
    };
    static const Joint& joint(Limb which, int gender);
    // A new look begins with a mood and without a hat.
    void setAvatar();
    // Every limb back to where it belongs, with a fresh face. What runs goes on; see `setStopAnim`.
    void initAvatar();
    static constexpr int moodTag = 5000; // of what shows a mood on the head
    // An empty node, 1 to 7, on which callers run timed steps, so that each can be stopped alone.
    engine::Node* actionHolder(int number);

    // --- Clothes
    // All of a look, with what it adds to the game, the hat of a set included.
    void createAvatar(const Look& look);
    Look look() const;
    // One item that is sold. An id that nobody knows leaves its place bare, no hair id keeps the old hair,
    // and a face that is not there the old face. A set brings its top, bottoms, shoes and hat.
    void wear(ClothingKind kind, std::string_view id);
    // Straight from `makeClothes`.
    void wear(Clothes clothes);
    const Clothes& worn(ClothingKind kind) const { return worn_[static_cast<int>(kind)]; }
    // The piece on one limb; none where nothing is worn.
    engine::Node* piece(ClothingKind kind, Limb on) const { return worn(kind).on(on); }
    // Hangs another picture there in its stead, as a seated figure needs it; the item stays the worn one.
    void replacePiece(ClothingKind kind, Limb on, engine::Sprite* picture, engine::Vec2 place);
    // Takes the pieces off; the item stays known, so that it can be worn again.
    void takeOff(ClothingKind kind);
    Hair* frontHair() const;
    Hair* backHair() const;
    Face* face() const;
    engine::Sprite* hat() const { return hat_; }
    void wearHat(std::string_view setId);
    void removeHat();

    // A number above 100 is the player's own skin; one that is no colour changes nothing.
    void changedSkinColor(int color);
    void changedHairColor(int color);
    int skinColor() const { return skinColor_; }
    int hairColor() const { return hairColor_; }

    // What the whole look added to attraction and purchasing power when it was put on.
    int pulling = 0, spending = 0;
    std::string setId; // of the set that it wore then, or empty

    // --- Resets and moods
    void setStopAnim();     // everything, into the rest pose
    void setStopwalkAnim(); // but for the figure's own way
    void setsitStopAnim();  // of a seated figure, with what it holds
    void setWinkFace();
    void faceAction(int code); // 1 to 8; ends the mood that shows instead
    void faceAction_end();
    void positiveFaceAction();
    void negativeFaceAction();
    void negativeFaceAction2();
    void setHappyFace() {}
    void setAngryFace() {}
    void removeSelf() { remove(); }

    // --- Walking
    void setWalkAction(float seconds); // of one swing of the legs
    void setMoveAction(int stepsRight, int stepsLeft);
    void startWalkAnim(int lane, int row, bool fromRight);
    void startWalkAnim_2(int lane, int row, bool fromRight);

    // --- Sitting
    void setSitAction();
    void sitsetting();
    void person_random_sitAction();
    void sitAction5();
    void sitAction6();
    void sitAction7();
    void sitAction8();
    void sitAction9();
    void sitAction10();
    void sitAction11();
    void sitAction12();
    void sitAction13();
    void sitAction14();
    void sitAction15();

    // --- Ordering, talking, standing about
    void orderAction1();
    void orderAction2();
    void orderAction3();
    void orderAction4();
    void orderAction5();
    void orderAction6();
    void returnAction1();
    void returnAction2();
    void returnAction3();
    void minigameTalk1Action();
    void minigameTalk2Action();
    void minigameScratchAction();
    void minigameMumbleAction();
    void setClapAction();
    void setHappyAction();
    void setYesAction();
    void set_patron_action();
    void createAction1(); // 1 to 4: for a new gender, hair, face and outfit
    void createAction2();
    void createAction3();
    void createAction4();

    // --- Sports
    int setGolfAction2();
    void readyToBowling();
    void setBowlingAction();
    void playCatchBallAlone();
    void setCatchBallAlone();
    void setCatchBallAction1();
    void setCatchBallAction2();

    // --- The pool
    void takeOffClothes();
    void restoreAvatar();
    void setOpacity2();
    void setSwimmingAction();
    void swimming_right();
    void setSwimStartJumpAction1();
    void setSwimStartAction();
    void setDivingAction1();
    void setEndingAction1();

    // --- For callers outside this project: the game itself uses none of these
    void setBruiseFace() {}
    void setSmileFace() {}
    static void removeTargetSelf(engine::Node& node) { node.remove(); }
    static void flipNameLabel(engine::Node& label) { label.setScaleX(-label.scaleX()); }
    void re_walk();
    void re_sit();
    void orderAction_employee();
    void minigameFunnyAction();
    void setAngryAction();
    void setStandAction();
    void battingReadyAction();
    void battingAction();
    void actionDone(engine::Node&) {}
    int setGolfAction1(); // the speed, by which the ball flies
    void playCatchBall();
    void playCatchBall2();
    void playCatchBall3();
    void swimming_left();
    void startSwimmingAction();
    void setSwimmingAction1();
    void setSwimmingAction2();
    void setSwimmingAction3();
    void setEndingAction2();
    void setJumpAction1();

private:
    bool hasGender() const { return gender == genderMale || gender == genderFemale; }
    void buildBody();
    void rest(); // after all that the limbs did

    engine::Ref<engine::Node> rootNode_;
    std::array<engine::Ref<engine::Sprite>, limbCount> limbs_;
    std::array<engine::Ref<engine::Node>, 7> actionHolders_;

    std::array<Clothes, 6> worn_; // by ClothingKind
    engine::Ref<engine::Sprite> hat_;
    int skinColor_ = 0, hairColor_ = 0;

    // Of the gestures
    bool isBlinking_ = false;
    bool isFaceBusy_ = false; // a mood shows
    float swing_ = 1;         // seconds of one when it walked last
};
