#pragma once

// The pictures that stand in for those made elsewhere. Lists tell which names exist and how large they are,
// and a plain labelled shape of that size is painted. A list has one entry a line:
//
//   "UI/Dialog/Confirm/Info_BG.png" 660x390 panel     a picture; the last word, the kind of shape, may go
//   "UI/**/Button_*_1.png" 180x90                     a pattern: * stays within a folder, ** does not
//   atlas "Avatar/top_atlas.plist"                    the frames that follow, indented, belong to this atlas
//     "top_001.png" 120x140
//
// A picture can have drawings instead of a shape, see Sketch.h. Empty lines and those that begin with # say
// nothing.

namespace desktop {

// Makes them the source of pictures of each engine that starts from now on.
void useStandInPictures();

} // namespace desktop
