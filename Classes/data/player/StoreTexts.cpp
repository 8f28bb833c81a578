// What the player reads, and in which language.

#include "Classes/StoreVal.h"
#include "Classes/data/Lines.h"
#include "Classes/data/cache/Cabinet.h"
#include "engine/scene/Sprite.h"
#include "engine/system/Files.h"
#include "engine/system/Log.h"

using namespace engine;

// Gives a pointer into the table, so that a missing key, nullptr, differs from an entry whose text
// is empty. Clearing the table ends its use.
static const std::string* find(const auto& texts, std::string_view key) {
    const auto found = texts.find(key);
    return found == texts.end() ? nullptr : &found->second;
}

static bool isOneOf(std::string_view text, std::initializer_list<std::string_view> all) {
    return std::find(all.begin(), all.end(), text) != all.end();
}

// What may have to be said before the server has sent any text, and what its texts needn't know.
// clang-format off
static constexpr struct {
    // The rows are searched from the top, so the first of two rows with the same tag would win.
    // ^n^ becomes a line break on the way out; @@@ stays for the caller to fill.
    std::string_view tag;
    const char *korean, *english;
} builtIn[] = {
    {"general_confirm", "확인", "Confirm"},
    {"general_cancel", "취소", "Cancel"},
    {"general_game_exit", "게임 종료", "Leave Game"},
    {"general_exit_notice", "게임을 끝낼까요?", "Do you want to quit?"},
    {"debugbox_error1", "서버에 연결 할 수 없습니다.", "network error."},
    {"building_vacant", "빈 층 있음", "Still Empty"},
    {"card_remove", "카드 비우기", "Remove Card"},
    {"event_wreath_info4", "지금은 화환 재료가 나오지 않아요.", "There are no wreath materials to collect just now."},
    {"display_sold_out", "판매 완료", "Sold Out"},
    {"display_card", "적용 카드", "Seller"},
    {"display_card_name", "이름", "Name"},
    {"ingredient_notice_collect", "먼저 도착한 재료를 받아 주세요.", "Collect the delivery first."},
    {"friend_enter_name", "이름을 입력해 주세요.", "Enter a name."},
    {"mail_notice4", "한 번에 받을 선물이 없어요.", "Nothing to collect at once."},
    {"mail_again", "받지 못한 선물을 다시 보내 드려요.", "This gift got stuck. Here it is again."},
    {"purchase_refund", "사지 못한 아이템이라 값을 돌려드려요.", "This purchase failed, so here's your money back."},
    {"gamestart_accum_cnt", "회", ""},
    {"general_receive_mail", "우편함으로 받기", "To My Mailbox"},
    {"general_machine_max_3", "한 층에 놓을 수^n^있는 최대 개수예요.", "That's the limit^n^for one floor."},
    {"quest_extra_reward", "추가 보상", "Bonus"},
    {"quest_toast_detail", "타이쿤 방법", "How to Cook"},
    {"quest_toast_ethan0", "게임의 방법은 간단해._손님이 주문한 토스트 만들어 드리면 돼._단, 계란은 기본 속재료로 반드시 들어가야 해.", "It's simple:_make the toast that the guest has ordered._But every toast needs an egg."},
    {"quest_toast_ethan1", "주문하신 손님의 순서를 바꿀 수도 있어._다만... 주문과 맞지 않으면 손님이 화를 내고 돈도 안 내고 가시니까 조심해.", "You may serve the guests in any order._But take care: a guest who gets the wrong toast_leaves without paying."},
    {"quest_toast_ethan2", "첫 번째 손님부터 시작해 볼까?", "Shall we begin with the first guest?"},
    {"weekly_info_overall", "전체 랭킹", "Overall Ranking"},
    {"profile_empty", "내용을 적어 주세요.", "Please write something."},
    {"inventory_notice2", "이 층에 놓을 '@@@' 아이템이 보관함에 없어요.", "No '@@@' in storage for this floor."},
    {"inventory_install_stand", "조리대는 빈 진열대 위에 놓아요.^n^진열대를 먼저 놓아 주세요.", "A stand needs an empty display.^n^Put a display down first."},
    {"inventory_install_covering", "이미 이 층 전체에 쓰고 있어요.", "This is already everywhere on this floor."},
    {"inventory_none_left", "보관함에 남은 것이 없어요.", "There are none left in storage."},
    {"monthly_package_due", "구매한 월간 패키지를 준비하고 있어요.^n^조금만 기다려 주세요.", "The package you bought is on its way.^n^It starts with one of the next sign-ins."},
    {"start_refused_id", "@@@: 사용할 수 없는 닉네임이에요.", "@@@: this nickname can't be used."},
};
// clang-format on

void StoreVal::clear_UIText() {
    uiTexts_.clear();
    cardNicks_.clear();
}

