#pragma once

// The one server address that is built in: the pre-login server tells all the others.
inline constexpr const char* preLoginAddress = "http://prelogin.velonix.example/";

// The pages that the settings open: for help in Korean, for help in the other languages, and to leave for
// good.
inline constexpr const char* communityAddress = "https://community.velonix.example/";
inline constexpr const char* serviceFormAddress = "https://help.velonix.example/contact";
inline constexpr const char* leaveFormAddress = "https://help.velonix.example/leave";

// What the servers are told, and the title shows.
inline constexpr const char* clientVersion = "1.0.10";
