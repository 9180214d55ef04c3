namespace Client.Features.Ballers;

public sealed record SetBallersCollectionVisibilityEvent(bool IsVisible);

public sealed record CloseBallersCollectionEvent;