// What the server sent comes first and so can replace a built-in text of the same tag. The
// built-in rows know two languages: "kr" reads the Korean, while "en", "cn" and "jp" read the
// English.
std::string StoreVal::getUITextByTag(std::string_view tag) const {
    if (const std::string* text = find(uiTexts_, tag)) return checkNextLine(*text);
    for (const auto& text : builtIn)
        if (text.tag == tag) return checkNextLine(device_language == "kr" ? text.korean : text.english);
    log("No Match TEXT... Check Please :  %s", std::string(tag).c_str());
    // Their answer may have been cut short: without cached texts the next start asks again.
    if (!uiTexts_.empty() && Cabinet::shared()->check_Cabinet("ui_text_key_"))
        Cabinet::shared()->delete_Cabinet("ui_text_key_");
    return "No Match TEXT";
}

std::string StoreVal::getCardNickById(std::string_view id) const {
    const std::string* name = find(cardNicks_, id);
    return name ? *name : "No Name";
}

std::string StoreVal::checkNextLine(std::string_view text) { return filterUIText(text, "^n^", "\n"); }

// Puts the value in for each marker of the given text. With "@@@ @@@", the marker "@@@" and the
// value "a@@@", the first hit gives "a@@@ @@@" and moves the search to 4; the second, at 5, gives
// "a@@@ a@@@" and moves it to 9, the end.
std::string StoreVal::filterUIText(std::string_view text, std::string_view marker, std::string_view value) {
    std::string result(text);
    // An empty marker is found at every position, even at the end, so the loop below would not
    // stop.
    if (marker.empty()) return result;
    // The search goes on behind the value: a player's name may hold a marker.
    for (size_t at = 0; (at = result.find(marker, at)) != result.npos; at += value.size())
        result.replace(at, marker.size(), value);
    return result;
}

// The fonts follow from the language, so device_language has to be set through here to keep the
// three in step. "jp" takes the Noto fonts; an unknown "fr" turns into "en" and takes the Godo
// fonts.
void StoreVal::setDeviceLanguage(std::string language) {
    device_language = isOneOf(language, {"en", "kr", "cn", "jp"}) ? std::move(language) : "en";
    const bool latinOrKorean = isOneOf(device_language, {"en", "kr"});
    selected_font_A = latinOrKorean ? "Fonts/GodoM.otf" : "Fonts/NotoSansCJKkr-Medium.otf";
    selected_font_B = latinOrKorean ? "Fonts/GodoB.otf" : "Fonts/NotoSansCJKkr-Bold.otf";
}

// The list lacks "jp", so "jp" for both leaves the device at "jp" and the server at "en".
void StoreVal::setServerLanguage(std::string language) {
    server_language = isOneOf(language, {"en", "kr", "cn"}) ? std::move(language) : "en";
}

// Three lines: the country, the language of the device and that of the server.
static std::string languageFile() {
    log("%s", files().writable().c_str());
    return files().writable() + "language.dat";
}

// An empty argument keeps the present value. The file is written from the members, after the
// setters have replaced unknown languages: ("", "jp", "jp") stores the present country, "jp" and
// "en". If writing fails, the new values still hold for this run.
void StoreVal::setFileLanguage(std::string country, std::string device, std::string server) {
    if (!country.empty()) country_code = std::move(country);
    if (!device.empty()) setDeviceLanguage(std::move(device));
    if (!server.empty()) setServerLanguage(std::move(server));
    const std::string file = languageFile();
    if (!files().write(file, LineWriter().add(country_code).add(device_language).add(server_language).take()))
        log("debug can not create file %s", file.c_str());
}

// False leaves the members unchanged: the file is missing, or it has no lines and option.txt has
// fewer than seven.
bool StoreVal::getFileLanguage() {
    const auto text = files().read(languageFile());
    if (!text) return false;
    auto lines = splitLines(*text);
    const std::string options = files().read(files().writable() + "option.txt").value_or("");
    const auto settings = splitLines(options);
    // After a loss of power it may be empty: the settings know the language, but not the country.
    if (lines.empty() && settings.size() > 6) lines = {"", settings[6]};
    if (lines.empty()) return false;
    // Missing lines become empty, so the three accesses below stay in range. With {"", "kr"} from
    // the settings the country ends up empty, the device gets "kr", and the server's empty
    // language turns into "en".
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
    // The name comes without its ending, since the mark goes before it: "title" gives "title.png"
    // or "title_EN.png".
    name += device_language == "kr" ? ".png" : "_EN.png";
    log("%s", name.c_str());
    return name;
}

// `corner` is where the middle piece of the picture begins, `corners` what both edges take
// together. For make_UIMain and a picture of 200 by 200 the middle starts at 40, 70 and measures
// 120 by 90, which leaves 40 at the far end of each axis.
static NineSlice* panel(std::string_view file, Size size, Vec2 corner, Size corners) {
    const Frame picture = pictures().file(file);
    // make_UIMain and make_UIFont hand this nullptr on, so their callers have to expect it.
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
