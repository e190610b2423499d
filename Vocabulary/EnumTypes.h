#pragma once

#include <cstdint>

// The types alone, for headers that name no member: a new member then compiles only what uses the members.
namespace Varnholt::Common {

enum class BonusType : int32_t;
enum class DecorObjectType : int32_t;
enum class GearType : int32_t;
enum class ItemType : int32_t;
enum class MonsterType : int32_t;
enum class ObstacleType : int32_t;
enum class ResourceDepositType : int32_t;
enum class StateableObstacleType : int32_t;

}  // namespace Varnholt::Common
