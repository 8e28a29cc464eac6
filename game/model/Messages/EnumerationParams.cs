/*
 * Ties model enums to network parameters by giving a generic base the enum, a default value and
 * whether the parameter is optional. The classes add no members, so storage and conversion are
 * left to GenericIntParam and GenericByteParam. The choice of base sets the width: int, except for
 * gear slots and box sources, which use a byte.
 */
using Grimtread.Model.Battle;
using Grimtread.Model.Equipment;
using Grimtread.Model.Missions;
using Grimtread.Model.Popups;
using Grimtread.Model.Rewards;
using Grimtread.Model.Vehicles;
using Vek.Core.Configuration;
using Vek.Network.TransmitProtocol;

namespace Grimtread.Model.Messages;

public sealed class UserCategoryTypeParam(bool isOptional = false) : GenericIntParam<UserCategory>(UserCategory.A, isOptional);

public sealed class VehicleConfigIdParam(bool isOptional = false)
    : GenericIntParam<VehicleConfig.Identifier>(VehicleConfig.Identifier.Undefined, isOptional);

public sealed class CommanderConfigIdParam(bool isOptional = false)
    : GenericIntParam<CommanderConfig.Identifier>(CommanderConfig.Identifier.Undefined, isOptional);

public sealed class GearConfigIdParam(bool isOptional = false)
    : GenericIntParam<GearConfig.Identifier>(GearConfig.Identifier.Undefined, isOptional);

/// <summary>
/// The default is a real slot, so the value Body alone does not show that a slot was given.
/// </summary>
public sealed class GearSlotTypeParam(bool isOptional = false)
    : GenericByteParam<GearConfig.SlotType>(GearConfig.SlotType.Body, isOptional);

public sealed class KillRateTypeParam(bool isOptional = false) : GenericIntParam<KillRateType>(KillRateType.Undefined, isOptional);

public sealed class MissionTypeParam(bool isOptional = false) : GenericIntParam<MissionType>(MissionType.Undefined, isOptional);

public sealed class BoxTypeParam(bool isOptional = false) : GenericIntParam<BoxType>(BoxType.Undefined, isOptional);

/// <summary>
/// Has no built-in default: the caller must pass one, and a plain new() does not compile.
/// </summary>
public sealed class BoxSourceParam(RewardSource defaultValue, bool isOptional = false)
    : GenericByteParam<RewardSource>(defaultValue, isOptional);

public sealed class SocialPopupTypeParam(bool isOptional = false)
    : GenericIntParam<SocialPopupConfig.SocialPopupWindowType>(SocialPopupConfig.SocialPopupWindowType.Undefined, isOptional);

public sealed class RateGameWindowButtonTypeParam(bool isOptional = false)
    : GenericIntParam<RateGameWindowButtonType>(RateGameWindowButtonType.Close, isOptional);
