#pragma once

// The one server address that is built in: the pre-login server tells all the others.
inline constexpr const char* preLoginAddress = "http://prelogin.velonix.example/";

// What the servers are told, and the title shows.
inline constexpr const char* clientVersion = "1.0.10";
