using Server.Rpc;

namespace Server.Players;

/// <summary>A call of somebody with a session.</summary>
public sealed record PlayerCall(Player Player, Parameters Parameters, DateTime Now);
