namespace Client.Features.Collection;

public sealed record SetBallersCollectionVisibilityEvent(bool IsVisible);

public sealed record CloseBallersCollectionEvent;
