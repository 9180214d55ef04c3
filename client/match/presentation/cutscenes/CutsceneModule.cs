using Client.Core;
using Client.Core.Records;
using Client.Core.Tools;
using Client.Match.Bridge;
using Client.Match.Presentation.Cameras;
using Newtonsoft.Json;
using Scene.Objects;
using Scene.Rendering;
using Scene.Views;

namespace Client.Match.Presentation.Cutscenes;

public sealed class CutsceneData : BaseDataRecord
{
    public const string BallAssetName = "ball_graphic";

    /// <summary>For trying cutscenes out.</summary>
    [JsonProperty(ObjectCreationHandling = ObjectCreationHandling.Replace)]
    public List<string> CutscenesToTestList { get; private set; } = [];

    /// <summary>Which ones wait, made in advance and hidden.</summary>
    public List<string> PreloadedCutscenes { get; } = [];

    /// <summary>Who has no part in the current cutscene yet.</summary>
    public List<AthleteModel> PlayingAthletes { get; set; } = [];

    public override string GetJSONName() => "cutscene";
}

/// <summary>One cutscene at a time, over a match that waits for it.</summary>
[RegisteredAs<ICutsceneModule>]
public sealed class CutsceneModule(BaseClient client) : BaseModule<CutsceneData>(client), ICutsceneModule, ICutsceneModuleInternal
{
    [Neighbour] private readonly IUICameraModule _cameras = null!;
    [Neighbour] private readonly IMatchCameraModule _matchCamera = null!;
    [Neighbour] private readonly IMatchModule _match = null!;
    private readonly CutsceneCast _cast = new(client);

    public bool IsPlayingACutscene { get; private set; }

    public Task CurrentCutsceneTask { get; private set; } = Task.CompletedTask;

    public Camera MainCamera => _cameras.Camera;

    public Camera UICamera => _cameras.UICamera;

    public Task Play(string assetName)
    {
        if (IsPlayingACutscene)
        {
            return Task.CompletedTask;
        }

        CurrentCutsceneTask = PlayNow(assetName);
        return CurrentCutsceneTask;
    }

    public async Task Preload(string assetName)
    {
        if (await Create(assetName))
        {
            _moduleData.PreloadedCutscenes.Add(assetName);
        }
    }

    public async Task<SceneObject> GetRandomCoreActor(bool useSpecificTeamSide, TeamSide teamSide)
    {
        var athlete = _moduleData.PlayingAthletes.Find(athlete => !useSpecificTeamSide || athlete.Side == teamSide)
            ?? throw new InvalidOperationException("Everybody has a part in the cutscene already.");
        _moduleData.PlayingAthletes.Remove(athlete);
        return await GetCoreActor(athlete.TemplateID, athlete.Side);
    }

    public async Task<SceneObject> GetCoreActor(string templateId, TeamSide teamSide)
    {
        var actor = await _cast.Create(templateId, teamSide);
        actor.SetupMetaAnimator();
        return actor.SceneObject;
    }

    public async Task<SceneObject> GetBallObject() => (await _assetService.InstantiateAsset<Prop>(CutsceneData.BallAssetName)).SceneObject;

    public void SetAthletesVisible(bool areVisible) => _matchCamera.SetAthletesRenderingEnabled(areVisible);

    private async Task PlayNow(string assetName)
    {
        IsPlayingACutscene = true;
        try
        {
            _moduleData.PlayingAthletes = [.. _match.GetAthletesData()];
            ListsUtil.Shuffle(_moduleData.PlayingAthletes);
            if (_moduleData.PreloadedCutscenes.Remove(assetName) || await Create(assetName))
            {
                await Announce(assetName);
                SetAthletesVisible(areVisible: true);
            }
        }
        finally
        {
            IsPlayingACutscene = false;
        }
    }

    private Task Announce(string assetName)
    {
        var cutscene = new PlayCutsceneEvent(assetName, new TaskCompletionSource());
        Broadcaster.Broadcast(cutscene);
        return cutscene.IsTaken ? cutscene.Source.Task : Task.CompletedTask;
    }

    /// <returns>Whether there is such a cutscene. Without it the match goes on, with its athletes in sight.</returns>
    private async Task<bool> Create(string assetName)
    {
        if (await _assetService.LoadAsset<ViewTemplate>(assetName) is not { } template)
        {
            _client.Failures.Report(assetName, new FileNotFoundException($"There is no cutscene '{assetName}'."));
            return false;
        }

        var cutscene = _assetService.InstantiateAsset<GBCutscene>(template);
        cutscene.Initialize(this);
        cutscene.SceneObject.SetActive(false);
        return true;
    }
}
