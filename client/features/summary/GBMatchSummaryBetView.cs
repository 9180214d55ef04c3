using Client.Features.Lobby;

namespace Client.Features.Summary;

/// <summary>The same bets after a match. New ones are presented in the lobby.</summary>
public sealed class GBMatchSummaryBetView : BetsView;
