#include "Classes/start/PreLogin.h"

#include "Classes/data/Lines.h"

#include <sstream>

std::optional<PreLogin> PreLogin::read(std::string_view answer) {
    std::istringstream lines{std::string(answer)};
    std::string line;
    // A line that is missing is empty, or the same as the last one when that has no end.
    const auto next = [&]() -> const std::string& { return std::getline(lines, line), line; };
    if (next() != "##preloginData") return {};
    PreLogin info;
    info.service = toNumber(next());
    info.event = toNumber(next());
    info.advertisements = next() == "1";
    info.wipesCache = next() == "1";
    for (std::string* text :
         {&info.gameServer, &info.chatServer, &info.notice, &info.contentServer, &info.linkPage})
        *text = next();
    return info;
}

std::string PreLogin::inWords(std::string_view player) const {
    std::ostringstream words;
    words << "prelogin:serviceType=" << service << "_eventState=" << event << "_isAddmob=" << advertisements
          << "_serverUrl=" << gameServer << "_chatServerUrl=" << chatServer << "_CDNUrl=" << contentServer
          << "_linkPage=" << linkPage;
    if (!player.empty()) words << "_name=" << player;
    return words.str();
}
