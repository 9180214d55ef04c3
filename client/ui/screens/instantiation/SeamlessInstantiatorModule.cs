using Client.Core;
using Client.Core.Controllers;
using Client.Core.Records;
using Scene;
using Scene.Objects;
using Scene.Views;

namespace Client.Ui.Screens.Instantiation;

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

/// <summary>Something that waits for its turn.</summary>
public interface IInstantiationReference
{
    void Execute();
}

public sealed class SeamlessInstantiatorData : BaseDataRecord
{
    public Queue<IInstantiationReference> InstantiationQueue { get; } = [];

    public bool IsProcessingQueue { get; set; }

    /// <summary>How long a step may be busy with it.</summary>
    public int MillisecondsThreshold { get; private set; } = 15;

    public override string GetJSONName() => "seamless_instantiator";
}

[RegisteredAs<ISeamlessInstantiatorModule>]
public sealed class SeamlessInstantiatorModule(BaseClient client)
    : BaseModule<SeamlessInstantiatorData>(client), ISeamlessInstantiatorModule, IReloadStateController
{
    private CancellationTokenSource? _cts;
    private long _step = -1;
    private long _startedAt;

    public async Task<T?> EnqueueSeamlessInstantiation<T>(string assetPath, SceneObject? parent = null)
        where T : Component
    {
        try
        {
            return await _assetService.LoadAsset<ViewTemplate>(assetPath) is { } template
                ? await Enqueue(() => _assetService.InstantiateAsset<T>(template, parent))
                : null;
        }
        catch (ContentException)
        {
            // It is there, but damaged: by its name it is reported, and a stand-in takes its place.
            return await _assetService.InstantiateAsset<T>(assetPath, parent);
        }
    }

    public Task TakeTurn() =>
        _moduleData.InstantiationQueue.Count == 0 && HasTimeLeft() ? Task.CompletedTask : Enqueue(() => true);

    /// <summary>Stops. What is still in the queue is made with the next request.</summary>
    public void Reload()
    {
        _cts?.Cancel();
        _moduleData.IsProcessingQueue = false;
    }

    private Task<T> Enqueue<T>(Func<T> make)
    {
        var data = new InstantiationData<T>(make);
        _moduleData.InstantiationQueue.Enqueue(data);
        if (!_moduleData.IsProcessingQueue)
        {
            ProcessQueue().Forget();
        }

        return data.TaskToAwait;
    }

    /// <summary>Runs until <see cref="Reload"/>, also while the queue is empty.</summary>
    private async Task ProcessQueue()
    {
        _cts = new CancellationTokenSource();
        var cancellation = _cts.Token;
        _moduleData.IsProcessingQueue = true;
        while (true)
        {
            while (_moduleData.InstantiationQueue.Count > 0 && HasTimeLeft() && !cancellation.IsCancellationRequested)
            {
                _moduleData.InstantiationQueue.Dequeue().Execute();
            }

            await Task.Delay(TimeSpan.FromMilliseconds(1), _client.Time, cancellation);
        }
    }

    private bool HasTimeLeft()
    {
        var time = _client.Settings.OutsideTime;
        var step = _client.World.Time.FrameCount;
        if (_step != step)
        {
            (_step, _startedAt) = (step, time.GetTimestamp());
        }

        return time.GetElapsedTime(_startedAt).TotalMilliseconds <= _moduleData.MillisecondsThreshold;
    }

    /// <summary>What is awaited continues inside <see cref="Execute"/>, so that its work counts for the same turn.</summary>
    private sealed class InstantiationData<T>(Func<T> make) : IInstantiationReference
    {
        private readonly TaskCompletionSource<T> _completionSource = new();

        public Task<T> TaskToAwait => _completionSource.Task;

        public void Execute()
        {
            T made;
            try
            {
                made = make();
            }
            catch (Exception failure)
            {
                _completionSource.SetException(failure);
                return;
            }

            _completionSource.SetResult(made);
        }
    }
}
