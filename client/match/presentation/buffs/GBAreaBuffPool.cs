using Scene.Views;

namespace Client.Match.Presentation.Buffs;

/// <summary>Effects that wait for the next skill. It grows when more of them are seen at once.</summary>
public sealed class GBAreaBuffPool
{
    private readonly ViewItem _buffTemplate;
    private readonly Queue<GBAreaBuff> _buffPool = new();

    public GBAreaBuffPool(ViewItem buffTemplate, int initialPoolSize)
    {
        _buffTemplate = buffTemplate;
        for (var i = 0; i < initialPoolSize; i++)
        {
            ReturnToPool(_buffTemplate.Create<GBAreaBuff>());
        }
    }

    public GBAreaBuff GetBuff()
    {
        var buff = _buffPool.Count > 0 ? _buffPool.Dequeue() : _buffTemplate.Create<GBAreaBuff>();
        buff.SceneObject.SetActive(true);
        return buff;
    }

    public void ReturnToPool(GBAreaBuff buff)
    {
        buff.SceneObject.SetActive(false);
        _buffPool.Enqueue(buff);
    }
}
