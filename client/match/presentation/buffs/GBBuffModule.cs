using Client.Core;
using Client.Match.Bridge;
using Scene.Views;

namespace Client.Match.Presentation.Buffs;

/// <summary>Shows on the pitch which skills reach several athletes.</summary>
public sealed class GBBuffModule : BaseSceneBehaviour<IBuffModuleInternal>
{
    private const int InitialPoolSize = 2;

    [ViewPart] private readonly ViewItem _buffTemplate = null!;

    private readonly Dictionary<string, GBAreaBuff> _activeBuffs = [];
    private GBAreaBuffPool _buffPool = null!;

    /// <summary>It has been seen, and makes room for the next.</summary>
    public void OnBuffComplete(string buffId)
    {
        if (_activeBuffs.Remove(buffId, out var buff))
        {
            _buffPool.ReturnToPool(buff);
        }
    }

    protected override void ManagedAwake()
    {
        _buffPool = new GBAreaBuffPool(_buffTemplate, InitialPoolSize);
        SubscribeToEvent<DisplayAreaBuffEvent>(Display);
        SubscribeToEvent<MatchExitEvent>(_ => SceneObject.Destroy());
    }

    private void Display(DisplayAreaBuffEvent e)
    {
        // Every athlete that is reached reports the same skill.
        if (!_activeBuffs.ContainsKey(e.AreaBuffId))
        {
            var buff = _activeBuffs[e.AreaBuffId] = _buffPool.GetBuff();
            buff.Initialize(e.IsBuff, e.AreaBuffId, e.Position, OnBuffComplete);
        }
    }
}
