using Scene.Objects;
using Scene.Rendering;

namespace Client.Match.Actors;

/// <summary>
/// Plays the effects of its athlete for one step before the match: their first picture takes longer than all others, and would hold up
/// play.
/// </summary>
public sealed class ParticlePreWarmer : Component
{
    private Effect[] _effects = [];
    private TaskCompletionSource? _completion;

    public void Init() => _effects = [.. SceneObject.GetComponentsInChildren<Effect>()];

    /// <param name="completion">Completed when it is over, or the athlete has gone.</param>
    public void Prewarm(TaskCompletionSource completion)
    {
        _completion = completion;
        StartRoutine(Play(completion));
    }

    protected override void OnDestroy() => _completion?.TrySetResult();

    private IEnumerator<Wait> Play(TaskCompletionSource completion)
    {
        Array.ForEach(_effects, effect => effect.Play());
        yield return Wait.EndOfStep;
        Array.ForEach(_effects, effect => effect.Stop());
        completion.TrySetResult();
    }
}
