using Client.Core.Records;
using Client.Core.Timers;
using Client.Match.Bridge;

namespace Client.Match.Presentation.Buffs;

public sealed class BuffModuleData : BaseDataRecord
{
    public const string AssetName = "GBBuffModule";

    /// <summary>At most one for each athlete, by its id.</summary>
    public Dictionary<string, BuffInstance> Buffs { get; } = [];

    public override string GetJSONName() => "buffDeBuff";
}

/// <summary>A buff at work.</summary>
public sealed record BuffInstance(BuffEventData BuffData, KORVUTimer Timer)
{
    public static BuffInstance Create(BuffEventData buffData, TimeProvider time, Action<BuffEventData> onTimerComplete)
    {
        var timer = new KORVUTimer(buffData.Duration, time);
        timer.Subscribe(onComplete: () => onTimerComplete(buffData));
        return new BuffInstance(buffData, timer);
    }
}
