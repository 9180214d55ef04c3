using Client.Core;
using Client.Match.Bridge;

namespace Client.Match.Input;

/// <summary>A skill that keeps its athlete moving for a time.</summary>
public sealed class ActiveSkillHandler
{
    private CancellationTokenSource? _timer = new();

    public ActiveSkillHandler(ActionViewData action, float duration, TimeProvider time)
    {
        Action = action;
        EndAfter(duration, time, _timer.Token).Forget();
    }

    /// <summary>None once the skill has ended.</summary>
    public ActionViewData? Action { get; private set; }

    public bool IsActive => Action is not null;

    public void Stop()
    {
        Action = null;
        _timer?.Cancel();
        _timer?.Dispose();
        _timer = null;
    }

    private async Task EndAfter(float duration, TimeProvider time, CancellationToken cancellation)
    {
        await Task.Delay(TimeSpan.FromSeconds(duration), time, cancellation);
        Stop();
    }
}
