#pragma once

// Drawings that the lists of stand-ins bring along, for pictures that a plain shape can't stand in for.
//
//   colors "cloth"                           a row for each, with its tones
//     blue #8fd0f5 #4f8fc4
//     pink #f8aec4 #b5526f
//   drawing "tee"                            lines of SVG; $1 and $2 are the tones of the picture's colour
//     <path d="M5 5 H40 V60 H5 Z" fill="$1" stroke="$2"/>
//   drawing "striped tee"
//     "tee"                                  all of another drawing
//     <path d="M5 20 H40" stroke="$2"/>
//
// An entry of a picture then names the drawings that it shows, one over the other:
//
//   "shirt_*.png" 60x70 "striped tee" at -5,0 scale 1.2 color "cloth" 1
//
// `at` is the place in the drawing of the picture's upper-left corner. The colours, which count from 0, go on
// with the numbers on both sides of the last "_" of the name: shirt_1.png has the one given here, shirt_2.png
// and shirt2_1.png the next.
//
// A picture that carries words ends with them and their size. They are bold, white with a dark rim, and made
// smaller until they fit; they stand in its middle, or `on` a place counted from its upper-left corner. With
// `cells`, each letter stands in an equal share of the width, as in a strip of digits.
//
//   "Font_Shop.png" 108x30 "nothing" says "Shop" 20
//   "Digits.png" 260x38 "nothing" says "0123456789" 34 cells

#include "engine/Geometry.h"
#include "engine/draw/StandInList.h"

#include <map>
#include <string>
#include <string_view>
#include <vector>

struct SDL_Surface;

namespace desktop {

struct Lettering {
    std::string text;
    float size = 0;
    std::optional<engine::Vec2> middle = {};
    bool cells = false;
};

struct Sketch {
    std::vector<std::string> drawings; // empty for a plain shape
    engine::Vec2 corner;
    float scale = 1;
    std::string colors; // the group of them
    int color = 0;
    Lettering lettering = {};
};

class Sketches {
public:
    // Takes the lines that begin a drawing or the colours, and those that belong to them.
    bool read(engine::ListLine& line);
    // What an entry says behind its size, if it names drawings.
    static std::optional<Sketch> readEntry(engine::ListLine& line);
    // From any thread. None when the drawings can't be read.
    SDL_Surface* paint(std::string_view picture, engine::Size size, const Sketch& sketch) const;

private:
    std::string svg(std::string_view picture, engine::Size size, const Sketch& sketch) const;
    void write(std::string& svg, std::string_view drawing, int depth) const;

    using Colors = std::vector<std::vector<std::string>>; // the tones of each

    std::map<std::string, std::vector<std::string>, std::less<>> drawings_; // their lines
    std::map<std::string, Colors, std::less<>> colors_;
    // What the next lines belong to
    std::vector<std::string>* drawing_ = nullptr;
    Colors* group_ = nullptr;
};

} // namespace desktop
