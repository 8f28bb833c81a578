/*
 * Runs the desktop program with the gallery's scene instead of the game's own. Server, language
 * and error handling are set first, since restartGame() already builds the scene.
 */
#include "Classes/StoreVal.h"
#include "Classes/ui/Restart.h"
#include "Classes/ui/widgets/DebugBox.h"
#include "desktop/Run.h"
#include "desktop/gallery/Gallery.h"

int main(int count, char** words) {
    return desktop::run({words + 1, words + count}, [](auto& program, auto& options) {
        StoreVal::shared()->server_url = program.servers().address(server::Kind::Game);
        StoreVal::shared()->setDeviceLanguage(options.country);
        DebugBox::handleErrors();
        restartWith(gallery::scene);
        restartGame();
    });
}
