using Client.Match.Bridge;

namespace Client.Match.Presentation.Buffs;

/// <param name="BuffData">Its factor is the change: what a buff adds to the one before it.</param>
public sealed record StartBuffEvent(BuffEventData BuffData);

public sealed record StopBuffEvent(BuffEventData BuffData);
