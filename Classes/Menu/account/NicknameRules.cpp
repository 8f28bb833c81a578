/*
 * Holds the nickname rules as two functions without state: one judges a name before it is sent,
 * the other sorts the server's answer into a kind that the popup can act on.
 */
#include "Classes/Menu/account/NicknameRules.h"

#include "engine/system/Log.h"

using engine::log;

// White space is looked for first, so "a b" is refused for its space and not for its length. In
// Korean letters alone, two (6 bytes) are the fewest and five (15 bytes) the most.
const char* refusalOf(std::string_view name) {
    if (name.find_first_of(" \t\n\v\f\r") != name.npos) {
        log("공백 문자가 포함 되어 있습니다.");
        return "start_validation_space";
    }
    // In bytes: a Korean letter has three.
    if (name.size() < 6 || name.size() > 15) {
        log("최대 6바이트 이상 15바이트 이하");
        return "start_length_id";
    }
    return nullptr;
}

NicknameAnswer readNicknameAnswer(std::string_view answer) {
    if (answer == "Ok") return {NicknameAnswer::Allowed};
    if (answer.find("Badword") != answer.npos) return {NicknameAnswer::Refused, "start_validation_badword"};
    if (answer == "Invalid") return {NicknameAnswer::Refused, "start_validation_invalid"};
    if (answer == "2Short" || answer == "2Long") return {NicknameAnswer::Refused, "start_length_id"};
    // Whatever matched nothing above ends here, so "1234" counts as Taken and so does any unknown
    // text without "Fail". The caller has to tell a player's number from such a text.
    return {answer.find("Fail") == answer.npos ? NicknameAnswer::Taken : NicknameAnswer::Free};
}
