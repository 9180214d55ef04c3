using Scene.Objects;

namespace Client.Match.Actors;

/// <summary>Lets the athletes act. The athlete who acts first gets there first, so the sides take turns.</summary>
public sealed class AthleteTurns : Component
{
    private bool _isReversed;

    /// <summary>All athletes have made this step.</summary>
    public event Action<IReadOnlyList<GBMatchAthleteActor>>? Moved;

    public List<GBMatchAthleteActor> Athletes { get; } = [];

    protected override void Update()
    {
        _isReversed = !_isReversed;
        for (var i = 0; i < Athletes.Count; i++)
        {
            Athletes[_isReversed ? Athletes.Count - 1 - i : i].UpdateState();
        }

        Moved?.Invoke(Athletes);
    }
}
