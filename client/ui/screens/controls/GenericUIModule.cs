using Client.Core;
using Client.Core.Records;
using Client.Platform.Analytics;
using Client.Ui.Sound;

namespace Client.Ui.Screens.Controls;

/// <summary>Whom controls find that belong to no feature.</summary>
public interface IGenericUIModule;

public interface IGenericUIModuleInternal
{
    ISoundPlayerModule SoundPlayer { get; }

    void ReportUIButtonAnalyticEvent(string gameObjectName);
}

public sealed class GenericUIData : BaseDataRecord
{
    public override string GetJSONName() => "generic_ui";
}

[RegisteredAs<IGenericUIModule>]
public sealed class GenericUIModule(BaseClient client) : BaseModule<GenericUIData>(client), IGenericUIModule, IGenericUIModuleInternal
{
    [Neighbour] private readonly IAnalyticsService _analytics = null!;
    [Neighbour] private readonly ISoundPlayerModule _soundPlayer = null!;

    public ISoundPlayerModule SoundPlayer => _soundPlayer;

    public override void OnInit() => _client.SceneObject.CreateChild("Controls").AddComponent<GBControlFeedback>().Initialize(this);

    public void ReportUIButtonAnalyticEvent(string gameObjectName) => _analytics.Track(new UiEventAnalyticEvent(gameObjectName));
}
