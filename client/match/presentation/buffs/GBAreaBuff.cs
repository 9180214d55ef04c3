using System.Numerics;
using Scene.Objects;
using Scene.Views;

namespace Client.Match.Presentation.Buffs;

/// <summary>Shows on the ground that a skill reaches several athletes at once.</summary>
public sealed class GBAreaBuff : Component
{
    [ViewPart] private readonly BuffStartParams _buffEvent = null!;
    [ViewPart] private readonly BuffStartParams _deBuffEvent = null!;

    private string _buffId = string.Empty;
    private Action<string>? _onBuffComplete;

    /// <param name="isBuff">Or a penalty.</param>
    /// <param name="buffId">Handed back at the end.</param>
    /// <param name="position">Its middle.</param>
    /// <param name="onComplete">Called when it has been seen.</param>
    public void Initialize(bool isBuff, string buffId, Vector3 position, Action<string> onComplete)
    {
        (_buffId, _onBuffComplete) = (buffId, onComplete);
        Transform.Position = position;
        var effect = isBuff ? _buffEvent : _deBuffEvent;
        effect.Begin();
        StartRoutine(WaitForEnd(effect));
    }

    public void OnBuffComplete() => _onBuffComplete?.Invoke(_buffId);

    private IEnumerator<Wait> WaitForEnd(BuffStartParams effect)
    {
        yield return Wait.Seconds(effect.DelayForNext);
        effect.End();
        OnBuffComplete();
    }
}
