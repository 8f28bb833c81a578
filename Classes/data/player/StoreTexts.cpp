// What the player reads, and in which language.

#include "Classes/StoreVal.h"
#include "Classes/data/Lines.h"
#include "Classes/data/cache/Cabinet.h"
#include "engine/scene/Sprite.h"
#include "engine/system/Files.h"
#include "engine/system/Log.h"

using namespace engine;

static const std::string* find(const auto& texts, std::string_view key) {
    const auto found = texts.find(key);
    return found == texts.end() ? nullptr : &found->second;
}

static bool isOneOf(std::string_view text, std::initializer_list<std::string_view> all) {
    return std::find(all.begin(), all.end(), text) != all.end();
}

// What may have to be said before the server has sent any text.
static constexpr struct {
    std::string_view tag;
    const char *korean, *english;
} builtIn[] = {
    {"general_confirm", "확인", "Confirm"},
    {"general_cancel", "취소", "Cancel"},
    {"general_game_exit", "게임 종료", "Leave Game"},
    {"general_exit_notice", "게임을 끝낼까요?", "Do you want to quit?"},
    {"debugbox_error1", "서버에 연결 할 수 없습니다.", "network error."},
};

void StoreVal::clear_UIText() {
    uiTexts_.clear();
    cardNicks_.clear();
}

std::string StoreVal::getUITextByTag(std::string_view tag) const {
    if (const std::string* text = find(uiTexts_, tag)) return checkNextLine(*text);
    log("No Match TEXT... Check Please :  %s", std::string(tag).c_str());
    // Their answer may have been cut short: without cached texts the next start asks again.
    if (!uiTexts_.empty() && Cabinet::shared()->check_Cabinet("ui_text_key_"))
        Cabinet::shared()->delete_Cabinet("ui_text_key_");
    for (const auto& text : builtIn)
        if (text.tag == tag) return device_language == "kr" ? text.korean : text.english;
    return "No Match TEXT";
}

std::string StoreVal::getCardNickById(std::string_view id) const {
    const std::string* name = find(cardNicks_, id);
    return name ? *name : "No Name";
}

std::string StoreVal::checkNextLine(std::string_view text) { return filterUIText(text, "^n^", "\n"); }

std::string StoreVal::filterUIText(std::string_view text, std::string_view marker, std::string_view value) {
    std::string result(text);
    if (marker.empty()) return result;
    // The search goes on behind the value: a player's name may hold a marker.
    for (size_t at = 0; (at = result.find(marker, at)) != result.npos; at += value.size())
        result.replace(at, marker.size(), value);
    return result;
}

void StoreVal::setDeviceLanguage(std::string language) {
    device_language = isOneOf(language, {"en", "kr", "cn", "jp"}) ? std::move(language) : "en";
    const bool latinOrKorean = isOneOf(device_language, {"en", "kr"});
    selected_font_A = latinOrKorean ? "Fonts/GodoM.otf" : "Fonts/NotoSansCJKkr-Medium.otf";
    selected_font_B = latinOrKorean ? "Fonts/GodoB.otf" : "Fonts/NotoSansCJKkr-Bold.otf";
}

void StoreVal::setServerLanguage(std::string language) {
    server_language = isOneOf(language, {"en", "kr", "cn"}) ? std::move(language) : "en";
}

// Three lines: the country, the language of the device and that of the server.
static std::string languageFile() {
    log("%s", files().writable().c_str());
    return files().writable() + "language.dat";
}

void StoreVal::setFileLanguage(std::string country, std::string device, std::string server) {
    if (!country.empty()) country_code = std::move(country);
    if (!device.empty()) setDeviceLanguage(std::move(device));
    if (!server.empty()) setServerLanguage(std::move(server));
    const std::string file = languageFile();
    if (!files().write(file, LineWriter().add(country_code).add(device_language).add(server_language).take()))
        log("debug can not create file %s", file.c_str());
}

bool StoreVal::getFileLanguage() {
    const auto text = files().read(languageFile());
    if (!text) return false;
    auto lines = splitLines(*text);
    lines.resize(3);
    country_code = lines[0].substr(0, 2);
    setDeviceLanguage(std::string(lines[1].substr(0, 2)));
    setServerLanguage(std::string(lines[2].substr(0, 2)));
    return true;
}

// Scene files are found without the ending of their names.
std::string StoreVal::getSceneFileLanguage(std::string name) const {
    if (device_language != "kr") name += "_EN";
    log("%s", name.c_str());
    return name;
}

std::string StoreVal::getSpritelanguage(std::string name) const {
    name += device_language == "kr" ? ".png" : "_EN.png";
    log("%s", name.c_str());
    return name;
}

static NineSlice* panel(std::string_view file, Size size, Vec2 corner, Size corners) {
    const Frame picture = pictures().file(file);
    if (!picture) return nullptr;
    const auto [w, h] = picture.size();
    auto* panel = make<NineSlice>(picture, Rect{corner.x, corner.y, w - corners.w, h - corners.h});
    panel->setSize(size);
    return panel;
}

NineSlice* StoreVal::make_UIMain(Size size) {
    return panel("UI/Dialog/9Sprite/9Sprite_main.png", size, {40, 70}, {80, 110});
}

NineSlice* StoreVal::make_UIFont(Size size) {
    return panel("UI/Dialog/9Sprite/9Sprite_font.png", size, {10, 10}, {20, 20});
}
