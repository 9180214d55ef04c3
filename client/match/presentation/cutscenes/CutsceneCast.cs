using System.Numerics;
using Client.Core;
using Client.Features.Athletes;
using Client.Match.Actors;
using Client.Match.Bridge;
using Client.Match.Teams;
using Scene.Objects;

namespace Client.Match.Presentation.Cutscenes;

/// <summary>Makes figures of athletes that act in a cutscene and know nothing of the match.</summary>
internal sealed class CutsceneCast(BaseClient client)
{
    // Where they wait until the cutscene takes them.
    private static readonly Vector3 FarAwaySpawnPosition = new(0f, -100f, 0f);

    private readonly IAthleteFactory _athletes = client.Factories.Get<IAthleteFactory>();
    private readonly AthletesProviderData _athleteData = client.GetRecord<AthletesProviderData>();
    private readonly MatchTeamsData _teams = client.GetRecord<MatchTeamsData>();

    public async Task<IReadOnlyList<CutsceneActor>> Create(IEnumerable<AthleteModel> athletes)
    {
        var actors = new List<CutsceneActor>();
        foreach (var athlete in athletes.ToArray())
        {
            actors.Add(await Create(athlete.TemplateID, athlete.Side));
        }

        return actors;
    }

    /// <summary>In the colours of the side, which also goalkeepers wear here.</summary>
    public async Task<CutsceneActor> Create(string templateId, TeamSide side)
    {
        var actor = await _athletes.CreateCoreAthlete(templateId);
        actor.Transform.Position = FarAwaySpawnPosition;
        actor.SetVisual(_teams.GetTeamColorForCurrentId(side), side, AthleteViewMode.Cutscene);
        actor.SetEffectsVisible(false);

        // Cutscenes hide the layer of the real athletes.
        actor.SceneObject.SetLayer(Layers.Default);
        actor.SetupMetaAnimator();
        var scale = _athleteData.AthletesCatalog.GetAthleteData(templateId)?.CutSceneScale ?? 1f;
        return new CutsceneActor(actor.SceneObject, new Vector3(scale));
    }
}
