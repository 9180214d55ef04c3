namespace Client.Core.Timers;

/// <summary>Slow motion and its end.</summary>
public interface IGameTimeService
{
    void SetTimeScale(float timeScale);

    void SetDefaultTimeScale();
}

[RegisteredAs<IGameTimeService>]
public sealed class GameTimeService(BaseClient client) : BaseService(client.Services), IGameTimeService
{
    public void SetTimeScale(float timeScale) => client.World.Time.Scale = timeScale;

    public void SetDefaultTimeScale() => SetTimeScale(1f);
}
