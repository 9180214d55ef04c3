using System.Numerics;
using Client.Match.Teams;

namespace Client.Match.Actors.Ui;

public sealed record UpdateStaminaEvent(StaminaViewMode Mode);

public sealed record UpdatePointerEvent(string ActorId, TeamSide Side, int Level);

public sealed record HidePointerEvent(TeamSide Side);

public sealed record SetPointerOffsetEvent(PointerOffsetType OffsetType);

/// <summary>A side without colours keeps those that it has.</summary>
public sealed record SetPointerColorsEvent(TeamColorData? HomeColor, TeamColorData? AwayColor);

/// <summary>Points at an athlete or, when it is not enabled, at nothing any more.</summary>
public sealed record SetTargetEvent(string? AthleteId, bool IsEnabled, bool ShowInFov);

public sealed record SetStaticTargetEvent(Vector3 Position, bool IsEnabled, bool ShowInFov);
