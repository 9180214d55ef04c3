using System.Numerics;
using Client.Match.Bridge;

namespace Client.Match.Presentation.Buffs;

/// <param name="BuffData">Its factor is the change: what a buff adds to the one before it.</param>
public sealed record StartBuffEvent(BuffData BuffData);

public sealed record StopBuffEvent(BuffData BuffData);

/// <param name="IsBuff">Or a penalty.</param>
/// <param name="AreaBuffId">The skill.</param>
/// <param name="Position">Where it spreads from.</param>
public sealed record DisplayAreaBuffEvent(bool IsBuff, string AreaBuffId, Vector3 Position);
