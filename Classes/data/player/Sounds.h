/*
 * Gives the paths of the sound files as constants, so that callers name a sound instead of
 * spelling its path. An effect goes to play(), which hands it on to StoreVal::playEffect(); the
 * main music is started by StoreVal::playBackgroundMusic(). The constants are inline, so many
 * source files can include them without clashing definitions.
 */
#pragma once

// Every sound of the game, by what it is for.

#include <string_view>

namespace sounds {

using File = const char*;

// Buttons, money and progress
inline constexpr File click = "Sound/ogg/Effect_common_click.ogg";
inline constexpr File confirm = "Sound/ogg/Effect_common_confirm.ogg";
inline constexpr File menuClick = "Sound/ogg/Effect_common_bigmenuclick.ogg";
// StoreVal::takeCash() plays this whenever the amount is negative.
inline constexpr File useCash = "Sound/ogg/Effect_morvin_use_cash.ogg";
inline constexpr File levelUp = "Sound/ogg/Effect_levelup.ogg";
inline constexpr File questComplete = "Sound/ogg/Effect_main_quest_complete.ogg";
// Three variants of one sound: a caller passes a single element, with an index from 0 to 2, and
// not the array.
inline constexpr File coins[] = {"Sound/ogg/Effect_morvin_get_coin01.ogg",
                                 "Sound/ogg/Effect_morvin_get_coin02.ogg",
                                 "Sound/ogg/Effect_morvin_get_coin03.ogg"};

// Shop and cards
inline constexpr File itemBuy = "Sound/ogg/Effect_shop_itembuy.ogg";
inline constexpr File cardMix = "Sound/ogg/Effect_shop_card_mix.ogg";
inline constexpr File normalCard = "Sound/ogg/Effect_shop_card_choicenormal.ogg";
inline constexpr File premiumCard = "Sound/ogg/Effect_shop_card_choicepremium.ogg";

// Cooking games
inline constexpr File readyStart = "Sound/ogg/Effect_vozazi_readystart.ogg";
inline constexpr File timeOver = "Sound/ogg/Effect_vozazi_timeover_result.ogg";
inline constexpr File customerGood = "Sound/ogg/Effect_vozazi_customer_good.ogg";
inline constexpr File customerBad = "Sound/ogg/Effect_vozazi_customer_bad.ogg";
// To be heard without a break this has to repeat. play() has no parameter for that, so it takes
// StoreVal::playEffect() with `loop` set.
inline constexpr File customerWalking = "Sound/ogg/Effect_vozazi_customer_walking(loop).ogg";
inline constexpr File juice = "Sound/ogg/Effect_vozazi_donut_juice.ogg";
inline constexpr File coffee = "Sound/ogg/Effect_vozazi_donut_coffee.ogg";
inline constexpr File gimbapRoll = "Sound/ogg/Effect_vozazi_gimbab_roll.ogg";
inline constexpr File sushi = "Sound/ogg/Effect_vozazi_sushi_sushi.ogg";
inline constexpr File toastEgg = "Sound/ogg/Effect_vozazi_toast_egg.ogg";
// Variants again, with an index from 0 to 2.
inline constexpr File customerVoices[] = {"Sound/ogg/Effect_vozazi_customer_voice1.ogg",
                                          "Sound/ogg/Effect_vozazi_customer_voice2.ogg",
                                          "Sound/ogg/Effect_vozazi_customer_voice3.ogg"};

// Sports
inline constexpr File golfShot = "Sound/ogg/Effect_morvin_golf_shot.ogg";
inline constexpr File golfPutting = "Sound/ogg/Effect_morvin_golf_putting.ogg";
inline constexpr File bowling = "Sound/ogg/Effect_morvin_bowling.ogg";
inline constexpr File bowlingGauge = "Sound/ogg/Effect_morvin_bowling_gauge.ogg";
inline constexpr File diving = "Sound/ogg/Effect_morvin_diving.ogg";

// Music
inline constexpr File mainMusic = "Sound/ogg/BG_main_morvin03.ogg";
inline constexpr File hurryMusic = "Sound/ogg/BG_vozazi_hurryup.ogg";
inline constexpr File resultMusic = "Sound/ogg/BG_vozazi_result.ogg";

// Takes one of the paths above and plays it once asked, through StoreVal::playEffect(). Code that
// only needs a sound can thus do with this header and leave StoreVal out.
void play(std::string_view effect);

} // namespace sounds
