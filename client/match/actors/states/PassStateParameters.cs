namespace Client.Match.Actors.States;

public sealed class PassStateParameters : PlayBallParameters;
