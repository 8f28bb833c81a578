#pragma once

class Floor;
struct FloorData;

// The storey of a record's kind, or none.
Floor* makeStorey(const FloorData& record);
