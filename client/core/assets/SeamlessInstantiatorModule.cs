using Client.Core.Records;
using Scene.Objects;
using Scene.Views;

namespace Client.Core.Assets;

/// <summary>Makes what is large without a step that the player would notice.</summary>
public interface ISeamlessInstantiatorModule
{
    /// <summary>The view, when its turn has come; none when there is no such view.</summary>
    Task<T?> EnqueueSeamlessInstantiation<T>(string assetPath, SceneObject? parent = null)
        where T : Component;

    /// <summary>
    /// For lists: awaited before each item, it goes on at once while the step has time left, and otherwise with the next one.
    /// </summary>
    Task TakeTurn();
}

public sealed class SeamlessInstantiatorData : BaseDataRecord
{
    /// <summary>How long a step may be busy with it.</summary>
    public int MillisecondsThreshold { get; private set; } = 15;

    public override string GetJSONName() => "seamless_instantiator";
}

[RegisteredAs<ISeamlessInstantiatorModule>]
public sealed class SeamlessInstantiatorModule(BaseClient client)
    : BaseModule<SeamlessInstantiatorData>(client), ISeamlessInstantiatorModule
{
    private long _step = -1;
    private long _startedAt;

    public async Task<T?> EnqueueSeamlessInstantiation<T>(string assetPath, SceneObject? parent = null)
        where T : Component
    {
        if (await _assetService.LoadAsset<ViewTemplate>(assetPath) is not { } template)
        {
            return null;
        }

        await TakeTurn();
        return _assetService.InstantiateAsset<T>(template, parent);
    }

    public async Task TakeTurn()
    {
        while (!HasTimeLeft())
        {
            await Task.Delay(TimeSpan.FromMilliseconds(1), _client.Time);
        }
    }

    private bool HasTimeLeft()
    {
        var time = _client.Settings.WorkTime;
        var step = _client.World.Time.FrameCount;
        if (_step != step)
        {
            (_step, _startedAt) = (step, time.GetTimestamp());
        }

        return time.GetElapsedTime(_startedAt).TotalMilliseconds <= _moduleData.MillisecondsThreshold;
    }
}
