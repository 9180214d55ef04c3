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
public sealed record BuffInstance(BuffData BuffData, KORVUTimer Timer)
{
    public static BuffInstance Create(BuffData buffData, TimeProvider time, Action<BuffData> onTimerComplete)
    {
        var timer = new KORVUTimer(buffData.Duration, time);
        timer.Subscribe(onComplete: () => onTimerComplete(buffData));
        return new BuffInstance(buffData, timer);
    }
}
