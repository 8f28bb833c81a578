#pragma once

#include "Classes/ui/widgets/Controls.h"
#include "engine/scene/Label.h"
#include "engine/scene/Layer.h"

#include <string>

// The box at the end of every failure. Nothing else goes on until the player has confirmed it; then the local
// cache is wiped, and most kinds start the game anew.
class DebugBox : public engine::Layer {
public:
    enum ErrorType {
        errorNotice, // without a title
        errorFile,
        errorNetwork,
        errorCabinet,
        errorChat,
        errorGoogleLogin,
        errorSession, // ends the program
        errorStart,   // a request of the start-up screen
        errorService,
        errorUpdate, // opens the store's page, and stays
        errorData,
        errorDownloaded, // ends the program
    };

    // The message is shown as it is. The caller adds the box over everything else.
    static DebugBox* create(int kind, const std::string& message);
    // Over the running scene. While one is open, a graver error takes its place, and any other only goes into
    // "error.txt".
    static void show(int kind, const std::string& message);
    // Whether one is over the running scene: popups and scenes below it leave the back key alone.
    static bool isOpen();
    // Whether confirming the open one ends the program.
    static bool endsGame();

    // From now on, the errors that the data rooms report are shown.
    static void handleErrors();

    DebugBox(int kind, const std::string& message);

    // --- For callers outside this project: the game itself uses none of these
    // Other texts on an open box. What confirming it does stays as it was.
    void debugBoxChange(int kind, const std::string& message);

protected:
    void onEnter() override;

private:
    void confirm();

    int kind_;
    engine::Label *title_, *message_, *caption_;
    Controls controls_;
};
